#include "gamecore/player/story.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "platform/log.h"

#include <algorithm>

namespace kx {

int kxForceHandler::getCurForceLevelId() const {
    auto info = gameData<ForceInfo>();
    if (!info) return 0;
    if (info->LevelId == 0) return g_DataConfig.getMinForceLevelId(1);
    const ForceLevel* level = kxForceLevelTable.getRecord(info->LevelId);
    if (!level) {
        echoWarning("警告:没有发现关卡配置错误，id=", info->LevelId);
        return 0;
    }
    if (level->id != g_DataConfig.getMaxForceLevelId(level->fid)) return level->id + 1;
    return kxForceTable.getRecord(level->fid + 1) ? g_DataConfig.getMinForceLevelId(level->fid + 1) : level->id;
}

int kxForceHandler::getCurForceId() const {
    const ForceLevel* level = kxForceLevelTable.getRecord(getCurForceLevelId());
    return level ? level->fid : 0;
}

bool kxForceHandler::isForceUnLock(int chapter) const {
    const Force* row = kxForceTable.getRecord(chapter);
    return isForcePass(chapter) || (row && g_Self.getLevel() >= row->roleLvl);
}

int kxForceHandler::getStarsByLevelId(int level) const {
    auto info = gameData<ForceInfo>();
    if (info)
        for (const ForceChapter& chapter : info->ForceList)
            for (const ForceLevelStars& entry : chapter.LevelList)
                if (entry.LevelId == level) return entry.Star;
    return 0;
}

bool kxForceHandler::canSweep(int level) const {
    auto info = gameData<ForceInfo>();
    return info && level <= info->LevelId && getStarsByLevelId(level) == 3;
}

// ---- Awards ----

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

ECommonState kxForceHandler::boxState(int chapter, int index) const {
    for (const ForceBox& box : getForceInfo(chapter).ForceAward)
        if (box.Index == index) return box.State;
    return ECommonState::NO;
}

bool kxForceHandler::hasForceAwardNotify(int chapter) const {
    return isForceUnLock(chapter) && std::ranges::any_of(getForceInfo(chapter).ForceAward, [](auto& box) { return box.State == ECommonState::YES; });
}

bool kxForceHandler::hasForceTargetNotify() const {
    auto info = gameData<ForceInfo>();
    if (!info) return false;
    const ForceTargetAward& next = info->ForceCount.TargetAward;
    return next.Target && next.Reach >= next.Target && next.AwardState != ECommonState::END;
}

const Award* kxForceHandler::nextTargetAward() const {
    auto info = gameData<ForceInfo>();
    if (!info || info->ForceCount.TargetAward.AwardState == ECommonState::END) return nullptr;
    auto row = std::ranges::find(kxForceTargetTable, info->ForceCount.TargetAward.Target, &ForceTarget::target);
    return row == kxForceTargetTable.end() || row->awardList.empty() ? nullptr : &row->awardList.front();
}

bool kxForceHandler::hasRedPoint() const {
    auto info = gameData<ForceInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::Force)) return false;
    return hasForceTargetNotify() || std::ranges::any_of(info->ForceList, [this](auto& chapter) { return hasForceAwardNotify(chapter.ForceId); });
}

static const RedPoint kStory(ERedPointType::PVE_Force, [] { return kForceHandler.hasRedPoint() || kForceEliteHandler.hasRedPoint(); });

// ---- Elite stages ----

int kxForceEliteHandler::getCurForceEliteLevelId() const {
    auto info = gameData<ForceEliteInfo>();
    if (!info) return 0;
    auto next = std::ranges::find_if(kxForceEliteLevelTable, [&](const ForceEliteLevel& level) { return level.id > info->LevelId; });
    return next == kxForceEliteLevelTable.end() ? info->LevelId : next->id;
}

bool kxForceEliteHandler::isForceUnLock(int chapter) const {
    const ForceElite* row = kxForceEliteTable.getRecord(chapter);
    return row && kForceHandler.isForcePass(row->mainId);
}

int kxForceEliteHandler::getPassLevelsByForceEliteId(int chapter) const {
    return static_cast<int>(std::ranges::count_if(kxForceEliteLevelTable, [&](const ForceEliteLevel& level) { return level.fid == chapter && canSweep(level.id); }));
}

bool kxForceEliteHandler::canSweep(int level) const {
    auto info = gameData<ForceEliteInfo>();
    return info && level <= info->LevelId;
}

ForceEliteLevelInfo kxForceEliteHandler::today(int levelId) const {
    if (auto info = gameData<ForceEliteInfo>()) {
        auto level = std::ranges::find(info->ForceEliteLevelList, levelId, &ForceEliteLevelInfo::LevelId);
        if (level != info->ForceEliteLevelList.end()) return *level;
    }
    return {.LevelId = levelId, .DailyCount = kForceEliteBaseTable->dailyLevelCombat};
}

ECommonState kxForceEliteHandler::boxState(int chapter, int index) const {
    if (auto info = gameData<ForceEliteInfo>())
        for (const ForceEliteChapter& entry : info->ForceEliteList)
            for (const ForceBox& box : entry.ForceEliteAward)
                if (entry.ForceId == chapter && box.Index == index) return box.State;
    return ECommonState::NO;
}

bool kxForceEliteHandler::hasForceEliteAwardNotify(int chapter) const {
    if (!isForceUnLock(chapter)) return false;
    return boxState(chapter, 1) == ECommonState::YES || boxState(chapter, 2) == ECommonState::YES || boxState(chapter, 3) == ECommonState::YES;
}

// A chest waits, or there is stamina to spare for the next level.
bool kxForceEliteHandler::hasRedPoint() const {
    if (!gameData<ForceEliteInfo>() || kxFunHelper::isLockNoTip(EFuncType::ForceElite)) return false;
    if (std::ranges::any_of(kxForceEliteTable, [this](const ForceElite& chapter) { return hasForceEliteAwardNotify(chapter.id); })) return true;
    return kMoneyHandler.count(EMoneyType::Tili) > kForceEliteBaseTable->constTili && isForceUnLock(getCurForceEliteId());
}

}  // namespace kx
