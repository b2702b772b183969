/*
 * Takes care of the player's friends and guild, each only once its function is open. Most requests
 * are sent without a look at the answer, so one that is refused just has no effect and the next
 * follows. Fights with bosses take their targets from lists or previews asked for right before.
 */
#include "gamecore/constants.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/tables/legion.h"
#include "habits.h"
#include "network/msg_friends.h"
#include "network/msg_legion.h"

namespace kx::month {

namespace {

// Duels with the strongest friend. The weakest makes room for another.
void duel(Player& player) {
    auto friends = player.askFor<std::vector<FriendsDetail>>("FriendsList", GS_Friends_List_Req{});
    // Sorts by rising fight value, so the weakest friend is at the front and the strongest at the
    // back.
    std::ranges::sort(friends, {}, [](const FriendsDetail& one) { return one.RoleBaseInfo.FV; });
    // Deletes on the server only. The local list keeps the entry, which does not matter as the
    // opponent comes from the other end.
    if (friends.size() == MAX_FRIENTS_NUM) player.ask(GS_Friends_Delete_Req{friends.front().RoleBaseInfo.RoleId});
    if (friends.empty()) return;
    std::int64_t id = friends.back().RoleBaseInfo.RoleId;
    player.fight("duel", COMBAT_TYPE_FRIEND, GS_Friends_FightStart_Req{id}, GS_Friends_FightResult_Req{id});
}

void tendFriends(Player& player) {
    for (const auto& other : player.askFor<std::vector<FriendCandidate>>("RecommendList", GS_Friends_Recommend_Req{}))
        player.ask(GS_Friends_Apply_Req{other.RoleBaseInfo.RoleId});
    player.ask(GS_Friends_ActionAll_Req{});
    duel(player);
    for (const auto& [finder, boss] :
         player.askFor<std::vector<FriendBossEntry>>("BossList", GS_FriendsBoss_Data_Req{})) {
        player.fight("friends' boss", COMBAT_TYPE_FRIENDBOSS, GS_FriendsBoss_FightStart_Req{boss.Bid},
                     GS_FriendsBoss_FightResult_Req{boss.Bid});
        // Follows whatever the outcome of the fight was.
        player.repeat(GS_FriendsBoss_SaoDang_Req{boss.Bid});
    }
}

void serveGuild(Player& player) {
    player.ask(GS_Legion_JoinQuick_Req{});
    player.ask(GS_LegionAux_Donate_Req{EMoneyType::Gold});
    // Dinners are numbered from 1, so a list of three leads to requests for 1, 2 and 3.
    for (int dinner = 1; dinner <= std::ssize(player.read<LegionInfo>().DinnerList); ++dinner)
        player.ask(GS_LegionAux_Dinner_Req{dinner});
    // The end is only asked for if the start was accepted.
    if (player.read<LegionInfo>().RollingInfo.RollingCount == 0 && player.ask(GS_LegionAux_Rolling_Req{}))
        player.ask(GS_LegionAux_RollingEnd_Req{});
    // The preview is asked for anew before each fight. Its stage 0 is the only thing that ends
    // this loop, as the result of the fight is not looked at.
    while (int stage = player.askFor<int>("BossId", GS_LegionBoss_FightPreview_Req{}))
        player.fight("guild boss", COMBAT_TYPE_LEGIONBOSS, GS_LegionBoss_FightStart_Req{},
                     GS_LegionBoss_FightResult_Req{stage});
    // Asks for every stage in the table, without checking which have been beaten.
    for (int stage = 1; stage <= kxLegionBossTable.size(); ++stage) player.ask(GS_LegionBoss_PassAward_Req{stage});
}

}  // namespace

void playFriendsAndGuild(Player& player) {
    if (player.hasOpened(EFuncType::Friends)) tendFriends(player);
    if (player.hasOpened(EFuncType::Legion)) serveGuild(player);
}

}  // namespace kx::month
