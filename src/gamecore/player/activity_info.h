#pragma once
#include "gamecore/award.h"
#include "gamecore/player/game_data.h"

#include <memory>

namespace kx {

struct OnlineGift {        // for staying in the game
    double NextTm = 0;     // server time from which it can be taken
    std::vector<Award> AwardList;
};
RECORD(OnlineGift, NextTm, AwardList)

struct ActivityInfo {
    std::shared_ptr<const OnlineGift> OnlineAward;  // none: all of them are taken
};
RECORD(ActivityInfo, OnlineAward)

inline std::shared_ptr<const OnlineGift> onlineGift() {
    auto info = gameData<ActivityInfo>();
    return info ? info->OnlineAward : nullptr;
}

// ---- Events that the server plans ----

struct OperatePlan {
    std::string UUID, Content;
    double StartTm = 0, EndTm = 0;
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

struct OperateInfo { std::vector<LimitTimeShop> LimitTimeShopList; };
RECORD(OperateInfo, LimitTimeShopList)

}  // namespace kx
