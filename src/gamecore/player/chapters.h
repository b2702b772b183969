#pragma once
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "platform/log.h"

// Code shared by the story and the elite stages. Each has a record whose `LevelId` is the last level passed.
namespace kx::chapters {

template<class Info> int lastPassed() { return gameDataOrEmpty<Info>()->LevelId; }

// The level after the last one passed, or the final level once all are passed.
template<class Info> int currentLevel(const auto& levels) {
    if (!gameData<Info>()) return 0;
    int passed = lastPassed<Info>();
    if (passed && !levels.getRecord(passed)) {
        echoWarning("警告:没有发现关卡配置错误，id=", passed);
        return 0;
    }
    int next = levels.getNextId(passed);
    return next ? next : passed;
}

// Whether the victory in this level has opened another one.
template<class Info> bool openedNext(const auto& levels, int won) {
    return won && won == lastPassed<Info>() && levels.getNextId(won);
}

}  // namespace kx::chapters
