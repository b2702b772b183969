// The three windows of the rebate for players of the closed test.
#include "gamebase/fill_text.h"
#include "gamecore/player/activity_info.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_activity.h"

namespace kx {
namespace {

// Shows the rules of the rebate.
struct kxRebateRuleWnd : kxBaseWnd {
    static constexpr WndDesc desc{.layout = "layout/activity/rebate_rule", .kind = EWinType::Pop_OnlyDark};
    kxRebateRuleWnd() {
        get<Button>("btnKnow").onTap([this] { hide(); });
    }
};

// Asks for confirmation, then claims all rebates at once.
struct kxRebateConfirmWnd : kxBaseWnd {
    static constexpr WndDesc desc{.layout = "layout/activity/rebate_confirm", .kind = EWinType::Pop_OnlyDark};
    kxRebateConfirmWnd() {
        // The tap sends the request without closing the window; the handler of
        // `GS_Activity_RebateAward_Ack` hides it.
        get<Button>("btnConfirm").onTap([] { send(GS_Activity_RebateAward_Req{}); });
    }
};

// Shows a section for each claimable rebate. With fewer than two sections the window is shorter.
class kxRebateWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/activity/rebate", .kind = EWinType::Pop_OnlyDark};
    kxRebateWnd() {
        get<Button>("btnRule").onTap([this] { showRebateRuleWnd().setPrevWnd(this); });
        get<Button>("btnGet").onTap([this] { showRebateConfirmWnd().setPrevWnd(this); });
    }

    void refresh() {
        // This is a copy, bound by position: the recharge part must stay the first member and the
        // login part the second.
        auto [recharge, login] = activityInfo()->RebateAward;
        if (!recharge.waits() && !login.waits()) return hide();  // They have been claimed.
        get<Label>("lbRecharge").setText(fillText("您内测期间累计充值金额%d元，获得充值返利如下", recharge.Amount));
        refreshSection(get("nodeRecharge"), recharge);
        refreshSection(get("nodeLogin"), login);
        // Comes after both sections have been filled and shown or hidden, so that the layout is
        // made from their final state.
        arrange(get("sections"));

        // At least one part waits at this point, so `!both` means exactly one.
        bool both = recharge.waits() && login.waits();
        get("spriteTwo").setVisible(both);
        get("spriteOne").setVisible(!both);
        // The shift is applied to the original places, so repeated redraws do not add up. With one
        // section the head and the foot each move 80 units, which takes 160 off the height; with
        // two they return to where they began.
        Point shift{0, both ? 0 : kHalfSection};
        m_head.setPosition(m_headPlace - shift);
        m_foot.setPosition(m_footPlace + shift);
    }

private:
    static constexpr double kHalfSection = 80;

    static void refreshSection(Node& section, const RebatePart& part) {
        section.setVisible(part.waits());
        fillAwards(kx::get(section, "awards"), part.AwardList, {.name = false});
    }

    Node &m_head = get("head"), &m_foot = get("foot");
    // Read once, before `refresh` can move the nodes. The references above are used here, so they
    // must be declared first.
    const Point m_headPlace = m_head.position(), m_footPlace = m_foot.position();
};

}  // namespace

ANSWER(GS_Activity_RebateAward_Ack, replace<&ActivityInfo::RebateAward>, applyDelta, hide<kxRebateConfirmWnd>,
       hide<kxRebateWnd>)

void showRebateWnd() { open<kxRebateWnd>(); }
// Returns the window so that the caller can link it to the one it was opened from with
// `setPrevWnd`.
kxBaseWnd& showRebateRuleWnd() { return open<kxRebateRuleWnd>(); }
kxBaseWnd& showRebateConfirmWnd() { return open<kxRebateConfirmWnd>(); }

}  // namespace kx
