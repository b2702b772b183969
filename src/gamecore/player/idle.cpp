#include "gamecore/player/idle.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/idle.h"
#include "platform/log.h"

namespace kx {

kxIdleHandler::Current kxIdleHandler::getCurLevelId() const {
    auto info = gameData<IdleInfo>();
    if (!info || info->LevelId == 0) return {g_DataConfig.getMinIdleLevelId(1), 1};
    const IdleLevel* passed = kxIdleLevelTable.getRecord(info->LevelId);
    if (!passed) {
        echoWarning("警告:没有发现关卡配置错误，id=", info->LevelId);
        return {};
    }
    int chapter = passed->chapterId;
    if (passed->id != g_DataConfig.getMaxIdleLevelId(chapter)) return {passed->id + 1, chapter};
    if (chapter >= kxIdleChapterTable.size()) return {passed->id, chapter};
    bool open = kxIdleChapterTable.getRecord(chapter + 1)->roleLvl <= g_Self.getLevel();
    return {g_DataConfig.getMinIdleLevelId(chapter + 1), open ? chapter + 1 : chapter, open};
}

}  // namespace kx
