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

auto isRole(std::int64_t roleId) {
    return [roleId](const auto& entry) { return entry.RoleBaseInfo.RoleId == roleId; };
}

const RedPoint kFriends(ERedPointType::Friend, [] { return kFriendHandler.hasRedPoint(); });

}  // namespace

bool kxFriendHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Friends) && (hasFriendsAction() || hasFriendsApply());
}

// ---- Friends ----

bool kxFriendHandler::isFriendByRoleId(std::int64_t roleId) const {
    return friendsDetailList && std::ranges::any_of(*friendsDetailList, isRole(roleId));
}

bool kxFriendHandler::isFull() const { return friendsDetailList && std::ssize(*friendsDetailList) >= MAX_FRIENTS_NUM; }

bool kxFriendHandler::hasFriendsAction() const {
    auto info = gameData<FriendsInfo>();
    if (!friendsDetailList || (info && info->GainCount >= MAX_FRIENTS_ACTION)) return false;
    return std::ranges::any_of(*friendsDetailList, [](const FriendsDetail& one) {
        return one.ActionMe == FriendGift::Waiting || one.ActionHim == ECommonState::NO;
    });
}

void kxFriendHandler::updateOneFriendDetail(const FriendsDetail& detail) {
    if (friendsDetailList) std::ranges::replace_if(*friendsDetailList, isRole(detail.RoleBaseInfo.RoleId), detail);
}

void kxFriendHandler::insertFriendsDetail(const FriendsDetail& detail) {
    if (!friendsDetailList) friendsDetailList.emplace();
    if (!isFriendByRoleId(detail.RoleBaseInfo.RoleId)) friendsDetailList->push_back(detail);
    delFriendsApplyListById(detail.RoleBaseInfo.RoleId);
}

void kxFriendHandler::deleteFriendDetailById(std::int64_t roleId) {
    if (friendsDetailList && std::erase_if(*friendsDetailList, isRole(roleId))) addFreindsList.erase(roleId);
}

void kxFriendHandler::sortFriendList(std::vector<FriendsDetail>& friends) {
    std::ranges::stable_sort(friends, std::greater(), [](const FriendsDetail& one) {
        bool online = one.RoleStateInfo.State == ERoleState::Online;
        return std::pair(online, online ? 0 : one.RoleStateInfo.LoginTm);
    });
}

bool kxFriendHandler::hasFriendsApply() const {
    return applyList && !applyList->empty() && friendsDetailList && !isFull();
}

void kxFriendHandler::delFriendsApplyListById(std::int64_t roleId) {
    if (applyList && std::erase_if(*applyList, isRole(roleId))) sendEvent(Event_FriendApply);
}

// ---- Bosses ----

bool kxFriendHandler::haveFriendBoss() const {
    auto list = gameDataOrEmpty<FriendBossList>();
    return std::ranges::any_of(*list, [now = kTimeHandler.getServerTime()](const FriendBossEntry& entry) {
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
    const Vip* vip = kxVipTable.getRecord(g_Self.getVipLevel());
    return {.Bid = bid, .DailyCount = vip ? vip->friendBoss : 0};
}

}  // namespace kx
