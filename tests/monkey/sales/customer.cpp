#include "customer.h"

#include "gamecore/player/bgz.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/grade_race.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/operate_plans.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/trial.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/resources.h"
#include "localserver/commands.h"
#include "month_of_play/habits.h"
#include "network/msg_activity.h"
#include "network/msg_comm.h"
#include "network/msg_friends.h"
#include "network/msg_grade_race.h"
#include "network/msg_operate.h"
#include "network/msg_smelt.h"

namespace kx {
namespace {

std::set<std::string>* g_spentMoney = nullptr;

ON_DEED(salesSearch) {
    if (!g_spentMoney || deed != Deed::SpendMoney) return;
    const Money* row = kxMoneyTable.getRecord(detail);
    if (row) g_spentMoney->insert(row->name);
}

// What the habits of a player who pays nothing leave out.
void useRarities(month::Player& player) {
    player.repeat(GS_Activity_Turntable_Req{});
    for (const LimitVipHero& plan : player.read<OperateInfo>().LimitVipHeroList)
        player.ask(GS_Operate_LimitVipHeroDraw_Req{plan.BaseInfo.UUID, 1});
    for (const auto& hero : player.read<HeroList>())
        if (player.ask(GS_Smelt_HeroResetConfirm_Req{heldKey(*hero)})) break;
    player.ask(GS_Reset_RoleName_Req{"子龙"});
}

}  // namespace

std::map<std::string, Customer::Attempts> Customer::attempts() {
    month::Player player(m_caller);
    std::map<std::string, Attempts> all;
    auto add = [&](const std::string& mode, const auto& today) { all[mode] = {today.BuyCombat, today.CombatCount}; };
    add("the tower", player.read<PataInfo>());
    add("the floors", player.read<BgzInfo>());
    add("the world boss", player.read<WorldBossInfo>());
    add("the guild boss", player.read<LegionInfo>().BossInfo);
    for (const TrialEntry& trial : player.read<TrialInfo>().TrialList)
        add(str("trial ", static_cast<int>(trial.TrialType)), trial);
    for (const ForceEliteLevelInfo& level : player.read<ForceEliteInfo>().ForceEliteLevelList)
        add(str("elite level ", level.LevelId), level);
    for (const FriendBossCombat& boss :
         player.askFor<FriendBossSelfInfo>("SelfInfo", GS_FriendsBoss_Data_Req{}).CombatList)
        add(str("friends' boss ", boss.Bid), boss);
    if (auto self = player.askFor<GradeRaceInfo>("GradeRaceInfo", GS_GradeRace_Data_Req{}).SelfInfo)
        all["the race's chosen opponents"] = {self->SelectBuy, self->SelectNum};
    return all;
}

void Customer::useUpAttempts() {
    auto useUp = [](auto& today) { today.CombatCount = today.DailyCount; };
    commands::edit(m_caller.player().id(), [&](Role& role) {
        useUp(role.record<PataInfo>());
        useUp(role.record<BgzInfo>());
        useUp(role.record<WorldBossInfo>());
        useUp(role.record<LegionInfo>().BossInfo);
        for (TrialEntry& trial : role.record<TrialInfo>().TrialList) useUp(trial);
        // On friends' bosses, by their total.
        constexpr const char* kRaids = R"({".FriendRaider": {"Attacks": {"CombatCount": 15, "DailyCount": 15}}})";
        role.assign(JsonDoc::parse(kRaids)->root());
    });
}

bool Customer::canFight(const std::string& mode) {
    month::Player player(m_caller);
    const Attempts before = attempts()[mode];
    for (int hour = 0; hour < 24; ++hour) {
        for (auto habit : {month::playChallenges, month::playContests, month::playFriendsAndGuild, month::spendStamina})
            habit(player);
        Attempts now = attempts()[mode];
        if (now.used > before.used) return true;
        world().advanceClock(kHour);
        player.ask(GS_Game_Data_Req{});  // as of the next hour; a new day has begun when the purchase is forgotten
        if (attempts()[mode].bought < before.bought) return false;
    }
    return false;
}

std::set<std::string> Customer::useEverything() {
    constexpr std::int64_t kPlenty = 100'000;
    month::Player player(m_caller);
    std::vector<Award> all;
    for (const Item& row : kxItemTable) all.push_back({EResourceType::Item, row.id, kPlenty});
    for (const Money& row : kxMoneyTable)
        if (auto type = static_cast<EMoneyType>(row.id); type != EMoneyType::RoleExp && type != EMoneyType::VipExp)
            all.push_back(money(type, kPlenty));
    commands::give(player.role().id(), all);

    std::set<std::string> used;
    g_spentMoney = &used;
    for (auto habit : {useRarities, month::growHeroes, month::growEquipment, month::growFormations, month::openBoxes,
                       month::recruitHeroes, month::joinEvents, month::playChallenges, month::playContests}) {
        Belongings before = belongings();
        habit(player);
        for (const auto& [name, count] : spent(before, belongings())) used.insert(name);
    }
    g_spentMoney = nullptr;
    return used;
}

}  // namespace kx
