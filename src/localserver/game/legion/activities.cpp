// What a member does each day: donations, banquets and the reels.
#include "gamecore/player/attempts.h"
#include "localserver/game/legion/boss.h"
#include "localserver/game/legion/bots.h"
#include "localserver/world/holdings.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

constexpr int kDayTurnsAt = 5;  // o'clock

// An open draw stays open overnight.
EACH_DAY(legion) {
    auto& info = role.record<LegionInfo>();
    info.Donate = info.RollingInfo.RollingCount = 0;
    info.DinnerList.clear();
    // A day begins at 5 o'clock but the opening hours are hours of the clock, so they are counted
    // from midnight. A banquet at 12 thus starts 7 hours after the start of the day.
    double midnight = World::startOfDay(world().day()) - kDayTurnsAt * kHour;
    for (auto [start, end] : kLegionBaseTable->dinner.openHours)
        info.DinnerList.push_back({midnight + start * kHour, midnight + end * kHour});
    if (info.LegionId) Guild::withId(info.LegionId).contribute(role, kLegionBaseTable->loginActive);
}

EACH_WORLD_DAY(legion) {
    for (Guild guild : Guild::all()) {
        auto& settings = guild.record<LegionSetInfo>();
        settings.DonateCount = settings.KickCount = 0;
        // A gap of several days may jump over the turn of the week, so the days gone by are
        // compared with the weekday: on weekday 3, a gap of 2 keeps Active and one of 3 clears it.
        if (days >= world().weekday()) guild.record<LegionBaseInfo>().Active = 0;
        // This has to come before openNextBoss, which decides by the stages passed so far; a stage
        // passed after it would wait another day for its successor.
        finishBossOvernight(guild);
        openNextBoss(guild);
        workForADay(guild);
    }
}

SERVE(GS_LegionAux_Donate_Req) {
    Role& role = caller.player();
    Guild guild = Guild::of(caller);
    const auto& rules = kLegionBaseTable->donate;
    bool gold = request.Type == EMoneyType::Gold;
    require(gold || request.Type == EMoneyType::Diamond, EErrorCode::InvalidParameter);
    // The old count is compared and then raised, so a dailyCount of 3 admits counts 0, 1 and 2.
    // The next check does the same for the whole guild.
    require(role.record<LegionInfo>().Donate++ < rules.dailyCount, kLegionDailyLimit);
    require(guild.record<LegionSetInfo>().DonateCount++ < guild.levelRow().donateMax, kLegionDonationsFull);

    const LegionBase::Donation& donation = gold ? rules.gold : rules.diamond;
    Holdings holdings(role);
    holdings.pay(money(request.Type, donation.cost));
    holdings.give(money(EMoneyType::Legion, donation.legionMoney));
    // The level is kept from before the gain, so that only a donation that raises it is announced.
    int level = guild.base().Level;
    guild.gainExp(donation.exp);
    if (guild.base().Level > level)
        world().announce("scroll.legion.level", {guild.base().LegionName, str(guild.base().Level)});
    guild.contribute(role, donation.active);
    guild.log(gold ? "legion.donate.gold" : "legion.donate.diamond", role, {str(donation.cost), str(donation.exp)});
    role.did(Deed::LegionDonate, 1, static_cast<int>(request.Type));
    return holdings.addTo(guildDetailReply(role));
}

SERVE(GS_LegionAux_Dinner_Req) {
    constexpr int kLastMinute = 60;  // clients show a banquet as open through the minute of its end
    Role& role = caller.player();
    Guild guild = Guild::of(caller, ElegionFuncType::Dinner);
    auto& dinners = role.record<LegionInfo>().DinnerList;
    bool paid = request.Type == EMoneyType::Diamond;
    require(request.Index >= 1 && request.Index <= std::ssize(dinners) && (paid || request.Type == EMoneyType{}),
            EErrorCode::InvalidParameter);
    LegionDinner& dinner = dinners[static_cast<std::size_t>(request.Index - 1)];
    bool missed = world().now() >= dinner.EndTm + kLastMinute;
    require(dinner.State != ECommonState::END, EErrorCode::CollectAward);
    // Nobody eats before the start. Once the banquet is missed, only paying still helps.
    require(world().now() >= dinner.StartTm && (paid || !missed), kNoDinnerNow);
    dinner.State = ECommonState::END;

    Holdings holdings(role);
    // With a diamondCost of 50, a paid meal costs 50 in time and 100 when missed. A free one goes
    // through the same purchase at a price of 0.
    int diamonds = paid ? kLegionBaseTable->dinner.diamondCost * (missed ? 2 : 1) : 0;
    holdings.buy({money(EMoneyType::Diamond, diamonds)},
                 {money(EMoneyType::Tili, guild.levelRow().tili * (paid ? 2 : 1))});
    guild.log(paid ? "legion.dinner.diamond" : "legion.dinner.free", role);
    role.did(Deed::LegionDinner);
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

// Every spin counts, the first of a draw and each further one.
SERVE(GS_LegionAux_Rolling_Req) {
    Role& role = caller.player();
    Guild guild = Guild::of(caller, ElegionFuncType::Rolling);
    const auto& rules = kLegionBaseTable->rolling;
    LegionRolling& draw = role.record<LegionInfo>().RollingInfo;
    require(std::ranges::count(draw.RollingState, kReelHead) < std::ssize(draw.RollingState), kReelsComplete);
    // The loop below reads one rate for each reel, so a shorter list would be read past its end.
    require(rules.rate.size() == draw.RollingState.size(), EErrorCode::ConfigAbnormal);
    // Negative while free spins are left: with two of them, the first two spins give -2 and -1,
    // and the third gives 0, the first one to be paid. The limit therefore counts paid spins only.
    int bought = draw.RollingCount++ - freeSpins(guild.officeOf(role));
    require(bought < guild.levelRow().rollingNum, kLegionDailyLimit);

    Holdings holdings(role);
    if (bought >= 0) holdings.pay(money(EMoneyType::Diamond, priceOfNext(rules.costDiamond, bought)));
    draw.OpenState = ECommonState::YES;
    auto rate = rules.rate.begin();
    for (int& symbol : draw.RollingState) {
        // The chance is drawn even for a reel that already shows a head, because this also moves
        // on to the next reel's rate. Such a reel keeps its head.
        bool head = world().chance(*rate++ / 100.0);
        if (symbol != kReelHead) symbol = head ? kReelHead : world().random(1, kReelHead - 1);
    }
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

SERVE(GS_LegionAux_RollingEnd_Req) {
    Role& role = caller.player();
    // Called for its checks alone; the guild itself is not needed.
    Guild::of(caller, ElegionFuncType::Rolling);
    LegionRolling& draw = role.record<LegionInfo>().RollingInfo;
    require(draw.OpenState == ECommonState::YES, EErrorCode::CollectAward);
    Holdings holdings(role);
    // The awards are read from the symbols, so they must be given before the draw is reset.
    holdings.give(reelAwards(draw));
    // The count survives the reset, or each collection would bring back the day's free spins.
    draw = {.RollingCount = draw.RollingCount};
    role.did(Deed::LegionRoll);  // tasks count the awards collected, not the spins
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

}  // namespace
}  // namespace kx
