/*
 * Fills the defeat window and wires its buttons. Each refresh stops the earlier reveal, sets the
 * texts and the visibility of the parts, and only then passes them to arrive, which skips the
 * hidden ones. The links close this window before they lead elsewhere, while retry and return go
 * through the routing of the fight's mode.
 */
#include "gamelogic/battle/results/balance_lose_wnd.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A button that leads to a way of growing stronger, and its link key.
struct AdviceLink {
    std::string_view button, key;
};
// The tap handlers keep references to these entries, so the table must outlive the window. A
// constexpr array at namespace scope does.
constexpr AdviceLink kLinks[] = {
    {"btnHeroCollect", "bar"}, {"btnHeroUpgrade", "hero"}, {"btnFormation", "tech"}, {"btnEquip", "hero_levelup"}};
constexpr double kRoomForAward = 20;

// Names what the player has left unused in the battle that he has just lost.
std::string_view advice() {
    // The first hint that applies wins: the unused legend, then the unused focus order if the
    // player's level allows it, then a general line. Player against player fights get the general
    // line.
    const Battle* lost = g_CombatSystem->battle();
    if (lost && !lost->mode.pvp) {
        if (lost->left.legend.isCanExec()) return "剑魄已经苏醒：下次亮起时点一下，它会助你一臂之力";
        bool focused = std::ranges::count(lost->inputs(), Input::Focus, &Input::kind) > 0;
        if (!focused && g_Self.getLevel() >= kFocusLevel) return "不妨自己动手：点「集火」，先击倒敌方主将";
    }
    return "厉兵秣马，再战不迟";
}

}  // namespace

kxBalanceLoseWnd::kxBalanceLoseWnd()
    : kxBalanceResultWnd({"scene/scene_ui/battle_jiesuan_lose1/battle_jiesuan_lose1", 1 / 3., 1 / 3.}) {
    for (const AdviceLink& link : kLinks)
        get<Button>(link.button).onTap([this, &link] {
            readyGotoLink();
            kxLinkHelper::execLink(link.key);
        });
    get<Button>("btnDamageStat").onTap(showBalanceData);
    get<Button>("btnRetry").onTap([this] { onRetry(); });
    get<Button>("btnReturn").onTap([this] { onReturn(); });
}

void kxBalanceLoseWnd::refreshResultData() {
    endArrival();
    int rank = g_CombatSystem->combatData.awardRank;
    get<Label>("lbAdvice").setText(std::string(advice()));
    get("nodeAward").setVisible(rank > 0);
    get<Label>("lbAwardCount").setText(str('+', rank));
    get("btnFormation").setVisible(!kxFunHelper::isLockNoTip(EFuncType::Formation));
    arrange(m_links);
    // Counted from the place in the layout and not from the current one, so that repeated
    // refreshes don't push the links further each time.
    m_links.setPosition(m_linksPlace - Point{0, rank > 0 ? kRoomForAward : 0});
    get("btnRetry").setVisible(routing().again != nullptr);
    arrange(get("buttons"));

    std::vector<Node*> parts{&get("nodeAward")};
    for (const AdviceLink& link : kLinks) parts.push_back(&get(link.button));
    for (const char* button : {"btnDamageStat", "btnRetry", "btnReturn"}) parts.push_back(&get(button));
    arrive(std::move(parts));
}

void kxBalanceLoseWnd::onRetry() {
    // Closing ends the lost battle, so it comes before the request for a new one.
    hide();
    if (routing().again) routing().again();
}

void kxBalanceLoseWnd::onReturn() {
    hide();
    sendEvent(Event_BalanceOver_Lose);
    routing().back(false);
}

}  // namespace kx
