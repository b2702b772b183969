#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

struct ArenaInfo {  // the player's place in the arena
    static constexpr GameEvent event = Event_Update_ArenaInfo;
    int Rank = 0, BestRank = 0;
    int CombatCount = 0, DailyCount = 0;  // fought today; allowed
    int ResetCount = 0;                   // resets bought today
};
RECORD(ArenaInfo, Rank, BestRank, CombatCount, DailyCount, ResetCount)

struct ArenaPlayer {
    int Rank = 0;
    kx::RoleBaseInfo RoleBaseInfo;
};
RECORD(ArenaPlayer, Rank, RoleBaseInfo)
struct ArenaPlayerList : std::vector<ArenaPlayer> {  // the opponents on offer and the player, best rank first
    static constexpr GameEvent event = Event_Update_ArenaCombatList;
};

struct ArenaRecord {   // a past fight, from the player's side
    std::string UUID;  // the key for requesting its statistics
    int Result = 0;    // 1: won
    int ChangeRank = 0;
    double RecordTm = 0;
    kx::RoleBaseInfo RoleBaseInfo;  // the other player
};
RECORD(ArenaRecord, UUID, Result, ChangeRank, RecordTm, RoleBaseInfo)
struct ArenaRecordList : std::vector<ArenaRecord> {
    static constexpr GameEvent event = Event_Update_ArenaRecords;
};

struct ArenaOutcome {  // of the last fight
    static constexpr bool kLasts = true;
    int oldRank = 0, oldBestRank = 0;  // before it
    std::vector<Award> AwardList;
};
RECORD(ArenaOutcome, oldRank, oldBestRank, AwardList)

// Answers queries on the arena's records.
class kxArenaHandler {
public:
    std::vector<ArenaRecord> lastFights() const;  // the latest first
    bool hasArenaCanFight() const;
    bool hasRedPoint() const;

    bool recordNotify = false;  // there are unseen records
    ArenaInfo beforeFight;      // the place from which the last fight was begun
};
inline Member<kxArenaHandler> kArenaHandler;

}  // namespace kx
