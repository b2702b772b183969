#include "gamecore/player/operate.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/server_time.h"

namespace kx {

bool kxOperateHandler::isShowTime(const OperatePlan& plan) const {
    if (plan.StartTm == 0 && plan.EndTm == 0) return true;
    double now = kTimeHandler.getServerTime();
    return now >= plan.StartTm && now <= plan.EndTm;
}

bool kxOperateHandler::isOperateDoubleDrop(EFuncType function) const {
    auto info = gameData<OperateInfo>();
    return info && std::ranges::any_of(info->DoubleDropList, [&](const DoubleDrop& plan) {
               return plan.FuncType == function && isShowTime(plan.BaseInfo);
           });
}

std::optional<DirectGift> kxOperateHandler::getDirectGiftInfo() const {
    if (auto info = gameData<OperateInfo>())
        for (const DirectGift& plan : info->RechargeGiftList)
            if (isShowTime(plan.BaseInfo)) return plan;
    return {};
}

double kxOperateHandler::getDirectGiftLeftTime() const {
    auto plan = getDirectGiftInfo();
    return plan ? plan->BaseInfo.EndTm - kTimeHandler.getServerTime() : -1;
}

std::vector<LimitTimeHero> kxOperateHandler::getTimeHeroList() const {
    std::vector<LimitTimeHero> running;
    if (auto info = gameData<OperateInfo>())
        for (const LimitTimeHero& plan : info->LimitTimeHeroList)
            if (isShowTime(plan.BaseInfo)) running.push_back(plan);
    return running;
}

std::optional<LimitTimeHero> kxOperateHandler::getTimeHeroInfoByActId(const std::string& uuid) const {
    for (LimitTimeHero& plan : getTimeHeroList())
        if (plan.BaseInfo.UUID == uuid) return std::move(plan);
    return {};
}

bool kxOperateHandler::hasTimeHeroBarGift(const LimitTimeHero& plan) const {
    return plan.BaseData.NextFreeTm <= kTimeHandler.getServerTime();
}

bool kxOperateHandler::hasTimeHeroScoreGift(const LimitTimeHero& plan) const {
    return std::ranges::any_of(plan.ScoreList, [&](const TimeHeroScore& award) {
        return !award.usedUp() && award.Score <= plan.BaseData.LeftScore;
    });
}

bool kxOperateHandler::hasLimitTimeHeroGift() const {
    return std::ranges::any_of(getTimeHeroList(), [this](const LimitTimeHero& plan) {
        return hasTimeHeroBarGift(plan) || hasTimeHeroScoreGift(plan);
    });
}

}  // namespace kx
