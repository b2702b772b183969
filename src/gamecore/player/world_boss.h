#pragma once
#include "gamecore/player/boss.h"
#include "gamecore/player/member.h"

namespace kx {

// The boss whom all players of a server fight once a day. All times are the server's.

struct WorldBossInfo {
    double ShowStart = 0, ShowEnd = 0;                   // the map tells of him
    double StartTm = 0, EndTm = 0;                       // he can be fought
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(WorldBossInfo, ShowStart, ShowEnd, StartTm, EndTm, DailyCount, CombatCount, BuyCombat)

struct WorldBossDetail {
    std::int64_t Bid = 0;                       // names him in requests
    int BossId = 0;                             // his row in the tables
    int MapId = 0;                              // his point on the world map
    std::int64_t BossHurt = 0, TargetHurt = 0;  // by all players so far; what brings the next boss early
    int PassState = 0;                          // not 0: the target is reached
};
RECORD(WorldBossDetail, Bid, BossId, MapId, BossHurt, TargetHurt, PassState)

class kxWorldHandler {
public:
    bool isWorldBossShowTime() const;
    bool isWorldBossTime() const;
    bool hasRedPoint() const;  // he can be fought, and attempts are left

    struct Phase {
        double seconds = 0;  // until the next one
        std::string_view caption{};
    };
    Phase getWorldBossLeftTm() const;

    // What is no record is logged and changes nothing.
    void updateWorldBossDetail(JsonView record);
    void updateSelfRankData(JsonView record);
    void updateRankListData(const std::vector<RankEntry>&);  // takes the player's own rank, if it is there

    std::optional<RankData> selfRankData;
    std::optional<WorldBossDetail> worldBossDetail;
    double dataReqTm = -1;  // when the server last told of him
};
inline Member<kxWorldHandler> kWorldHandler;

}  // namespace kx
