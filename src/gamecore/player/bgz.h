#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/member.h"

namespace kx {

// The floors of the realm of illusions. Each has eight stages of three guarded roads, of which one leads on.

inline constexpr int kBgzStages = 8, kBgzRoads = 3;

struct BgzRoad {
    int Road = 0;                           // 1 to 3, from the top
    ECommonState State = ECommonState::NO;  // NO: its guard is not beaten yet
    struct Guard {
        int HeadId = 0;
    } NpcInfo;
};
RECORD(BgzRoad::Guard, HeadId)
RECORD(BgzRoad, Road, State, NpcInfo)

struct BgzInfo {
    static constexpr GameEvent event = Event_Update_BgzInfo;
    int Level = 0, MapStep = 0;              // floors passed, and stages of the present one
    std::array<int, kBgzStages> MapClue{};   // the right road of each stage; 0: not known
    ECommonState MapBox = ECommonState::NO;  // YES: the stage's box can be opened
    std::vector<BgzRoad> MapRoad{};
    int ClueCount = 0;                                   // bought today
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
    struct Daily {
        ECommonState AwardState = ECommonState::NO;
    } DailyAward{};
    struct Goal {
        int Reach = 0, Target = 0;  // in floors
        std::vector<Award> AwardList;
    } TargetAward{};

    int stage() const;               // `MapStep`, clamped to the map
    int rightRoad(int stage) const;  // 0: not known, or no road at all
    bool isGuarded(int road) const;
    bool hasBox() const { return MapBox == ECommonState::YES; }
    bool hasDailyAward() const { return DailyAward.AwardState == ECommonState::YES; }
    bool hasTargetAward() const { return TargetAward.Reach >= TargetAward.Target; }
    AttemptOffer more(int vip) const;
};
RECORD(BgzInfo::Daily, AwardState)
RECORD(BgzInfo::Goal, Reach, Target, AwardList)
RECORD(BgzInfo, Level, MapStep, MapClue, MapBox, MapRoad, ClueCount, DailyCount, CombatCount, BuyCombat, DailyAward,
       TargetAward)

// The red point of the floor mode.
struct kxBgzHandler {
    bool hasRedPoint() const;
};
inline Member<kxBgzHandler> kBgzHandler;

}  // namespace kx
