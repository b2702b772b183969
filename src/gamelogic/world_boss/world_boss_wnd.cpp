/*
 * Runs the main window of the world boss and the purchase of further attempts. Everything drawn
 * comes from the stored info, boss and rank, and refresh redraws it whenever
 * Event_Update_WorldBoss arrives. The buttons only send requests or open other windows. A fight
 * takes two steps: the button asks for a preview, and the event of its answer closes this window
 * and opens the lineup.
 */
#include "gamebase/fill_text.h"
#include "gamecore/constants.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/icons.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/boss/boss_wnd.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/world_boss/openers.h"
#include "network/msg_world_boss.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Boss 3 gets scene 7003.
constexpr int kSceneBase = 7000;  // plus the number of the boss

// What can still be bought depends on the VIP level. The add button and the purchase both use this
// offer, so they agree on whether anything is left.
AttemptOffer more(const WorldBossInfo& info) { return info.more(g_Self.getVipLevel()); }

// Shows the current boss among all five, the whole server's damage against it, and the player's rank.
class kxWorldBossWnd : public kxBossWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/world_boss/worldboss",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndWorldBoss"};
    kxWorldBossWnd() : kxBossWnd({.onZero = [this] { onPhaseOver(); }}) {
        registerEvent(*this, Event_Update_WorldBoss, [this] { refresh(); });
        registerEvent(*this, Event_GS_WorldBoss_FightPreview_Ack, [this] { onFightPreviewAck(); });
    }

    // Leaves the window as it is until the info has been stored, since attempts, times and rank
    // caption all depend on it.
    void refresh() {
        auto info = gameData<WorldBossInfo>();
        if (!info) return;
        lbAttempts.setText(fillText("攻击次数：%d/%d", attemptsLeft(*info), info->DailyCount));
        // attack() reads this enabled state to choose between a refusal and an offer, so it must
        // follow the stored info.
        btnAdd.setEnabled(more(*info).left() > 0);
        btnAdd.setGrey(!btnAdd.enabled());
        auto [seconds, caption] = kWorldHandler.getWorldBossLeftTm();
        showCountdown(caption, seconds);
        for (Button* button : {&btnFight, &btnSweep}) button->setEnabled(kWorldHandler.isWorldBossTime());
        const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
        // A VIP level without a row in the table hides the sweep, as does a CombatCount of 0.
        showSweep(vip && vip->bossSweep && info->CombatCount != 0);
        refreshBoss();
        refreshRank(*info);
    }

private:
    void fetch() override { send(GS_WorldBoss_Data_Req{}); }

    void refreshBoss() {
        auto detail = gameData<WorldBossDetail>();
        const WorldBoss* boss = detail ? kxWorldBossTable.getRecord(detail->BossId) : nullptr;
        // Without a stored boss, or without its row in the table, only the awards are cleared. The
        // strip, the picture and the target keep what they showed.
        if (!boss) return showAwards({});
        refreshStrip(boss->bossid);
        showBoss(boss->bossShow, kSceneBase + boss->bossid);
        showAwards(boss->awardShow);

        BossProgress total{.hurt = detail->BossHurt, .goal = detail->TargetHurt, .abbreviated = true};
        // Damage equal to the goal already counts as reached: 1000 of 1000 reads 已达成, while 999 of
        // 1000 shows the progress text.
        showTarget("总伤害目标：" + (total.hurt >= total.goal ? "已达成" : total.text()), total.hurt, total.goal);
        const WorldBoss* next = kxWorldBossTable.getRecord(boss->bossid + 1);
        // The last boss has no successor in the table, so its own days are used. A row with
        // openMinDay 3 and openMaxDay 5 gives 2 days.
        if (!next) next = boss;
        lbNote.setText(fillText("总伤害达成后，下个BOSS解锁加速%d天", next->openMaxDay - next->openMinDay));
    }

    // The places count from 1 in the order of getAll, and that count serves as the boss id. With
    // boss 3 current, faces 1 and 2 are grey, 3 is selected in colour, and 4 and 5 show a lock and
    // no face.
    void refreshStrip(int current) {
        int number = 0;
        for (Node* place : getAll("boss")) {
            const WorldBoss* boss = kxWorldBossTable.getRecord(++number);
            auto& face = kx::get<Sprite>(*place, "face");
            if (boss) setPicture(face, kxIconHelper::getHeroIconPath(boss->bossShow));
            face.setVisible(boss && number <= current);
            face.setGrey(number < current);
            kx::get(*place, "lock").setVisible(number > current);
            kx::get(*place, "select").setVisible(number == current);
        }
    }

    // From EndTm on, the rank is captioned as that of the last period. A rank of 0, which is also
    // what a player without stored data gets, reads 未上榜.
    void refreshRank(const WorldBossInfo& info) {
        RankData own = *gameDataOrEmpty<WorldBossRank>();
        bool over = kTimeHandler.getServerTime() >= info.EndTm;
        lbLeft.setText(str(over ? "上一期名次：" : "名次：", own.Rank > 0 ? str(own.Rank) : "未上榜"));
        lbRight.setText(str("总伤害：", own.Value));
    }

    // The next phase may bring another boss and other times, which only the server knows.
    void onPhaseOver() {
        // Redraws at once from the stored data, so that the buttons follow the time now, and does
        // not wait for the server's answer.
        refresh();
        fetch();
    }

    void onFightPreviewAck() {
        auto boss = gameData<WorldBossDetail>();
        // The answer may come when the window is already hidden or fading out. The lineup must not
        // open then, nor without a boss whose Bid it needs.
        if (!isShow() || isFading() || !boss) return;
        onClose();
        showEmbattleNormal(EMBATTLE_TYPE_WORLDBOSS, boss->Bid, 0);
    }

    template<class Request> static void sendForBoss() {
        if (auto boss = gameData<WorldBossDetail>()) send(Request{.Bid = boss->Bid});
    }
    // Fight and sweep share this check. With attempts left the request goes out. With none left,
    // the player is told so if nothing more can be bought, and is offered a purchase otherwise.
    // Missing info is treated like zero attempts.
    template<class Request> void attack() {
        auto info = gameData<WorldBossInfo>();
        if (info && attemptsLeft(*info) > 0) sendForBoss<Request>();
        else if (!refuse(!btnAdd.enabled(), "次数已经用完")) onAdd();
    }

    void onFight() override { attack<GS_WorldBoss_FightPreview_Req>(); }
    void onSweep() override { attack<GS_WorldBoss_SaoDang_Req>(); }
    void onAdd() override { buyWorldBossAttempts(); }
    void onRank() override { sendForBoss<GS_WorldBoss_RankList_Req>(); }
    void onInfo() override { showRuleWnd(RuleType_WorldBoss); }
    void onBossRecord() override { send(GS_WorldBoss_RecordList_Req{}); }
};

}  // namespace

void showWorldBossWnd() { open<kxWorldBossWnd>(); }

// Also called by the sweep window. Does nothing before the info is stored, as the offer is worked
// out from it.
void buyWorldBossAttempts() {
    if (auto info = gameData<WorldBossInfo>()) offerAttempts(EBuyType::E_WorldBoss, more(*info));
}

}  // namespace kx
