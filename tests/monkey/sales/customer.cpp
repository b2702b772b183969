/*
 * Acts as one customer on the local server to find out which goods can be bought, what can be
 * spent, and whether fights and season's tasks can still be carried out. Gifts and direct edits of
 * the role prepare the state, then requests and the habits of the month of play do the playing.
 * Results come from the server's answers and from comparing counts or belongings before and after.
 * The methods change the same role, and some advance the world's clock, so their effects last and
 * the order of calls matters.
 */
#include "customer.h"

#include "gamecore/player/bar.h"
#include "gamecore/player/bgz.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/grade_race.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/operate_plans.h"
#include "gamecore/player/overlord.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/shop.h"
#include "gamecore/player/trial.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/overlord.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/shop.h"
#include "localserver/commands.h"
#include "month_of_play/habits.h"
#include "network/msg_activity.h"
#include "network/msg_bag.h"
#include "network/msg_bar.h"
#include "network/msg_comm.h"
#include "network/msg_equip.h"
#include "network/msg_friends.h"
#include "network/msg_grade_race.h"
#include "network/msg_hero.h"
#include "network/msg_legion.h"
#include "network/msg_operate.h"
#include "network/msg_overlord.h"
#include "network/msg_shop.h"
#include "network/msg_smelt.h"
#include "network/msg_visit.h"

namespace kx {
namespace {

// Set only while useEverything runs its habits, and points to its local set. While it is null,
// deeds are ignored.
std::set<std::string>* g_spentMoney = nullptr;

ON_DEED(salesSearch) {
    if (!g_spentMoney || deed != Deed::SpendMoney) return;
    // For this deed the detail is looked up as the id of a money. An id without a row is passed
    // over.
    const Money* row = kxMoneyTable.getRecord(detail);
    if (row) g_spentMoney->insert(row->name);
}

// The first draw may be free.
void drawTwice(month::Player& player, const auto& request) {
    for (int i = 0; i < 2; ++i) player.ask(request);
}

// What the habits of a player who pays nothing leave out.
void useRarities(month::Player& player) {
    drawTwice(player, GS_Activity_Turntable_Req{});
    // Three pools, two sizes and two draws each make twelve requests, so every pool is tried both
    // with single cards and with ten at once.
    for (EBarType pool : {EBarType::Normal, EBarType::Friend, EBarType::Country})
        for (int cards : {1, kTenDraw}) drawTwice(player, GS_Bar_Draw_Req{pool, cards});
    for (const LimitVipHero& plan : player.read<OperateInfo>().LimitVipHeroList)
        player.ask(GS_Operate_LimitVipHeroDraw_Req{plan.BaseInfo.UUID, 1});
    for (const LimitTimeHero& plan : player.read<OperateInfo>().LimitTimeHeroList)
        drawTwice(player, GS_Operate_LimitTimeHeroDraw_Req{plan.BaseInfo.UUID});
    // One reset is enough, so this stops at the first hero for whom the server agrees.
    for (const auto& hero : player.read<HeroList>())
        if (player.ask(GS_Smelt_HeroResetConfirm_Req{heldKey(*hero)})) break;
    for (const auto& hero : player.read<HeroList>())  // those who do not fight have further to go
        player.repeat(GS_Hero_QualityUpgrade_Req{heldKey(*hero)});
    for (const char* name : {"常山子龙", "燕人翼德"}) player.ask(GS_Reset_RoleName_Req{name});
    player.ask(GS_Visit_Start_Req{player.read<VisitInfo>().VisitId});
}

// A round counts only when both its start and its end are accepted. The first refusal of either
// ends the loop, so it runs until the spins are used up.
void spinReels(month::Player& player) {
    while (player.ask(GS_LegionAux_Rolling_Req{}) && player.ask(GS_LegionAux_RollingEnd_Req{})) {
    }
}

// What he wears may be beyond some materials, but not a new piece.
void raiseNewPieces(month::Player& player) {
    constexpr int kOfEachSlot = 3, kSteps = 10;
    std::map<EEquipType, int> raised;
    for (const auto& held : player.read<EquipList>()) {
        const Equip& row = *kxEquipTable.getRecord(held->TemplateId);
        // The quality is tested first, so a piece below purple does not take one of the three
        // places of its type. The count is raised after the comparison: 0, 1 and 2 pass, and the
        // fourth good piece is skipped.
        if (held->Quality < static_cast<int>(EQuality::Purple) || raised[row.type]++ >= kOfEachSlot) continue;
        EquipSlotRef piece = equipSlotRef(0, held->EquipId);
        player.repeat(GS_Equip_LevelUpgrade_Req{piece, kSteps});
        player.repeat(GS_Equip_QualityUpgrade_Req{piece});
        player.repeat(GS_Equip_StarUpgrade_Req{piece});
        player.repeat(GS_Equip_CuilianUpgrade_Req{piece, kSteps});
    }
}

void openOneOfEach(month::Player& player) {
    for (const auto& held : player.read<ItemList>()) {
        // The kind of box is not looked up: each request is tried in turn until one is accepted,
        // and the rest are then not sent. An item that is no box is refused by all three, which
        // does no harm here.
        player.ask(GS_Bag_RandBoxOpen_Req{held->Id, 1}) || player.ask(GS_Bag_ComposeBoxOpen_Req{held->Id, 1}) ||
            player.ask(GS_Bag_SelectBoxOpen_Req{held->Id, {{1, 1}}});
    }
}

// So much that a shortage never keeps him from using something else, but few of what is spent one by one.
std::int64_t plentyOf(EMoneyType type) {
    using enum EMoneyType;
    constexpr EMoneyType kSpentInBulk[] = {Gold,    Diamond,  HeroSoul,     EquipSoul,
                                           HeroExp, SkillExp, FormationExp, EquipCuilian};
    return std::ranges::count(kSpentInBulk, type) ? 1'000'000'000 : 30;
}

// Takes the first opponent on offer, and names the same one when starting the fight and when
// reporting its result. Without any offer nothing happens.
void fightChosenOpponent(month::Player& player) {
    auto offered = player.askFor<GradeCombatList>("CombatList", GS_GradeRace_SelectCombatList_Req{});
    if (offered.empty()) return;
    std::int64_t id = offered.front().RoleBaseInfo.RoleId;
    player.fight("ranked race", COMBAT_TYPE_GRADERACESELECT, GS_GradeRace_SelectFightStart_Req{id},
                 GS_GradeRace_SelectFightResult_Req{id});
}

}  // namespace

// Gives the attempts bought and used today under a readable name for each mode. canFight looks its
// mode up by these names, so they must come out the same at each call. Modes with several entries
// add a number, as in "trial 2". Some counts are read from the role's records, while those of the
// friends' bosses and the race are asked for.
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
    // Without own data in the answer the race gets no entry.
    if (auto self = player.askFor<GradeRaceInfo>("GradeRaceInfo", GS_GradeRace_Data_Req{}).SelfInfo)
        all["the race's chosen opponents"] = {self->SelectBuy, self->SelectNum};
    return all;
}

// Raises the used attempts to the daily number, so that a further fight has to draw on something
// else, such as a purchase. The friends' bosses are asked for before the edit, because their new
// record is built from the list in the answer.
void Customer::useUpAttempts() {
    auto useUp = [](auto& today) { today.CombatCount = today.DailyCount; };
    month::Player player(m_caller);
    FriendBossSelfInfo onBosses{.CombatCount = 15, .DailyCount = 15};
    // Each boss on the list is marked as fought 3 of 3 times, beside the 15 of 15 for all of them
    // together.
    for (const FriendBossEntry& boss :
         player.askFor<std::vector<FriendBossEntry>>("BossList", GS_FriendsBoss_Data_Req{}))
        onBosses.CombatList.push_back({.Bid = boss.BossInfo.Bid, .DailyCount = 3, .CombatCount = 3});
    commands::edit(m_caller.player().id(), [&](Role& role) {
        useUp(role.record<PataInfo>());
        useUp(role.record<BgzInfo>());
        useUp(role.record<WorldBossInfo>());
        useUp(role.record<LegionInfo>().BossInfo);
        for (TrialEntry& trial : role.record<TrialInfo>().TrialList) useUp(trial);
        role.assign(JsonDoc::parse(str(R"({".FriendRaider": {"Attacks": )", toJson(onBosses), "}}"))->root());
    });
}

// Activates the season and puts its level at the number of rows in the award table, with 500
// points of score.
void Customer::reachSeasonsTop() {
    constexpr int kPoints = 500;
    commands::edit(m_caller.player().id(), [](Role& role) {
        auto& season = role.record<OverlordInfo>();
        season.BaseInfo.Active = 1;
        season.LevelInfo.Level = kxOverlordLevelAwardTable.size();
        season.ScoreInfo.Score = kPoints;
    });
}

// Plays up to 24 hours and tells whether the mode's used attempts grow. With 1 bought and 3 used
// at the start, 4 used means true, while 0 bought means that the day has changed and the purchase
// is gone, hence false. The count is compared before the clock advances, as a new day would reset
// it.
bool Customer::canFight(const std::string& mode) {
    month::Player player(m_caller);
    // Taken before any habit runs, since everything later is measured against it.
    const Attempts before = attempts()[mode];
    for (int hour = 0; hour < 24; ++hour) {
        for (auto habit : {fightChosenOpponent, month::playChallenges, month::playContests, month::playFriendsAndGuild,
                           month::spendStamina})
            habit(player);
        Attempts now = attempts()[mode];
        if (now.used > before.used) return true;
        world().advanceClock(kHour);
        player.ask(GS_Game_Data_Req{});  // as of the next hour; a new day has begun when the purchase is forgotten
        if (attempts()[mode].bought < before.bought) return false;
    }
    return false;
}

std::map<int, int> Customer::seasonsTasks() {
    std::map<int, int> tasks;
    for (const OverlordTaskSlot& slot : m_caller.player().read<OverlordInfo>().TaskInfo.TaskList)
        tasks[slot.Index] = slot.Task.TaskId;
    return tasks;
}

// Plays in steps of six hours until the task in this slot is reached, or until the slot holds
// another task, which means that the time for it has run out. The slot has to be one that
// seasonsTasks lists.
bool Customer::canFinish(int slot) {
    constexpr double kPause = 6 * kHour;
    month::Player player(m_caller);
    for (int task = seasonsTasks()[slot]; seasonsTasks()[slot] == task; world().advanceClock(kPause)) {
        for (auto habit : {month::playIdle, month::spendStamina, month::playChallenges, month::playContests,
                           month::playFriendsAndGuild, spinReels, month::playPeerage})
            habit(player);
        // Asked for anew after the habits and before the clock moves on, so that progress made in
        // this step still counts for the old task.
        for (const OverlordTaskSlot& one :
             player.askFor<OverlordInfo>("OverlordInfo", GS_Overlord_Data_Req{}).TaskInfo.TaskList)
            if (one.Index == slot && one.reached()) return true;
    }
    return false;
}

// Fills the purse, then buys whatever the shops and the limited fairs offer. The names of the
// goods come back as a set, so one sold in several places appears once.
std::set<std::string> Customer::buyAllGoods() {
    constexpr int kRefreshes = 12;
    constexpr std::int64_t kPurse = 1'000'000'000;
    month::Player player(m_caller);
    std::vector<Award> purse;
    // Experience of the role and of its VIP rank is also listed as money, but is no means of
    // payment and stays out of the purse.
    for (const Money& row : kxMoneyTable)
        if (auto type = static_cast<EMoneyType>(row.id); type != EMoneyType::RoleExp && type != EMoneyType::VipExp)
            purse.push_back(money(type, kPurse));
    commands::give(player.role().id(), purse);

    std::set<std::string> goods;
    auto buy = [&](const auto& request, const Award& good) {
        // Fragments and equipment are bought like the rest, but left out of the result.
        bool isPart = good.Type == EResourceType::HeroFrag || good.Type == EResourceType::EquipFrag ||
                      good.Type == EResourceType::Equip;  // which everybody can use
        if (player.ask(request) && !isPart) goods.insert(describe(good.Type, good.Id).name);
    };
    for (const ShopBase& shop : kxShopBaseCsvTable) {
        for (int i = 0; i < kRefreshes; ++i) {
            // The slots are read again in each round, because the refresh below replaces them.
            // Twelve rounds thus see up to twelve selections of a shop.
            for (const ShopSlot& slot : player.askFor<ShopDetail>("ShopDetail", GS_Shop_Data_Req{shop.type}).SlotList)
                buy(GS_Shop_Buy_Req{shop.type, slot.ShopIndex}, slot.SlotGoods);
            player.ask(GS_Shop_Reflush_Req{shop.type});
        }
    }
    for (const LimitTimeShop& fair : player.read<OperateInfo>().LimitTimeShopList)
        for (const LimitTimeGood& good : fair.ItemList)
            buy(GS_Operate_LimitTimeShop_Req{fair.BaseInfo.UUID, good.Index, 1}, good.AwardDetail);
    return goods;
}

// Hands out a stock of everything, lets the habits spend it, and returns the names of what was
// used. Two sources fill the set: the difference in belongings around each habit, and the money
// deeds that salesSearch hears. The second is needed because a habit may earn back what it spends,
// which a comparison cannot show.
std::set<std::string> Customer::useEverything() {
    constexpr std::int64_t kPlenty = 50'000;
    month::Player player(m_caller);
    std::vector<Award> all;
    for (const Item& row : kxItemTable) all.push_back({EResourceType::Item, row.id, kPlenty});
    for (const Money& row : kxMoneyTable)
        if (auto type = static_cast<EMoneyType>(row.id); type != EMoneyType::RoleExp && type != EMoneyType::VipExp)
            all.push_back(money(type, plentyOf(type)));
    for (const Hero& row : kxHeroTable)
        if (row.munualShow) all.push_back({EResourceType::Hero, row.id, 1});
    for (const Equip& row : kxEquipTable) {
        all.push_back({EResourceType::Equip, row.id, 1});
        all.push_back({EResourceType::EquipFrag, row.id, kPlenty});
    }
    commands::give(player.role().id(), all);

    std::set<std::string> used;
    // This score is not spent by a habit: it counts as used once the race answers at all.
    if (player.ask(GS_GradeRace_Data_Req{})) used.insert(kxMoneyTable.getRecord(EMoneyType::GradeRaceScore)->name);
    g_spentMoney = &used;
    for (auto habit :
         {useRarities, raiseNewPieces, month::growHeroes, month::growEquipment, month::growFormations, openOneOfEach}) {
        // Compared around each habit and not once for all, so that what a later habit brings in
        // does not hide what an earlier one has spent.
        Belongings before = belongings();
        habit(player);
        for (const auto& [name, count] : spent(before, belongings())) used.insert(name);
    }
    // Has to happen before the return, since the set is local and later deeds would otherwise
    // write to it.
    g_spentMoney = nullptr;
    return used;
}

}  // namespace kx
