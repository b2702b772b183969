/*
 * Looks up which operation plans run at the current server time and whether they have something to
 * collect. Plans come from the OperateInfo record, and the lookups treat a missing record as
 * having no plans. The limited-time hero list covers ordinary and holiday plans alike; PlanGroup
 * narrows it to its own kind. Reminder choices are the exception, as they live in the device's
 * store.
 */
#include "gamecore/player/operate.h"

#include "gamecore/player/server_time.h"
#include "gamecore/player/task.h"
#include "platform/sys/store.h"
#include "platform/text.h"

namespace kx {

PlanReminder PlanReminder::ofExchange(const std::string& uuid, int index) {
    return {str(uuid, "_PropsExchange_", index)};
}
PlanReminder PlanReminder::ofWords(const std::string& uuid, int row) { return {str(uuid, "_JiZi_", row)}; }
// An entry never written counts as on, so the first toggle stores "0" and turns the reminder off.
// The key has no player id, so the choice is shared by all roles on the device.
bool PlanReminder::on() const { return store().get(key).empty() || store().get(key) == "1"; }
void PlanReminder::toggle() const { store().set(key, on() ? "0" : "1"); }

bool kxOperateHandler::isShowTime(const OperatePlan& plan) const { return plan.runsAt(kTimeHandler.getServerTime()); }

bool kxOperateHandler::isOperateDoubleDrop(EFuncType function) const {
    auto info = gameData<OperateInfo>();
    return info && std::ranges::any_of(info->DoubleDropList, [&](const DoubleDrop& plan) {
               return plan.FuncType == function && isShowTime(plan.BaseInfo);
           });
}

bool kxOperateHandler::isShopDiscount() const {
    auto info = gameData<OperateInfo>();
    // The test for an empty list must stay ahead of front(), which is undefined on an empty
    // vector.
    return info && !info->ShopDiscountList.empty() && isShowTime(info->ShopDiscountList.front().BaseInfo);
}

int kxOperateHandler::activityPoints() const { return gameDataOrEmpty<DailyTaskInfo>()->TaskTarget.Active; }

// ---- Direct gifts ----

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

// ---- Limited-time heroes ----

std::vector<LimitTimeHero> kxOperateHandler::getTimeHeroList() const {
    std::vector<LimitTimeHero> running;
    // The plans are copied out, so the result stays usable after the record is replaced.
    if (auto info = gameData<OperateInfo>())
        for (const LimitTimeHero& plan : info->LimitTimeHeroList)
            if (isShowTime(plan.BaseInfo)) running.push_back(plan);
    return running;
}

bool kxOperateHandler::hasTimeHeroBarGift(const LimitTimeHero& plan) const {
    return plan.BaseData.NextFreeTm < kTimeHandler.getServerTime();
}

bool kxOperateHandler::hasTimeHeroScoreGift(const LimitTimeHero& plan) const {
    return std::ranges::any_of(plan.ScoreList, [&](const TimeHeroScore& award) {
        // An award counts once the remaining score reaches its price: with 50 left, one for 50
        // qualifies and one for 60 does not.
        return !isUsedUp(award) && award.Score <= plan.BaseData.LeftScore;
    });
}

bool PlanGroup::hasLimitTimeHeroGift() const {
    // The holiday group also asks kOperateHandler, whose list holds both kinds; comparing
    // isHoliday with m_holiday picks out this group's plans.
    return std::ranges::any_of(kOperateHandler.getTimeHeroList(), [this](const LimitTimeHero& plan) {
        return plan.BaseInfo.isHoliday() == m_holiday &&
               (kOperateHandler.hasTimeHeroBarGift(plan) || kOperateHandler.hasTimeHeroScoreGift(plan));
    });
}

bool hasAnyTimeHeroGift() { return kOperateHandler.hasLimitTimeHeroGift() || kHolidayHandler.hasLimitTimeHeroGift(); }

}  // namespace kx
