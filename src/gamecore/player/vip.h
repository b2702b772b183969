#pragma once
#include "gamecore/event.h"
#include "gamecore/player/gift.h"

namespace kx {

inline constexpr int kFreeVipActivity = 100;  // activity points that earn a day of free VIP
inline constexpr double kVipExpPerYuan = 10;
inline constexpr int kLvBuPackLevel = 10, kLastPackLevel = 15;  // the two level packs that the city advertises

struct FreeVipWeek {
    int Days = 0;  // the present one, from 1
    ECommonState State{};
};
RECORD(FreeVipWeek, Days, State)

struct VipActivityInfo {
    static constexpr GameEvent event = Event_Update_VipActivity;
    std::optional<std::vector<int>> LevelPack;  // the levels whose pack is bought
    std::optional<FreeVipWeek> FreeVip;
    int DailyAward = 0;  // the highest level whose award is claimed today
};
RECORD(VipActivityInfo, LevelPack, FreeVip, DailyAward)

// Tells what can be claimed or bought on the VIP pages. Nothing can until the server has sent the record.
class kxVipHandler {
public:
    bool isLevelPackBuy(int level) const;
    bool isLevelPackDue(int level) const;    // the player has exactly this level and has not bought its pack
    bool isLevelPackAhead(int level) const;  // the same, or the player is below this level
    int getLevelPackFirstInVip() const;      // the first pack that can be bought, else that of the next level
    int getActivity() const;                 // today's points from the daily tasks
    double getYuanToNextLevel() const;
    std::string getNextLevelHint() const;  // the same as a sentence

    bool hasLevelPackNotify() const;
    bool hasDailyAwardNotify() const;
    bool hasFreeVipNotify() const;
    bool hasVipNotify() const { return hasLevelPackNotify() || hasDailyAwardNotify() || hasFreeVipNotify(); }

    std::vector<TimedGift> getGrowthGiftList(EGiftGoodsType) const;  // those that have not expired

    bool bnewGrowGift = false;  // a growth gift was activated, and its window has not shown since
    int newGrowGiftId = 0;

private:
    int firstUnboughtPack() const;  // 0: none up to the player's level
};
inline Member<kxVipHandler> kVipHandler;

}  // namespace kx
