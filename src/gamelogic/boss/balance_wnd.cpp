// The result window of every boss fight, won or lost.
#include "gamebase/text_util.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/self_role.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/results/show_balance.h"
#include "gamelogic/boss/boss_fight.h"
#include "platform/unique.h"

namespace kx {
namespace {

auto& bosses() {  // a function, because other files' static objects register in it
    static std::map<int, BossFightSpec> all;
    return all;
}

// A combat type that nobody registered gets the default spec: no headline, no progress, and
// nothing to reopen.
BossFightSpec foughtBoss() {
    auto boss = bosses().find(g_CombatSystem->combatType);
    return boss == bosses().end() ? BossFightSpec{} : boss->second;
}

// Shows a boss fight's damage and awards over the empty battlefield. A tap outside the panel ends the battle.
class kxWorldBossBalanceWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/boss/worldboss_balance",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndWorldBossBalance"};
    kxWorldBossBalanceWnd() { closeOutside(); }

    void refresh() {
        // The outcome is computed now, not at registration, so it describes the fight that has
        // just ended.
        BossOutcome outcome = foughtBoss().outcome();
        m_spoils.refresh(outcome.headline, outcome.progress, g_CombatSystem->combatData.awardList);
        auto& figure = get<kxUIAnimation>("heroAvatar");
        figure.refreshHeroTemplateId(g_Self.getHeadId());
        figure.playAnimationOnce("win", "idle");
    }

    void onClose() override {
        // Hiding comes first: onHide leaves the battle, and the boss's own window is to open after
        // that.
        hide();
        foughtBoss().reopen();
    }

private:
    void onShow() override {
        // The fight's window may not exist; then there is nothing to clear away.
        if (auto* fight = found<kxCombatWnd>()) {
            fight->hideUI();
            fight->battleStage().scene().hideHeros();
        }
    }
    // The battle is left here and not in onClose, so that hiding this window in another way leaves
    // it too.
    void onHide() override { leaveBattle(); }

    BossSpoils m_spoils{*this};
};

// Ties the window to Balance::Boss. Which boss it was is found only later, from the combat type.
const BalanceWindow kResult(Balance::Boss, [] { open<kxWorldBossBalanceWnd>(); });

}  // namespace

BossFight::BossFight(BossFightSpec spec, std::source_location place) {
    claimName("boss fight", str(spec.combatType), place);
    // The map keeps one spec for each combat type, and emplace does not replace an entry that is
    // already there.
    bosses().emplace(spec.combatType, spec);
}

BossOutcome BossOutcome::withBoxes(const HurtAwardTable& boxes, std::optional<int> bossId) {
    // One whole number serves both the headline and the count of boxes, so the two cannot differ
    // by a fraction.
    auto hurt = static_cast<std::int64_t>(g_CombatSystem->combatData.hurt);
    BossOutcome outcome{str("造成伤害：", hurt)};
    // Without an id the progress stays unset, which hides the whole progress layout.
    if (bossId) outcome.progress = BossProgress::toNextBox(boxes, *bossId, hurt);
    return outcome;
}

BossOutcome BossOutcome::withTarget(std::int64_t hurt, std::int64_t target) {
    BossProgress progress{.hurt = hurt, .goal = target, .abbreviated = true};
    // The headline repeats the bar's own text, so both abbreviate alike. No box is named, so none
    // is drawn.
    return {"总伤害：" + progress.text(), progress};
}

}  // namespace kx
