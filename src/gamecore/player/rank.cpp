/*
 * Stores the rankings that the server sends and decides from them which milestone awards can be
 * claimed. Each answer goes into the listing of its ranking type, stamped with its time of
 * arrival, which tells later whether to ask again. The red dot and the notice of a single type
 * share one test: the top list shows the value reached, and the player's claims lack the award.
 * The race after a server's opening keeps listings of its own.
 */
#include "gamecore/player/rank.h"

#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/rank.h"
#include "platform/log.h"

namespace kx {

static const RedPoint kRankRedPoint(ERedPointType::Rank, [] { return kRankHandler.hasRedPoint(); });

// The reset comes first so that nothing of the previous answer, such as an old SelfRank, survives.
// The time stamp is no RECORD field.
void RankListing::update(JsonView answer) {
    *this = {.lastRefreshTime = kTimeHandler.getServerTime()};
    readJson(answer, *this);
}

// A listing that was never received still has -1 and counts as stale. Otherwise it stays fresh up
// to and including 10 seconds.
bool RankListing::isStale() const {
    constexpr double kKeptFor = 10;
    return lastRefreshTime < 0 || kTimeHandler.getServerTime() - lastRefreshTime > kKeptFor;
}

// ---- The leaderboards ----

void kxRankHandler::updateRankTopList(JsonView list) {
    auto tops = std::make_shared<RankTopList>();
    readJson(list, *tops);
    // Without its entry here, getFirstPlayerByType finds nobody for RoleLevel, so no milestone of
    // that type becomes claimable.
    std::erase_if(*tops, [](const RankTop& top) { return top.RankType == ERankType::RoleLevel; });
    setGameData<RankTopList>(std::move(tops));
}

void kxRankHandler::updateRankList(JsonView answer) {
    if (!answer.isObject()) return echoWarning("warning: invalid rankData");
    ERankType type{};
    readJson(answer["RankType"], type);
    rankList[type].update(answer);
    sendEvent(Event_Update_Rank);
}

// The threshold is held against the highest value ever reached, but the player returned is the one
// who is first now.
std::optional<RankEntry> kxRankHandler::getFirstPlayerByType(ERankType type, std::int64_t threshold) const {
    if (auto tops = gameData<RankTopList>())
        for (const RankTop& top : *tops)
            if (top.RankType == type && top.PassValue >= threshold) return top.RankDetail;
    return {};
}

bool kxRankHandler::isGainByTypeAndId(ERankType type, int awardId) const {
    auto info = gameData<RankAwardInfo>();
    return info && std::ranges::any_of(info->RankAward, [&](const RankGains& gains) {
               return gains.RankType == type && std::ranges::count(gains.GainList, awardId);
           });
}

static bool isClaimable(const RankAward& row) {
    return !kRankHandler.isGainByTypeAndId(row.type, row.id) && kRankHandler.getFirstPlayerByType(row.type, row.value);
}

bool kxRankHandler::hasRankAwardNotifyByType(ERankType type) const {
    return std::ranges::any_of(kxRankAwardTable, [&](auto& row) { return row.type == type && isClaimable(row); });
}

bool kxRankHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Rank) && std::ranges::any_of(kxRankAwardTable, isClaimable);
}

// ---- The race after a server's opening ----

void kxOsRankHandler::updateOsRankData(ERankType type, JsonView answer) {
    if (answer.isObject()) rankList[type].update(answer);
    else echoWarning("warning: invalid osRankData");
}

// The pointer leads into rankList, so the next update of this type invalidates it. The lookup adds
// an empty listing for a type not yet received.
const RankEntry* kxOsRankHandler::getOsRankDetail(ERankType type, int place) {
    for (const RankEntry& entry : rankList[type].RankList)
        if (entry.RankData.Rank == place) return &entry;
    return nullptr;
}

const RankEntry* kxOsRankHandler::getSelfOsRankData(ERankType type) {
    for (const RankEntry& entry : rankList[type].RankList)
        if (entry.RoleBaseInfo.RoleId == g_Self.getPlayerId()) return &entry;
    return nullptr;
}

// Without race data or after the last settlement the result is negative, so compare it with 0
// instead of testing it as a bool.
double kxOsRankHandler::isOsRankOpen() const {
    double last = 0;
    if (auto race = gameData<OpsActivityInfo>())
        for (const OpsRank& ranking : race->OpsRankList) last = std::max(last, ranking.SettleTm);
    return last - kTimeHandler.getServerTime();
}

}  // namespace kx
