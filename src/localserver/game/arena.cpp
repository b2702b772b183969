// The arena: one ladder of all roles, on which a challenger who wins takes the better rank.
#include "gamecore/player/arena.h"

#include "gamecore/combat/mode.h"
#include "gamecore/tables/arena.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fight_record.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/mail.h"
#include "localserver/game/rank/leaderboard.h"
#include "localserver/game/unlock.h"
#include "network/msg_arena.h"

#include <cmath>
#include <ranges>

namespace kx {
namespace {

constexpr int kOpponents = 5, kAnnouncedRanks = 3;
constexpr std::size_t kRecordsKept = 20;
constexpr double kPaysBeforeNewDay = 36000;  // seconds; the client counts down to the same moment
constexpr int kMostDaysPaid = 7;             // after a long absence

// Shared by the whole world. Rank r is at index r - 1, and each role must appear once, so ranks
// are exchanged and never just overwritten.
struct ArenaLadder : std::vector<std::int64_t> {};  // role ids, rank 1 first

struct ArenaCareer {
    static constexpr bool kServerOnly = true;
    int PaidDay = 0;                      // the day of the last daily award
    std::vector<std::int64_t> Opponents;  // role ids of the last two opponent lists
};
RECORD(ArenaCareer, PaidDay, Opponents)

struct PastArenaFight {
    ArenaRecord Record;
    RecordedFight Statistics;
};
RECORD(PastArenaFight, Record, Statistics)
struct PastArenaFights : std::vector<PastArenaFight> {
    static constexpr bool kServerOnly = true;
};

int rankOf(const Role& role) {  // 0: not on the ladder
    const auto& ladder = world().read<ArenaLadder>();
    auto place = std::ranges::find(ladder, role.id());
    return place == ladder.end() ? 0 : static_cast<int>(place - ladder.begin()) + 1;
}

// The rank must be on the ladder; `at` throws for others.
Role& holderOf(int rank) { return world().role(world().read<ArenaLadder>().at(rank - 1)); }

const Leaderboard kBoard(
    ERankType::Arena, [](const Role& role) -> std::int64_t { return rankOf(role); }, Leaderboard::Best::Lowest);

// Four ranks above the player's and one below, for sweeps. Near the ladder's ends the nearest ranks fill the list.
std::set<int> opponentRanks(int own) {
    constexpr int kLeastReach = 8;
    int last = static_cast<int>(world().read<ArenaLadder>().size());
    // The reach above the player is split into four bands, and one rank is drawn from each. At
    // rank 100 the reach is 40 and a band 10, so the picks fall in 90-99, 80-89, 70-79 and 60-69,
    // and the one below in 101-110. Up to rank 22 a band is 2.
    int band = std::max(kLeastReach, own * 2 / 5) / (kOpponents - 1);
    std::set<int> ranks;
    // Ranks off the ladder, the player's own and any beyond the fifth are ignored, and the set
    // drops duplicates. The calls below can therefore offer ranks freely.
    auto offer = [&](int rank) {
        if (rank >= 1 && rank <= last && rank != own && std::ssize(ranks) < kOpponents) ranks.insert(rank);
    };
    for (int i = 0; i < kOpponents - 1; ++i) offer(own - i * band - world().random(1, band));
    offer(own + world().random(1, band));
    // Works outwards from the player until five are found. A ladder with fewer than five others
    // gives a shorter list.
    for (int distance = 1; distance <= kOpponents; ++distance) {
        offer(own - distance);
        offer(own + distance);
    }
    return ranks;
}

void countFight(Role& role) {
    useAttempt(role.record<ArenaInfo>());
    role.did(Deed::ArenaFight);
}

// The checks before a fight, shared by preview and start. The opponent must come from the lists
// lately offered, so a client cannot challenge a role of its own choice.
BattleTeam challengedTeam(const Role& role, std::int64_t opponent) {
    require(isUnlocked(role, EFuncType::Arena), EErrorCode::ActivateLimit);
    requireAttempt(role.read<ArenaInfo>());
    require(std::ranges::count(role.read<ArenaCareer>().Opponents, opponent) > 0);
    return ownTeam(world().role(opponent));
}

// Writes one place only. The caller must move the other role too, or one role would stand on the
// ladder twice and the other not at all.
void moveTo(Role& role, int rank) {
    world().record<ArenaLadder>().at(rank - 1) = role.id();
    // Bots have their place on the ladder but no arena record to update.
    if (role.isBot()) return;
    role.record<ArenaInfo>().Rank = rank;
    role.sync(MSG_ID::GS_Arena_CombatList_Req);
}

// Pays for each rank passed at the rate of its row, going from the worst ranks to the best. Say
// rows start at rank 1 with 10 diamonds and at rank 11 with 2: going from 20 to 5 pays 9 * 2 for
// ranks 11 to 19 and 6 * 10 for ranks 5 to 10, which makes 78. Rounding waits for the sum.
std::int64_t bestRankDiamonds(int oldBest, int newBest) {
    double sum = 0;
    int end = oldBest;
    for (const ArenaBestRankAward& row : kxArenaBestRankAwardTable.records() | std::views::reverse) {
        int first = std::max(row.rank, newBest);
        // Rows that start at or behind the old best were paid before.
        if (first >= end) continue;
        sum += (end - first) * row.diamond;
        end = first;
    }
    return std::llround(sum);
}

void awardBestRank(Role& role, Holdings& holdings) {
    auto& arena = role.record<ArenaInfo>();
    // A smaller number is a better rank. Winning back a rank once held pays and announces nothing.
    if (arena.Rank >= arena.BestRank) return;
    if (std::int64_t diamonds = bestRankDiamonds(arena.BestRank, arena.Rank))
        holdings.give(money(EMoneyType::Diamond, diamonds));
    arena.BestRank = arena.Rank;
    if (arena.Rank <= kAnnouncedRanks) world().announce("scroll.arena_rank", {role.info().RoleName, str(arena.Rank)});
}

void remember(Role& role, PastArenaFight fight) {
    auto& past = role.record<PastArenaFights>();
    past.insert(past.begin(), std::move(fight));
    if (past.size() > kRecordsKept) past.pop_back();
}

// Records the fight for the defender too, with the sides swapped.
void notifyDefender(Role& defender, const Role& challenger, PastArenaFight fight) {
    // Bots keep no list of fights.
    if (defender.isBot()) return;
    auto& [record, statistics] = fight;
    // The right side is built from the old values before it replaces them. If the challenger
    // gained 10 ranks, the defender's record says -10.
    record = {record.UUID, !record.Result, -record.ChangeRank, record.RecordTm, challenger.info()};
    std::swap(statistics.Self, statistics.Enemy);
    // Result is already the defender's own here, so this must follow the swap of the record.
    statistics.Result = record.Result ? EBattleResult::Win1 : EBattleResult::Fail;
    remember(defender, std::move(fight));
    defender.sync(MSG_ID::GS_Arena_RecordList_Req);
}

// The day whose award is due. It moves on ten hours before the new day starts, which is at 19:00
// for a day that starts at five.
int payday() { return World::dayOf(world().now() + kPaysBeforeNewDay); }

void payDailyAward(Role& role) {
    // Days missed are paid later: a PaidDay of 10 on payday 13 gives three mails, but on payday 30
    // only seven.
    int days = std::min(payday() - role.read<ArenaCareer>().PaidDay, kMostDaysPaid);
    if (days <= 0) return;
    // Set before the checks below, so days with the arena locked or with a rank that earns nothing
    // are used up and not paid later.
    role.record<ArenaCareer>().PaidDay = payday();
    int rank = role.read<ArenaInfo>().Rank, honour = arenaDailyHonour(rank);
    if (!honour || !isUnlocked(role, EFuncType::Arena)) return;
    // Each mail uses the present rank, also for the days missed.
    while (days-- > 0)
        sendMail(role, {.Title = "竞技场排名奖励",
                        .Content = {"主公在竞技场中排名第%s，特此奉上每日排名奖励。", {str(rank)}},
                        .AwardList = {money(EMoneyType::Arena, honour)}});
}

}  // namespace

ON_NEW_WORLD(arena) {
    std::vector<Role*> bots = world().roles();
    std::erase_if(bots, [](const Role* role) { return !role->isBot(); });
    // The strongest bot gets rank 1, and equal bots keep their order.
    std::ranges::stable_sort(bots, std::greater(), [](const Role* role) { return role->info().FV; });
    for (const Role* bot : bots) world().record<ArenaLadder>().push_back(bot->id());
}

ON_NEW_ROLE(arena) {
    // A new role starts at the bottom, so its rank is the size of the ladder. That rank is also
    // its best so far, from which later awards are counted.
    world().record<ArenaLadder>().push_back(role.id());
    int rank = rankOf(role);
    role.record<ArenaInfo>() = {.Rank = rank, .BestRank = rank, .DailyCount = kArenaBaseTable->dailyCombatNum};
    // Keeps the role from being paid for days before it existed.
    role.record<ArenaCareer>().PaidDay = payday();
}

EACH_DAY(arena) {
    auto& arena = role.record<ArenaInfo>();
    arena.CombatCount = arena.ResetCount = 0;
    payDailyAward(role);
}

// The award falls due in the middle of a day, so the daily run alone would be late. Once PaidDay
// is up to date, the call returns at once.
EACH_SECOND(arena) { payDailyAward(role); }

SERVE(GS_Arena_Data_Req) { return Reply().add(caller.player().read<ArenaInfo>()); }

SERVE(GS_Arena_CombatList_Req) {
    Role& role = caller.player();
    // The client may ask for a new list while the player is about to challenge somebody of the last one.
    auto& offered = role.record<ArenaCareer>().Opponents;
    // Leaves the five latest ids before the new ones are added, which makes two lists at most.
    if (offered.size() > kOpponents) offered.erase(offered.begin(), offered.end() - kOpponents);
    std::vector<ArenaPlayer> players;
    // The set is sorted, so the best rank comes first.
    for (int rank : opponentRanks(rankOf(role))) {
        players.push_back({rank, holderOf(rank).info()});
        offered.push_back(holderOf(rank).id());
    }
    return Reply().add(role.read<ArenaInfo>()).add("PlayerList", players);
}

SERVE(GS_Arena_FightPreview_Req) {
    return Reply()
        .add("EnemyTeam", challengedTeam(caller.player(), request.PlayerId))
        .add("PlayerId", request.PlayerId)
        .add("Rank", request.Rank);
}

SERVE(GS_Arena_FightStart_Req) {
    Role& role = caller.player();
    // The checks in challengedTeam run before beginFight is entered, so a refused challenge starts
    // no fight.
    BattleInfo battle = beginFight(role, EFuncType::Arena, request.PlayerId, {challengedTeam(role, request.PlayerId)});
    return Reply().add(battle).add("PlayerId", request.PlayerId).add("Rank", request.Rank);
}

// Uses both players' current ranks, which may have changed since the opponent list was sent.
SERVE(GS_Arena_FightResult_Req) {
    Role& role = caller.player();
    bool won = finishFight(role, EFuncType::Arena, request.PlayerId, request.BattleResult) > 0;
    Role& defender = world().role(request.PlayerId);
    countFight(role);
    // From rank 50 against rank 40 a win gains 10. If the defender has meanwhile dropped behind
    // the challenger, the gain is 0 and both stay where they are.
    int own = rankOf(role), gained = won ? std::max(0, own - rankOf(defender)) : 0;
    if (gained) {
        // The two moves are one exchange: the challenger takes the defender's rank, and the
        // defender takes `own`, which was read before the first move.
        moveTo(role, own - gained);
        moveTo(defender, own);
    }
    if (won) role.did(Deed::ArenaWin);

    Holdings holdings(role);
    // Must follow the moves, as it compares the new rank with the best one.
    awardBestRank(role, holdings);
    holdings.give(won ? kArenaBaseTable->winAwardList : kArenaBaseTable->failAwardList);

    PastArenaFight fight{{request.BattleResult.UUID, won, gained, std::floor(world().now()), defender.info()},
                         recordFight(COMBAT_TYPE_ARENA, ownTeam(role), ownTeam(defender), request.BattleResult)};
    remember(role, fight);
    // The defender's version is made from a copy, so the statistics in the reply below keep the
    // challenger's view.
    notifyDefender(defender, role, fight);
    return holdings.addTo(Reply().add(role.read<ArenaInfo>()).add("ResultInfo", fight.Statistics));
}

// A victory without the fight. The request names no opponent, and no rank changes.
SERVE(GS_Arena_SaoDang_Req) {
    Role& role = playerOf(caller, EFuncType::Arena);
    countFight(role);
    role.did(Deed::ArenaWin);
    Holdings holdings(role);
    holdings.give(kArenaBaseTable->winAwardList);
    return holdings.addTo(Reply().add(role.read<ArenaInfo>()));
}

SERVE(GS_Arena_Reset_Req) {
    Role& role = caller.player();
    auto& arena = role.record<ArenaInfo>();
    // A reset is sold only when no attempt is left.
    require(attemptsLeft(arena) <= 0);
    require(arena.ResetCount < existing(kxVipTable.getRecord(role.info().VipLevel)).arenaResetNum,
            EErrorCode::ResetLimit);
    Holdings holdings(role);
    // The price depends on the resets already made today, so the count goes up after it is read.
    holdings.pay(money(EMoneyType::Diamond, kArenaBaseTable->resetPrice(arena.ResetCount++)));
    arena.CombatCount = 0;
    return holdings.addTo(Reply().add(arena));
}

// Sends the short records without the statistics, which the client asks for by UUID.
SERVE(GS_Arena_RecordList_Req) {
    std::vector<ArenaRecord> records;
    for (const PastArenaFight& fight : caller.player().read<PastArenaFights>()) records.push_back(fight.Record);
    return Reply().add("RecordList", records);
}

SERVE(GS_Arena_BattleResult_Req) {
    // The defender's copy keeps the UUID, so both players can look up the same fight, each from
    // their own side.
    for (const PastArenaFight& fight : caller.player().read<PastArenaFights>())
        if (fight.Record.UUID == request.UUID) return Reply().add("ResultInfo", fight.Statistics);
    throw Refused{EErrorCode::CacheNotExists};
}

}  // namespace kx
