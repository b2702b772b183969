#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"

namespace kx {

// How high the player has climbed in the tower.

struct PataInfo {
    int Level = 0;                                       // floors cleared
    ECommonState Pass = ECommonState::NO;                // YES: he still stands on the last of them
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(PataInfo, Level, Pass, DailyCount, CombatCount, BuyCombat)

struct NpcInfo {  // who guards the next floor
    int HeadId = 0;
    std::string RoleName;
    std::int64_t FV = 0;
};
RECORD(NpcInfo, HeadId, RoleName, FV)

// What the tower remembers between a request and its answer.
struct kxPataHandler {
    bool goonFight = false;  // once he is a floor higher, its fight opens by itself
};
inline Member<kxPataHandler> kPataHandler;

}  // namespace kx
