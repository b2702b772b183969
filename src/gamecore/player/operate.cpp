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

}  // namespace kx
