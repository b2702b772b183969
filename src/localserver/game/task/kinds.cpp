/*
 * Measures how far a player has come in a task. kKinds ties each task type either to a deed, which
 * is counted as it happens, or to a function that reads the present state from the role's records.
 * The totals of deeds only accumulate here, so a task that begins later keeps a copy from
 * countedTasks, and judgeTask subtracts it. judgeTask expects its type to be in kKinds, which
 * requireAllTaskKinds checks for the task tables.
 */
#include "localserver/game/task/kinds.h"

#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/vip.h"
#include "gamecore/player/visit.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/legion.h"
#include "gamecore/tables/overlord.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/task.h"
#include "localserver/game/friends/friends.h"
#include "localserver/game/making.h"
#include "localserver/game/story.h"

#include <variant>

namespace kx {
namespace {

// The totals of all counted task types since the role was created.
struct DeedCounts : TaskCounts {
    static constexpr bool kServerOnly = true;
};
RECORD(DeedCounts, ByType)

using Value = std::int64_t;

// A task type that counts a deed.
struct Counted {
    Deed deed;
    std::optional<int> detail{};         // none: any detail
    int (*worth)(int detail) = nullptr;  // what one deed adds; null: 1
};
// Takes the detail as whichever enum suits the deed, such as a bar or a currency. It is stored as
// a plain number, so it has a meaning only together with its deed.
template<class Detail> Counted counted(Deed deed, Detail detail) { return {deed, static_cast<int>(detail)}; }

// A task type that reads a value from the role's records.
using State = Value (*)(const Role&, int targetM);

// ---- States ----

Value roleLevel(const Role& role, int) { return role.level(); }
Value fightValue(const Role& role, int) { return role.info().FV; }
// A role without a peerage, whose id is 0, counts as rank 1.
Value rank(const Role& role, int) { return std::max(role.info().PeerageId, 1); }
// Yes and no become 1 and 0, so a task of this type can be fulfilled only with a target of at most
// 1.
Value hasChangedHead(const Role& role, int) { return role.info().HeadId != kFirstPortrait; }
Value isInLegion(const Role& role, int) { return role.read<LegionInfo>().LegionId != 0; }
Value friends(const Role& role, int) { return std::ssize(friendsOf(role)); }
Value towerFloors(const Role& role, int) { return role.read<PataInfo>().Level; }
Value visitedCity(const Role& role, int) { return role.read<VisitInfo>().VisitId; }

Value storyChapters(const Role& role, int) { return passedChapters(role); }

// Counts rows up to the last passed level instead of using its id, so gaps in the numbering do no
// harm. This presumes that levels are passed in ascending order.
Value levelsUpTo(const auto& table, int last) {
    return std::ranges::count_if(table, [=](const auto& level) { return level.id <= last; });
}
Value eliteLevels(const Role& role, int) {
    return levelsUpTo(kxForceEliteLevelTable, role.read<ForceEliteInfo>().LevelId);
}
Value idleLevels(const Role& role, int) { return levelsUpTo(kxIdleLevelTable, role.read<IdleInfo>().LevelId); }
Value idleChapters(const Role& role, int) {
    int passed = role.read<IdleInfo>().LevelId;
    // A level with the very next id means that the chapter goes on, so it does not count yet:
    // halfway through chapter 3 the result is 2, and after its last level 3. This needs a gap in
    // the ids between chapters. When nothing is passed, nothing is subtracted.
    return chapterOfLevel(passed) - (passed && kxIdleLevelTable.getRecord(passed + 1) ? 1 : 0);
}

// `measure` may be a member or a function, as std::invoke takes both. `least` is the goal's
// targetM: for type 404, a targetM of 50 and a targetN of 5 ask for five heroes of level 50 or
// more.
template<auto measure> Value heroesWith(const Role& role, int least) {
    return std::ranges::count_if(role.read<HeroList>(),
                                 [=](const auto& hero) { return std::invoke(measure, hero->HeroBaseInfo) >= least; });
}
Value heroes(const Role& role, int) { return std::ssize(role.read<HeroList>()); }
int rarity(const HeroBaseInfo& hero) { return getRarity(hero); }

// Takes members only, and gives 0 for a role without heroes.
template<auto measure> Value bestHero(const Role& role, int) {
    Value best = 0;
    for (const auto& hero : role.read<HeroList>()) best = std::max<Value>(best, hero->HeroBaseInfo.*measure);
    return best;
}

template<auto measure> Value bestFormation(const Role& role, int) {
    Value best = 0;
    for (const FormationDetail& held : role.read<FormationInfo>().FormationList)
        best = std::max<Value>(best, std::invoke(measure, held));
    return best;
}
// The level lies inside the nested skill, which a member pointer of the formation cannot reach,
// hence a function.
int skillLevel(const FormationDetail& held) { return held.ActSkill.Level; }

// ---- What a deed is worth ----

int vipExpOfYuan(int) { return static_cast<int>(kVipExpPerYuan); }
// The deed's detail is the currency donated; whatever is not diamonds is valued as a gold
// donation.
int legionExpOfDonation(int currency) {
    return (EMoneyType{currency} == EMoneyType::Diamond ? kLegionBaseTable->donate.diamond
                                                        : kLegionBaseTable->donate.gold)
        .exp;
}

// ---- The types. What each means is the column `name` of the task client table; 1 to 5 are the peerage's. ----

using Kind = std::variant<Counted, State>;
// Totals are kept under the type's number, so a counted type that gets a new number starts again
// from 0. A type added later also starts from 0 for existing roles, as earlier deeds are not
// counted afterwards. Several types may share a deed, and each then has its own total.
const std::map<int, Kind> kKinds = {
    {1, fightValue},
    {2, roleLevel},
    {3, heroes},
    {4, storyChapters},
    {5, Counted{Deed::CampaignPass}},

    {101, Counted{Deed::LoginDay}},
    {102, Counted{Deed::BarDraw}},
    {103, counted(Deed::BarDraw, EBarType::Normal)},
    {104, Counted{Deed::ShopBuy}},
    {105, Counted{Deed::FriendFight}},
    {106, counted(Deed::GainMoney, EMoneyType::VipExp)},
    {107, Counted{.deed = Deed::Recharge, .worth = vipExpOfYuan}},
    {108, counted(Deed::ExchangeMoney, EMoneyType::Gold)},
    {109, counted(Deed::ExchangeMoney, EMoneyType::Tili)},
    {110, counted(Deed::SpendMoney, EMoneyType::Tili)},
    {111, counted(Deed::SpendMoney, EMoneyType::Gold)},
    {112, counted(Deed::SpendMoney, EMoneyType::Diamond)},

    {201, Counted{Deed::IdleFight}},
    {202, Counted{Deed::IdleFastGain}},
    {203, Counted{Deed::StoryWin}},
    {204, Counted{Deed::PataFight}},
    {205, towerFloors},
    {206, Counted{Deed::BgzFight}},
    {207, Counted{Deed::BgzBox}},
    {208, Counted{Deed::TrialFight}},
    {209, counted(Deed::TrialFight, ETrialType::RoundKill)},
    {210, Counted{Deed::ArenaFight}},
    {211, Counted{Deed::ArenaWin}},
    {221, Counted{Deed::LegionDonate}},
    {222, Counted{.deed = Deed::LegionDonate, .worth = legionExpOfDonation}},
    {223, Counted{Deed::LegionRoll}},
    {224, Counted{Deed::LegionRoll}},
    {225, Counted{Deed::LegionDinner}},
    {226, Counted{Deed::LegionDinner}},
    {227, Counted{Deed::LegionBossFight}},
    {228, Counted{Deed::WorldBossFight}},
    {229, Counted{Deed::WorldBossFight}},
    {230, Counted{Deed::FriendGift}},
    {231, Counted{Deed::FriendBossFight}},
    {232, Counted{Deed::EliteWin}},
    {233, Counted{Deed::VisitDraw}},

    {301, roleLevel},
    {302, fightValue},
    {303, eliteLevels},
    {304, idleLevels},
    {305, towerFloors},
    {306, Counted{Deed::BgzFight}},
    {307, Counted{Deed::TrialFight}},
    {308, Counted{Deed::CampaignPass}},
    {309, Counted{Deed::ArenaWin}},
    {310, isInLegion},
    {311, &bestFormation<&FormationDetail::Level>},
    {312, &bestFormation<&FormationDetail::Grade>},
    {313, &bestFormation<skillLevel>},
    {314, rank},
    {315, visitedCity},
    {351, hasChangedHead},

    {401, friends},
    {402, heroes},
    {403, &heroesWith<rarity>},
    {404, &heroesWith<&HeroBaseInfo::Level>},
    {405, &heroesWith<&HeroBaseInfo::Star>},
    {407, &heroesWith<&HeroBaseInfo::QualityLevel>},
    {408, Counted{Deed::HeroTrain}},
    {409, Counted{Deed::HeroSkillUp}},
    {410, Counted{Deed::HeroLevelUp}},
    {411, &bestHero<&HeroBaseInfo::Level>},
    {412, &bestHero<&HeroBaseInfo::FV>},
    {413, Counted{Deed::HeroSoulUp}},
    {414, Counted{Deed::EquipLevelUp}},
    {415, Counted{Deed::GemCompose}},
    {416, Counted{Deed::EquipQualityUp}},
    {417, Counted{Deed::WorldBossFight}},
    {431, Counted{Deed::ZhanhunLearn}},
    {432, Counted{Deed::PeerageTask}},
    {433, Counted{Deed::PeerageTask}},
    {434, Counted{Deed::SmeltHeroFrag}},
    {435, Counted{Deed::SmeltEquip}},
    {451, Counted{Deed::DailyActivity}},
    {452, counted(Deed::BarDraw, EBarType::Friend)},
    {453, counted(Deed::BarDraw, EBarType::Country)},
    {454, Counted{Deed::IdleGain}},
    {455, idleChapters},
    {456, storyChapters},
    {457, Counted{Deed::BgzBox}},
    {458, Counted{Deed::CampaignFight}},
    {459, Counted{Deed::LegionRoll}},
    {460, Counted{Deed::LegionBossFight}},
    {461, Counted{Deed::WorldBossFight}},
    {462, Counted{Deed::GemCompose}},
};

// A type whose deed has not happened yet has no entry and counts as 0.
Value countOf(const TaskCounts& counts, int type) {
    auto found = counts.ByType.find(str(type));
    return found == counts.ByType.end() ? 0 : found->second;
}

}  // namespace

ON_DEED(task) {
    for (const auto& [type, kind] : kKinds) {
        // Null for types that read a state; they need no counting.
        const auto* rule = std::get_if<Counted>(&kind);
        // A rule without a detail compares the deed's detail with itself and so accepts any.
        // Drawing at the normal bar therefore adds to both 102 and 103, but not to 452 or 453.
        if (rule && rule->deed == deed && rule->detail.value_or(detail) == detail)
            role.record<DeedCounts>().ByType[str(type)] += amount * (rule->worth ? rule->worth(detail) : 1);
    }
}

int passedChapters(const Role& role) {
    const auto& story = role.read<ForceInfo>();
    int chapter = chapterOfLevel(story.LevelId);
    // The chapter of the last passed level counts only when it is complete: in the middle of
    // chapter 4 the result is 3. Without any chapter it stays 0 instead of falling to -1.
    return chapter == 0 || isPassed(story, chapter) ? chapter : chapter - 1;
}

// Returns a copy that later deeds do not change, which makes it fit to be passed to judgeTask as
// `since`.
TaskCounts countedTasks(const Role& role) { return role.read<DeedCounts>(); }

// `since` matters only to counted types. A state is judged as it is now, so what the player
// achieved before the task began counts too. A type that is not in kKinds makes the lookup throw.
TaskEntry judgeTask(const Role& role, TaskGoal goal, const TaskCounts& since) {
    const State* state = std::get_if<State>(&kKinds.at(goal.type));
    // With a total of 17 now and 12 in `since`, the reach is 5.
    Value reach =
        state ? (*state)(role, goal.targetM) : countOf(role.read<DeedCounts>(), goal.type) - countOf(since, goal.type);
    // The state is judged by the full reach, which is capped only for the entry: a reach of 5 with
    // a target of 3 is fulfilled and listed as 3 of 3.
    return {.TaskType = goal.type,
            .State = reach >= goal.targetN ? ECommonState::YES : ECommonState::NO,
            .Reach = std::min(reach, goal.targetN),
            .Target = goal.targetN};
}

// An unknown type is an error in the tables and not in a player's request, so this throws a
// runtime_error that names the table and the type.
void requireTaskKind(int type, std::string_view table) {
    if (!kKinds.contains(type))
        throw std::runtime_error(str(table, ": tasks of type ", type, " are tied to no deed and no state"));
}

void requireAllTaskKinds() {
    // The tables have different row types, so the generic lambda goes through them one after
    // another; their rows need only a `type`.
    auto check = [](const auto&... tables) {
        (std::ranges::for_each(tables, [&](const auto& row) { requireTaskKind(row.type, tables.file()); }), ...);
    };
    // A new task table has to be added here, or an unknown type in it goes unnoticed until
    // judgeTask throws.
    check(kxTaskClientTable, kxDailyTaskTable, kxWeekTaskTable, kxMainTaskTable, kxAchieveTaskTable, kxNoviceTask7Table,
          kxNoviceTask14Table, kxPeerageUpgradeTaskTable, kxOverlordTaskTable);
}

}  // namespace kx
