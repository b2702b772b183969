#pragma once
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

// The boss whom all players of a server fight once a day. All times are the server's.

struct WorldBossInfo {
    double ShowStart = 0, ShowEnd = 0;                   // the map tells of him
    double StartTm = 0, EndTm = 0;                       // he can be fought
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(WorldBossInfo, ShowStart, ShowEnd, StartTm, EndTm, DailyCount, CombatCount, BuyCombat)

struct WorldBossDetail {
    std::int64_t Bid = 0;  // names him in requests
    int BossId = 0;        // his row in the tables
    int MapId = 0;         // his point on the world map
};
RECORD(WorldBossDetail, Bid, BossId, MapId)

class kxWorldHandler {
public:
    bool isWorldBossShowTime() const;
    bool isWorldBossTime() const;
    void updateWorldBossDetail(JsonView record);  // what is no record is logged and changes nothing

    std::optional<WorldBossDetail> worldBossDetail;
    double dataReqTm = -1;  // when the server last told of him
};
inline Member<kxWorldHandler> kWorldHandler;

}  // namespace kx
