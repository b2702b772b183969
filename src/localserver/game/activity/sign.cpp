// The monthly sign-in.
#include "gamecore/tables/activity.h"
#include "gamecore/tables/game_common.h"
#include "localserver/game/activity/rules.h"
#include "localserver/game/unclaimed.h"
#include "localserver/world/deeds.h"
#include "network/msg_activity.h"

#include <chrono>

namespace kx {
namespace {

// The day number of the month's first day identifies the month, so the same month of another year
// is not mistaken for it.
struct SignPeriod {
    static constexpr bool kServerOnly = true;
    int FirstDay = 0;  // of the record's month
};
RECORD(SignPeriod, FirstDay)

std::chrono::year_month_day today() {
    using namespace std::chrono;
    // The date follows the server's day, not midnight: its start is moved to local time and then
    // cut to a calendar day. At two in the morning it is therefore still the date of the day
    // before.
    double local = World::startOfDay(world().day()) + world().environment().TimeZone * kHour;
    return sys_days(days(static_cast<int>(local / kDay)));
}

// The featured hero is the one that a target of this month awards.
int heroOf(int month) {
    // The first matching row decides; without one the result is 0.
    for (const SignTarget& row : kxSignTargetTable)
        if (const Award* award = row.getAwardByMonth(month); award && award->Type == EResourceType::Hero)
            return award->Id;
    return 0;
}

DailySignInfo& signOf(Role& role) {
    auto& sign = role.record<ActivityInfo>().DailySign;
    require(sign.has_value());
    return *sign;
}

// Signs the earliest day that is in this state.
Reply signFirst(Role& role, EDailySignState state, int diamonds) {
    DailySignInfo& sign = signOf(role);
    // The list is in the order of days, so the first match is the earliest. Sign-in and repair
    // share this function and differ in the state they look for and in the price.
    auto day = std::ranges::find(sign.SignList, state, &SignDay::State);
    require(day != sign.SignList.end(), EErrorCode::CollectAward);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, diamonds));
    holdings.give(existing(kxSignTable.getRecord(day->Day), EErrorCode::ConfigAbnormal).award);
    day->State = EDailySignState::Signed;
    // Repaired days count too, so they help to reach the targets.
    ++sign.SignDays;
    role.did(Deed::SignIn);
    return holdings.addTo(Reply().add("DailySign", sign));
}

// Takes the record of the month that has ended, whose own Month selects the awards. Targets that
// were reached but not claimed are mailed; the others are dropped.
void mailMonth(Role& role, const DailySignInfo& sign) {
    std::vector<Award> reached;
    for (const SignTarget& target : kxSignTargetTable)
        if (const Award* award = target.getAwardByMonth(sign.Month);
            award && target.day <= sign.SignDays && !std::ranges::count(sign.TargetAward, target.day))
            reached.push_back(*award);
    mailUnclaimed(role, "每日签到", reached);
}

}  // namespace

EACH_DAY(sign) {
    auto date = today();
    // On the 15th, with world day 100, the month began on day 86. Any other day of that month
    // gives 86 as well.
    int day = static_cast<int>(unsigned(date.day())), firstDay = world().day() - day + 1;
    auto& sign = role.record<ActivityInfo>().DailySign;
    // The exchange stores the new first day and compares the old one. A role without a record gets
    // one here even if the day matches.
    if (std::exchange(role.record<SignPeriod>().FirstDay, firstDay) != firstDay || !sign) {
        // The mail must go out before the record is replaced, as it reads the old counts and
        // claims.
        if (sign) mailMonth(role, *sign);
        sign = DailySignInfo();
    }

    sign->Month = static_cast<int>(unsigned(date.month()));
    sign->TodayDays = day;
    sign->TotalDays = static_cast<int>(unsigned((date.year() / date.month() / std::chrono::last).day()));
    sign->HeroTid = heroOf(sign->Month);
    sign->DailyRepair = gameCommonTable->dailySign.dailyRepair;
    sign->RepairCount = 0;
    // Fills in days without a visit: with 3 entries on the 6th, days 4, 5 and 6 are added. The
    // loop below then turns 4 and 5 into days for repair, and only today can be signed for free. A
    // role that starts in mid-month gets the earlier days for repair in the same way.
    for (auto next = static_cast<int>(sign->SignList.size()) + 1; next <= day; ++next)
        sign->SignList.push_back({next, EDailySignState::Signing});
    for (SignDay& entry : sign->SignList)
        if (entry.Day < day && entry.State == EDailySignState::Signing) entry.State = EDailySignState::Repair;
}

SERVE(GS_Activity_Sign_Req) { return signFirst(caller.player(), EDailySignState::Signing, 0); }

SERVE(GS_Activity_SignRepair_Req) {
    DailySignInfo& sign = signOf(caller.player());
    // RepairCount starts from 0 at each daily run, so the limit is per day.
    require(sign.RepairCount++ < sign.DailyRepair, EErrorCode::DailyLimit);
    return signFirst(caller.player(), EDailySignState::Repair, gameCommonTable->dailySign.repairCost);
}

SERVE(GS_Activity_SignTargetAward_Req) {
    DailySignInfo& sign = signOf(caller.player());
    const SignTarget& target = existing(kxSignTargetTable.getRecord(request.Day));
    claimOnce(sign.TargetAward, target.day, sign.SignDays >= target.day);
    Holdings holdings(caller.player());
    // The award depends on the month of the record, like the hero shown to the client.
    holdings.give(existing(target.getAwardByMonth(sign.Month)));
    return holdings.addTo(Reply().add("DailySign", sign));
}

}  // namespace kx
