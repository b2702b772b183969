#pragma once
#include "gamelogic/shared/item.h"

#include <optional>

namespace kx {

class ScrollView;

// Describes a piece of equipment or a catalogue entry: attributes, suit, gems and story. It is 400 wide and as high as
// what it has to tell.
class kxEquipSubDetail : public Panel {
public:
    kxEquipSubDetail();
    // Becomes the content of the view, scaled to its width; each refresh then starts at the top.
    static kxEquipSubDetail& in(ScrollView&);

    // With a hero (0: the bag) the suit shows which of its pieces he wears.
    void refreshDetail(const std::shared_ptr<const HeldEquip>&, std::optional<int> heroTemplateId = {});
    void refreshFragDetail(int templateId);

private:
    void refreshCommon(const Equip&, CellView, const std::vector<std::string>& main,
                       const std::vector<std::string>& sub);
    void refreshSuit(const Equip&, std::optional<int> heroTemplateId);
    void fit();

    Node& m_sections = get("sections");
    ScrollView* m_view = nullptr;
};

std::string heroTypeNames(const Equip&);  // who may wear it: "力将 体将 "

}  // namespace kx
