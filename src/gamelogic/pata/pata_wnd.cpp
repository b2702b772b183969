/*
 * Draws the tower from the stored PataInfo and NpcInfo and plays the hero's walks. The answers to
 * a fight preview, a forward request and a chest arrive as events, and each starts a walk through
 * playWalk, which lets one run at a time. During a walk refresh updates the gain alone, so guard,
 * hero and markers keep the old floor until the walk ends and draws them anew.
 * kPataHandler.goonFight carries the wish to fight on from the forward request to the end of the
 * walk.
 */
#include "gamelogic/pata/pata_wnd.h"

#include "gamecore/constants.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/pata/openers.h"
#include "gamelogic/rank/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_pata.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kReach = 200;  // the hero's distance from the guard when striking
constexpr double kApproachTime = 1;
constexpr double kStrikeBeforeFight = 0.5;  // the share of the attack clip that plays before the line-up opens
constexpr double kScenerySpeed = 1000, kFallBackSpeed = 330;  // units a second, both to the left
constexpr int kFloorsBehind = 4;                              // markers to the left of the next floor's
constexpr double kOwnHeadScale = 1.2;                         // relative to other players' heads

bool isChestNext(const PataInfo& info) { return kxPataPassAwardTable.isBoxLayer(info.nextFloor()); }

// The caller passes the window that makes the offer, so the plus button and a fight without
// attempts share the same figures. Without a tower record nothing opens.
void buyAttempts(void (*offer)(EBuyType, const AttemptOffer&, std::int64_t)) {
    if (auto info = gameData<PataInfo>()) offer(EBuyType::E_Pata, info->more(g_Self.getVipLevel()), 0);
}

}  // namespace

// With the guard at x 900 and the hero resting at 300, the approach is 900 - 200 - 300 = 400. The
// member must stay declared after m_guard and m_rest, which it reads.
kxPataWnd::kxPataWnd() : m_approach(m_guard.position().x - kReach - m_rest.x) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Pata});
    for (Button* fight : {&btnFight, &get<Button>("btnFight2")}) fight->onTap([this] { onFight(); });
    btnMs.onTap([this] { onMingsheng(); });
    get<Button>("btnAdd").onTap([] { buyAttempts(offerAttempts); });
    get<Button>("btnRule").onTap([] { showRuleWnd(RuleType_Pata); });
    get<Button>("btnRank").onTap([this] { onRank(); });
    get<Button>("btnShop").onTap([] { kxLinkHelper::execLink("shop_4"); });
    // A button keeps its place in the row, and the floor is worked out at the tap: with m_firstNum
    // 6 the third button has i = 2 and stands for floor 8.
    int marker = 0;
    for (Button* head : getAll<Button>("btnPlayer"))
        head->onTap([this, i = marker++] {
            if (auto players = kPataHandler.getIdlePlayers(m_firstNum + i); !players.empty()) showIdleFriend(players);
        });

    for (GameEvent event : {Event_Update_Pata, Event_Update_PataPlay})
        registerEvent(*this, event, [this] { refresh(); });
    registerEvent(*this, Event_GS_Pata_FightPreview_Ack, [this] { onFightPreviewAck(); });
    // The distance is taken from where the hero stands when the answer comes, which is the strike
    // position after a win and may be the resting place otherwise.
    registerEvent(*this, Event_GS_Pata_Forward_Ack, [this] { playWalk(walkOn(m_hero.node.position().x - m_rest.x)); });
    registerEvent(*this, Event_GS_Pata_AwardLevel_Req, [this] {
        // All steps are put together before the hero moves, so the way back is given as
        // m_approach; his current position would still be the one before the run. The held award
        // is released right after the strike.
        playWalk(approach().then(m_hero.strike()).call([this] { awardData.finish(); }).then(walkOn(m_approach)));
    });
}

void kxPataWnd::fetch() { send(GS_Pata_PlayerList_Req{}); }

void kxPataWnd::startAnew() {
    kxBaseWnd::startAnew();
    moveUp();
}

// If the forward request after a win was lost, for example with the connection, it is sent now. During a battle, which
// hides the tower, the victory window has yet to send it.
void kxPataWnd::moveUp() {
    // With no won floor to leave, a leftover flag would start a fight at the end of some later
    // walk.
    if (gameDataOrEmpty<PataInfo>()->Pass != ECommonState::YES) kPataHandler.goonFight = false;
    else if (visible()) send(GS_Pata_Forward_Req{});
}

// ---- Drawing ----

void kxPataWnd::refresh() {
    auto info = gameData<PataInfo>();
    if (!info) return;
    // Comes before the check for a walk, because the gain does not depend on the floor that the
    // scene shows.
    refreshGain(*info);
    if (m_walking) return;
    refreshState(*info);
    refreshGuard(*info);
    refreshFloors();
}

void kxPataWnd::refreshState(const PataInfo& info) {
    // A passed floor is one that is won but not yet left: the hero cheers at the strike position
    // and the guard is gone. Otherwise he waits at his resting place.
    bool passed = info.Pass == ECommonState::YES;
    m_hero.refresh();
    m_hero.node.setPosition(m_rest + Point(passed ? m_approach : 0, 0));
    if (passed) m_hero.cheer();
    else m_hero.stand();
    m_guard.setVisible(!passed);
    get("layerFight").setVisible(!passed && !isChestNext(info));
    get<Label>("lbFightNum").setText(str("今日挑战次数:", attemptsLeft(info), '/', info.DailyCount));
}

void kxPataWnd::refreshGuard(const PataInfo& info) {
    bool chest = isChestNext(info);
    auto& figure = get<kxHeroAvatar>("enemyAvatar");
    if (auto guard = gameData<NpcInfo>()) {
        // On a chest floor the figure keeps its former look, which does not show because it is
        // hidden below.
        if (!chest) figure.refresh(guard->HeadId);
        get<Label>("lbName").setText(guard->RoleName);
        get<Label>("lbPower").setText(str(guard->FV));
    }
    get("spriteAward").setVisible(chest);
    get("spritePower").setVisible(!chest);
    figure.setVisible(!chest);
    get<Button>("btnFight2").setTitle(chest ? "开启" : "挑战");
    const PataPassAward* floor = kxPataPassAwardTable.getRecord(info.nextFloor());
    // Stays empty for a floor without a table row, so the awards of the floor before are cleared.
    std::span<const Award> awards;
    if (floor) awards = chest ? floor->awardBox : floor->awardList;
    fillAwards(get("firstItems"), awards, {.name = false, .number = false});
}

void kxPataWnd::refreshGain(const PataInfo& info) {
    get<Label>("lbUnitGold").setText(str(info.GainRate, "/小时"));
    get<Label>("lbTotleGold").setText(str(info.GainMax));
    get<Label>("lbCurrGold").setText(str(info.GainCount));
    get<Bar>("progressGain").setPercent(percentOf(info.GainCount, info.GainMax));
    get("lbIsFull").setVisible(info.GainCount >= info.GainMax);
    setDot(btnMs, info.isGainHalfFull());
    showInstead(btnMs, "", info.GainCount > 0 ? "" : "暂无名声");
    if (info.GainCount > 0) {
        setLook(btnMs, ButtonLook::Gold);
        btnMs.setTitle("领取");
    }
}

void kxPataWnd::refreshFloors() {
    // For next floor 10 the markers start at 6, and the fifth is the player's. For next floor 3
    // the start is held at 1, and the third is his. The record is not checked here; refresh has
    // done so.
    int next = gameData<PataInfo>()->nextFloor(), floor = m_firstNum = std::max(1, next - kFloorsBehind);
    for (Node* marker : getAll("nodeJd")) {
        kx::get<Label>(*marker, "lbJindu").setText(str(floor));
        kx::get(*marker, "spriteJd").setGrey(floor != next);
        auto& chest = kx::get<kxUIAnimation>(*marker, "effectActive");
        chest.setVisible(kxPataPassAwardTable.isBoxLayer(floor));
        chest.setAnimation(floor < next ? "animation2" : "animation0", true);

        Node& head = kx::get(*marker, "nodePlayer");
        auto others = kPataHandler.getIdlePlayers(floor);
        head.setVisible(floor == next || !others.empty());
        head.setScale(floor == next ? kOwnHeadScale : 1);
        // On the next floor the player's own head takes the place of others who are there.
        // Elsewhere the last of the idle players is shown.
        if (floor == next) bindPlayer(head, *gameData<RoleBaseInfo>());
        else if (!others.empty()) bindPlayer(head, others.back().RoleBaseInfo);
        ++floor;
    }
}

// ---- Buttons ----

void kxPataWnd::onFight() {
    auto info = gameData<PataInfo>();
    if (!info) return;
    // The chest comes first, since opening it must not depend on attempts left. A fight is
    // requested only while the floor is not passed; a passed one waits for the forward request.
    if (isChestNext(*info)) send(GS_Pata_AwardLevel_Req{});
    else if (attemptsLeft(*info) <= 0) buyAttempts(showBuyCombatWnd);
    else if (info->Pass == ECommonState::NO) send(GS_Pata_FightPreview_Req{});
}

void kxPataWnd::onMingsheng() {
    if (auto info = gameData<PataInfo>(); info && info->GainCount >= 1) send(GS_Pata_GetGain_Req{});
}

void kxPataWnd::onRank() { showRankListWnd(ERankType::Pata).setPrevWnd(this); }

// ---- Walks ----

Steps kxPataWnd::approach() { return m_hero.startRunning().moveTo(m_rest + Point(m_approach, 0), kApproachTime); }

void kxPataWnd::onFightPreviewAck() {
    // The line-up opens as the last step, behind the closed curtain, which onHide frees again. The
    // record is read at that moment, not when the walk starts.
    playWalk(approach().then(m_hero.strike(kStrikeBeforeFight)).then(m_hero.closeCurtain()).call([] {
        if (auto info = gameData<PataInfo>()) showEmbattleNormal(EMBATTLE_TYPE_PATA, info->nextFloor(), 0);
    }));
}

// Scrolls the scenery while the hero drifts back to the resting place. With `goonFight`, then requests the next fight.
Steps kxPataWnd::walkOn(double distance) {
    // The time follows from the distance: 660 units at 330 a second take 2 seconds. A hero left of
    // his resting place would give a negative time, so the distance is held at 0. The guard
    // vanishes and the scenery starts only when the run begins.
    return m_hero.startRunning()
        .call([this] {
            m_guard.setVisible(false);
            m_sceneMove = true;
        })
        .moveTo(m_rest, std::max(distance, 0.0) / kFallBackSpeed)
        .call([] {
            auto info = gameData<PataInfo>();
            // This step still sees the flag, as playWalk clears it only after the whole walk.
            // Fighting on stops at a chest or when the attempts are used up.
            if (kPataHandler.goonFight && info && !isChestNext(*info) && attemptsLeft(*info) > 0)
                send(GS_Pata_FightPreview_Req{});
        });
}

void kxPataWnd::playWalk(Steps walk) {
    // The second walk is dropped, but its award must still be released, or it would stay held.
    if (m_walking) return awardData.finish();  // a doubled answer; the running walk ends on the latest record
    m_walking = true;
    playScene(m_hero.node, std::move(walk), [self = Weak(this)] {
        // Cleared before the check of the window, so the flag does not outlive a walk whose window
        // has gone. m_walking must be false before refresh, which would otherwise stop after the
        // gain.
        kPataHandler.goonFight = false;
        if (!self) return;
        self->m_walking = self->m_sceneMove = false;
        self->awardData.finish();
        self->refresh();
    });
}

// The scenery repeats itself after the width that the layout gives it.
void kxPataWnd::onFrameUpdate(double frameTime) {
    if (!m_sceneMove) return;
    // The step grows with the frame time, so the speed does not depend on the frame rate. With a
    // width of 1280, an offset of 1270 and a frame of 0.02 seconds, 1290 wraps to 10.
    m_scrolled = std::fmod(m_scrolled + kScenerySpeed * frameTime, m_scenery.size().width);
    m_scenery.setPosition(m_sceneryStart - Point(m_scrolled, 0));
}

kxBaseWnd& showPataWnd() { return open<kxPataWnd>(); }

}  // namespace kx
