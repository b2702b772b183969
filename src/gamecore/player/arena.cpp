#include "gamecore/player/arena.h"

#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "platform/log.h"

#include <algorithm>

namespace kx {

static const RedPoint kArenaRedPoint(ERedPointType::PVP_Arena, [] { return kArenaHandler.hasRedPoint(); });

void kxArenaHandler::updateArenaInfo(JsonView record, bool keepOld) {
    if (!record.isObject()) return echoWarning("warning: invalid ArenaInfo");
    if (auto old = gameData<ArenaInfo>(); old && keepOld) {
        oldRank = old->Rank;
        oldBestRank = old->BestRank;
    }
    readGameData<ArenaInfo>(record);
    sendEvent(Event_Update_ArenaInfo);
}

void kxArenaHandler::updateArenaPlayerList(JsonView list) {
    if (!list) return echoWarning("warning: invalid PlayerList");
    readJson(list, PlayerList);
    auto arena = gameData<ArenaInfo>();
    if (auto self = gameData<RoleBaseInfo>(); self && arena) PlayerList.push_back({arena->Rank, *self});
    std::ranges::stable_sort(PlayerList, {}, &ArenaPlayer::Rank);
    sendEvent(Event_Update_ArenaCombatList);
}

void kxArenaHandler::updateAwardListData(JsonView list) {
    if (!list) return echoWarning("warning: invalid awardList");
    readJson(list, AwardList);
}

void kxArenaHandler::updateRecordListData(JsonView list) {
    if (!list) return echoWarning("warning: invalid recordList");
    readJson(list, RecordList);
    std::ranges::stable_sort(RecordList, std::greater(), &ArenaRecord::RecordTm);
}

bool kxArenaHandler::hasArenaCanFight() const {
    auto arena = gameData<ArenaInfo>();
    return arena && arena->CombatCount < arena->DailyCount;
}

bool kxArenaHandler::hasRedPoint() const {
    return !kxFunHelper::isBuildingLockNoTip(EBuildingType::Arena) && (hasArenaCanFight() || recordNotify);
}

}  // namespace kx
