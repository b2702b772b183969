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

struct OperateInfo {
    std::vector<LimitTimeShop> LimitTimeShopList{};
    std::vector<DoubleDrop> DoubleDropList{};
};
RECORD(OperateInfo, LimitTimeShopList, DoubleDropList)

// Which of the planned events are on right now.
class kxOperateHandler {
public:
    bool isShowTime(const OperatePlan&) const;
    bool isOperateDoubleDrop(EFuncType) const;
};
inline Member<kxOperateHandler> kOperateHandler;

}  // namespace kx
