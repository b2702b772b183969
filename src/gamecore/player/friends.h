#pragma once
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

struct FriendBossInfo {  // a boss whom friends beat together
    std::int64_t Bid = 0;                       // names him in requests
    std::int64_t BossHurt = 0, TargetHurt = 0;  // the damage he has taken so far, and that which beats him
};
RECORD(FriendBossInfo, Bid, BossHurt, TargetHurt)

// What the player knows of his friends.
struct kxFriendHandler {
    std::optional<FriendBossInfo> curBossInfo;  // whom he looks at or fights
};
inline Member<kxFriendHandler> kFriendHandler;

}  // namespace kx
