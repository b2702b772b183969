#pragma once
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "gamecore/player/rank_entry.h"

namespace kx {

// ---- The leaderboards and their milestones ----

struct RankTop {
    ERankType RankType{};
    std::int64_t PassValue = 0;  // the highest that anybody has reached
    RankEntry RankDetail;        // who is first now
};
RECORD(RankTop, RankType, PassValue, RankDetail)
struct RankTopList : std::vector<RankTop> {
    static constexpr GameEvent event = Event_Update_Rank;
};

struct RankGains {
    ERankType RankType{};
    std::vector<int> GainList;  // the milestones whose award the player has claimed
};
RECORD(RankGains, RankType, GainList)
struct RankAwardInfo {
    static constexpr GameEvent event = Event_RankAward_Ack;
    std::vector<RankGains> RankAward;
};
RECORD(RankAwardInfo, RankAward)

struct RankMilestone {
    int AwardId = 0;
    std::optional<kx::RoleBaseInfo> RoleBaseInfo;  // who reached it first
};
RECORD(RankMilestone, AwardId, RoleBaseInfo)

// A ranking as last received.
struct RankListing {
    std::vector<RankEntry> RankList;
    std::optional<RankData> SelfRank;
    double lastRefreshTime = -1;

    void update(JsonView answer);
    bool isStale() const;  // old enough to be asked for again
};
RECORD(RankListing, RankList, SelfRank)

// The leaderboards received so far, and their milestone awards.
class kxRankHandler {
public:
    void updateRankTopList(JsonView list);
    void updateRankList(JsonView answer);

    std::optional<RankEntry> getFirstPlayerByType(ERankType, std::int64_t threshold) const;
    bool isGainByTypeAndId(ERankType, int awardId) const;
    bool hasRankAwardNotifyByType(ERankType) const;
    bool hasRedPoint() const;

    std::map<ERankType, RankListing> rankList;
};
inline Member<kxRankHandler> kRankHandler;

// ---- The race after a server's opening ----

struct OpsRank {
    ERankType RankType{};
    double SettleTm = 0;
};
RECORD(OpsRank, RankType, SettleTm)
struct OpsActivityInfo {
    std::vector<OpsRank> OpsRankList;
};
RECORD(OpsActivityInfo, OpsRankList)

// The rankings of that race received so far.
class kxOsRankHandler {
public:
    void updateOsRankData(ERankType, JsonView answer);

    const RankEntry* getOsRankDetail(ERankType, int place);
    const RankEntry* getSelfOsRankData(ERankType);
    double isOsRankOpen() const;  // seconds until the last ranking settles; above 0 while the race runs

    std::map<ERankType, RankListing> rankList;
};
inline Member<kxOsRankHandler> kOsRankHandler;

}  // namespace kx
