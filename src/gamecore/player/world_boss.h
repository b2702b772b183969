#pragma once
#include "gamecore/event.h"
#include "gamecore/player/boss.h"
#include "gamecore/player/member.h"

namespace kx {

// The boss that all players of a server fight each day. All times are server times.

struct WorldBossInfo {
    static constexpr GameEvent event = Event_Update_WorldBoss;
    double ShowStart = 0, ShowEnd = 0;                   // when the map shows it
    double StartTm = 0, EndTm = 0;                       // when it can be fought
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(WorldBossInfo, ShowStart, ShowEnd, StartTm, EndTm, DailyCount, CombatCount, BuyCombat)

struct WorldBossDetail {
    std::int64_t Bid = 0;                       // the boss's id in requests
    int BossId = 0;                             // its row in the tables
    int MapId = 0;                              // its point on the world map
    std::int64_t BossHurt = 0, TargetHurt = 0;  // damage by all players; the total that brings the next boss early
    int PassState = 0;                          // not 0: the target is reached
};
RECORD(WorldBossDetail, Bid, BossId, MapId, BossHurt, TargetHurt, PassState)

// The world boss's schedule and state, and the player's rank against it.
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

    // These log and ignore a field that is not a record.
    void updateWorldBossDetail(JsonView record);
    void updateSelfRankData(JsonView record);
    void updateRankListData(const std::vector<RankEntry>&);  // takes the player's own rank, if it is there

    std::optional<RankData> selfRankData;
    std::optional<WorldBossDetail> worldBossDetail;
    double dataReqTm = -1;  // when its data last arrived
};
inline Member<kxWorldHandler> kWorldHandler;

}  // namespace kx
