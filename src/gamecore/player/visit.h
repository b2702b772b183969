#pragma once
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

// The player's tour of the cities of the world map.

struct VisitInfo {
    int VisitId = 0;  // the furthest city reached
    int Star = 0;     // its stars
};
RECORD(VisitInfo, VisitId, Star)

struct VisitDetail {
    int VisitId = 0;  // the city that he visits now
    int Star = 0;
};
RECORD(VisitDetail, VisitId, Star)

class kxVisitHandler {
public:
    bool hasRedPoint() const;  // he has a ticket and a city to spend it in
};
inline Member<kxVisitHandler> kVisitHandler;

}  // namespace kx
