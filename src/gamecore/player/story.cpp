/*
 * Answers queries on the story: which chapters are passed or unlocked, the stars won, which levels
 * can be fought or swept, and which awards wait. Progress comes from one level id in ForceInfo,
 * and chapters are derived from it through the level table. Missing records give empty or negative
 * answers, so callers need no check of their own. The award checks feed the story's red dot,
 * together with those of the elite handler.
 */
#include "gamecore/player/story.h"

#include "gamecore/player/chapters.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"

namespace kx {

// A box that the server has not listed counts as NO.
ECommonState boxState(const std::vector<ForceBox>& boxes, int index) {
    auto box = std::ranges::find(boxes, index, &ForceBox::Index);
    return box == boxes.end() ? ECommonState::NO : box->State;
}

// Compares with the chapter of the level that follows LevelId. Once the last level of chapter 2 is
// done, the next one lies in chapter 3, so chapter 2 is passed. Where no level follows, LevelId
// itself is used.
bool isPassed(const ForceInfo& story, int chapter) {
    int next = kxForceLevelTable.getNextId(story.LevelId);
    return chapter < chapterOfLevel(next ? next : story.LevelId);
}

int kxForceHandler::getCurForceLevelId() const { return chapters::currentLevel<ForceInfo>(kxForceLevelTable); }

int kxForceHandler::getCurForceId() const { return chapterOfLevel(getCurForceLevelId()); }

bool kxForceHandler::isForcePass(int chapter) const {
    auto story = gameData<ForceInfo>();
    return story && isPassed(*story, chapter);
}

// Either way suffices: progress, or the role level that the chapter asks for. A chapter without a
// row can only be unlocked by progress.
bool kxForceHandler::isForceUnLock(int chapter) const {
    const Force* row = kxForceTable.getRecord(chapter);
    return isForcePass(chapter) || (row && g_Self.getLevel() >= row->roleLvl);
}

// ---- Stars ----

ForceChapter kxForceHandler::getForceInfo(int chapter) const {
    auto info = gameData<ForceInfo>();
    if (!info) return {};
    auto found = std::ranges::find(info->ForceList, chapter, &ForceChapter::ForceId);
    return found == info->ForceList.end() ? ForceChapter() : *found;
}

int kxForceHandler::getStarsByForceId(int chapter) const {
    int stars = 0;
    for (const ForceLevelStars& level : getForceInfo(chapter).LevelList) stars += level.Star;
    return stars;
}

int kxForceHandler::getStarsByLevelId(int level) const {
    for (const ForceLevelStars& entry : getForceInfo(kxForceLevelTable.getForceId(level)).LevelList)
        if (entry.LevelId == level) return entry.Star;
    return 0;
}

bool kxForceHandler::isForcePerfect(int chapter) const {
    return getStarsByForceId(chapter) >= kxForceTable.getAllStars(chapter);
}

kxForceHandler::Can kxForceHandler::getForceCanFightSweep(int level) const {
    constexpr int kAllStars = 3;
    // 0 when no level follows the last one passed; every level then counts as passed.
    int next = kxForceLevelTable.getNextId(chapters::lastPassed<ForceInfo>());
    // Relies on level ids rising in playing order. If 12 is next, 12 can be fought but not swept,
    // 13 can be neither, and 11 can be fought again, and swept if it has all 3 stars.
    if (next && level >= next) return {.fight = level == next};
    return {.fight = true, .passed = true, .sweep = getStarsByLevelId(level) == kAllStars};
}

// ---- Awards ----

bool kxForceHandler::hasForceAwardNotify(int chapter) const {
    // YES marks a box whose award waits. It is announced only while the chapter is unlocked.
    return std::ranges::count(getForceAwardByLevelId(chapter), ECommonState::YES, &ForceBox::State) &&
           isForceUnLock(chapter);
}

bool kxForceHandler::hasForceLevelNotify() const {
    if (kxFunHelper::isLockNoTip(EFuncType::Force)) return false;
    return std::ranges::any_of(kxForceTable, [this](const Force& chapter) { return hasForceAwardNotify(chapter.id); });
}

std::optional<ForceTargetAward> kxForceHandler::getForceTargetInfo() const {
    auto info = gameData<ForceInfo>();
    // A target of 0 means that there is none, so callers get a value only with a real goal.
    if (!info || !info->ForceCount.TargetAward.Target) return {};
    return info->ForceCount.TargetAward;
}

bool kxForceHandler::hasForceTargetNotify() const {
    auto next = getForceTargetInfo();
    // END silences the notice although Reach still meets the target.
    return next && next->Reach >= next->Target && next->AwardState != ECommonState::END;
}

kxForceHandler::TargetTip kxForceHandler::getForceTargetTip() const {
    auto next = getForceTargetInfo();
    if (!next) return {};
    bool waits = hasForceTargetNotify();
    TargetTip tip{waits ? "点击领取" : "再过1章可得", ""};
    // A waiting award belongs to the target just reached; otherwise the tip shows the one that
    // follows the chapters passed so far. The record is present here, because getForceTargetInfo
    // gave a value.
    const Award* award = waits ? kxForceTargetTable.getCurTargetAward(next->Target)
                               : kxForceTargetTable.getNextTargetAward(gameData<ForceInfo>()->ForceCount.PassTotal);
    // Without a table row the tip keeps its text and leaves the award empty.
    if (!award) return tip;
    const char* piece = award->Type == EResourceType::HeroFrag ? "碎片" : "";
    // Ten fragments of a hero read as his name followed by 碎片X10.
    tip.award = str(describe(award->Type, award->Id).name, piece, 'X', award->Count);
    return tip;
}

bool kxForceHandler::hasRedPoint() const {
    return hasForceLevelNotify() || kForceEliteHandler.hasRedPoint() || hasForceTargetNotify();
}

// Registration at start-up only stores the lambda; the handlers are first asked when the red
// points are updated.
static const RedPoint kStory(ERedPointType::PVE_Force, [] { return kForceHandler.hasRedPoint(); });

}  // namespace kx
