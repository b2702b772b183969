#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"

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

struct OperateInfo {
    std::vector<LimitTimeShop> LimitTimeShopList{};
    std::vector<DoubleDrop> DoubleDropList{};
    std::vector<DirectGift> RechargeGiftList{};
};
RECORD(OperateInfo, LimitTimeShopList, DoubleDropList, RechargeGiftList)

// Which of the planned events are on right now.
class kxOperateHandler {
public:
    bool isShowTime(const OperatePlan&) const;
    bool isOperateDoubleDrop(EFuncType) const;
    std::optional<DirectGift> getDirectGiftInfo() const;  // the first that is on
    double getDirectGiftLeftTime() const;                 // negative without one, and for one that has no end
};
inline Member<kxOperateHandler> kOperateHandler;

}  // namespace kx
