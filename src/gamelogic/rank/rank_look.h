#pragma once
#include "gamecore/player/role_info.h"

namespace kx {

class kxUIAnimation;

// How a leaderboard is named and how its values are written.
struct RankLook {
    ERankType type;
    std::string_view title, column;  // of the window; of the values
    std::string_view onPodium;       // before the value; none: the podium shows no value
    std::string_view unit;           // behind the value on the hub's card
    bool isLevelId = false;

    std::string text(std::int64_t value) const;
};
const RankLook& rankLook(ERankType);

void showRankedFigure(kxUIAnimation&, const RoleBaseInfo&);  // the hero of his portrait, idle; nobody without one

}  // namespace kx
