/*
 * Answers questions about the trials' schedule and remaining attempts from the list last received.
 * The queries go through entry(), which hands out a default record for a trial that is not listed,
 * so they need no null checks of their own. Times are compared with the server's clock.
 */
#include "gamecore/player/trial.h"

#include "gamebase/text_util.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/vip.h"

namespace kx {

AttemptOffer TrialEntry::more(int vip) const {
    constexpr int kWithoutVip = 10;
    // A VIP level without a table row still gets an allowance, the fixed one above.
    return {.bought = BuyCombat,
            .most = kxVipTable.getRecord(vip) ? kxVipTable.allowed(vip, &Vip::trialBuy) : kWithoutVip};
}

TrialEntry kxTrialHandler::entry(ETrialType type) const {
    if (auto info = gameData<TrialInfo>())
        for (const TrialEntry& trial : info->TrialList)
            if (trial.TrialType == type) return trial;
    return {};
}

bool kxTrialHandler::isTrialOpen(ETrialType type) const {
    TrialEntry trial = entry(type);
    double now = kTimeHandler.getServerTime();
    // The end is exclusive. A default entry has both times at 0, so it is never open.
    return trial.StartTm <= now && now < trial.EndTm;
}

bool kxTrialHandler::isTrialOver(ETrialType type) const {
    TrialEntry trial = entry(type);
    // The type is compared because a default entry ends at 0 and would otherwise count as over.
    return trial.TrialType == type && kTimeHandler.getServerTime() >= trial.EndTm;
}

std::string kxTrialHandler::getLeftTime(ETrialType type) const {
    double left = entry(type).StartTm - kTimeHandler.getServerTime();
    return left > 0 ? kxUtil::TimeMainBtn(left) + "后开启" : "";
}

bool kxTrialHandler::hasChallengeNotify(ETrialType type) const {
    return !kxFunHelper::isLockNoTip(trialFunction(type)) && isTrialOpen(type) && attemptsLeft(entry(type)) > 0;
}

bool kxTrialHandler::hasRedPoint() const {
    // The lock of the first trial, RoundKill, holds back the point for all five; each trial's own
    // lock is then checked in hasChallengeNotify.
    return !kxFunHelper::isLockNoTip(EFuncType::TrialRoundKill) &&
           std::ranges::any_of(kTrialTypes, [this](ETrialType type) { return hasChallengeNotify(type); });
}

static const RedPoint kTrials(ERedPointType::PVE_Trial, [] { return kTrialHandler.hasRedPoint(); });

}  // namespace kx
