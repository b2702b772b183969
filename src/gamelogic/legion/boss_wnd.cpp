/*
 * Shows the guild boss's current stage with the guild's damage, and starts the member's attacks on
 * it. Opening data and progress come from the guild data and boss events, each of which redraws
 * the whole window. A fight takes two steps: a preview is requested first, and its answer opens
 * the line-up. A sweep is sent directly. Both first check the attacks left and offer more when
 * there are none.
 */
#include "gamecore/constants.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/boss/boss_wnd.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/sprite.h"

namespace kx {
namespace {

constexpr int kBossScene = 24, kSweepVip = 3;
constexpr double kFigureOrigin = 790;  // The stage's `addPosX` is added to this x.

// Shows the current stage of the guild boss, the guild's damage on it and the player's attacks left.
class kxLegionBossWnd : public kxBossWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/legion/legion_boss",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndLegionBoss"};

    // When the countdown to the reset of the progress reaches zero, the guild data is requested
    // again, and its arrival refreshes the window.
    kxLegionBossWnd()
        : kxBossWnd({.text = kxUtil::SprintfHHMMSSNo24, .idle = "00:00:00", .onZero = [this] { fetch(); }}) {
        get<Button>("btnAward").onTap(showLegionBossAward);
        for (GameEvent event : {Event_LegionBossAck, Event_LegionDetailAck})
            registerEvent(*this, event, [this] { refresh(); });
        registerEvent(*this, Event_GS_LegionBoss_FightPreview_Ack, [this] { onFightPreviewAck(); });
        hideWithoutLegion(*this);
    }

    void refresh() {
        LegionBossAttempts today = kLegionHandler.legionInfo().BossInfo;
        bool sweeps = g_Self.getVipLevel() >= kSweepVip;
        lbAttempts.setText(str("攻击次数:", attemptsLeft(today), '/', today.DailyCount));
        // Needs both the VIP level and a CombatCount above 0. At VIP 3 with a count of 0 the
        // button stays disabled, though the hint about the VIP level is gone.
        btnSweep.setEnabled(sweeps && today.CombatCount > 0);
        lbRight.setText(sweeps ? "" : fillText("贵族%d开启扫荡", kSweepVip));
        setDot(get("btnAward"), kLegionHandler.hasBossAward());
        // Without guild data only the attempts, the sweep and the award dot are renewed.
        if (auto guild = gameData<LegionDetail>()) refreshLadder(guild->LegionBossInfo);
    }

private:
    void fetch() override { send(GS_Legion_Data_Req{}); }  // the damage of all members

    void refreshLadder(const LegionBossInfo& ladder) {
        constexpr double kFullBar = 100;
        const LegionBoss* stage = kxLegionBossTable.getRecord(ladder.BossId);
        // If BossId has no row in the table, the awards are emptied and the rest of the ladder is
        // left alone.
        if (!stage) return showAwards({});
        showBoss(stage->tid, kBossScene);
        Node& figure = get("bossAvatar");
        // Only x is set, from the fixed origin, so repeated refreshes don't add up. An addPosX of
        // -40 gives 750.
        figure.setPosition({kFigureOrigin + stage->addPosX, figure.position().y});
        fillAwards(get("awards"), stage->awardShow, {.name = false, .number = false, .light = true});
        lbLeft.setText(str("第", stage->bossid, "关"));
        std::string goal = kxUtil::formatBossHurt(stage->passHurt());
        lbNote.setText(str("第", stage->bossid, "关总伤害达", goal, "开启第", stage->bossid + 1, "关"));
        get<Label>("lbTarget").setText(str(kxUtil::formatBossHurt(ladder.HurtCount), '/', goal));
        setLegionBar(*this, "progressTarget", ladder.HurtCount, stage->passHurt(), kFullBar);
        // The server sends the end as a point in time, so the server's clock is used to get the
        // seconds left.
        showCountdown("进度重置倒计时", ladder.EndTm - kTimeHandler.getServerTime());
        refreshStrip(stage->bossid);
    }

    void refreshStrip(int current) {
        constexpr int kStagesBefore = 2;
        constexpr double kOthersScale = 0.8;
        // The strip starts two stages before the current one, but not below 1. At stage 5 it
        // begins with 3; at stage 2 it begins with 1 and the current stage is in the second slot.
        int stage = std::max(current - kStagesBefore, 1);
        for (Node* slot : getAll("stage")) {
            auto& picture = kx::get<Sprite>(*slot, "spriteStage");
            setPicture(picture, str("image/legion/boss/stage", stage == current ? 2 : 1, ".png"));
            picture.setGrey(stage > current);
            slot->setScale(stage == current ? 1 : kOthersScale);
            kx::get(*slot, "spriteSelect").setVisible(stage == current);
            kx::get(*slot, "spriteLock").setVisible(stage > current);
            kx::get(*slot, "lbPassed").setVisible(stage < current);
            // The number moves on only here, after all the comparisons for this slot.
            kx::get<Label>(*slot, "lbNumber").setText(str(stage++));
        }
    }

    void onFightPreviewAck() {
        // The answer can come after the player has left the window. The line-up then must not open
        // over another screen.
        if (isShow() && !isFading()) showEmbattleNormal(EMBATTLE_TYPE_LEGIONBOSS, kLegionHandler.BossId, 0);
    }

    // Shared by fight and sweep: with no attacks left the request isn't sent, and the offer to buy
    // more appears instead.
    void attack(const auto& request) {
        if (attemptsLeft(kLegionHandler.legionInfo().BossInfo) > 0) send(request);
        else onAdd();
    }

    // Asks only for the preview. The fight itself is requested later, by the window that sells the
    // buffs.
    void onFight() override { attack(GS_LegionBoss_FightPreview_Req{}); }
    void onSweep() override { attack(GS_LegionBoss_SaoDang_Req{}); }
    void onAdd() override { offerAttempts(EBuyType::E_LegionBoss, kLegionHandler.legionInfo().BossInfo.more()); }
    void onRank() override { send(GS_LegionBoss_RankList_Req{}); }
    void onInfo() override { showRuleWnd(RuleType_LegionBoss); }
    void onBossRecord() override { send(GS_LegionBoss_RecordList_Req{}); }
};

}  // namespace

void showLegionBossWnd() { open<kxLegionBossWnd>(); }

}  // namespace kx
