#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

// The player's tour of the cities of the world map.

inline constexpr int kVisitStars = 3;  // of a finished city: one for each of its opponents

struct VisitInfo {
    int VisitId = 0;  // the furthest city reached
    int Star = 0;     // its stars

    int starsOf(int city) const { return city < VisitId ? kVisitStars : city == VisitId ? Star : 0; }
};
RECORD(VisitInfo, VisitId, Star)

struct VisitOpponent {
    int NpcId = 0;
    EBattleResult Result = EBattleResult::Fail;  // Fail: not beaten yet
};
RECORD(VisitOpponent, NpcId, Result)

struct VisitDetail {
    static constexpr bool kLasts = true;
    int VisitId = 0;  // the current city
    int Star = 0;
    int VisitTotal = 0, VisitMax = 0;      // how far it is explored
    std::vector<VisitOpponent> NpcList{};  // those found, in that order

    bool isExplored() const { return VisitTotal >= VisitMax; }
    std::vector<VisitOpponent> opponents() const;  // for a finished city: all of them, as beaten
};
RECORD(VisitDetail, VisitId, Star, VisitTotal, VisitMax, NpcList)

// The red point of the city visits.
class kxVisitHandler {
public:
    bool hasRedPoint() const;  // the player has a ticket and an open city to visit
};
inline Member<kxVisitHandler> kVisitHandler;

}  // namespace kx
