#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/member.h"

namespace kx {

// How high the player has climbed in the tower.

struct PataInfo {
    int Level = 0;                                       // floors cleared
    ECommonState Pass = ECommonState::NO;                // YES: he still stands on the last of them
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
    int GainRate = 0, GainMax = 0, GainCount = 0;        // fame an hour, the most that is stored, and what is

    int nextFloor() const { return Level + 1; }
    bool isGainHalfFull() const { return GainCount > 0 && GainCount >= GainMax / 2.0; }
};
RECORD(PataInfo, Level, Pass, DailyCount, CombatCount, BuyCombat, GainRate, GainMax, GainCount)

struct NpcInfo {  // who guards the next floor
    int HeadId = 0;
    std::string RoleName;
    std::int64_t FV = 0;
};
RECORD(NpcInfo, HeadId, RoleName, FV)

struct kxPataHandler {
    std::vector<IdlePlayerEntry> getIdlePlayers(int floor) const;  // the others who stand there
    bool hasRedPoint() const;

    std::vector<IdlePlayerEntry> PlayerList;  // `LevelId` is the floor
    bool goonFight = false;                   // once he is a floor higher, its fight opens by itself
};
inline Member<kxPataHandler> kPataHandler;

}  // namespace kx
