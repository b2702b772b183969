// The answers about friends and duels, and the link key and city entries of the friends window.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/acting.h"
#include "network/msg_friends.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// A list that the answer leaves out counts as empty.
template<class T> Step takeList(std::optional<std::vector<T>> kxFriendHandler::* held, const char* field) {
    return [held, field](const Answer& answer) { kFriendHandler.*held = answer.get<std::vector<T>>(field); };
}
const Step takeApplications = takeList(&kxFriendHandler::applyList, "ApplyList");

// An answer without the friend list leaves the cached one as it is.
void takeFriends(const Answer& answer) {
    if (answer["FriendsList"]) kFriendHandler.friendsDetailList = answer.get<std::vector<FriendsDetail>>("FriendsList");
}

Step withFriend(void (kxFriendHandler::*take)(const FriendsDetail&)) {
    return [take](const Answer& answer) {
        if (answer["FriendsDetail"].isObject()) (kFriendHandler.*take)(answer.get<FriendsDetail>("FriendsDetail"));
    };
}
const Step updateFriend = withFriend(&kxFriendHandler::updateOneFriendDetail);

std::int64_t playerIn(const Answer& answer) { return answer.get<std::int64_t>("PlayerId"); }
void dropFriend(const Answer& answer) { kFriendHandler.deleteFriendDetailById(playerIn(answer)); }
void dropApplication(const Answer& answer) { kFriendHandler.delFriendsApplyListById(playerIn(answer)); }
void showLineUp(const Answer& answer) { showEmbattleNormal(EMBATTLE_TYPE_FRIEND, playerIn(answer), 0); }

const Destination kFriends({"friend"}, [] { showFriendWnd(); });

const CityEntry kEntries[] = {
    {"friend",
     {.shown = [] { return !kxFunHelper::isLockNoTip(EFuncType::Friends); },
      .due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Friend); },
      .fresh = EFuncType::Friends}},
    {"friendApply",
     {.shown = [] { return kFriendHandler.hasFriendsApply(); }, .go = [] { showFriendWnd(FriendTab::Applications); }}},
};

}  // namespace

ANSWER(GS_Friends_List_Ack, takeFriends, post(Event_FriendsReferesh))
ANSWER(GS_Friends_Delete_Ack, store<FriendsInfo>, dropFriend, post(Event_FriendsReferesh))
ANSWER(GS_Friends_Recommend_Ack, takeList(&kxFriendHandler::recommendList, "RecommendList"),
       post(Event_FriendRecommend))
ANSWER(GS_Friends_Search_Ack, takeList(&kxFriendHandler::searchList, "SearchList"), post(Event_FriendSearch))

ANSWER(GS_Friends_Apply_Ack)
ANSWER(GS_Friends_ApplyList_Ack, takeApplications, post(Event_FriendApply))
ANSWER(GS_Friends_ApplyPass_Ack, withFriend(&kxFriendHandler::insertFriendsDetail), post(Event_FriendsReferesh))
ANSWER(GS_Friends_ApplyPassAll_Ack, takeApplications, takeFriends, post(Event_FriendApply))
ANSWER(GS_Friends_ApplyRefuse_Ack, dropApplication)
ANSWER(GS_Friends_ApplyRefuseAll_Ack, takeApplications, post(Event_FriendApply))

ANSWER(GS_Friends_ActionAll_Ack, store<FriendsInfo>, takeFriends, applyDelta, post(Event_FriendsReferesh))
ANSWER(GS_Friends_ActionGive_Ack, updateFriend, post(Event_FriendsReferesh))
ANSWER(GS_Friends_ActionGain_Ack, store<FriendsInfo>, updateFriend, applyDelta, post(Event_FriendsReferesh))

ANSWER(GS_Friends_FightPreview_Ack, takeEnemies, showLineUp)
ANSWER(GS_Friends_FightStart_Ack, startFight(COMBAT_TYPE_FRIEND))
ANSWER(GS_Friends_FightResult_Ack, takeFightResult, post(Event_Friends_FightResult_Ack))

void applyAsFriend(Button& add, std::int64_t roleId) {
    if (refuse(kFriendHandler.isFull(), "好友列表已满")) return;
    add.setEnabled(false);
    kFriendHandler.addFreindsList.insert(roleId);
    send(GS_Friends_Apply_Req{.PlayerId = roleId});
}

}  // namespace kx
