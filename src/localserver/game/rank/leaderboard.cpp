// The leaderboards, which are computed from the roles' records at each request, and their milestones.
#include "localserver/game/rank/leaderboard.h"

#include "gamecore/player/rank.h"
#include "gamecore/tables/rank.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_rank.h"

#include <cmath>

namespace kx {
namespace {

constexpr std::size_t kListed = 100;

// How a board's value is read and which end of the scale wins. The board's type is the key in
// boards().
struct Board {
    Leaderboard::Value value;
    Leaderboard::Best best;
};
auto& boards() {  // a function, because other files' static objects register in it
    static std::map<ERankType, Board> all;
    return all;
}

struct RankBests {  // a player's best value on each board, and when it was reached
    static constexpr bool kServerOnly = true;
    std::map<int, RankData> ByType;
};
RECORD(RankBests, ByType)

struct FirstReachers {
    std::map<std::string, std::int64_t> ByMilestone;
};
RECORD(FirstReachers, ByMilestone)

RankData recordedBest(const Role& role, ERankType type) {
    // Uses read, not record, because the role is const here. A role without a stored best on this
    // board gets a default RankData.
    const auto& bests = role.read<RankBests>().ByType;
    auto best = bests.find(static_cast<int>(type));
    return best == bests.end() ? RankData() : best->second;
}

// A bot's values count as reached at some moment in the week before the world began.
double botTime(const Role& bot, ERankType type) {
    constexpr std::int64_t kScatter = 104'729;
    // The offset depends only on the bot's id and the board's type, so a bot keeps the same moment
    // from one request to the next and ties do not reshuffle. The remainder keeps the offset below
    // one week.
    return World::startOfDay(world().firstDay()) - double(bot.id() * kScatter * static_cast<int>(type) % kWeek);
}

// What a role is ranked by. A Lowest board takes the current value without a time, and a bot its
// current value with the time from botTime. A player gets the better of the current value and the
// stored best: with a best of 120, a current 90 gives 120 and its old time, while 130 gives 130
// and the present second. Nothing is stored here; noteBests does that.
RankData standing(const Role& role, ERankType type, const Board& board) {
    std::int64_t value = board.value(role);
    if (board.best == Leaderboard::Best::Lowest) return {.Value = value};
    if (role.isBot()) return {.Value = value, .RankTm = botTime(role, type)};
    RankData best = recordedBest(role, type);
    return value > best.Value ? RankData{.Value = value, .RankTm = std::floor(world().now())} : best;
}

// Of two equal values the one that was reached earlier comes first.
std::vector<RankEntry> ranked(const std::function<RankData(const Role&)>& standingOf, Leaderboard::Best best) {
    std::vector<RankEntry> entries;
    for (const Role* role : world().roles())
        if (RankData data = standingOf(*role); data.Value > 0) entries.push_back({role->info(), data});
    // The sort is ascending, so for Highest the values are negated: 300 and 200 become -300 and
    // -200, and 300 comes first. The time is not negated, so the earlier one leads in both
    // directions. Entries equal in both keep the order of world().roles().
    int sign = best == Leaderboard::Best::Highest ? -1 : 1;
    std::ranges::stable_sort(entries, {}, [sign](const RankEntry& entry) {
        return std::pair(sign * entry.RankData.Value, entry.RankData.RankTm);
    });
    // Ranks run from 1 without gaps or shared places, even between equal values.
    int rank = 0;
    for (RankEntry& entry : entries) entry.RankData.Rank = ++rank;
    return entries;
}

// The first role to reach the milestone, stored once it is known. Null while nobody has reached it.
const Role* firstReacher(const RankAward& milestone, const std::vector<RankEntry>& board) {
    // Type 3 and milestone 12 give the key "3.12". Once a key is stored, the board passed in no
    // longer matters, so a later change in the ranking cannot move the honour to someone else.
    std::string key = str(static_cast<int>(milestone.type), '.', milestone.id);
    const auto& known = world().read<FirstReachers>().ByMilestone;
    if (auto found = known.find(key); found != known.end()) return world().findRole(found->second);
    // The earliest time wins, not the highest value: for a milestone of 50, a role that stands at
    // 60 since Monday beats one at 90 since Tuesday. On equal times the better placed entry stays.
    const RankEntry* first = nullptr;
    for (const RankEntry& entry : board)
        if (entry.RankData.Value >= milestone.value && (!first || entry.RankData.RankTm < first->RankData.RankTm))
            first = &entry;
    if (!first) return nullptr;
    world().record<FirstReachers>().ByMilestone[key] = first->RoleBaseInfo.RoleId;
    return world().findRole(first->RoleBaseInfo.RoleId);
}

// Stores a role's new bests and settles the milestones they pass. Boards where the lowest value
// wins keep no bests and are skipped.
void noteBests(Role& role) {
    for (const auto& [type, board] : boards()) {
        if (board.best != Leaderboard::Best::Highest) continue;
        RankData before = recordedBest(role, type), now = standing(role, type, board);
        if (now.Value == before.Value) continue;
        // Must come before the milestones: firstReacher gets a board built anew from the stored
        // bests, and needs this value with its time in it.
        role.record<RankBests>().ByType[static_cast<int>(type)] = now;
        // Takes only the milestones crossed by this step. From 10 to 25, those at 20 and 25 count,
        // while 10 was passed before and 30 is still ahead. The board is built anew for each of
        // them, but only when one is crossed.
        for (const RankAward* milestone : kxRankAwardTable.getRecordsByType(type))
            if (before.Value < milestone->value && milestone->value <= now.Value)
                firstReacher(*milestone, leaderboard(type));
    }
}

}  // namespace

Leaderboard::Leaderboard(ERankType type, Value value, Best best, std::source_location place) {
    // The type's number is claimed first, since the assignment below would by itself replace a
    // board of the same type without a word.
    claimName("leaderboard", str(static_cast<int>(type)), place);
    boards()[type] = {value, best};
}

// Refuses a type for which no board was registered. Every call reads and sorts all roles, so a
// caller with several questions should keep the result, as GS_Rank_ReachAward_Req does.
std::vector<RankEntry> leaderboard(ERankType type) {
    auto found = boards().find(type);
    require(found != boards().end(), EErrorCode::InvalidParameter);
    const Board& board = found->second;
    return ranked([&](const Role& role) { return standing(role, type, board); }, board.best);
}

// These entries carry no time, so roles with equal values stay in the order of world().roles().
std::vector<RankEntry> ranking(const std::function<std::int64_t(const Role&)>& valueOf) {
    return ranked([&](const Role& role) { return RankData{.Value = valueOf(role)}; }, Leaderboard::Best::Highest);
}

// Empty when the role is not in the list, for example because its value is 0.
std::optional<RankData> placeOf(const std::vector<RankEntry>& entries, const Role& role) {
    for (const RankEntry& entry : entries)
        if (entry.RoleBaseInfo.RoleId == role.id()) return entry.RankData;
    return {};
}

Reply rankListReply(std::vector<RankEntry> entries, const Role& asker, std::string_view ownPlace) {
    Reply reply;
    // The asker's place is looked up before the list is cut, so a player at rank 250 still learns
    // it. Someone unranked gets no such field.
    if (auto own = placeOf(entries, asker)) reply.add(ownPlace, *own);
    // The minimum keeps a short list from being padded with empty entries.
    entries.resize(std::min(entries.size(), kListed));
    return reply.add("RankList", entries);
}

ON_NEW_ROLE(rank) { role.record<RankAwardInfo>(); }

EACH_SECOND(rank) { noteBests(role); }

SERVE(GS_Rank_Top_Req) {
    caller.player();
    RankTopList tops;
    for (const auto& [type, board] : boards()) {
        std::vector<RankEntry> entries = leaderboard(type);
        // A board without entries is still reported, with an empty entry in first place.
        RankEntry first = entries.empty() ? RankEntry() : entries.front();
        tops.push_back({type, first.RankData.Value, first});
    }
    return Reply().add(tops);
}

SERVE(GS_Rank_List_Req) {
    return rankListReply(leaderboard(request.RankType), caller.player(), "SelfRank").add("RankType", request.RankType);
}

SERVE(GS_Rank_ReachAward_Req) {
    caller.player();
    std::vector<RankEntry> board = leaderboard(request.RankType);
    std::vector<RankMilestone> milestones;
    for (const RankAward* row : kxRankAwardTable.getRecordsByType(request.RankType)) {
        const Role* first = firstReacher(*row, board);
        // A milestone that nobody has reached is listed too, without a role.
        milestones.push_back({row->id, first ? std::optional(first->info()) : std::nullopt});
    }
    return Reply().add("RankType", request.RankType).add("RankAwardList", milestones);
}

// The award is open to every player as soon as anyone has reached the milestone; the caller's own
// value is not checked. GainList then limits it to once per player.
SERVE(GS_Rank_Award_Req) {
    Role& role = caller.player();
    const RankAward& milestone = existing(kxRankAwardTable.getRecord(request.RankType, request.AwardId));
    existing(firstReacher(milestone, leaderboard(milestone.type)), EErrorCode::AwardConditionNotMet);
    auto& info = role.record<RankAwardInfo>();
    auto gains = std::ranges::find(info.RankAward, milestone.type, &RankGains::RankType);
    // The insertion may move the vector's contents, so the iterator is replaced by the one that
    // insert returns.
    if (gains == info.RankAward.end()) gains = info.RankAward.insert(gains, {milestone.type, {}});
    require(!std::ranges::count(gains->GainList, milestone.id), EErrorCode::CollectAward);
    gains->GainList.push_back(milestone.id);
    Holdings holdings(role);
    holdings.give(milestone.awardList);
    return holdings.addTo(Reply().add(info));
}

}  // namespace kx
