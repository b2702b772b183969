/*
 * Puts the friends windows and the friend boss windows in the gallery, filled with players from
 * people.h. For the friend lists the window opens first and the server's answer is delivered to it
 * afterwards; boss records are placed before their windows open. The values depend on the index of
 * the entry, so one list shows many states at once, and a count of 0 gives the empty versions.
 */
#include "../gallery.h"
#include "gamecore/constants.h"
#include "gamecore/player/chat.h"
#include "gamelogic/friends/openers.h"
#include "people.h"

namespace kx {
namespace {
using namespace people;

// The first two are online. For the others the last login recedes with the square of the index, so
// a short list covers hours to days: i = 3 gives 22,500 seconds, a little over six hours.
RoleStateInfo stateOf(int i) { return {i < 2 ? ERoleState::Online : ERoleState(), now() - 2500.0 * i * i}; }

// The element type comes from make(0) inside decltype, which is not evaluated, so make really runs
// count times and a count of 0 gives an empty list of the right type.
template<class Make> auto listOf(int count, Make make) {
    std::vector<decltype(make(0))> list;
    for (int i = 0; i < count; ++i) list.push_back(make(i));
    return list;
}

// The gift states run through four values and the common state alternates, so eight neighbouring
// rows hold no more combinations than the first four.
void showFriends(int count) {
    showFriendWnd(FriendTab::Friends);
    deliverAnswer(MSG_ID::GS_Friends_List_Ack, "FriendsList", listOf(count, [](int i) {
                      return FriendsDetail{person(i), stateOf(i), FriendGift((i + 1) % 4), ECommonState(i % 2)};
                  }));
}

void showApplications(int count) {
    showFriendWnd(FriendTab::Applications);
    deliverAnswer(MSG_ID::GS_Friends_ApplyList_Ack, "ApplyList",
                  listOf(count, [](int i) { return FriendApplication{person(i), stateOf(i).LoginTm}; }));
}

// Blocked players are kept in the shared chat handler, so those already there are removed first;
// otherwise the empty exhibit could show them.
void showBlocked(int count) {
    for (const BlockRecord& record : kChatHandler.blockedHere()) kChatHandler.delShielding(record.roleId);
    for (int i = 0; i < count; ++i) kChatHandler.block(person(100 + i));
    showFriendWnd(FriendTab::Blocked);
    g_WsMsgHandler.start();  // no server will answer
}

// The first boss belongs to the player and the others to friends. The types alternate between 1
// and 2, and the third boss alone is beaten, its 86,400 * 2 matching the full 172,800.
void setFriendBosses(int count) {
    story::have(FriendBossSelfInfo{4, 15, {{2, 3, 1, 0}, {3, 5, 5, 2}}});
    story::have(FriendBossList{listOf(count, [](int i) {
        FriendBossInfo boss{
            i + 1, 4017, 1 + i % 2, 36 + i, 86'400 * i, 172'800, now() + 420 + 300 * i, ECommonState(i == 2)};
        return FriendBossEntry{i ? person(i) : self(), boss};
    })});
}

// Three bosses are set up, so which must be 0 to 2; at() throws beyond that. Index 1 has the elite
// type.
void showBoss(std::size_t which) {
    setFriendBosses(3);
    showFriendBossWnd(gameData<FriendBossList>()->at(which).BossInfo);
}

// The scores fall with the rank: 96,400, then 48,200 for the second place, which is the player's
// own.
void showRanking(int count) {
    showFriendBossRankWnd(listOf(count, [](int i) {
        return RankEntry{i == 1 ? self() : person(i), {i + 1, 96'400 / (i + 1), now() - 61 * i}};
    }));
}

const Exhibit kExhibits[] = {
    {"friends_list", [] { showFriends(MAX_FRIENTS_NUM); }},
    {"friends_list_empty", [] { showFriends(0); }},
    {"friends_find",
     [] {
         showFriendWnd(FriendTab::Find);
         // person(1) is also the second of the eight candidates delivered next, so the list
         // includes one who is already in addFreindsList.
         kFriendHandler.addFreindsList = {person(1).RoleId};
         deliverAnswer(MSG_ID::GS_Friends_Recommend_Ack, "RecommendList",
                       listOf(8, [](int i) { return FriendCandidate{person(i), stateOf(i)}; }));
     }},
    {"friends_find_empty",
     [] {
         showFriendWnd(FriendTab::Find);
         answer(MSG_ID::GS_Friends_Search_Ack, R"({"SearchList":[]})");
     }},
    {"friends_applications", [] { showApplications(30); }},
    {"friends_applications_empty", [] { showApplications(0); }},
    {"friends_blocked", [] { showBlocked(6); }},
    {"friends_blocked_empty", [] { showBlocked(0); }},
    {"friends_boss_list",
     [] {
         // One boss for each friend of a full list and one for the player.
         setFriendBosses(MAX_FRIENTS_NUM + 1);
         showFriendBossListWnd();
     }},
    {"friends_boss_list_empty",
     [] {
         setFriendBosses(0);
         showFriendBossListWnd();
     }},
    {"friends_boss", [] { showBoss(0); }},
    {"friends_boss_elite", [] { showBoss(1); }},
    {"friends_boss_sweep", [] { showFriendBossSweepWnd(1); }},
    {"friends_boss_rank", [] { showRanking(MAX_FRIENTS_NUM + 1); }},
    {"friends_boss_rank_empty", [] { showRanking(0); }},
};

}  // namespace
}  // namespace kx
