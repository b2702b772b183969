/*
 * Shows a popup with the damage and awards of one world boss sweep and the attempts that remain.
 * The awards and the damage arrive as arguments, while the boss and the attempts are read from the
 * stored game data. The sweep button only sends a request, or leads to buying attempts, and
 * Event_Update_WorldBoss rewrites the attempts line alone.
 */
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/boss/damage.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/world_boss/openers.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

// Shows the damage and awards of a world boss sweep, with a button to sweep again.
class kxWorldBossSweepWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/world_boss/worldboss_sweep",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndWorldBossSweep"};
    kxWorldBossSweepWnd() {
        get<Button>("btnSure").onTap([this] { hide(); });
        get<Button>("btnSweep").onTap(onSweep);
        registerEvent(*this, Event_Update_WorldBoss, [this] { refreshAttempts(); });
    }

    void refresh(const std::vector<Award>& awards, std::int64_t hurt) {
        // Stays empty while no boss is stored, because the thresholds of the boxes depend on the
        // boss id. The damage and the awards are shown either way.
        std::optional<BossProgress> progress;
        if (auto boss = gameData<WorldBossDetail>()) {
            progress = BossProgress::toNextBox(kxWorldBossHurtAwardTable, boss->BossId, hurt);
            progress->abbreviated = true;
        }
        m_spoils.refresh(fillText("对Boss造成%s点伤害，获得以下奖励：", kxUtil::formatBossHurt(hurt)), progress,
                         awards);
        refreshAttempts();
    }

private:
    void refreshAttempts() {
        if (auto info = gameData<WorldBossInfo>())
            get<Label>("lbAttempts").setText(fillText("剩余次数：%d/%d", attemptsLeft(*info), info->DailyCount));
    }

    // Missing info counts like zero attempts and leads to the purchase. With attempts left but no
    // stored boss nothing is sent, as the request needs the boss's Bid.
    static void onSweep() {
        auto info = gameData<WorldBossInfo>();
        if (!info || attemptsLeft(*info) <= 0) buyWorldBossAttempts();
        else if (auto boss = gameData<WorldBossDetail>()) send(GS_WorldBoss_SaoDang_Req{.Bid = boss->Bid});
    }

    BossSpoils m_spoils{*this};
};

}  // namespace

void showWorldBossSweepWnd(const std::vector<Award>& awards, std::int64_t hurt) {
    open<kxWorldBossSweepWnd>(awards, hurt);
}

}  // namespace kx
