/*
 * Offers a revival in a paused boss fight and counts down while the player decides. Accepting
 * sends a request and leaves the window open until the answer comes; giving up, running out of
 * time and a refusal all lead to decide() with an empty UUID. decide() is the one place that hides
 * the window and tells the combat system how to go on, so each way out has to pass through it.
 * refresh() starts each offer with a full clock and no request pending.
 */
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/boss/damage.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/world_boss/openers.h"
#include "network/answer.h"
#include "network/msg_world_boss.h"
#include "network/ws_msg_handler.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kTimeToDecide = 10;

// Offers the one revival of a fight against the world boss. The battle is paused until the offer is decided.
class kxWorldBossRebornWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/world_boss/worldboss_reborn",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndWorldBossReborn"};
    kxWorldBossRebornWnd() {
        get<Button>("btnAbandon").onTap([this] { onClose(); });
        get<Button>("btnReborn").onTap([this] { onReborn(); });
    }

    void refresh() {
        m_left = kTimeToDecide;
        m_asked = false;
        m_seconds.setText(str(kTimeToDecide));
        get<Label>("lbPrice").setText(str(kWorldBossBaseTable->rebornDiamond));
        // Stays empty when the boss data or the battle is absent, and is passed on like that.
        std::optional<BossProgress> progress;
        const Battle* battle = g_CombatSystem->battle();
        if (auto boss = gameData<WorldBossDetail>(); boss && battle) {
            auto hurt = static_cast<std::int64_t>(battle->left.getBigBossHitHpStat());
            progress = BossProgress::toNextBox(kxWorldBossHurtAwardTable, boss->BossId, hurt);
        }
        showBossProgress(*this, progress);
    }

    void onFrameUpdate(double frameTime) override {
        Link link = g_WsMsgHandler.link();
        // The clock stands still while the link is down, so the offer does not run out in that
        // time.
        if (link == Link::Renewing || link == Link::Broken) return;  // The player cannot decide now.
        m_left -= frameTime;
        // The small margin absorbs rounding errors from adding up frame times: 3.0000001 seconds
        // left show as 3 and not as 4. Less than a second still shows as 1, and at the end the
        // offer closes as if it had been abandoned.
        if (m_left > 1e-6) m_seconds.setText(str(std::ceil(m_left - 1e-6)));
        else onClose();
    }

    void onClose() override { decide(""); }

    // Ignores an answer that comes after the offer has ended, or that belongs to an earlier battle's offer.
    void onFightRebornAck(const Answer& answer) {
        if (!isShow() || !m_asked) return;
        bool granted = answer.get<ECommonState>("Reborn") == ECommonState::YES;
        decide(granted ? answer.get<std::string>("UUID") : "");
    }

private:
    void onReborn() {
        // The request names the running fight by the values that came with its start. The
        // countdown goes on while the answer is awaited.
        JsonView start = g_CombatSystem->combatData.fightReadyAckData.root();
        GS_WorldBoss_FightReborn_Req request;
        readJson(start["Bid"], request.Bid);
        readJson(start["BattleInfo"]["UUID"], request.UUID);
        readJson(start["BattleInfo"]["RandomSeed"], request.RandomSeed);
        m_asked = true;
        send(request);
    }

    // Takes the UUID of the revived fight; an empty one gives up.
    void decide(const std::string& revivedFight) {
        // Once hidden, the window fails the isShow() test, so a late answer cannot decide a second
        // time.
        hide();
        g_CombatSystem->reborn(revivedFight);
    }

    Label& m_seconds = get<Label>("lbTime");
    double m_left = 0;  // seconds
    bool m_asked = false;
};

void revive(const Answer& answer) {
    if (auto* offer = found<kxWorldBossRebornWnd>()) offer->onFightRebornAck(answer);
}

}  // namespace

ANSWER(GS_WorldBoss_FightReborn_Ack, revive)

void showWorldBossRebornWnd() { open<kxWorldBossRebornWnd>(); }

}  // namespace kx
