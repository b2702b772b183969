#include "gamecore/player/story.h"

#include "gamecore/player/game_data.h"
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

}  // namespace kx
