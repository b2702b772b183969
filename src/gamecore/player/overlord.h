#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/rank_entry.h"
#include "gamecore/player/task.h"

namespace kx {

struct OverlordExchange;

// The overlord's season: levels with a free and a paid tier of awards, weekly tasks, an exchange and a ranking.

struct OverlordBaseInfo {
    double StartTm = 0, EndTm = 0;  // server time
    int GoodsId = 0;                // of the emperor tier
    int Active = 0;                 // 1: the player holds that tier
    int HeroId = 0;
};
RECORD(OverlordBaseInfo, StartTm, EndTm, GoodsId, Active, HeroId)

struct OverlordLevelOffer {
    int Index = 0, AddLevel = 0, Diamond = 0;
    int BuyCount = 0, LimitNum = 0;  // today; a limit of 0 is none
    bool soldOut() const { return LimitNum != 0 && BuyCount >= LimitNum; }
};
RECORD(OverlordLevelOffer, Index, AddLevel, Diamond, BuyCount, LimitNum)

struct OverlordLevelInfo {
    int Level = 0, Exp = 0;
    int LowAward = 0, HighAward = 0;  // the level up to which each tier is claimed
    std::vector<OverlordLevelOffer> BuyLevelList{};
};
RECORD(OverlordLevelInfo, Level, Exp, LowAward, HighAward, BuyLevelList)

struct OverlordScoreInfo {
    int Score = 0;
    std::vector<int> Exchange{};  // how often each row was taken, from row 1 on
};
RECORD(OverlordScoreInfo, Score, Exchange)

struct OverlordTaskSlot {
    int Index = 0;
    TaskEntry Task{};
    bool reached() const { return Task.Reach >= Task.Target; }
};
RECORD(OverlordTaskSlot, Index, Task)

struct OverlordTaskInfo {
    int TaskCount = 0, TaskTotal = 0;  // claimed this week; allowed
    int RefreshCost = 0;
    std::vector<OverlordTaskSlot> TaskList{};
    bool atLimit() const { return TaskCount >= TaskTotal; }
};
RECORD(OverlordTaskInfo, TaskCount, TaskTotal, RefreshCost, TaskList)

struct OverlordInfo {
    static constexpr GameEvent event = Event_Update_Overlord;
    OverlordBaseInfo BaseInfo{};
    OverlordLevelInfo LevelInfo{};
    OverlordScoreInfo ScoreInfo{};
    OverlordTaskInfo TaskInfo{};
};
RECORD(OverlordInfo, BaseInfo, LevelInfo, ScoreInfo, TaskInfo)

struct OverlordRankList : std::vector<RankEntry> {
    static constexpr GameEvent event = Event_Update_Overlord_RankList;
};

int awardedLevel(const OverlordLevelInfo&);                                  // capped at the last level with awards
std::vector<Award> tierAwards(bool emperor, int afterLevel, int upToLevel);  // each kind once, with its sum
std::optional<int> exchangesLeft(const OverlordScoreInfo&, const OverlordExchange&);  // none: no limit

double seasonWeekLeft(double now);  // server time until the weekly tasks are renewed

// Answers queries on OverlordInfo.
class kxOverlordHandler {
public:
    std::shared_ptr<const OverlordInfo> info() const;  // empty until the server has sent it
    bool isOverlordOpen() const;
    bool isOverlordActive() const { return info()->BaseInfo.Active == 1; }
    double getOverlordWeekLeftTime() const;  // until the tasks are renewed or the season ends

    bool hasOverlordGift() const;
    bool hasOverlordLevelGift() const;
    bool hasOverlordTaskGift() const;
    bool hasOverlordExchangeGift() const;
    bool hasOverlordExchangeGiftByIndex(int index) const;

    // Whether a row of the exchange may light a red dot: kept on this device, for one month.
    bool isReminderOn(int index) const;
    void setReminder(int index, bool on) const;

    bool firstOverlord = false;  // the season's window has been shown since the login
};
inline Member<kxOverlordHandler> kOverlordHandler;

}  // namespace kx
