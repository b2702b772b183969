#pragma once
#include "gamelogic/shared/item.h"

#include <optional>

namespace kx {

class ScrollView;

enum class SubAttributes { Shown, Hidden };  // the bag and the equipment picker show the shorter description

// Describes a piece of equipment or a catalogue entry: attributes, suit, gems and story. It is 400 wide, and its height
// follows its contents.
class kxEquipSubDetail : public Panel {
public:
    kxEquipSubDetail();
    // Creates the block as the content of the view, scaled to its width. A refresh leaves it where it was scrolled to.
    static kxEquipSubDetail& in(ScrollView&, SubAttributes = SubAttributes::Shown);

    // If a hero is given, the suit section shows which pieces he wears. Hero 0 is the bag and wears none.
    void refreshDetail(const std::shared_ptr<const HeldEquip>&, std::optional<int> heroTemplateId = {});
    void refreshFragDetail(int templateId);

private:
    void refreshCommon(const Equip&, CellView, const std::vector<std::string>& main,
                       const std::vector<std::string>& sub);
    void refreshSuit(const Equip&, std::optional<int> heroTemplateId);
    void fit();

    Node& m_sections = get("sections");
    ScrollView* m_view = nullptr;
    SubAttributes m_subAttributes = SubAttributes::Shown;
};

std::string heroTypeNames(const Equip&);  // who may wear it: "力将 体将 "

}  // namespace kx
