#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

struct FriendsInfo {
    int DelCount = 0;  // friends dropped today
};
RECORD(FriendsInfo, DelCount)

struct FriendsList : std::vector<Guest> {};    // once it has been asked for
struct RecommendList : std::vector<Guest> {};  // whom the server proposes as friends

struct FriendBossInfo {                         // a boss whom friends beat together
    std::int64_t Bid = 0;                       // names him in requests
    std::int64_t BossHurt = 0, TargetHurt = 0;  // the damage he has taken so far, and that which beats him
};
RECORD(FriendBossInfo, Bid, BossHurt, TargetHurt)

// What the player knows of his friends.
struct kxFriendHandler {
    std::optional<FriendBossInfo> curBossInfo;  // whom he looks at or fights

    bool isFriendByRoleId(std::int64_t roleId) const {
        auto friends = gameData<FriendsList>();
        return friends &&
               std::ranges::any_of(*friends, [=](const Guest& one) { return one.RoleBaseInfo.RoleId == roleId; });
    }
};
inline Member<kxFriendHandler> kFriendHandler;

}  // namespace kx
