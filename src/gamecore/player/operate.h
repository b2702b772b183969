#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"

#include <optional>

// Live events: what the server plans for a span of time.
namespace kx {

struct OperatePlan {
    std::string UUID, Content;
    double StartTm = 0, EndTm = 0;  // server time; both 0: always
};
RECORD(OperatePlan, UUID, Content, StartTm, EndTm)

struct LimitTimeGood {
    int Index = 0, SalePrice = 0, ShowPrice = 0;  // in diamonds; before the sale
    int LimitNum = 0, Count = 0;                  // that may be bought, 0: any; that were
    Award AwardDetail;
};
RECORD(LimitTimeGood, Index, SalePrice, ShowPrice, LimitNum, Count, AwardDetail)
struct LimitTimeShop {
    OperatePlan BaseInfo;
    std::vector<LimitTimeGood> ItemList;
};
RECORD(LimitTimeShop, BaseInfo, ItemList)

struct DoubleDrop {
    OperatePlan BaseInfo;
    EFuncType FuncType{};  // the mode that gives twice as much
};
RECORD(DoubleDrop, BaseInfo, FuncType)

struct DirectGiftGoods {
    int GoodsId = 0, Price = 0;
    int LimitNum = 0, BoughtCount = 0;  // 0: no limit
    std::vector<Award> AwardList;
};
RECORD(DirectGiftGoods, GoodsId, Price, LimitNum, BoughtCount, AwardList)

struct DirectGift {  // packs that are paid for in the store
    OperatePlan BaseInfo;
    std::vector<DirectGiftGoods> GoodsList;
};
RECORD(DirectGift, BaseInfo, GoodsList)

// Draws for one featured hero. Each earns score, which buys awards.
struct TimeHeroData {
    int HeroTid = 0, OnceCost = 0, OnceScore = 0;
    int LeftScore = 0, TotalScore = 0;
    double NextFreeTm = 0;  // server time
};
RECORD(TimeHeroData, HeroTid, OnceCost, OnceScore, LeftScore, TotalScore, NextFreeTm)
struct TimeHeroScore {
    int Index = 0, Score = 0;
    int LimitNum = 0, Count = 0;  // claims allowed, 0: any; claims made
    std::vector<Award> AwardList;
    bool usedUp() const { return LimitNum != 0 && Count >= LimitNum; }
};
RECORD(TimeHeroScore, Index, Score, LimitNum, Count, AwardList)
struct LimitTimeHero {
    OperatePlan BaseInfo;
    TimeHeroData BaseData;
    std::vector<TimeHeroScore> ScoreList;
};
RECORD(LimitTimeHero, BaseInfo, BaseData, ScoreList)

struct OperateInfo {
    std::vector<LimitTimeShop> LimitTimeShopList{};
    std::vector<DoubleDrop> DoubleDropList{};
    std::vector<DirectGift> RechargeGiftList{};
    std::vector<LimitTimeHero> LimitTimeHeroList{};
};
RECORD(OperateInfo, LimitTimeShopList, DoubleDropList, RechargeGiftList, LimitTimeHeroList)

// Which of the planned events are on right now.
class kxOperateHandler {
public:
    bool isShowTime(const OperatePlan&) const;
    bool isOperateDoubleDrop(EFuncType) const;
    std::optional<DirectGift> getDirectGiftInfo() const;  // the first that is on
    double getDirectGiftLeftTime() const;                 // negative without one, and for one that has no end

    // ---- Limited-time heroes. Only plans in their show time count. ----
    std::vector<LimitTimeHero> getTimeHeroList() const;
    int getTimeHeroCount() const { return static_cast<int>(getTimeHeroList().size()); }
    std::optional<LimitTimeHero> getTimeHeroInfoByActId(const std::string& uuid) const;
    bool hasTimeHeroBarGift(const LimitTimeHero&) const;    // its free draw is due
    bool hasTimeHeroScoreGift(const LimitTimeHero&) const;  // its score pays for an award
    bool hasLimitTimeHeroGift() const;                      // either, of any plan
};
inline Member<kxOperateHandler> kOperateHandler;

}  // namespace kx
