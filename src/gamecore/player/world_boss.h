#pragma once
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/boss.h"
#include "gamecore/player/member.h"

namespace kx {

// The boss that all players of a server fight each day. All times are server times.

struct WorldBossInfo {
    static constexpr GameEvent event = Event_Update_WorldBoss;
    double ShowStart = 0, ShowEnd = 0;                   // when the map shows it
    double StartTm = 0, EndTm = 0;                       // when it can be fought
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought

    AttemptOffer more(int vip) const;
};
RECORD(WorldBossInfo, ShowStart, ShowEnd, StartTm, EndTm, DailyCount, CombatCount, BuyCombat)

struct WorldBossDetail {
    static constexpr GameEvent event = Event_Update_WorldBoss;
    std::int64_t Bid = 0;                       // the boss's id in requests
    int BossId = 0;                             // its row in the tables
    int MapId = 0;                              // its point on the world map
    std::int64_t BossHurt = 0, TargetHurt = 0;  // damage by all players; the total that brings the next boss early
    int PassState = 0;                          // not 0: the target is reached
};
RECORD(WorldBossDetail, Bid, BossId, MapId, BossHurt, TargetHurt, PassState)

struct WorldBossRank : RankData {  // the player's own
    static constexpr GameEvent event = Event_Update_WorldBoss;
};

// Answers queries on the world boss's schedule.
class kxWorldHandler {
public:
    bool isWorldBossShowTime() const;
    bool isWorldBossTime() const;
    bool hasRedPoint() const;  // it can be fought, and attempts are left

    struct Phase {
        double seconds = 0;  // until the next one
        std::string_view caption{};
    };
    Phase getWorldBossLeftTm() const;

    double dataReqTm = -1;  // when its data last arrived
};
inline Member<kxWorldHandler> kWorldHandler;

}  // namespace kx
