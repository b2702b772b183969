#pragma once
#include "gamecore/award.h"
#include "gamecore/player/game_data.h"

#include <memory>

namespace kx {

struct OnlineGift {     // for staying in the game
    double NextTm = 0;  // server time from which it can be taken
    std::vector<Award> AwardList;
};
RECORD(OnlineGift, NextTm, AwardList)

struct ActivityInfo {
    std::shared_ptr<const OnlineGift> OnlineAward;  // none: all of them are taken
};
RECORD(ActivityInfo, OnlineAward)

inline std::shared_ptr<const OnlineGift> onlineGift() {
    auto info = gameData<ActivityInfo>();
    return info ? info->OnlineAward : nullptr;
}

}  // namespace kx
