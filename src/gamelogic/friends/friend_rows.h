#pragma once
#include "gamecore/player/chat.h"
#include "gamecore/player/friends.h"
#include "gamelogic/shared/person_row.h"

// The rows of the friends window. Each sends its own requests.
namespace kx {

// A friend, with buttons to collect and to give the daily gift.
struct kxFriendItem : PersonRow {
    kxFriendItem();
    void refresh(const FriendsDetail&);
};

// A recommended player or a search result.
struct kxFriendRecommendItem : PersonRow {
    kxFriendRecommendItem();
    void refresh(const FriendCandidate&);
};

// A player who asks to be a friend.
struct kxFriendApplyItem : PersonRow {
    kxFriendApplyItem();
    void refresh(const FriendApplication&);
};

// A player who is blocked in the chat.
struct kxFriendShieldItem : PersonRow {
    kxFriendShieldItem() : PersonRow("layout/friends/tb_friendshield_item") {}
    void refresh(const BlockRecord&);
};

}  // namespace kx
