/*
 * Runs the floor window: taps send requests, and the stored record is drawn when events report a
 * change. The window keeps a copy of the record it drew last, which lets it notice a new stage and
 * walk the hero through the old one after the store has moved on. While a walk plays, updates are
 * put off and further walks refused; its end redraws everything. Fights begin with a walk to a
 * guard, and a pass award with a walk to the box.
 */
#include "gamelogic/bgz/bgz_wnd.h"

#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/constants.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/bgz/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_bgz.h"

namespace kx {

static constexpr double kStepTime = 0.5;

kxBgzWnd::kxBgzWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Bgz});
    m_map.onRoad = [](int road) { send(GS_Bgz_FightPreview_Req{.Road = road}); };
    m_map.onBox = [] { send(GS_Bgz_PassAward_Req{}); };
    btnBox.onTap([this] { onBox(); });
    setDot(btnBox, true);
    btnTask.onTap(showBgzXiansuoWnd);
    get<Button>("btnRule").onTap([] { showRuleWnd(RuleType_Bgz); });
    get<Button>("btnShop").onTap([] { kxLinkHelper::execLink("shop_4"); });
    get<Button>("btnNum").onTap([this] { onNum(); });
    get<Button>("btnFirst").onTap([this] {
        if (m_drawn.hasTargetAward()) send(GS_Bgz_TargetAward_Req{});
    });
    registerEvent(*this, Event_Update_BgzInfo, [this] {
        // A redraw would put the hero at his resting place in the middle of a walk. The update is
        // not lost, since playWalk redraws at the end.
        if (!m_walking) refreshDetail();
    });
    registerEvent(*this, Event_Update_BgzPassAward, [this] { onPassAwardAck(); });
    registerEvent(*this, Event_BalanceOver_Win, [this] { onBalanceOver(true); });
    registerEvent(*this, Event_BalanceOver_Lose, [this] { onBalanceOver(false); });
}

// The pan is started here even if the stage has not changed, so opening the window shows the way
// from the far end.
void kxBgzWnd::refresh() {
    refreshDetail();
    m_map.pan(m_drawn.stage());
}

void kxBgzWnd::refreshDetail() {
    auto info = gameData<BgzInfo>();
    if (!info) return;
    // Must be compared before m_drawn is overwritten below. On a new floor or stage the hero
    // stands at its start again; during a walk the pan is left out, because the walk's own steps
    // scroll the map.
    if (info->Level != m_drawn.Level || info->MapStep != m_drawn.MapStep) {
        m_heroPoint = bgz::kAtStart;
        if (!m_walking) m_map.pan(info->stage());  // a new day has reset the stage
    }
    m_drawn = *info;
    m_map.refresh(m_drawn);
    m_hero.refresh();
    m_hero.stand();
    m_hero.node.setPosition(bgz::heroCell(m_drawn.stage(), m_heroPoint).place());

    btnBox.setVisible(m_drawn.hasDailyAward());
    showClueDigits(*this, m_drawn, true);
    get<Label>("lbFloor").setText(str("幻境", m_drawn.Level + 1, "层"));
    get<Button>("btnNum").setTitle(str("挑战次数:", attemptsLeft(m_drawn), '/', m_drawn.DailyCount));
    const auto& [reach, target, awards] = m_drawn.TargetAward;
    get<Label>("lbFirst").setText(str(reach, '/', target, "层"));
    fillAwards(get("awards"), awards, {.name = false});
    get("btnFirst").setVisible(!awards.empty());  // no more after the last target
    showClaim(get<Button>("btnFirst"), claimOf(m_drawn.hasTargetAward(), false));
}

void kxBgzWnd::onBox() {
    if (m_drawn.hasDailyAward()) send(GS_Bgz_DailyAward_Req{});
}

void kxBgzWnd::onNum() { offerAttempts(EBuyType::E_Bgz, m_drawn.more(g_Self.getVipLevel())); }

// The event comes for other kinds of battle too, hence the check of the type. A win with no box
// means that the guard stood on a wrong road, and the cell the hero last went to is flashed.
void kxBgzWnd::onBalanceOver(bool won) {
    if (g_CombatSystem->combatType != COMBAT_TYPE_BGZ) return;
    if (!won) return g_Bubble.bubbleInfo("很遗憾！您失败了，快去提升战力再来试试。");
    if (m_drawn.hasBox()) return g_Bubble.bubbleInfo("恭喜您成功通过，快去领取您的奖品。");
    g_Bubble.bubbleInfo("抱歉！您选择错误。");
    if (m_heroPoint != bgz::kAtStart) m_map.flash(m_drawn.stage(), m_heroPoint);
}

// ---- Walks ----

Steps kxBgzWnd::walk(const std::vector<bgz::Cell>& path) {
    // A path of three cells adds 1.5 seconds of running.
    Steps way = m_hero.startRunning();
    for (bgz::Cell step : path) way.then(m_hero.moveBy(step.place(), kStepTime));
    return way;
}

void kxBgzWnd::playWalk(Steps way) {
    m_walking = true;
    playScene(m_hero.node, std::move(way), [self = Weak(this)] {
        // The window may be gone before the walk ends, so it is held weakly. The flag falls last:
        // a redraw that finds a new stage must still see the walk, or it would pan the map.
        if (!self) return;
        self->passAward.finish();
        self->refreshDetail();
        self->m_walking = false;
    });
}

// The path starts from where the hero stood before, and m_heroPoint changes only behind the closed
// curtain, just before the line-up window opens. A second answer during a walk, or a road outside
// 1 to kBgzRoads, is dropped.
void kxBgzWnd::onFightAck(int road) {
    if (m_walking || road < 1 || road > kBgzRoads) return;
    playWalk(
        walk(bgz::getFightPath(m_heroPoint, road)).then(m_hero.strike()).then(m_hero.closeCurtain()).call([this, road] {
            m_heroPoint = road;
            showEmbattleNormal(EMBATTLE_TYPE_BGZ, road, 0);
        }));
}

// The stored record already describes the next stage, so the path comes from the record drawn last.
void kxBgzWnd::onPassAwardAck() {
    auto next = gameData<BgzInfo>();
    // With no walk to wait for, the held award is released at once instead of staying back.
    if (m_walking || !next) return passAward.finish();
    // The award is released when the hero reaches the box. The redraw then switches to the new
    // stage and sets him at its start, and only after that does the map scroll there and bring up
    // the guards.
    playWalk(walk(bgz::getAwardPath(m_heroPoint, m_drawn.rightRoad(m_drawn.stage())))
                 .call([this] {
                     passAward.finish();
                     refreshDetail();
                 })
                 .then(m_map.advance(*next)));
}

kxBaseWnd& showBgzWnd() { return open<kxBgzWnd>(); }

}  // namespace kx
