/*
 * Decides what the player's peerage allows: sending heroes on daily tasks, raising talents,
 * appointing heroes to posts and collecting awards. The queries combine the server's record from
 * info() with the fixed tables and, where heroes matter, with kHeroHandler. Single entries are
 * looked up through withKey, and the hero and post queries build on one another. hasRedPoint joins
 * the checks behind the dot that kCityLord registers.
 */
#include "gamecore/player/peerage.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/resources.h"

namespace kx {
namespace {

const RedPoint kCityLord(ERedPointType::CityLord, [] { return kPeerageHandler.hasRedPoint(); });

// Returns a copy, so the result stays valid after the list is gone. Of several matches the first
// wins.
template<class Entry> std::optional<Entry> withKey(const std::vector<Entry>& list, int Entry::* key, int value) {
    auto found = std::ranges::find(list, value, key);
    return found == list.end() ? std::nullopt : std::optional(*found);
}

// An EndTm of 0 means the task has not been sent out; without the first test it would count as
// ended at once.
bool hasEnded(const PeerageDispatch& task) { return task.EndTm > 0 && task.EndTm <= kTimeHandler.getServerTime(); }

}  // namespace

// A task with no hours set still takes 3 seconds rather than ending immediately.
double dispatchSeconds(const PeerageDailyTask& task) {
    constexpr double kGuidedSeconds = 3;
    return task.hour > 0 ? task.hour * kHour : kGuidedSeconds;
}

// Level 1 gives the bare base: base 10 and growth 3 make 19 at level 4.
int talentValue(const PeerageTalent& talent, int level) { return talent.attrBase + talent.attrGrowth * (level - 1); }

bool isDispatched(const PeerageInfo& info, int heroId) {
    // The end time is not looked at, so a hero stays taken for as long as the dispatch remains in
    // the list.
    return std::ranges::any_of(info.DailyTask,
                               [=](const PeerageDispatch& task) { return std::ranges::count(task.HeroIds, heroId); });
}

bool isPromotionReady(const PeerageInfo& info) {
    // all_of is true for an empty list, so having no tasks must be ruled out first.
    return !info.UpgradeTask.empty() &&
           std::ranges::all_of(info.UpgradeTask, [](const TaskEntry& task) { return task.State == ECommonState::YES; });
}

std::shared_ptr<const PeerageInfo> kxPeerageHandler::info() const { return gameDataOrEmpty<PeerageInfo>(); }

int kxPeerageHandler::getMaxPeerageLevel() const { return std::max(kxPeerageTable.size(), 1); }

std::span<const Peerage> kxPeerageHandler::getRanksInSight() const {
    constexpr std::size_t kAhead = 2;
    std::span ranks = kxPeerageTable.records();
    // At rank 3 this gives the first five records, and near the top only as many as there are.
    return ranks.first(std::min(static_cast<std::size_t>(getPeerageId()) + kAhead, ranks.size()));
}

bool kxPeerageHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Peerage) &&
           (havePeerageTaskAward() || canPeerageUp() || havePeerageAward() || havePeerageTask());
}

// ---- Dispatches ----

int kxPeerageHandler::getCompleteTask(std::span<const PeerageDispatch> tasks) const {
    return static_cast<int>(std::ranges::count_if(tasks, hasEnded));
}

std::vector<kxHeroHandler::Held> kxPeerageHandler::getTaskHeroList(ECountryType country, int lowestStar) const {
    return kHeroHandler.ranked(
        [&](const HeldHero& hero) {
            const Hero* row = kxHeroTable.getRecord(heldKey(hero));
            // Heroes without a table row are dropped, as are those already out on a task.
            return row && row->country == country && hero.HeroBaseInfo.Star >= lowestStar && !isInTasking(row->id);
        },
        [](const HeldHero& hero) { return std::pair(hero.HeroBaseInfo.Star, hero.HeroBaseInfo.Level); });
}

bool kxPeerageHandler::taskCanDo(const PeerageDispatch& task) const {
    const PeerageDailyTask* row = kxPeerageDailyTaskTable.getRecord(task.TaskId);
    // A task without a table row sets no demand on heroes, so EndTm alone decides. With a row, too
    // few free heroes rule it out: one does not do for a heroNum of 2.
    return task.EndTm == 0 && (!row || std::ssize(getTaskHeroList(row->heroCountry, row->heroStar)) >= row->heroNum);
}

bool kxPeerageHandler::havePeerageTask() const {
    return std::ranges::any_of(info()->DailyTask, [this](const PeerageDispatch& task) { return taskCanDo(task); });
}

bool kxPeerageHandler::havePeerageTaskAward() const {
    return std::ranges::any_of(info()->DailyTask, [](const PeerageDispatch& task) {
        // Here YES means there is nothing left to collect, unlike in UpgradeTask, where it marks a
        // task as done.
        return hasEnded(task) && task.State != ECommonState::YES;
    });
}

// ---- Talents ----

std::span<const PeerageTalent> kxPeerageHandler::getTalentListById(int rank) const {
    // The binary search relies on the table being sorted by peerageId. A rank without talents
    // gives an empty span.
    return std::ranges::equal_range(kxPeerageTalentTable.records(), rank, {}, &PeerageTalent::peerageId);
}

std::optional<PeerageTalentHeld> kxPeerageHandler::getTalentDetail(int talentId) const {
    return withKey(info()->TalentList, &PeerageTalentHeld::TalentId, talentId);
}

bool kxPeerageHandler::canRaiseTalent(const PeerageTalent& talent) const {
    auto held = getTalentDetail(talent.id);
    // A talent not held yet also counts, so this covers activation as well as raising. With maxLvl
    // 5, level 4 passes and level 5 does not.
    return talent.peerageId <= info()->BaseInfo.PeerageId && (!held || held->Level < talent.maxLvl);
}

bool kxPeerageHandler::havePeerageTalenUpOrActiveByPeerageId(int rank) const {
    return std::ranges::any_of(getTalentListById(rank),
                               [this](const PeerageTalent& talent) { return canRaiseTalent(talent); });
}

// ---- Appointments ----

std::optional<PeerageBuilding> kxPeerageHandler::getAppointDetailById(int buildingId) const {
    return withKey(info()->AppointList, &PeerageBuilding::AppointId, buildingId);
}

// Pass a real hero: an empty post has TemplateId 0, so an id of 0 would find the first building
// with a vacancy.
std::optional<PeerageBuilding> kxPeerageHandler::getAppointDetailByHeroTempId(int heroId) const {
    // Keeps the record alive during the loop, which walks a list inside it.
    auto held = info();
    for (const PeerageBuilding& building : held->AppointList)
        if (withKey(building.SlotList, &PeeragePost::TemplateId, heroId)) return building;
    return {};
}

std::optional<PeeragePost> kxPeerageHandler::getAppointSlotByHeroTempId(int heroId) const {
    auto building = getAppointDetailByHeroTempId(heroId);
    return building ? withKey(building->SlotList, &PeeragePost::TemplateId, heroId) : std::nullopt;
}

std::optional<PeeragePost> kxPeerageHandler::getAppointDetailByIdAndIdx(int buildingId, int post) const {
    auto building = getAppointDetailById(buildingId);
    return building ? withKey(building->SlotList, &PeeragePost::Index, post) : std::nullopt;
}

bool kxPeerageHandler::haveFvHeroAndFree(int heroId) const {
    auto appointed = kHeroHandler.find(heroId);
    return appointed && std::ranges::any_of(kHeroHandler.all(), [&](const auto& hero) {
               // The other hero must be strictly stronger and hold no post in any building; equal
               // FV is no reason to swap.
               return hero->HeroBaseInfo.FV > appointed->HeroBaseInfo.FV && !getAppointSlotByHeroTempId(heldKey(*hero));
           });
}

bool kxPeerageHandler::buildHavePosAppoint(int buildingId) const {
    const PeerageAppoint* row = kxPeerageAppointTable.getRecord(buildingId);
    auto building = getAppointDetailById(buildingId);
    return row && building && row->peerageId <= info()->BaseInfo.PeerageId &&
           std::ranges::any_of(building->SlotList, [this](const PeeragePost& post) {
               // A vacancy is enough by itself. Testing it first also keeps the id 0 out of the
               // hero lookup.
               return post.TemplateId == 0 || haveFvHeroAndFree(post.TemplateId);
           });
}

// ---- Awards ----

bool kxPeerageHandler::getPeerageAwardState(int rank) const {
    return std::ranges::count(info()->AwardInfo.UnlockAward, rank) > 0;
}

bool kxPeerageHandler::haveDailyAward() const {
    // Before the data arrives info() gives an empty record, whose default state must not pass for
    // a waiting award.
    return gameData<PeerageInfo>() && info()->AwardInfo.DailyAward == ECommonState::NO;
}

bool kxPeerageHandler::havePeerageLvAward() const {
    // Every rank up to the current one is checked, so an award left at rank 2 still counts at rank
    // 5.
    return std::ranges::any_of(kxPeerageTable, [this, reached = info()->BaseInfo.PeerageId](const Peerage& rank) {
        return rank.id <= reached && !rank.unlockAwardList.empty() && !getPeerageAwardState(rank.id);
    });
}

}  // namespace kx
