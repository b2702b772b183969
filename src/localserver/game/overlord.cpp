// The overlord's seasons, which follow each other from the world's first Monday on.
#include "gamecore/player/overlord.h"

#include "gamecore/tables/overlord.h"
#include "gamecore/tables/task.h"
#include "localserver/game/legion/guild.h"
#include "localserver/game/mail.h"
#include "localserver/game/pay.h"
#include "localserver/game/peerage.h"
#include "localserver/game/rank/leaderboard.h"
#include "localserver/game/task/kinds.h"
#include "localserver/game/unclaimed.h"
#include "localserver/game/unlock.h"
#include "network/msg_overlord.h"

namespace kx {
namespace {

// Runs seasons of eight weeks in which a role gains levels from weekly tasks or for diamonds, and
// levels bring awards and score to exchange. The daily hook starts a new season when the stored
// start differs from the computed one, and the weekly hook counts reached tasks and deals others.
// `updated` judges the task slots afresh, so handlers call it before they read a slot's state.
// Requests that change the season pass through `contenderOf`, which refuses roles below the
// opening level. Rank awards are mailed when a season is over, from a ranking computed for its
// last day.
constexpr int kWeekDays = 7, kSeasonDays = 8 * kWeekDays;
constexpr int kTaskSlots = 4;
constexpr EErrorCode kWeekEnds{34601};

struct OverlordDeals {
    static constexpr bool kServerOnly = true;
    std::array<TaskCounts, kTaskSlots> Since;  // when each slot's task was dealt
};
RECORD(OverlordDeals, Since)

int seasonStart(int day) {
    int monday = world().day() - (world().weekday() - 1);
    // The division rounds up to whole weeks, which gives the last Monday on or before the world's
    // first day. With firstDay 3 and this week's Monday 14, (14 - 3 + 6) / 7 is 2, and 14 - 2 * 7
    // is 0.
    int firstMonday = monday - (monday - world().firstDay() + kWeekDays - 1) / kWeekDays * kWeekDays;
    // With a first Monday of 0, day 60 gives 60 / 56 = 1 and so a season that starts on day 56.
    return firstMonday + (day - firstMonday) / kSeasonDays * kSeasonDays;
}

bool takesPart(const Role& role) { return role.level() >= kOverlordBaseTable->openLevel; }

Role& contenderOf(Caller& caller) {
    require(takesPart(caller.player()), EErrorCode::ActivateLimit);
    return caller.player();
}

// ---- Levels ----

void gainLevels(OverlordInfo& info, int levels) {
    info.LevelInfo.Level += levels;
    info.ScoreInfo.Score += levels * kOverlordBaseTable->levelScore;
}

// Takes what is unclaimed up to this level, of the tiers that the player holds.
std::vector<Award> claimUpTo(OverlordInfo& info, int level) {
    std::vector<Award> awards;
    auto take = [&](bool emperor, int& claimed) {
        std::ranges::copy(tierAwards(emperor, claimed, level), std::back_inserter(awards));
        // The mark must not fall: with 10 claimed, a call for level 7 leaves 10, or levels 8 to 10
        // could be claimed again.
        claimed = std::max(claimed, level);
    };
    take(false, info.LevelInfo.LowAward);
    // While the tier is inactive its mark stays behind, so a player who buys it late can still
    // claim the high awards of levels already reached.
    if (info.BaseInfo.Active) take(true, info.LevelInfo.HighAward);
    return awards;
}

// The ranking on a day. Generated players climb at a pace of their own.
std::vector<RankEntry> seasonRanking(int day) {
    int start = seasonStart(day);
    return ranking([=](const Role& role) -> std::int64_t {
        constexpr int kPaces = 23, kDaysAPace = 12;
        if (!takesPart(role)) return 0;
        // Computed from the day alone, with nothing stored, so a past day can be ranked too. For
        // id 33 the pace is 33 % 23 = 10, and on the season's sixth day 1 + 6 * 10 / 12 gives
        // level 6.
        if (role.isBot()) return 1 + (day - start + 1) * (role.id() % kPaces) / kDaysAPace;
        const auto& info = role.read<OverlordInfo>();
        // A record that belongs to another season counts as 0. The final ranking therefore has to
        // be taken before `beginSeason` replaces the player's record.
        return info.BaseInfo.StartTm == World::startOfDay(start) ? info.LevelInfo.Level : 0;
    });
}

// ---- Tasks ----

OverlordTaskSlot& slotAt(Role& role, int index) {
    require(index >= 1 && index <= kTaskSlots);
    auto& slots = role.record<OverlordInfo>().TaskInfo.TaskList;
    // Fills an empty list and otherwise changes nothing. `updated` deals while it iterates over
    // this list, which works because a resize to the current size moves no element.
    slots.resize(kTaskSlots);
    return slots[static_cast<std::size_t>(index - 1)];
}

bool hasReels(const Role& role) {
    std::int64_t guild = role.read<LegionInfo>().LegionId;
    return guild && Guild::withId(guild).isOpen(ElegionFuncType::Rolling);
}

bool canDo(const Role& role, const OverlordTask& row) {
    constexpr int kDispatches = 432, kReels = 223;
    if (row.type == kReels && !hasReels(role)) return false;
    return isUnlocked(role, kxTaskClientTable.functionOf(row.type)) && !(row.type == kDispatches && hasTopRank(role));
}

// A task takes a diligent player a day for each of its stars.
bool canFinish(const OverlordTask& row) { return row.star * kDay <= seasonWeekLeft(world().now()); }

void deal(Role& role, int index, const std::function<bool(const OverlordTask&)>& fits) {
    auto weight = [&](const OverlordTask& row) { return row.grid == index && fits(row) ? row.weight : 0; };
    // The whole slot is replaced, so the old task's state and progress go with it. The counts are
    // taken in the same call; otherwise earlier deeds would count towards the new task.
    slotAt(role, index) = {index, {.TaskId = world().pick(kxOverlordTaskTable, weight).id}};
    role.record<OverlordDeals>().Since[static_cast<std::size_t>(index - 1)] = countedTasks(role);
}

// Those who do not take part yet may get any task.
void deal(Role& role, int index) {
    deal(role, index, [&](const OverlordTask& row) { return !takesPart(role) || canDo(role, row); });
}

void renewTasks(Role& role) {
    const auto& rules = kOverlordBaseTable->task;
    role.record<OverlordInfo>().TaskInfo = {.TaskTotal = rules.weekMaxNum, .RefreshCost = rules.refreshCost};
    for (int index = 1; index <= kTaskSlots; ++index) deal(role, index);
}

const OverlordTask& rowOf(const OverlordTaskSlot& slot) {
    return existing(kxOverlordTaskTable.getRecord(slot.Task.TaskId), EErrorCode::ConfigAbnormal);
}

TaskEntry judged(const Role& role, const OverlordTaskSlot& slot) {
    const OverlordTask& row = rowOf(slot);
    TaskEntry task = judgeTask(role, {row.type, row.targetN, row.targetM},
                               role.read<OverlordDeals>().Since[static_cast<std::size_t>(slot.Index - 1)]);
    task.TaskId = row.id;
    return task;
}

// Tasks that the player can no longer do, or cannot do yet, are dealt anew.
OverlordInfo& updated(Role& role) {
    auto& info = role.record<OverlordInfo>();
    for (OverlordTaskSlot& slot : info.TaskInfo.TaskList) {
        slot.Task = judged(role, slot);
        // A reached task stays even if the player could no longer do it, since its award is still
        // to come.
        if (!takesPart(role) || slot.reached() || canDo(role, rowOf(slot))) continue;
        deal(role, slot.Index);
        slot.Task = judged(role, slot);
    }
    return info;
}

// What a reached task is worth, up to the week's limit.
void finishTask(OverlordInfo& info, const OverlordTaskSlot& slot) {
    ++info.TaskInfo.TaskCount;
    // The remainder carries over: if a level takes 1000, 800 held and 500 earned make 1300, which
    // is one level and 300 left. The slot still reads as reached afterwards, so the caller must
    // deal a new task or the same one could count twice.
    int exp = info.LevelInfo.Exp + rowOf(slot).exp;
    gainLevels(info, exp / kOverlordBaseTable->levelExp);
    info.LevelInfo.Exp = exp % kOverlordBaseTable->levelExp;
}

std::vector<Award> worthOfPoints(const OverlordInfo& info) {
    std::vector<PointsOffer> offers;
    for (const OverlordExchange& row : kxOverlordExchangeTable)
        if (info.BaseInfo.Active && info.LevelInfo.Level >= row.unlockLvl)
            offers.push_back({row.score, exchangesLeft(info.ScoreInfo, row), row.awardList});
    return worthOf(info.ScoreInfo.Score, std::move(offers));
}

void beginSeason(Role& role, int start) {
    auto& info = role.record<OverlordInfo>();
    if (takesPart(role)) {
        // Awards and points have to be worked out before the assignment below wipes the levels,
        // the marks and the score.
        std::vector<Award> left = claimUpTo(info, awardedLevel(info.LevelInfo));
        std::ranges::copy(worthOfPoints(info), std::back_inserter(left));
        mailUnclaimed(role, "霸王之业", left);
    }
    // Everything not named here returns to its default, including Active, so the tier has to be
    // bought again each season.
    info = {.BaseInfo = {.StartTm = World::startOfDay(start),
                         .EndTm = World::startOfDay(start + kSeasonDays),
                         .GoodsId = kOverlordBaseTable->goodsId,
                         .HeroId = kOverlordBaseTable->heroId},
            .LevelInfo = {.Level = 1}};
    renewTasks(role);
}

bool offersTier(const Role& role, const VipGoods& goods) {
    const OverlordBaseInfo& season = role.read<OverlordInfo>().BaseInfo;
    // Once the tier is active this is false, so a second paid order for it is not delivered here;
    // the payment code refunds goods that no seller offers in diamonds.
    return goods.goodsId == season.GoodsId && !season.Active && takesPart(role);
}

void deliverTier(Role& role, Holdings&, const VipGoods&) {
    role.record<OverlordInfo>().BaseInfo.Active = 1;
    role.sync(MSG_ID::GS_Overlord_Data_Req);
}

const GoodsSeller kEmperorTier("overlord", {offersTier, deliverTier});

}  // namespace

EACH_DAY(overlord) {
    auto& info = role.record<OverlordInfo>();
    if (int start = seasonStart(world().day()); info.BaseInfo.StartTm != World::startOfDay(start))
        beginSeason(role, start);
    auto& offers = info.LevelInfo.BuyLevelList;
    offers.clear();
    for (auto [diamond, level, limit] : kOverlordBaseTable->buyLevel)
        offers.push_back({static_cast<int>(offers.size()) + 1, level, diamond, 0, limit});
}

// Reached tasks count before new ones replace them.
EACH_WEEK(overlord) {
    auto& info = updated(role);
    // The limit is checked again for each slot because `finishTask` raises the count: with one
    // place left and two reached tasks, the first one counts.
    if (takesPart(role))
        for (const OverlordTaskSlot& slot : info.TaskInfo.TaskList)
            if (slot.reached() && !info.TaskInfo.atLimit()) finishTask(info, slot);
    renewTasks(role);
}

// When a season ends, its rank awards are mailed to the players who gained a level in it.
EACH_WORLD_DAY(overlord) {
    // The season is that of the last day handled. With seasons from day 0, day 56 and days = 1, it
    // is the season of day 55, which ends on 55, so awards go out; a day later, day 56 is the last
    // handled, its season ends on 111, and nothing is sent.
    int lastDay = seasonStart(world().day() - days) + kSeasonDays - 1;
    if (world().day() <= lastDay) return;
    for (const RankEntry& place : seasonRanking(lastDay)) {
        const OverlordRankAward* bracket = kxOverlordRankAwardTable.getRecord(place.RankData.Rank);
        if (!bracket || place.RankData.Value <= 1) continue;
        sendMail(world().role(place.RoleBaseInfo.RoleId),
                 {.Title = "霸王之业排名奖励",
                  .Content = {"本期霸王之业已结束，主公排名第%s。", {str(place.RankData.Rank)}},
                  .AwardList = bracket->awardList});
    }
}

BEFORE_SNAPSHOT(overlord) { updated(role); }

EACH_SECOND(overlord) {
    auto newlyReached = [&](const OverlordTaskSlot& slot) { return judged(role, slot).State != slot.Task.State; };
    if (!takesPart(role) || std::ranges::none_of(role.read<OverlordInfo>().TaskInfo.TaskList, newlyReached)) return;
    updated(role);
    role.sync(MSG_ID::GS_Overlord_Data_Req);
}

SERVE(GS_Overlord_Data_Req) { return Reply().add(updated(caller.player())); }

SERVE(GS_Overlord_BuyLevel_Req) {
    Role& role = contenderOf(caller);
    OverlordInfo& info = updated(role);
    auto offer = std::ranges::find(info.LevelInfo.BuyLevelList, request.Index, &OverlordLevelOffer::Index);
    require(offer != info.LevelInfo.BuyLevelList.end());
    require(!offer->soldOut(), EErrorCode::BuyLimit);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, offer->Diamond));
    ++offer->BuyCount;
    gainLevels(info, offer->AddLevel);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Overlord_LevelAward_Req) {
    Role& role = contenderOf(caller);
    OverlordInfo& info = updated(role);
    require(request.Level >= 1 && request.Level <= awardedLevel(info.LevelInfo), EErrorCode::AwardConditionNotMet);
    std::vector<Award> awards = claimUpTo(info, request.Level);
    require(!awards.empty(), EErrorCode::CollectAward);
    Holdings holdings(role);
    holdings.give(awards);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Overlord_TaskAward_Req) {
    Role& role = contenderOf(caller);
    OverlordInfo& info = updated(role);
    const OverlordTaskSlot& slot = slotAt(role, request.Index);
    require(!info.TaskInfo.atLimit(), EErrorCode::DailyLimit);
    require(slot.reached(), EErrorCode::AwardConditionNotMet);
    // The task must be counted before `deal` overwrites the slot that `slot` refers to.
    finishTask(info, slot);
    deal(role, request.Index);
    return Reply().add(updated(role));
}

SERVE(GS_Overlord_TaskRefresh_Req) {
    constexpr double kLeastToFinish = 2 * kDay;  // several of the tasks
    Role& role = contenderOf(caller);
    OverlordInfo& info = updated(role);
    const OverlordTaskInfo& tasks = info.TaskInfo;
    require(!tasks.atLimit(), EErrorCode::DailyLimit);
    require(std::ranges::count(kxOverlordTaskTable, request.Index, &OverlordTask::grid) > 1);
    require(seasonWeekLeft(world().now()) >= kLeastToFinish, kWeekEnds);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, tasks.RefreshCost));
    // A reached task is counted before it is replaced, so a refresh does not lose its experience.
    if (const OverlordTaskSlot& slot = slotAt(role, request.Index); slot.reached()) finishTask(info, slot);
    deal(role, request.Index, [&, last = slotAt(role, request.Index).Task.TaskId](const OverlordTask& row) {
        return row.id != last && canDo(role, row) && canFinish(row);
    });
    return holdings.addTo(Reply().add(updated(role)));
}

SERVE(GS_Overlord_Exchange_Req) {
    Role& role = contenderOf(caller);
    OverlordInfo& info = updated(role);
    OverlordScoreInfo& score = info.ScoreInfo;
    const OverlordExchange& row = existing(kxOverlordExchangeTable.getRecord(request.Index));
    require(info.BaseInfo.Active && info.LevelInfo.Level >= row.unlockLvl, EErrorCode::ActivateLimit);
    require(exchangesLeft(score, row) != 0, EErrorCode::ExchangeLimit);
    require(score.Score >= row.score, EErrorCode::ShortOfScore);
    score.Score -= row.score;
    // A new season leaves Exchange empty, so it grows to one counter for each row before it is
    // indexed. Row indexes must run from 1 to the table's size.
    score.Exchange.resize(kxOverlordExchangeTable.records().size());
    ++score.Exchange[static_cast<std::size_t>(row.index - 1)];
    Holdings holdings(role);
    holdings.give(row.awardList);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_Overlord_RankList_Req) { return rankListReply(seasonRanking(world().day()), caller.player(), "SelfRank"); }

}  // namespace kx
