/*
 * Works out where the player stands in the idle expedition from the last level passed and the role
 * level. nextIdleLevel holds the rules, and the handler applies it to the current server data each
 * time, so no progress is stored here. Chapter counts, first-pass awards and the red point all
 * follow from that result.
 */
#include "gamecore/player/idle.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/vip.h"
#include "platform/log.h"

namespace kx {

static const RedPoint kIdle(ERedPointType::PVE_Idle, [] { return kIdleHandler.hasRedPoint(); });

NextIdleLevel nextIdleLevel(int passedLevel, int roleLevel) {
    if (passedLevel == 0) return {g_DataConfig.getMinIdleLevelId(1), 1};
    const IdleLevel* passed = kxIdleLevelTable.getRecord(passedLevel);
    if (!passed) {
        echoWarning("警告:没有发现关卡配置错误，id=", passedLevel);
        return {};
    }
    int chapter = passed->chapterId;
    // Level ids run on by one within a chapter, so the successor is id + 1 until the chapter's
    // last level.
    if (passed->id != g_DataConfig.getMaxIdleLevelId(chapter)) return {passed->id + 1, chapter};
    // After the last chapter the passed level itself is returned, which is what allPassed
    // recognises. Chapter ids must run from 1 without gaps for the comparison with the table size
    // to hold.
    if (chapter >= kxIdleChapterTable.size()) return {passed->id, chapter};
    bool open = kxIdleChapterTable.getRecord(chapter + 1)->roleLvl <= roleLevel;
    // If chapter 3 needs role level 30 and the player has 25, this gives the first level of
    // chapter 3 with chapter 2 and open false.
    return {g_DataConfig.getMinIdleLevelId(chapter + 1), open ? chapter + 1 : chapter, open};
}

const IdleInfo& kxIdleHandler::info() const { return *gameDataOrEmpty<IdleInfo>(); }

NextIdleLevel kxIdleHandler::getCurLevelId() const { return nextIdleLevel(info().LevelId, g_Self.getLevel()); }

int kxIdleHandler::passedChapters() const {
    // Uses the chapter of the level, since the chapter field lags behind a locked one. With the
    // next level in chapter 3, 2 are passed; once all is passed, the last chapter counts too.
    return std::max(0, chapterOfLevel(getCurLevelId().level) - (allPassed() ? 0 : 1));
}

bool kxIdleHandler::allPassed() const { return getCurLevelId().level == info().LevelId; }

double kxIdleHandler::gatheredSeconds() const {
    auto info = gameData<IdleInfo>();
    if (!info || info->LevelId == 0) return 0;
    // A GainTm slightly ahead of the server time gives 0, and 13 hours give the cap of 12.
    return std::clamp(kTimeHandler.getServerTime() - info->GainInfo.GainTm, 0.0, kIdleMostSeconds);
}

ECommonState kxIdleHandler::getFirstAwardState(int chapter) const {
    // An entry from the server wins over the derived state. With the next level in chapter 3,
    // unlisted chapters 1 and 2 are claimable and 3 is not.
    for (const IdleChapterState& listed : info().ChapterList)
        if (listed.ChapterId == chapter) return listed.PassAward;
    // The last chapter becomes claimable only by the server's list.
    return chapter < chapterOfLevel(getCurLevelId().level) ? ECommonState::YES : ECommonState::NO;
}

bool kxIdleHandler::hasFirstAwardNotify() const {
    return std::ranges::any_of(kxIdleChapterTable, [this](const IdleChapter& chapter) {
        return getFirstAwardState(chapter.id) == ECommonState::YES;
    });
}

bool kxIdleHandler::hasRedPoint() const { return !kxFunHelper::isLockNoTip(EFuncType::Idle) && hasFirstAwardNotify(); }

kxIdleHandler::FastGains kxIdleHandler::fastGains() const {
    const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
    int allowed = vip ? vip->idleFastGain : 0, used = std::max(info().FastGain, 0);
    // With 3 allowed and 5 used, 0 are left, not -2. The price is looked up by the number already
    // used.
    return {std::max(allowed - used, 0), allowed, kIdleBaseTable->fastGain.price(used)};
}

std::vector<IdlePlayerEntry> kxIdleHandler::getIdleLevelPlayers(int level) const {
    std::vector<IdlePlayerEntry> there;
    std::ranges::copy_if(*gameDataOrEmpty<IdleChapterPlayers>(), std::back_inserter(there),
                         [=](const IdlePlayerEntry& player) { return player.LevelId == level; });
    return there;
}

}  // namespace kx
