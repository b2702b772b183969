// The ranking event of the world's first two weeks. When a ranking ends, it is frozen and its awards are mailed.
#include "gamecore/player/rank.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/rank.h"
#include "localserver/game/mail.h"
#include "localserver/game/rank/leaderboard.h"
#include "localserver/serve.h"
#include "network/msg_rank.h"

namespace kx {
namespace {

constexpr int kPlacesShown = 50;

// One ranking of the event. A value that takesPart refuses is left out of the list and gets no
// award.
struct Race {
    ERankType type;
    std::string_view name;
    int days;  // from the world's first day until the ranking ends
    bool (*takesPart)(std::int64_t value);

    // With first day 100 and 7 days, the ranking settles on day 107, so days 100 to 106 are the
    // ones that count.
    int settleDay() const { return world().firstDay() + days; }
};
constexpr Race kRaces[] = {
    {ERankType::Force, "主线进度", 7,
     [](std::int64_t level) {
         return kxForceLevelTable.getPassChapterId(static_cast<int>(level)) >= kOpsBaseTable->mainLimit;
     }},
    {ERankType::RoleLevel, "玩家等级", 10, [](std::int64_t level) { return level >= kOpsBaseTable->levelLimit; }},
    {ERankType::FV, "个人战力", 14, [](std::int64_t value) { return value >= kOpsBaseTable->fvLimit; }},
};

struct SettledRaces {
    std::map<int, std::vector<RankEntry>> ByType;
};
RECORD(SettledRaces, ByType)

const std::vector<RankEntry>* settled(const Race& race) {
    // Null while the ranking is running. A ranking that ended without participants is stored as an
    // empty list, which is not null and so still counts as settled.
    const auto& all = world().read<SettledRaces>().ByType;
    auto found = all.find(static_cast<int>(race.type));
    return found == all.end() ? nullptr : &found->second;
}

// The frozen result if there is one, otherwise the live board without those below the limit. Ranks
// are given before the filter. For level and FV the filter only cuts off the tail, so the
// remaining ranks still run from 1 without gaps.
std::vector<RankEntry> places(const Race& race) {
    if (const auto* result = settled(race)) return *result;
    std::vector<RankEntry> entries = leaderboard(race.type);
    std::erase_if(entries, [&](const RankEntry& entry) { return !race.takesPart(entry.RankData.Value); });
    return entries;
}

// Mails every participant the award for their rank, then freezes the list. Storing it is what
// makes settled() true, so it must happen for the ranking to be settled only once.
void settle(const Race& race) {
    std::vector<RankEntry> result = places(race);
    for (const auto& [player, place] : result)
        sendMail(world().role(player.RoleId),
                 {.Title = "开服争霸奖励",
                  .Content = {"主公在开服争霸的%s榜中位列第%s名，特此奉上奖励。", {str(race.name), str(place.Rank)}},
                  .AwardList = opsAwards(race.type, place.Rank)});
    world().record<SettledRaces>().ByType[static_cast<int>(race.type)] = std::move(result);
}

}  // namespace

ON_NEW_ROLE(open_server) {
    // Tells each new role when the rankings end, as the start of each settle day.
    for (const Race& race : kRaces)
        role.record<OpsActivityInfo>().OpsRankList.push_back({race.type, World::startOfDay(race.settleDay())});
}

EACH_WORLD_DAY(open_server) {
    // Testing for "on or after" the settle day lets a ranking be settled later if its exact day
    // was missed, and settled() prevents a second round of mails.
    for (const Race& race : kRaces)
        if (world().day() >= race.settleDay() && !settled(race)) settle(race);
}

SERVE(GS_OpenServer_RankList_Req) {
    std::int64_t asker = caller.player().id();
    auto race = std::ranges::find(kRaces, request.RankType, &Race::type);
    require(race != std::end(kRaces), EErrorCode::InvalidParameter);
    std::vector<RankEntry> entries = places(*race);
    // Keeps the first 50 places and the asker's own entry, whatever its rank. An asker at rank 73
    // gets 51 entries, the last one with rank 73.
    std::erase_if(entries, [&](const RankEntry& entry) {
        return entry.RankData.Rank > kPlacesShown && entry.RoleBaseInfo.RoleId != asker;
    });
    return Reply().add("RankList", entries);
}

}  // namespace kx
