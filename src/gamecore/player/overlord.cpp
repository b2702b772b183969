/*
 * Works out what the player can claim or exchange in the overlord's season and how long the
 * current week still runs. The queries read the server's record through info() and compare it with
 * the fixed tables. hasOverlordGift joins the level, exchange and task checks, behind the season's
 * dates and the level that opens it. Exchange reminders are kept apart from the record, in the
 * device's store.
 */
#include "gamecore/player/overlord.h"

#include "gamebase/text_util.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/overlord.h"
#include "platform/sys/store.h"

#include <cmath>

namespace kx {

// The month is part of the key, so a reminder switched off in one month no longer applies in the
// next.
static std::string reminderKey(int index) {
    return str(kxUtil::SprintfYYYYMM(kTimeHandler.getLocalTime()), "_OverlordScore_", index);
}

int awardedLevel(const OverlordLevelInfo& levels) { return std::min(levels.Level, kxOverlordLevelAwardTable.size()); }

std::vector<Award> tierAwards(bool emperor, int afterLevel, int upToLevel) {
    std::vector<Award> total;
    for (const OverlordLevelAward& row : kxOverlordLevelAwardTable) {
        // The lower bound is excluded and the upper included: after level 3 up to 5 adds rows 4
        // and 5.
        if (row.level <= afterLevel || row.level > upToLevel) continue;
        for (const Award& award : emperor ? row.highAward : row.lowAward) addAward(total, award);
    }
    return total;
}

std::optional<int> exchangesLeft(const OverlordScoreInfo& score, const OverlordExchange& row) {
    if (row.numLimit == 0) return {};
    // Rows count from 1 and the list from 0. A row beyond the list's end counts as never taken.
    auto i = static_cast<std::size_t>(row.index - 1);
    return row.numLimit - std::clamp(i < score.Exchange.size() ? score.Exchange[i] : 0, 0, row.numLimit);
}

double seasonWeekLeft(double now) {
    constexpr double kFirstMonday = 334800;  // at 05:00 UTC+8, since the epoch
    // Exactly on a renewal the result is a whole week, not 0; one day later it is six days.
    return kFirstMonday + (std::floor((now - kFirstMonday) / kWeek) + 1) * kWeek - now;
}

std::shared_ptr<const OverlordInfo> kxOverlordHandler::info() const { return gameDataOrEmpty<OverlordInfo>(); }

bool kxOverlordHandler::isOverlordOpen() const {
    OverlordBaseInfo season = info()->BaseInfo;
    double now = kTimeHandler.getServerTime();
    return season.StartTm < now && now < season.EndTm;
}

double kxOverlordHandler::getOverlordWeekLeftTime() const {
    // Without a record EndTm would be 0 and the result hugely negative.
    if (!gameData<OverlordInfo>()) return 0;
    double now = kTimeHandler.getServerTime();
    return std::min(seasonWeekLeft(now), info()->BaseInfo.EndTm - now);
}

bool kxOverlordHandler::hasOverlordGift() const {
    return isOverlordOpen() && g_Self.getLevel() >= kOverlordBaseTable->openLevel &&
           (!firstOverlord || hasOverlordLevelGift() || hasOverlordExchangeGift() || hasOverlordTaskGift());
}

bool kxOverlordHandler::hasOverlordLevelGift() const {
    OverlordLevelInfo levels = info()->LevelInfo;
    int reached = awardedLevel(levels);
    // Rows without a free award are skipped: with LowAward 4 and level 5 reached, an empty row 5
    // gives no dot.
    auto freeAwardWaits = [&](const OverlordLevelAward& row) {
        return row.level > levels.LowAward && row.level <= reached && !row.lowAward.empty();
    };
    return std::ranges::any_of(kxOverlordLevelAwardTable, freeAwardWaits) ||
           (isOverlordActive() && levels.HighAward < reached);
}

bool kxOverlordHandler::hasOverlordTaskGift() const {
    OverlordTaskInfo tasks = info()->TaskInfo;
    return !tasks.atLimit() && std::ranges::any_of(tasks.TaskList, &OverlordTaskSlot::reached);
}

bool kxOverlordHandler::hasOverlordExchangeGift() const {
    return std::ranges::any_of(kxOverlordExchangeTable, [this](const OverlordExchange& row) {
        return hasOverlordExchangeGiftByIndex(row.index);
    });
}

bool kxOverlordHandler::hasOverlordExchangeGiftByIndex(int index) const {
    const OverlordExchange* row = kxOverlordExchangeTable.getRecord(index);
    auto season = info();
    // An exchange without a limit yields an empty optional, which is unequal to 0 and so passes
    // this test.
    return row && isOverlordActive() && season->LevelInfo.Level >= row->unlockLvl && isReminderOn(index) &&
           exchangesLeft(season->ScoreInfo, *row) != 0 && season->ScoreInfo.Score >= row->score;
}

bool kxOverlordHandler::isReminderOn(int index) const { return store().get(reminderKey(index)) != "0"; }

void kxOverlordHandler::setReminder(int index, bool on) const { store().set(reminderKey(index), on ? "1" : "0"); }

}  // namespace kx
