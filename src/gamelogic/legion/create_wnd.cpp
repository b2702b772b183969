/*
 * Shows a form for a new guild's emblem, name and join rule, and sends the request to found it.
 * The emblem grid and the rule form keep their own choices, and onCreate collects them at the
 * moment of the tap. The window does not close itself here; the answer to the request does that.
 */
#include "gamelogic/legion/common.h"
#include "gamelogic/legion/forms.h"

namespace kx {
namespace {

// The form that founds a guild. It keeps its values between openings.
class kxLegionCreateWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_create", "wndLegionCreate");

    kxLegionCreateWnd() {
        get<Button>("btnCreate").onTap([this] { onCreate(); });
    }

    void refresh() {
        m_rule.refresh();
        get<Label>("lbCost").setText(str(kLegionBaseTable->createDiamond));
    }

private:
    void onCreate() {
        // The price is checked before the name, so a player short of diamonds sees no message
        // about the name and keeps the typed text.
        if (shortOfDiamonds(kLegionBaseTable->createDiamond, Shortage::Go)) return;
        if (auto name = checkedLegionName(get<EditBox>("editName")))
            send(GS_Legion_Create_Req{.Icon = m_emblems.selIconId(),
                                      .LegionName = *name,
                                      .JoinLvl = m_rule.readLevel(),
                                      .Confirm = m_rule.needConfirm()});
    }

    LegionEmblemChoice m_emblems{get("layerContent")};
    LegionJoinRuleForm m_rule{*this};
};

}  // namespace

void showLegionCreateWnd() { open<kxLegionCreateWnd>(); }

}  // namespace kx
