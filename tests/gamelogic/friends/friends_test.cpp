/*
 * Checks how the client takes answers that lack their list. Friends, applications and search
 * results are filled with one entry each; then two empty answers must clear the results and the
 * applications but leave the friend.
 */
#include "../in_game.h"
#include "gamelogic/friends/openers.h"
#include "people.h"

namespace kx {
namespace {
using namespace people;

using FriendLists = InGame;

TEST_F(FriendLists, AnAnswerWithoutItsListEmptiesSearchResultsAndApplicationsButKeepsTheFriends) {
    showFriendWnd(FriendTab::Find);
    deliverAnswer(MSG_ID::GS_Friends_List_Ack, "FriendsList", std::vector{FriendsDetail{person(0)}});
    deliverAnswer(MSG_ID::GS_Friends_ApplyList_Ack, "ApplyList", std::vector{FriendApplication{person(1)}});
    deliverAnswer(MSG_ID::GS_Friends_Search_Ack, "SearchList", std::vector{FriendCandidate{person(2)}});
    driver.waitFor("tb_friendtuijian_item");
    ASSERT_TRUE(kFriendHandler.hasFriendsApply());

    // The empty object has no SearchList or ApplyList field, which must count as an empty list.
    for (MSG_ID id : {MSG_ID::GS_Friends_Search_Ack, MSG_ID::GS_Friends_ApplyPassAll_Ack}) answer(id, "{}");
    driver.waitFor("page_find/empty");
    EXPECT_FALSE(kFriendHandler.hasFriendsApply());
    EXPECT_TRUE(kFriendHandler.isFriendByRoleId(person(0).RoleId));
}

}  // namespace
}  // namespace kx
