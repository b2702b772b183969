/*
 * Shows one friend boss with its damage, awards, countdown and remaining attacks, and turns taps
 * into requests to the server. refresh keeps a copy of the boss in bossInfo, and the button
 * handlers and helpers take the boss id and type from there. A fight takes two steps: onFight asks
 * for a preview, and the event for its answer opens the line-up.
 */
#include "gamelogic/boss/boss_wnd.h"

#include "gamecore/event.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_friends.h"

namespace kx {
namespace {

constexpr int kNormalScene = 7001, kEliteScene = 7004;

// Shows one friend boss. The window closes when the boss's time runs out.
class kxFriendBossWnd : public kxBossWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/friends/friendboss",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndFriendBoss"};
    kxFriendBossWnd() : kxBossWnd({.onZero = [this] { hide(); }}) {
        registerEvent(*this, Event_Update_FriendBoss, [this] {
            // Without a newer record the window redraws from its own copy, which still updates the
            // attack counts. In that case refresh gets a reference to bossInfo itself, so it must
            // not clear bossInfo before it has read boss.
            auto newer = kFriendHandler.findBoss(bossInfo.Bid);
            if (isShow()) refresh(newer ? newer->BossInfo : bossInfo);
        });
        registerEvent(*this, Event_GS_FriendsBoss_FightPreview_Req, [this] { onFightPreviewAck(); });
        registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
    }

    void refresh(const FriendBossInfo& boss) {
        // This has to come first: kind(), attacks() and more() read bossInfo, and would otherwise
        // give the numbers of the boss shown before.
        kFriendHandler.curBossInfo = bossInfo = boss;
        const Hero* hero = kxHeroTable.getRecord(boss.BossId);
        if (!hero) return hide();
        showBoss(boss.BossId, boss.isElite() ? kEliteScene : kNormalScene);
        get<Label>("lbName").setText(str("Lv.", boss.BossLevel, "  ", hero->name));
        lbNote.setText(hero->desc1);
        BossProgress damage{.hurt = boss.BossHurt, .goal = boss.TargetHurt, .abbreviated = true};
        showTarget(damage.text(), damage.hurt, damage.goal);
        showAwards(kind().fightResultAward);
        showCountdown("离开倒计时", boss.EndTm - kTimeHandler.getServerTime());

        auto entry = kFriendHandler.findBoss(boss.Bid);
        bool beaten = boss.PassState == ECommonState::YES;
        lbLeft.setText(entry ? "发现者：" + plainLine(entry->RoleBaseInfo.RoleName) : "");
        // Beaten takes precedence over the kind, so a beaten elite boss is labelled as beaten.
        lbRight.setText(beaten ? "已击败" : boss.isElite() ? "精英首领" : "普通首领");
        setDot(get("btnInfo"), beaten);

        FriendBossCombat today = attacks();
        lbAttempts.setText(str("攻击次数：", attemptsLeft(today), '/', today.DailyCount));
        // The enabled state is more than looks: outOfAttacks reads it to choose between the
        // purchase offer and the message that nothing is left.
        btnAdd.setEnabled(more().left() > 0);
        btnAdd.setGrey(!btnAdd.enabled());
        // Grey is only a hint here. The rule itself, at least one fight before a sweep, is checked
        // in onSweep.
        btnSweep.setGrey(today.CombatCount < 1);
    }

private:
    void onShow() override { kFriendHandler.haveNewFriendBoss = false; }

    FriendBossCombat attacks() const { return kFriendHandler.getFriendBossCombatDetailByID(bossInfo.Bid); }
    AttemptOffer more() const { return attacks().more(g_Self.getVipLevel()); }
    FriendsBase::Boss::Kind kind() const {
        const auto* row = kFriendsBaseTable->boss.kind(bossInfo.BossType);
        // An unknown boss type yields an empty Kind, so callers can read its awards without a null
        // check.
        return row ? *row : FriendsBase::Boss::Kind();
    }

    // If no attack is left, this also offers to buy more.
    bool outOfAttacks() {
        // True tells the caller to stop, whether or not the player goes on to buy attacks.
        return refuse(attemptsLeft(attacks()) <= 0, [this] {
            if (!refuse(!btnAdd.enabled(), "次数已经用完")) onAdd();
        });
    }

    void onFightPreviewAck() {
        // The answer counts only for the boss on display. One that comes for another boss, or
        // after the window began to close, must not open a line-up.
        if (!isShow() || isFading() || g_LastEventParam1 != bossInfo.Bid) return;
        for (const char* below : {"wndFriendBossList", "wndIdleAward"}) hideWnd(below);
        showEmbattleNormal(EMBATTLE_TYPE_FRIENDBOSS, bossInfo.Bid, 0);
    }

    void onFight() override {
        if (!outOfAttacks()) send(GS_FriendsBoss_FightPreview_Req{.Bid = bossInfo.Bid});
    }
    void onSweep() override {
        if (outOfAttacks() || refuse(attacks().CombatCount < 1, "请先挑战一次")) return;
        send(GS_FriendsBoss_SaoDang_Req{.Bid = bossInfo.Bid});
    }
    void onAdd() override { offerAttempts(EBuyType::E_FriendsBoss, more(), bossInfo.Bid); }
    void onRank() override { send(GS_FriendsBoss_RankList_Req{.Bid = bossInfo.Bid}); }
    void onBossRecord() override { send(GS_FriendsBoss_RecordList_Req{.Bid = bossInfo.Bid}); }
    void onInfo() override { showOnlineAwardWnd(kind().passAward); }

    FriendBossInfo bossInfo;
};

}  // namespace

void showFriendBossWnd(const FriendBossInfo& boss) { open<kxFriendBossWnd>(boss); }

}  // namespace kx
