#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

#include <set>

namespace kx {

struct FriendsInfo {
    int GainCount = 0, DelCount = 0;  // gifts collected and friends dropped today
};
RECORD(FriendsInfo, GainCount, DelCount)

enum class FriendGift { None, Waiting, Collected, OverLimit };  // the last one waits, but cannot be collected today

struct FriendsDetail {
    kx::RoleBaseInfo RoleBaseInfo;
    kx::RoleStateInfo RoleStateInfo;
    FriendGift ActionMe{};     // his gift to the player
    ECommonState ActionHim{};  // whether the player has given him one today
};
RECORD(FriendsDetail, RoleBaseInfo, RoleStateInfo, ActionMe, ActionHim)

struct FriendApplication {
    kx::RoleBaseInfo RoleBaseInfo;
    double ApplyTm = 0;
};
RECORD(FriendApplication, RoleBaseInfo, ApplyTm)

struct FriendCandidate {  // whom the server proposes, or a search has found
    kx::RoleBaseInfo RoleBaseInfo;
    kx::RoleStateInfo RoleStateInfo;
};
RECORD(FriendCandidate, RoleBaseInfo, RoleStateInfo)

// ---- A boss whom one player has found, and whom he and his friends beat together ----

struct FriendBossInfo {
    std::int64_t Bid = 0;  // names him in requests
    int BossId = 0;        // his row in the hero table
    int BossType = 0, BossLevel = 0;
    std::int64_t BossHurt = 0, TargetHurt = 0;  // the damage he has taken so far, and that which beats him
    double EndTm = 0;                           // when he leaves
    ECommonState PassState{};                   // whether he is beaten

    bool isElite() const { return BossType == static_cast<int>(EDiffType::Elite); }
};
RECORD(FriendBossInfo, Bid, BossId, BossType, BossLevel, BossHurt, TargetHurt, EndTm, PassState)

struct FriendBossEntry {
    kx::RoleBaseInfo RoleBaseInfo;  // who has found him
    FriendBossInfo BossInfo;
};
RECORD(FriendBossEntry, RoleBaseInfo, BossInfo)

struct FriendBossCombat {  // the player's attacks on one boss
    std::int64_t Bid = 0;
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;
};
RECORD(FriendBossCombat, Bid, DailyCount, CombatCount, BuyCombat)

struct FriendBossSelfInfo {
    int CombatCount = 0, DailyCount = 0;  // today, on all bosses
    std::vector<FriendBossCombat> CombatList;
};
RECORD(FriendBossSelfInfo, CombatCount, DailyCount, CombatList)

// What the player knows of his friends and their bosses. A list is absent until the server has told it.
class kxFriendHandler {
public:
    bool hasRedPoint() const;

    // ---- Friends ----
    bool isFriendByRoleId(std::int64_t roleId) const;
    bool isFull() const;
    bool hasFriendsAction() const;  // a gift can be given or collected
    void updateOneFriendDetail(const FriendsDetail&);
    void insertFriendsDetail(const FriendsDetail&);  // his application is dropped
    void deleteFriendDetailById(std::int64_t roleId);
    static void sortFriendList(std::vector<FriendsDetail>&);  // who is online first, then by the last login

    std::optional<std::vector<FriendsDetail>> friendsDetailList;

    // ---- Those who might become friends ----
    bool hasFriendsApply() const;
    void delFriendsApplyListById(std::int64_t roleId);
    bool bInAddFriendsList(std::int64_t roleId) const { return addFreindsList.contains(roleId); }

    std::optional<std::vector<FriendApplication>> applyList;
    std::optional<std::vector<FriendCandidate>> recommendList, searchList;
    std::set<std::int64_t> addFreindsList;  // whom the player has asked since the login

    // ---- Bosses. What is no record or list changes nothing. ----
    bool haveFriendBoss() const;
    const FriendBossEntry* findBoss(std::int64_t bid) const;
    FriendBossCombat getFriendBossCombatDetailByID(std::int64_t bid) const;  // without an attack: what VIP allows
    void updateFriendNewBoss(JsonView list);
    void updateFriendBossList(JsonView list);
    void updateFriendBossSelfInfo(JsonView record);
    void updateFriendBossInfo(JsonView record);

    std::vector<FriendBossEntry> friendBossList;
    std::optional<FriendBossSelfInfo> bossSelfInfo;
    std::optional<FriendBossEntry> newBoss;     // the last one that a list has brought
    std::optional<FriendBossInfo> curBossInfo;  // whom he looks at or fights
    bool haveNewFriendBoss = false;
};
inline Member<kxFriendHandler> kFriendHandler;

}  // namespace kx
