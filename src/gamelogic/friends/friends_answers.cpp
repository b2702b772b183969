#include "gamecore/player/friends.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Friends_Apply_Ack)

static void forgetFriend(const Answer& answer) {
    auto friends = gameData<FriendsList>();
    if (!friends) return;
    auto left = std::make_shared<FriendsList>(*friends);
    std::erase_if(*left, [id = answer.get<std::int64_t>("PlayerId")](const Guest& guest) {
        return guest.RoleBaseInfo.RoleId == id;
    });
    setGameData<FriendsList>(std::move(left));
}
ANSWER(GS_Friends_Delete_Ack, store<FriendsInfo>, forgetFriend, post(Event_FriendsReferesh))
ANSWER(GS_Friends_Recommend_Ack, store<RecommendList>, post(Event_FriendRecommend))

}  // namespace kx
