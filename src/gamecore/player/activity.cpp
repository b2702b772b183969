/*
 * Derives the red points and award states of the activities from the player's ActivityInfo,
 * without changing it. Each query fetches the data anew through activityInfo(), and a section that
 * is absent raises no hint. For battle passes the handler finds the entry of a track, and
 * ZhanlingInfo compares its progress and claims with the rows of that track's table.
 */
#include "gamecore/player/activity.h"

#include "gamecore/player/holdings.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/zhanling.h"

namespace kx {

// Callers use the result without a null test, so they rely on getting an object even when there is
// no data.
std::shared_ptr<const ActivityInfo> activityInfo() { return gameDataOrEmpty<ActivityInfo>(); }

// The rebate and chapter-clear hints are not included; hasRebateNotify and hasBar50Gift answer for
// them separately.
bool kxActivityHandler::hasRedPoint() const {
    return hasSignNotify() || hasLuckyDiamondNotify() || hasTurntableNotify() || hasTiliNotify() ||
           std::ranges::any_of(kZhanlingTracks, [this](auto& track) { return hasZhanlingNotify(track.key); }) ||
           hasLoginAwardNotify();
}

// Looks at today's award alone, so an unclaimed award of an earlier day raises no hint.
bool kxActivityHandler::hasLoginAwardNotify() const {
    return kNoviceTaskHandler.isNoviceTask7Open() &&
           !kNoviceTaskHandler.isLoginAwardGetted(kNoviceTaskHandler.task7.today());
}

bool kxActivityHandler::hasLuckyDiamondNotify() const {
    // Copied out, because the pointer returned by activityInfo() is released at the end of this
    // statement.
    auto draw = activityInfo()->LuckyDiamond;
    return draw && draw->Diamond != 0 && draw->NeedVip <= g_Self.getVipLevel() &&
           kMoneyHandler.enough(EMoneyType::Diamond, draw->Diamond);
}

bool kxActivityHandler::hasTurntableNotify() const {
    auto info = activityInfo();
    // A RunCost of 0 raises the hint by itself; otherwise the player must hold one unit of the
    // Turntable currency.
    return info->Turntable && (info->Turntable->RunCost == 0 || kMoneyHandler.enough(EMoneyType::Turntable, 1));
}

// Both ends of the meal time are exclusive: a meal from 100 to 200 counts at 101, but not at 100
// or 200.
bool kxActivityHandler::hasTiliNotify() const {
    double now = kTimeHandler.getServerTime();
    return std::ranges::any_of(activityInfo()->DailyTili.TiliList, [now](const TiliMeal& meal) {
        return !meal.State && meal.StartTm < now && now < meal.EndTm;
    });
}

bool kxActivityHandler::hasRebateNotify() const {
    auto info = activityInfo();
    return info->RebateAward.RechargeRebate.waits() || info->RebateAward.Login7Rebate.waits();
}

// ---- Sign-in ----

std::optional<EDailySignState> kxActivityHandler::getSignStateByDay(int day) const {
    // The local pointer keeps the data alive while the iterator below points into its list. The
    // result is empty both without sign-in data and for a day that is not listed.
    auto info = activityInfo();
    if (!info->DailySign) return {};
    auto entry = std::ranges::find(info->DailySign->SignList, day, &SignDay::Day);
    return entry == info->DailySign->SignList.end() ? std::nullopt : std::optional(entry->State);
}

bool kxActivityHandler::isSignTargetGetted(int day) const {
    auto info = activityInfo();
    return info->DailySign && std::ranges::count(info->DailySign->TargetAward, day);
}

bool kxActivityHandler::hasSignNotify() const {
    auto info = activityInfo();
    if (!info->DailySign) return false;
    // With SignDays at 7 and TargetAward holding 5, a row for day 5 is done and a row for day 7
    // waits.
    auto waits = [&](const SignTarget& row) {
        return info->DailySign->SignDays >= row.day && !isSignTargetGetted(row.day);
    };
    return std::ranges::any_of(kxSignTargetTable, waits) || isSignTodayCanGet(info->DailySign->TodayDays);
}

// ---- Battle passes ----

static ECommonState stateOf(bool reached, bool claimed) {
    // A claim outranks progress, so a claimed award is END even where reached is false.
    return claimed ? ECommonState::END : reached ? ECommonState::YES : ECommonState::NO;
}

// LowAward marks the highest claimed pass, and those below it count as claimed too. With Reach 5
// and LowAward 3, pass 3 is END, passes 4 and 5 are YES and pass 6 is NO.
ECommonState ZhanlingInfo::lowState(int pass) const { return stateOf(Reach >= pass, pass <= LowAward); }
// While Active is false, an unclaimed pass stays NO however far Reach has come.
ECommonState ZhanlingInfo::highState(int pass) const { return stateOf(Active && Reach >= pass, pass <= HighAward); }
ECommonState ZhanlingInfo::welfareState(int count) const {
    // Without a BoughtCount this is NO even for a count in RecordList. Unlike the passes, welfare
    // claims are recorded one by one, so a claimed count says nothing about smaller ones.
    if (!WelfareAward.BoughtCount) return ECommonState::NO;
    return stateOf(*WelfareAward.BoughtCount >= count, std::ranges::count(WelfareAward.RecordList, count) > 0);
}

// A FuncType without a track has no table to check and gives no hint.
bool ZhanlingInfo::hasReachNotify() const {
    const ZhanlingTrack* track = zhanlingTrack(FuncType);
    return track && std::ranges::any_of(track->awards, [this](const ZhlAward& row) {
               return lowState(row.pass) == ECommonState::YES || highState(row.pass) == ECommonState::YES;
           });
}

bool ZhanlingInfo::hasWelfareNotify() const {
    const ZhanlingTrack* track = zhanlingTrack(FuncType);
    return track && std::ranges::any_of(track->welfare, [this](const ZhlWelfare& row) {
               return welfareState(row.count) == ECommonState::YES;
           });
}

std::optional<ZhanlingInfo> kxActivityHandler::getZhanlingData(EFuncType track) const {
    auto info = activityInfo();
    auto entry = std::ranges::find(info->ZhanlingList, track, &ZhanlingInfo::FuncType);
    // Returns a copy, which stays valid after the data is replaced. While g_VIPCheck is set, every
    // track looks absent, and this silences hasZhanlingNotify as well.
    return g_VIPCheck || entry == info->ZhanlingList.end() ? std::nullopt : std::optional(*entry);
}

bool kxActivityHandler::hasZhanlingNotify(EFuncType track) const {
    auto pass = getZhanlingData(track);
    return pass && (pass->hasWelfareNotify() || pass->hasReachNotify());
}

// ---- Chapter-clear awards ----

bool kxActivityHandler::isBar50Getted(int fid) const {
    return std::ranges::count(activityInfo()->ForceAward.RecordList, fid) > 0;
}

// One unclaimed row of the table keeps this false, whether or not its chapter has been passed.
bool kxActivityHandler::isBar50Over() const {
    return std::ranges::all_of(kxForceAwardTable, [this](const ForceAward& row) { return isBar50Getted(row.fid); });
}

bool kxActivityHandler::hasBar50Gift() const {
    return std::ranges::any_of(kxForceAwardTable, [this](const ForceAward& row) {
        // Claimed chapters are ruled out first, so a passed chapter stops raising the hint once
        // its fid is in RecordList.
        return !isBar50Getted(row.fid) && kForceHandler.isForcePass(row.fid);
    });
}

}  // namespace kx
