#pragma once
#include "gamecore/player/role_info.h"

namespace kx {

class kxHeroAvatar;

// How a leaderboard is named and how its values are written.
struct RankLook {
    ERankType type;
    std::string_view title, column;  // the window's title; the value column's title
    std::string_view onPodium;       // the value's prefix; empty: the podium shows no value
    std::string_view unit;           // the value's suffix on the hub's card
    bool isLevelId = false;

    std::string text(std::int64_t value) const;
};
const RankLook& rankLook(ERankType);

void showRankedFigure(kxHeroAvatar&, const RoleBaseInfo&);  // the hero of the player's portrait, if any

}  // namespace kx
