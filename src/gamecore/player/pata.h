#pragma once
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/member.h"

namespace kx {

// How high the player has climbed in the tower.

struct PataInfo {
    static constexpr GameEvent event = Event_Update_Pata;
    int Level = 0;                                       // floors cleared
    ECommonState Pass = ECommonState::NO;                // YES: the player has not yet left the last cleared floor
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
    int GainRate = 0, GainMax = 0, GainCount = 0;        // fame: per hour, cap, and stored now

    int nextFloor() const { return Level + 1; }
    bool isGainHalfFull() const { return GainCount > 0 && GainCount >= GainMax / 2.0; }
    AttemptOffer more(int vip) const;
};
RECORD(PataInfo, Level, Pass, DailyCount, CombatCount, BuyCombat, GainRate, GainMax, GainCount)

// The guard of the next floor.
struct NpcInfo {
    static constexpr GameEvent event = Event_Update_Pata;
    int HeadId = 0;
    std::string RoleName;
    std::int64_t FV = 0;
};
RECORD(NpcInfo, HeadId, RoleName, FV)

struct PataPlayerList : std::vector<IdlePlayerEntry> {  // `LevelId` is the floor
    static constexpr GameEvent event = Event_Update_PataPlay;
};

// Answers queries on the tower's records.
struct kxPataHandler {
    std::vector<IdlePlayerEntry> getIdlePlayers(int floor) const;  // the other players on this floor
    bool hasRedPoint() const;

    bool goonFight = false;  // open the next fight as soon as the player has climbed
};
inline Member<kxPataHandler> kPataHandler;

}  // namespace kx
