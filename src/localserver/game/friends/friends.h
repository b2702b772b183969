#pragma once
#include "localserver/world/role.h"

namespace kx {

inline constexpr EErrorCode kFriendsFull{32901}, kOtherFriendsFull{32903}, kFriendDeleteLimit{32905},
    kFriendBossBeaten{32907}, kNotFriends{32909}, kFriendBossesDone{32911};

// Only real players keep a list of friends; a bot is the friend of whoever lists it.
std::vector<std::int64_t> friendsOf(const Role&);
bool areFriends(const Role& player, std::int64_t otherId);

}  // namespace kx
