#include "gamecore/player/friends.h"
#include "network/msg_friends.h"
#include "habits.h"

namespace kx::month {

namespace {

void tendFriends(Player& player) {
    for (const auto& other : player.askFor<std::vector<FriendCandidate>>("RecommendList", GS_Friends_Recommend_Req{}))
        player.ask(GS_Friends_Apply_Req{other.RoleBaseInfo.RoleId});
    player.ask(GS_Friends_ActionAll_Req{});
    if (auto friends = player.askFor<std::vector<FriendsDetail>>("FriendsList", GS_Friends_List_Req{});
        !friends.empty()) {
        std::int64_t id = friends.front().RoleBaseInfo.RoleId;
        player.fight("duel", COMBAT_TYPE_FRIEND, GS_Friends_FightStart_Req{id}, GS_Friends_FightResult_Req{id});
    }
    for (const auto& [finder, boss] :
         player.askFor<std::vector<FriendBossEntry>>("BossList", GS_FriendsBoss_Data_Req{})) {
        player.fight("friends' boss", COMBAT_TYPE_FRIENDBOSS, GS_FriendsBoss_FightStart_Req{boss.Bid},
                     GS_FriendsBoss_FightResult_Req{boss.Bid});
        player.repeat(GS_FriendsBoss_SaoDang_Req{boss.Bid});
    }
}

}  // namespace

void keepCompany(Player& player) {
    if (player.hasOpened(EFuncType::Friends)) tendFriends(player);
}

}  // namespace kx::month
