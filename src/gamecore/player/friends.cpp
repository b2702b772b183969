/*
 * Answers questions about friends, applications and friend bosses, computing the results anew from
 * the records the server last sent. A record that has not arrived reads as empty, so its list has
 * no entries and its counters are zero. The red point joins the gift and application checks behind
 * the feature's lock, while the boss lookups return copies that stay valid when a record is
 * replaced.
 */
#include "gamecore/player/friends.h"

#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/vip.h"

#include <algorithm>

namespace kx {
namespace {

const RedPoint kFriends(ERedPointType::Friend, [] { return kFriendHandler.hasRedPoint(); });

}  // namespace

bool kxFriendHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Friends) && (hasFriendsAction() || hasFriendsApply());
}

// ---- Friends ----

bool kxFriendHandler::isFriendByRoleId(std::int64_t roleId) const {
    return std::ranges::any_of(*gameDataOrEmpty<FriendsList>(),
                               [=](const FriendsDetail& one) { return one.RoleBaseInfo.RoleId == roleId; });
}

bool kxFriendHandler::isFull() const { return std::ssize(*gameDataOrEmpty<FriendsList>()) >= MAX_FRIENTS_NUM; }

std::vector<FriendsDetail> kxFriendHandler::friends() const {
    std::vector<FriendsDetail> friends = *gameDataOrEmpty<FriendsList>();
    // Descending pairs put online friends before offline ones, and among the offline the latest
    // login first. Online friends share the key 0, so the stable sort leaves them in the order of
    // the record.
    std::ranges::stable_sort(friends, std::greater(), [](const FriendsDetail& one) {
        bool online = one.RoleStateInfo.State == ERoleState::Online;
        return std::pair(online, online ? 0 : one.RoleStateInfo.LoginTm);
    });
    return friends;
}

bool kxFriendHandler::hasFriendsAction() const {
    return gameDataOrEmpty<FriendsInfo>()->GainCount < MAX_FRIENTS_ACTION &&
           std::ranges::any_of(
               *gameDataOrEmpty<FriendsList>(),
               [](const FriendsDetail& one) {
                   return one.ActionMe == FriendGift::Waiting || one.ActionHim == ECommonState::NO;
               });
}

bool kxFriendHandler::hasFriendsApply() const {
    // isFull() reads a list that has not arrived as empty and would report room, so the list's
    // arrival is checked first.
    return !gameDataOrEmpty<FriendApplicationList>()->empty() && gameData<FriendsList>() && !isFull();
}

// ---- Bosses ----

AttemptOffer FriendBossCombat::more(int vip) const {
    return {.bought = BuyCombat, .most = kxVipTable.allowed(vip, &Vip::friendBossBuy)};
}

bool kxFriendHandler::haveFriendBoss() const {
    auto list = gameDataOrEmpty<FriendBossList>();
    return std::ranges::any_of(*list, [now = kTimeHandler.getServerTime()](const FriendBossEntry& entry) {
        // A boss still counts at the exact moment of EndTm.
        return entry.BossInfo.EndTm >= now;
    });
}

std::optional<FriendBossEntry> kxFriendHandler::findBoss(std::int64_t bid) const {
    auto list = gameDataOrEmpty<FriendBossList>();
    for (const FriendBossEntry& entry : *list)
        if (entry.BossInfo.Bid == bid) return entry;
    return {};
}

FriendBossCombat kxFriendHandler::getFriendBossCombatDetailByID(std::int64_t bid) const {
    auto today = gameDataOrEmpty<FriendBossSelfInfo>();
    for (const FriendBossCombat& combat : today->CombatList)
        if (combat.Bid == bid) return combat;
    // Without an entry for this boss, the full VIP allowance is returned with zero attacks and
    // purchases.
    return {.Bid = bid, .DailyCount = kxVipTable.allowed(g_Self.getVipLevel(), &Vip::friendBoss)};
}

}  // namespace kx
