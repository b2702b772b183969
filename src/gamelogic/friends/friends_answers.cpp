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
template<class List> Step replaceFrom(std::string field) {
    // The step runs long after replaceFrom has returned, so it owns the field name. A reference to
    // the parameter would dangle.
    return [field = std::move(field)](const Answer& answer) {
        // The stored list is replaced by a new object and not changed in place, so whoever still
        // holds the old pointer keeps a complete old list.
        setGameData(std::make_shared<const List>(answer.get<List>(field)));
    };
}
const Step takeApplications = replaceFrom<FriendApplicationList>("ApplyList");

// An answer without the friend list leaves the old one as it is.
void takeFriends(const Answer& answer) {
    // Unlike replaceFrom, this must test for the field first, or an answer without it would empty
    // the friend list.
    if (answer["FriendsList"]) store<FriendsList>(answer);
}

// Fits any list whose entries carry a RoleBaseInfo. An id that is not in the list changes nothing.
template<class List> void drop(std::int64_t roleId) {
    editGameData<List>([=](List& list) {
        std::erase_if(list, [=](const auto& entry) { return entry.RoleBaseInfo.RoleId == roleId; });
    });
}

std::int64_t playerIn(const Answer& answer) { return answer.get<std::int64_t>("PlayerId"); }
void dropApplication(const Answer& answer) { drop<FriendApplicationList>(playerIn(answer)); }

void dropFriend(const Answer& answer) {
    drop<FriendsList>(playerIn(answer));
    // applyAsFriend put the id into this set. If it stayed there after the friend is gone, the
    // player would still count as already asked.
    kFriendHandler.addFreindsList.erase(playerIn(answer));
}

void updateFriend(const Answer& answer) {
    auto changed = answer.get<FriendsDetail>("FriendsDetail");
    editGameData<FriendsList>([&](FriendsList& friends) {
        // The whole entry is overwritten, not merged, so the answer has to carry complete details.
        // A player who is not in the list is not added.
        for (FriendsDetail& one : friends)
            if (one.RoleBaseInfo.RoleId == changed.RoleBaseInfo.RoleId) one = changed;
    });
}

void addFriend(const Answer& answer) {
    auto added = answer.get<FriendsDetail>("FriendsDetail");
    std::int64_t id = added.RoleBaseInfo.RoleId;
    // An id of 0 means that the answer holds no friend, so neither list is touched.
    if (!id) return;
    // The check prevents a second entry for someone who is already a friend. The application is
    // dropped in both cases, since it has been dealt with.
    if (!kFriendHandler.isFriendByRoleId(id))
        editGameData<FriendsList>([&](FriendsList& friends) { friends.push_back(added); });
    drop<FriendApplicationList>(id);
}

void showLineUp(const Answer& answer) { showEmbattleNormal(EMBATTLE_TYPE_FRIEND, playerIn(answer), 0); }

// Called without a tab, so the window keeps the tab shown last, whereas the friendApply entry
// below names the applications tab.
const Destination kFriends({"friend"}, [] { showFriendWnd(); });

// The first entry depends on the function's lock. The second exists only while there are
// applications.
const CityEntry kEntries[] = {
    {"friend",
     {.shown = [] { return !kxFunHelper::isLockNoTip(EFuncType::Friends); },
      .due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Friend); },
      .fresh = EFuncType::Friends}},
    {"friendApply",
     {.shown = [] { return kFriendHandler.hasFriendsApply(); }, .go = [] { showFriendWnd(FriendTab::Applications); }}},
};

}  // namespace

// Each line ties an answer to the steps that take it in. Answers that bring whole lists replace
// the stored ones, while those about one player edit a single entry through addFriend,
// updateFriend or one of the drop steps.
ANSWER(GS_Friends_List_Ack, takeFriends)
ANSWER(GS_Friends_Delete_Ack, store<FriendsInfo>, dropFriend)
ANSWER(GS_Friends_Recommend_Ack, replaceFrom<FriendRecommendList>("RecommendList"))
ANSWER(GS_Friends_Search_Ack, replaceFrom<FriendSearchList>("SearchList"))

ANSWER(GS_Friends_Apply_Ack)
ANSWER(GS_Friends_ApplyList_Ack, takeApplications)
ANSWER(GS_Friends_ApplyPass_Ack, addFriend)
ANSWER(GS_Friends_ApplyPassAll_Ack, takeApplications, takeFriends)
ANSWER(GS_Friends_ApplyRefuse_Ack, dropApplication)
ANSWER(GS_Friends_ApplyRefuseAll_Ack, takeApplications)

ANSWER(GS_Friends_ActionAll_Ack, store<FriendsInfo>, takeFriends, applyDelta)
ANSWER(GS_Friends_ActionGive_Ack, updateFriend)
ANSWER(GS_Friends_ActionGain_Ack, store<FriendsInfo>, updateFriend, applyDelta)

ANSWER(GS_Friends_FightPreview_Ack, takeEnemies, showLineUp)
ANSWER(GS_Friends_FightStart_Ack, startFight(COMBAT_TYPE_FRIEND))
ANSWER(GS_Friends_FightResult_Ack, takeFightResult)

void applyAsFriend(Button& add, std::int64_t roleId) {
    // Refusing comes before any change, so with a full list the button stays usable and no id is
    // noted.
    if (refuse(kFriendHandler.isFull(), "好友列表已满")) return;
    add.setEnabled(false);
    // The id is noted at once, without waiting for the answer, so that a recommendation row
    // refilled in the meantime can keep its button disabled.
    kFriendHandler.addFreindsList.insert(roleId);
    send(GS_Friends_Apply_Req{.PlayerId = roleId});
}

}  // namespace kx
