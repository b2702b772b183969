// Two small pop-ups of the formation window. A touch outside closes them.
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Describes a passive skill of a formation.
class kxTechTipWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/formation/tech_tip", .kind = EWinType::Pop_OnlyDark_NoHide, .onNewData = OnNewData::Keep};
    kxTechTipWnd() { closeOutside(); }

    void refresh(const FormationSkill& skill) {
        setPicture(get<Sprite>("icon"), skill.icon);
        get<Label>("lbName").setText(skill.name);
        get<Label>("lbDesc").setText(skill.desc);
    }
};

// Lists the total attribute bonuses of all formations, or of all war souls.
class kxTechAttrWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/formation/tech_attr",
                                  .kind = EWinType::Pop_OnlyDark_NoHide,
                                  .onTop = true,
                                  .onNewData = OnNewData::Close};
    kxTechAttrWnd() { closeOutside(); }

    void refresh(const std::vector<AttrBonus>& totals) {
        // The rows follow the attribute types that forEachAttribute passes in, not the entries of
        // totals. A type that totals lacks therefore still gets its name and the value 0 instead
        // of an old or blank text.
        forEachAttribute(*this, [&](Node& row, EAttrType type) {
            // Takes the first entry of the type. Totals must therefore be summed per type
            // beforehand: of two entries with 5 and 7 for one type, the row would show 5, not 12.
            auto total = std::ranges::find(totals, type, &AttrBonus::type);
            kx::get<Label>(row, "name").setText(std::string(getItemPropStr(type)));
            kx::get<Label>(row, "value").setText(str(total == totals.end() ? 0 : total->value));
        });
    }
};

}  // namespace

void showTechTipWnd(const FormationSkill& skill) { open<kxTechTipWnd>(skill); }
void showTechAttrWnd(const std::vector<AttrBonus>& totals) { open<kxTechAttrWnd>(totals); }

// Feeds the attribute window from the stored FormationInfo. While none is stored, an empty list
// goes in, so the rows show 0.
void showTechUpgradeTipWnd() {
    auto info = gameData<FormationInfo>();
    // Both branches end in a temporary vector, which lives until the call has returned.
    showTechAttrWnd(info ? info->AttrList : std::vector<AttrBonus>());
}

}  // namespace kx
