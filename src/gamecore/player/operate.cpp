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

}  // namespace kx
