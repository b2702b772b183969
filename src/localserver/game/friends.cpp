/*
 * Keeps the player's friend list: it proposes other players, adds whoever is asked at once, and
 * removes friends up to a daily limit. The list holds a copy of each friend's role information,
 * taken when the friend was added. The count of removals is kept separately and starts again each
 * day.
 */
#include "gamecore/player/friends.h"
#include "gamecore/tables/friends.h"
#include "localserver/serve.h"
#include "network/msg_friends.h"

namespace kx {

EACH_DAY(friends) { role.record<FriendsInfo>().DelCount = 0; }

SERVE(GS_Friends_Recommend_Req) {
    constexpr std::size_t kProposals = 8;
    Role& player = caller.player();
    std::vector<Guest> guests;
    // Takes the first eight in the order of the world's list, leaving out the player and anyone of
    // a lower level. Existing friends are not filtered out.
    for (Role* other : world().roles())
        if (other != &player && other->level() >= player.level() && guests.size() < kProposals)
            guests.push_back({other->info()});
    return Reply().add("RecommendList", guests);
}

// Who is asked agrees.
SERVE(GS_Friends_Apply_Req) {
    const Role& other = world().role(request.PlayerId);
    auto& friends = caller.player().record<FriendsList>();
    auto id = [](const Guest& guest) { return guest.RoleBaseInfo.RoleId; };
    require(!std::ranges::count(friends, request.PlayerId, id), EErrorCode::AlreadyExists);
    friends.push_back({other.info()});
    return {};
}

SERVE(GS_Friends_Delete_Req) {
    auto& info = caller.player().record<FriendsInfo>();
    require(info.DelCount < kFriendsBaseTable->delDaily, EErrorCode::CollectLimit);
    auto isHe = [&](const Guest& guest) { return guest.RoleBaseInfo.RoleId == request.PlayerId; };
    // Nothing erased means that this was no friend. The refusal comes before the count goes up, so
    // it uses up no removal.
    require(std::erase_if(caller.player().record<FriendsList>(), isHe), EErrorCode::CacheNotExists);
    ++info.DelCount;
    return Reply().add(info).add("PlayerId", request.PlayerId);
}

}  // namespace kx
