/*
 * Loads the friends settings and finds a boss kind by its type, searching from the back so that
 * the last of several entries wins.
 */
#include "gamecore/tables/friends.h"

#include <algorithm>

namespace kx {
Settings<FriendsBase> kFriendsBaseTable{"config/friends/friendsBaseJson"};

const FriendsBase::Boss::Kind* FriendsBase::Boss::kind(int bossType) const {
    auto last =
        std::find_if(bossList.rbegin(), bossList.rend(), [=](const Kind& row) { return row.bossType == bossType; });
    return last == bossList.rend() ? nullptr : &*last;
}
}  // namespace kx
