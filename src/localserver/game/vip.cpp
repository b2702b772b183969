// VIP levels, their one-off packs and daily awards, and the seven days of free VIP.
#include "gamecore/player/vip.h"

#include "gamecore/player/task.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/unclaimed.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_vip.h"

namespace kx {

// At the top level, this is the experience at which that level began.
static int expOfNextLevel(int level) {
    const Vip* next = kxVipTable.getRecord(level + 1);
    return next ? next->exp : kxVipTable.records().back().exp;
}

// Opens the day when the daily activity is high enough. A state of END is left alone, so a claimed
// day does not open twice. Call this before relying on the state.
static FreeVipWeek& freeVipOf(Role& role) {
    FreeVipWeek& week = role.record<VipActivityInfo>().FreeVip.value();
    if (week.State == ECommonState::NO && role.read<DailyTaskInfo>().TaskTarget.Active >= kFreeVipActivity)
        week.State = ECommonState::YES;
    return week;
}

// Ends the day of free VIP, and returns what it brings.
static std::vector<Award> takeFreeVip(FreeVipWeek& week) {
    // Does not check the state, so callers must have seen YES. The experience goes along as money,
    // and ON_GIVE turns it into levels when it is given.
    week.State = ECommonState::END;
    const FreeVip& day = existing(kxFreeVipTable.getRecord(week.Days), EErrorCode::ConfigAbnormal);
    std::vector<Award> awards = day.awardList;
    awards.push_back(money(EMoneyType::VipExp, day.vipExp));
    return awards;
}

ON_NEW_ROLE(vip) {
    role.record<VipExpInfo>().NextExp = expOfNextLevel(role.info().VipLevel);
    // Both optional fields must be filled here, because the handlers below take their value
    // without asking.
    role.record<VipActivityInfo>() = {.LevelPack = std::vector<int>(), .FreeVip = FreeVipWeek{.Days = 1}};
}

// A day of free VIP that was missed waits for the next day.
EACH_DAY(vip) {
    auto& info = role.record<VipActivityInfo>();
    std::vector<Award> ofLevels;
    // DailyAward is the highest level claimed today. At VIP 5 with 2 claimed, the awards of levels
    // 3, 4 and 5 go out by mail.
    for (const VipLevelPack& level : kxVipLevelPackTable)
        if (level.lvl > info.DailyAward && level.lvl <= role.info().VipLevel) ofLevels.push_back(level.dailyAward);
    mailUnclaimed(role, "每日礼遇", ofLevels);
    info.DailyAward = 0;
    FreeVipWeek& week = info.FreeVip.value();
    // Reads the stored state and not the activity, which the daily tasks may already have set back
    // to zero.
    if (week.State == ECommonState::YES) mailUnclaimed(role, "七日贵族", takeFreeVip(week));
    // Moves on only from a claimed or mailed day, and the fresh entry starts unclaimed. The last
    // day has no successor and stays at END.
    if (week.State == ECommonState::END && week.Days < kxFreeVipTable.size()) week = {.Days = week.Days + 1};
}

ON_GIVE(vip) {
    if (award.Type != EResourceType::Money || award.Id != static_cast<int>(EMoneyType::VipExp)) return;
    auto& exp = holdings.change<VipExpInfo>();
    exp.VipExp += award.Count;
    // Experience is never spent, so the thresholds are totals. One gift can pass several levels:
    // with thresholds of 100, 300 and 600, going from 0 to 350 ends at level 2.
    for (const Vip& vip : kxVipTable)
        if (vip.lvl > role.info().VipLevel && exp.VipExp >= vip.exp) holdings.change<RoleBaseInfo>().VipLevel = vip.lvl;
    // Comes after the loop, as it depends on the level just reached.
    exp.NextExp = expOfNextLevel(role.info().VipLevel);
}

ON_DEED(vip) {
    if (deed != Deed::DailyActivity) return;
    freeVipOf(role);
    role.sync(MSG_ID::GS_Vip_ActivityData_Req);
}

SERVE(GS_Vip_ActivityData_Req) {
    freeVipOf(caller.player());
    return Reply().add(caller.player().read<VipActivityInfo>());
}

SERVE(GS_Vip_LevelPack_Req) {
    Role& role = caller.player();
    const VipLevelPack& pack = existing(kxVipLevelPackTable.getRecord(request.VipLevel));
    std::vector<int>& bought = role.record<VipActivityInfo>().LevelPack.value();
    require(pack.lvl <= role.info().VipLevel, EErrorCode::AwardConditionNotMet);
    // Each pack is sold once; its level in this list marks it as bought.
    require(!std::ranges::count(bought, pack.lvl), EErrorCode::CollectAward);
    bought.push_back(pack.lvl);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, pack.saleDiamond));
    holdings.give(pack.awardList);
    return holdings.addTo(Reply().add("LevelPack", bought));
}

// Each day the player claims the award of every level up to the current one, one after the other.
SERVE(GS_Vip_DailyAward_Req) {
    Role& role = caller.player();
    int& claimed = role.record<VipActivityInfo>().DailyAward;
    require(claimed < role.info().VipLevel, EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    // Raises the mark and gives the award of that level: with 2 claimed, this is level 3. The
    // check above keeps the mark from passing the VIP level.
    holdings.give(existing(kxVipLevelPackTable.getRecord(++claimed)).dailyAward);
    return holdings.addTo(Reply().add("DailyAward", claimed));
}

SERVE(GS_Vip_FreeVip_Req) {
    Role& role = caller.player();
    // Checks the activity first, so a day completed just now can be claimed at once. The reference
    // also lets the reply show the state that takeFreeVip sets.
    FreeVipWeek& week = freeVipOf(role);
    require(week.State != ECommonState::END, EErrorCode::CollectAward);
    require(week.State == ECommonState::YES, EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    holdings.give(takeFreeVip(week));
    return holdings.addTo(Reply().add("FreeVip", week));
}

}  // namespace kx
