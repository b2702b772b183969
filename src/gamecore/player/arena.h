#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

struct ArenaInfo {  // the player's place in the arena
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

struct ArenaRecord {   // a past fight, from the player's side
    std::string UUID;  // the key for requesting its statistics
    int Result = 0;    // 1: won
    int ChangeRank = 0;
    double RecordTm = 0;
    kx::RoleBaseInfo RoleBaseInfo;  // the other player
};
RECORD(ArenaRecord, UUID, Result, ChangeRank, RecordTm, RoleBaseInfo)

// The arena's opponents and the results of the player's last fights.
class kxArenaHandler {
public:
    // Each of these logs a missing field and keeps the old value.
    void updateArenaInfo(JsonView record, bool keepOld = false);
    void updateArenaPlayerList(JsonView list);
    void updateAwardListData(JsonView list);
    void updateRecordListData(JsonView list);

    bool hasArenaCanFight() const;
    bool hasRedPoint() const;

    std::vector<ArenaPlayer> PlayerList;  // the opponents and the player, best rank first
    std::vector<Award> AwardList;         // of the last fight
    std::vector<ArenaRecord> RecordList;  // the latest first
    int oldRank = 0, oldBestRank = 0;     // before the last fight
    bool recordNotify = false;            // there are unseen records
};
inline Member<kxArenaHandler> kArenaHandler;

}  // namespace kx
