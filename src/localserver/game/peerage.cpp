// The noble ranks: dispatches earn prestige, prestige opens the promotion's tasks, and a rank opens talents and posts.
#include "localserver/game/peerage.h"

#include "gamecore/player/peerage.h"
#include "gamecore/tables/peerage.h"
#include "localserver/game/task/kinds.h"
#include "localserver/game/unclaimed.h"
#include "localserver/game/unlock.h"
#include "network/msg_peerage.h"

#include <cmath>

namespace kx {
namespace {

// Moves a role through the noble ranks. A dispatch is dealt into a slot, started with heroes, and
// collected after its end time for prestige; enough prestige makes `promotionTasks` list the
// rank's tasks, and a promotion spends the prestige and raises the rank. The rank is read through
// `rankOf`, while `updated` recomputes what PeerageInfo derives from it and from the heroes.
// Handlers make their changes first and build the answer last, as a rule through `replyWith`, or
// through `replyWithStrength` when the change affects what `peerageBonuses` adds up.
constexpr EErrorCode kDispatchReplaced{34301};  // by a new day
constexpr int kDispatchesADay = 6;
// `chanceOf` gives this row no weight, so it is not dealt at random; new roles get it directly.
constexpr int kGuidedDispatch = 2;  // the tutorial's, dealt once

Role& nobleOf(Caller& caller) { return playerOf(caller, EFuncType::Peerage); }

// RoleBaseInfo holds the rank, since other players see it too; PeerageInfo repeats it.
const Peerage& rankOf(const Role& role) {
    // A role without a rank counts as rank 1, which is how `ON_NEW_ROLE` gets its first value.
    return existing(kxPeerageTable.getRecord(std::max(role.info().PeerageId, 1)), EErrorCode::ConfigAbnormal);
}

std::vector<TaskEntry> promotionTasks(const Role& role) {
    std::vector<TaskEntry> tasks;
    const Peerage& rank = rankOf(role);
    if (role.read<PeerageInfo>().BaseInfo.Prestige < rank.prestige) return tasks;
    for (const PeerageUpgradeTask& row : kxPeerageUpgradeTaskTable) {
        if (row.peerageId != rank.id) continue;
        tasks.push_back(judgeTask(role, {row.type, row.target}));
        tasks.back().TaskId = row.id;
    }
    return tasks;
}

AttrBonus bonusOfPost(const Role& role, int buildingId, const PeeragePost& post) {
    const PeerageAppoint* row = kxPeerageAppointTable.getRecord(buildingId);
    const HeldHero* hero = heldHero(role, post.TemplateId);
    if (!row || !hero) return {};
    auto i = static_cast<std::size_t>(post.Index - 1);
    double drawn = kxHeroHelper::getHeroAttributeTable(hero->AttrList)[row->attr[i]];
    // With an attribute of 1234 and a rate of 0.05, 61.7 is floored to 61. Posts count from 1, the
    // row's arrays from 0.
    return {row->addAttr[i], EAttrAdditionType::Fixed, std::floor(drawn * row->addRate[i])};
}

// Recomputes the fields that derive from the role's other records.
PeerageInfo& updated(Role& role) {
    auto& info = role.record<PeerageInfo>();
    info.BaseInfo.PeerageId = rankOf(role).id;
    info.UpgradeTask = promotionTasks(role);
    for (const PeerageAppoint& row : kxPeerageAppointTable) {
        // Buildings above the rank get no entry, and `postAt` relies on this to refuse them.
        if (row.peerageId > info.BaseInfo.PeerageId) continue;
        auto& posts = entry(info.AppointList, &PeerageBuilding::AppointId, row.id).SlotList;
        for (int index = 1; index <= kPeeragePosts; ++index) {
            PeeragePost& post = entry(posts, &PeeragePost::Index, index);
            post.Attr = bonusOfPost(role, row.id, post);
        }
    }
    return info;
}

Reply replyWith(Role& role, Holdings& holdings) {
    holdings.settle();
    return holdings.addTo(Reply().add(updated(role)));
}

Reply replyWithStrength(Role& role, Holdings holdings) {
    holdings.strengthChanged();
    return replyWith(role, holdings);
}

// ---- Dispatches ----

// Whether there are the heroes that it asks for among these.
bool suffice(const auto& heroes, const PeerageDailyTask& task) {
    auto fits = [&](const auto& hero) {
        const Hero* row = kxHeroTable.getRecord(heldKey(*hero));
        return row && row->country == task.heroCountry && hero->HeroBaseInfo.Star >= task.heroStar;
    };
    return std::ranges::count_if(heroes, fits) >= task.heroNum;
}

double chanceOf(const Role& role, const PeerageDailyTask& task) {
    const auto& qualities = rankOf(role).taskQuality;
    return task.id != kGuidedDispatch && std::ranges::count(qualities, task.quality) ? task.weight : 0;
}

int deal(const Role& role) {
    return world().pick(kxPeerageDailyTaskTable, [&](const auto& task) { return chanceOf(role, task); }).id;
}

// What is paid for can be done, if possible at once, as long as there is any such dispatch.
int dealAnother(const Role& role, int than) {
    auto another = [&](const PeerageDailyTask& task) { return task.id != than ? chanceOf(role, task) : 0; };
    auto isAway = [&](const auto& hero) { return isDispatched(role.read<PeerageInfo>(), heldKey(*hero)); };
    // The first pass asks what the heroes at home can do, the second what all the player's heroes
    // could do once back. If neither finds a dispatch, the last line takes any other one for the
    // rank.
    for (bool atOnce : {true, false}) {
        HeroList heroes = role.read<HeroList>();
        if (atOnce) std::erase_if(heroes, isAway);
        auto feasible = [&](const PeerageDailyTask& task) { return suffice(heroes, task) ? another(task) : 0; };
        if (std::ranges::any_of(kxPeerageDailyTaskTable, [&](const auto& task) { return feasible(task) > 0; }))
            return world().pick(kxPeerageDailyTaskTable, feasible).id;
    }
    return world().pick(kxPeerageDailyTaskTable, another).id;
}

PeerageDispatch& dispatchAt(Role& role, int index, int taskId) {
    auto& tasks = role.record<PeerageInfo>().DailyTask;
    auto task = std::ranges::find(tasks, index, &PeerageDispatch::Index);
    require(task != tasks.end());
    // The client names the task it shows. If the day's change has put another into the slot, the
    // request is refused instead of acting on a dispatch the player did not see.
    require(task->TaskId == taskId, kDispatchReplaced);
    return *task;
}

void requireFitting(const Role& role, const PeerageDailyTask& task, const std::vector<int>& heroIds) {
    std::vector<const HeldHero*> heroes;
    for (int id : heroIds) {
        // Refuses a hero named twice, who would otherwise fill two places, and one who is already
        // away.
        require(std::ranges::count(heroIds, id) == 1 && !isDispatched(role.read<PeerageInfo>(), id));
        heroes.push_back(&existing(heldHero(role, id)));
    }
    // The exact number is required, so when `suffice` counts heroNum fitting heroes, each one sent
    // fits.
    require(std::ssize(heroes) == task.heroNum && suffice(heroes, task));
}

void collect(PeerageInfo& info, PeerageDispatch& task, Holdings& holdings) {
    const PeerageDailyTask& row = existing(kxPeerageDailyTaskTable.getRecord(task.TaskId));
    // EndTm keeps its value, so a collected dispatch cannot be started again; the entry remains
    // until `EACH_DAY` sees the state and deals a new one.
    task.State = ECommonState::YES;
    task.HeroIds.clear();
    info.BaseInfo.Prestige += row.prestige;
    holdings.give(row.award);
}

// The rank window shows no dispatches at the top rank, so any that remained would light a red dot for ever.
void endAllDispatches(PeerageInfo& info, Holdings& holdings) {
    // Running dispatches are collected as well, even before their end time, because the list is
    // cleared afterwards and their awards would be lost.
    for (PeerageDispatch& task : info.DailyTask)
        if (task.EndTm != 0 && task.State == ECommonState::NO) collect(info, task, holdings);
    info.DailyTask.clear();
}

// ---- Talents and posts. No control opens their windows yet, so nothing gives talent points. ----

Reply raiseTalent(Role& role, int talentId, bool activating) {
    const PeerageTalent& row = existing(kxPeerageTalentTable.getRecord(talentId));
    require(row.peerageId <= rankOf(role).id, EErrorCode::ActivateLimit);
    PeerageTalentHeld& held = entry(role.record<PeerageInfo>().TalentList, &PeerageTalentHeld::TalentId, talentId);
    // Activation needs level 0 and an upgrade a level above 0, so neither request can do the
    // other's work at its price.
    require(activating == (held.Level == 0) && held.Level < row.maxLvl);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Talent, activating ? kTalentActivation : row.cost));
    ++held.Level;
    held.Attr = {row.attrType, EAttrAdditionType::Fixed, static_cast<double>(talentValue(row, held.Level))};
    return replyWithStrength(role, std::move(holdings));
}

PeeragePost& postAt(Role& role, int buildingId, int index) {
    // `updated` creates the entries for the buildings the rank has opened, so a building not found
    // here is still locked or does not exist.
    auto& buildings = updated(role).AppointList;
    auto building = std::ranges::find(buildings, buildingId, &PeerageBuilding::AppointId);
    require(building != buildings.end(), EErrorCode::ActivateLimit);
    require(index >= 1 && index <= kPeeragePosts);
    return entry(building->SlotList, &PeeragePost::Index, index);
}

// A fight does not use strength, intelligence or vitality, so the bonus is converted to the attributes they raise.
void addPostBonus(Bonuses& all, const Hero& hero, const AttrBonus& bonus) {
    auto points = [&](EAttrType type) { return bonus.type == type ? bonus.value : 0; };
    // The gain is the difference of two computations: if an attribute is 500 without the points
    // and 530 with them, 30 is added. Both lists must hold the attributes in the same order, as
    // they are compared by position.
    Bonuses with = heroAttributes(hero, {points(EAttrType::STR), points(EAttrType::INT), points(EAttrType::VIT)});
    Bonuses without = heroAttributes(hero, {});
    for (std::size_t i = 0; i < with.size(); ++i)
        if (double gain = with[i].value - without[i].value; gain > 0)
            all.push_back({with[i].type, with[i].addition, gain});
}

}  // namespace

// Relies on rank ids that run from 1 to the table's size without gaps.
bool hasTopRank(const Role& role) { return rankOf(role).id == kxPeerageTable.size(); }

Bonuses peerageBonuses(const Role& role) {
    Bonuses all;
    for (auto [type, value] : rankOf(role).attr)
        if (value) all.push_back({type, EAttrAdditionType::Fixed, static_cast<double>(value)});
    const auto& info = role.read<PeerageInfo>();
    for (const PeerageTalentHeld& talent : info.TalentList) all.push_back(talent.Attr);
    // The post's bonus is computed afresh rather than read from its Attr, which is as old as the
    // last call of `updated`.
    for (const PeerageBuilding& building : info.AppointList)
        for (const PeeragePost& post : building.SlotList)
            if (post.TemplateId)
                addPostBonus(all, existing(kxHeroTable.getRecord(post.TemplateId)),
                             bonusOfPost(role, building.AppointId, post));
    return summed(all);
}

ON_NEW_ROLE(peerage) {
    role.record<RoleBaseInfo>().PeerageId = rankOf(role).id;
    role.record<PeerageInfo>().DailyTask = {{.Index = 1, .TaskId = kGuidedDispatch}};
}

ON_NEW_BOT(peerage) {
    constexpr int kSecondRankAt = 20, kSteadyFrom = 30, kLevelsARank = 2;
    // Level 36 gives 1 + 1 + 6 / 2 = 5, level 25 gives 2, and below 20 it is 1; the next line caps
    // it at the highest rank.
    int rank = 1 + (role.level() >= kSecondRankAt) + std::max(role.level() - kSteadyFrom, 0) / kLevelsARank;
    role.record<RoleBaseInfo>().PeerageId = std::min(rank, kxPeerageTable.size());
}

// New dispatches replace all but those that are running, those with an uncollected award, and the tutorial's.
EACH_DAY(peerage) {
    auto& info = role.record<PeerageInfo>();
    // NO means that the salary of the day before was not collected, so it is mailed. The exchange
    // also opens the new day's claim, whether or not the feature is unlocked.
    if (std::exchange(info.AwardInfo.DailyAward, ECommonState::NO) == ECommonState::NO &&
        isUnlocked(role, EFuncType::Peerage))
        mailUnclaimed(role, "每日俸禄", rankOf(role).dailyAwardList);
    if (hasTopRank(role)) return;
    for (int index = 1; index <= kDispatchesADay; ++index) {
        PeerageDispatch& task = entry(info.DailyTask, &PeerageDispatch::Index, index);
        // A collected entry has State YES and one not started has EndTm 0, so both are replaced;
        // assigning the whole entry clears its heroes and times.
        bool stays = task.State == ECommonState::NO && (task.EndTm != 0 || task.TaskId == kGuidedDispatch);
        if (!stays) task = {.Index = index, .TaskId = deal(role)};
    }
}

BEFORE_SNAPSHOT(peerage) { updated(role); }

EACH_SECOND(peerage) {
    // Compares states alone, so progress that does not change a task's state sends nothing. Lists
    // of different length count as different, which covers the moment when the prestige is
    // reached.
    if (std::ranges::equal(promotionTasks(role), role.read<PeerageInfo>().UpgradeTask, {}, &TaskEntry::State,
                           &TaskEntry::State))
        return;
    updated(role);
    role.sync(MSG_ID::GS_Peerage_Data_Req);
}

SERVE(GS_Peerage_Data_Req) { return Reply().add(updated(caller.player())); }

SERVE(GS_Peerage_TaskStart_Req) {
    Role& role = nobleOf(caller);
    PeerageDispatch& task = dispatchAt(role, request.Index, request.TaskId);
    const PeerageDailyTask& row = existing(kxPeerageDailyTaskTable.getRecord(task.TaskId));
    require(task.EndTm == 0);
    requireFitting(role, row, request.HeroIds);
    task.HeroIds = request.HeroIds;
    task.EndTm = std::floor(world().now()) + dispatchSeconds(row);
    role.did(Deed::PeerageTask);
    return Reply().add(updated(role));
}

SERVE(GS_Peerage_TaskRefresh_Req) {
    Role& role = nobleOf(caller);
    PeerageDispatch& task = dispatchAt(role, request.Index, request.TaskId);
    require(task.EndTm == 0);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, kPeerageBaseTable->dailyTask.refreshDiamond));
    task.TaskId = dealAnother(role, task.TaskId);
    return replyWith(role, holdings);
}

SERVE(GS_Peerage_TaskEnd_Req) {
    Role& role = nobleOf(caller);
    PeerageDispatch& task = dispatchAt(role, request.Index, request.TaskId);
    // Asked first, because a collected dispatch still has a past end time and would pass the next
    // check.
    require(task.State == ECommonState::NO, EErrorCode::CollectAward);
    require(task.EndTm != 0 && task.EndTm <= world().now(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    collect(role.record<PeerageInfo>(), task, holdings);
    return replyWith(role, holdings);
}

SERVE(GS_Peerage_Upgrade_Req) {
    Role& role = nobleOf(caller);
    PeerageInfo& info = updated(role);
    require(isPromotionReady(info), EErrorCode::ActivateLimit);
    // Both refer to table rows, so `rank` still means the old rank after PeerageId changes below.
    // At the top there is no next row and the request is refused.
    const Peerage &rank = rankOf(role), &next = existing(kxPeerageTable.getRecord(rank.id + 1));
    // What exceeds the rank's price is kept: 130 held with 100 needed leaves 30.
    info.BaseInfo.Prestige -= rank.prestige;
    Holdings holdings(role);
    holdings.change<RoleBaseInfo>().PeerageId = next.id;
    if (hasTopRank(role)) endAllDispatches(info, holdings);
    world().announce("scroll.peerage", {role.info().RoleName, next.name});
    return replyWithStrength(role, std::move(holdings));
}

SERVE(GS_Peerage_TalentActive_Req) { return raiseTalent(nobleOf(caller), request.TalentId, true); }
SERVE(GS_Peerage_TalentUpgrade_Req) { return raiseTalent(nobleOf(caller), request.TalentId, false); }

SERVE(GS_Peerage_DailyAward_Req) {
    Role& role = nobleOf(caller);
    ECommonState& today = role.record<PeerageInfo>().AwardInfo.DailyAward;
    require(std::exchange(today, ECommonState::YES) == ECommonState::NO, EErrorCode::CollectAward);
    if (hasTopRank(role)) role.did(Deed::PeerageTask);  // which the daily tasks ask for
    Holdings holdings(role);
    holdings.give(rankOf(role).dailyAwardList);
    return replyWith(role, holdings);
}

SERVE(GS_Peerage_UnlockAward_Req) {
    Role& role = nobleOf(caller);
    const Peerage& rank = existing(kxPeerageTable.getRecord(request.PeerageId));
    auto& claimed = role.record<PeerageInfo>().AwardInfo.UnlockAward;
    // Ranks passed earlier can be claimed as well, each one once.
    require(rank.id <= rankOf(role).id, EErrorCode::AwardConditionNotMet);
    require(!std::ranges::count(claimed, rank.id), EErrorCode::CollectAward);
    claimed.push_back(rank.id);
    Holdings holdings(role);
    holdings.give(rank.unlockAwardList);
    return replyWith(role, holdings);
}

SERVE(GS_Peerage_Appoint_Req) {
    Role& role = nobleOf(caller);
    require(heldHero(role, request.TemplateId) != nullptr);
    PeeragePost& post = postAt(role, request.AppointId, request.Index);
    // A hero holds one post at a time, so he is taken out of any other first. This runs before the
    // assignment, as it would also empty the new post.
    for (PeerageBuilding& building : role.record<PeerageInfo>().AppointList)
        for (PeeragePost& other : building.SlotList)
            if (other.TemplateId == request.TemplateId) other.TemplateId = 0;
    post.TemplateId = request.TemplateId;
    return replyWithStrength(role, Holdings(role));
}

SERVE(GS_Peerage_AppointCancel_Req) {
    Role& role = nobleOf(caller);
    postAt(role, request.AppointId, request.Index).TemplateId = 0;
    return replyWithStrength(role, Holdings(role));
}

}  // namespace kx
