/*
 * Answers what the player can fight, sweep or claim in the elite stages. Each answer is worked out
 * afresh from ForceEliteInfo and the elite tables, and the story handler decides which chapters
 * are unlocked. Without that record, a level reports the default daily attempts and a chapter
 * reports no chests. The red-dot queries build on one another, from a single chapter's chests up
 * to the whole feature.
 */
#include "gamecore/player/force_elite.h"

#include "gamecore/player/chapters.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/vip.h"

namespace kx {

AttemptOffer ForceEliteLevelInfo::more(int vip) const {
    // The bought count comes from this level's record, while the limit depends on the VIP level
    // alone.
    return {.bought = BuyCombat, .most = kxVipTable.allowed(vip, &Vip::forceEliteBuy)};
}

int kxForceEliteHandler::getCurForceEliteLevelId() const {
    return chapters::currentLevel<ForceEliteInfo>(kxForceEliteLevelTable);
}

int kxForceEliteHandler::getCurForceEliteId() const { return chapterOfLevel(getCurForceEliteLevelId()); }

bool kxForceEliteHandler::isForceUnLock(int chapter) const {
    const ForceElite* row = kxForceEliteTable.getRecord(chapter);
    // A chapter opens once the story chapter named by its mainId is passed; an unknown chapter
    // stays locked.
    return row && kForceHandler.isForcePass(row->mainId);
}

int kxForceEliteHandler::getPassLevelsByForceEliteId(int chapter) const {
    int last = chapters::lastPassed<ForceEliteInfo>();
    // This relies on ids rising in play order: with 103 passed last, a chapter of levels 101 to
    // 105 counts 3.
    auto passed = [&](const ForceEliteLevel& level) { return level.id <= last; };
    return static_cast<int>(std::ranges::count_if(kxForceEliteLevelTable.getRecordsByFid(chapter), passed));
}

ForceEliteLevelInfo kxForceEliteHandler::getForceEliteLevelInfo(int level) const {
    if (auto info = gameData<ForceEliteInfo>()) {
        auto found = std::ranges::find(info->ForceEliteLevelList, level, &ForceEliteLevelInfo::LevelId);
        if (found != info->ForceEliteLevelList.end()) return *found;
    }
    // A level missing from the list has not been fought today, so it gets the full daily count
    // with nothing fought or bought.
    return {.LevelId = level, .DailyCount = kForceEliteBaseTable->dailyLevelCombat};
}

kxForceEliteHandler::Can kxForceEliteHandler::getForceEliteCanFightSweep(int level) const {
    int next = kxForceEliteLevelTable.getNextId(chapters::lastPassed<ForceEliteInfo>());
    // If the next level is 105, then 105 can be fought but not swept, 106 allows neither, and 104
    // falls through to both. A next of 0 means that no level is left to reach, so both are
    // allowed.
    if (next && level >= next) return {.fight = level == next};
    return {.fight = true, .sweep = true};
}

// ---- Chests ----

std::vector<ForceBox> kxForceEliteHandler::getForceEliteAwardByLevelId(int chapter) const {
    if (auto info = gameData<ForceEliteInfo>())
        for (const ForceEliteChapter& entry : info->ForceEliteList)
            if (entry.ForceId == chapter) return entry.ForceEliteAward;
    return {};
}

bool kxForceEliteHandler::hasForceEliteAwardNotify(int chapter) const {
    // A claimable chest counts only while its chapter is unlocked.
    return std::ranges::count(getForceEliteAwardByLevelId(chapter), ECommonState::YES, &ForceBox::State) &&
           isForceUnLock(chapter);
}

bool kxForceEliteHandler::hasForceEliteLeftNotify(int chapter) const {
    auto waits = [&](const ForceElite& other) { return other.id < chapter && hasForceEliteAwardNotify(other.id); };
    return std::ranges::any_of(kxForceEliteTable, waits);
}

bool kxForceEliteHandler::hasForceEliteRightNotify(int chapter) const {
    auto waits = [&](const ForceElite& other) { return other.id > chapter && hasForceEliteAwardNotify(other.id); };
    return std::ranges::any_of(kxForceEliteTable, waits);
}

// A chest can be claimed, or there is spare stamina for the next level.
bool kxForceEliteHandler::hasRedPoint() const {
    if (kxFunHelper::isLockNoTip(EFuncType::ForceElite)) return false;
    // Every chapter with a positive id lies to the right of 0, so this one call covers them all.
    if (hasForceEliteRightNotify(0)) return true;
    // The stamina must exceed constTili; an equal amount shows no dot.
    bool spare = kMoneyHandler.count(EMoneyType::Tili) > kForceEliteBaseTable->constTili;
    return spare && isForceUnLock(getCurForceEliteId());
}

}  // namespace kx
