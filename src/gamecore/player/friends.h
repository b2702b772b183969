#pragma once
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

#include <set>

namespace kx {

struct FriendsInfo {
    static constexpr GameEvent event = Event_FriendsReferesh;
    int GainCount = 0, DelCount = 0;  // gifts collected and friends dropped today
};
RECORD(FriendsInfo, GainCount, DelCount)

enum class FriendGift { None, Waiting, Collected, OverLimit };  // OverLimit: not collectable today

struct FriendsDetail {
    kx::RoleBaseInfo RoleBaseInfo;
    kx::RoleStateInfo RoleStateInfo;
    FriendGift ActionMe{};     // the friend's gift to the player
    ECommonState ActionHim{};  // whether the player has sent this friend a gift today
};
RECORD(FriendsDetail, RoleBaseInfo, RoleStateInfo, ActionMe, ActionHim)
struct FriendsList : std::vector<FriendsDetail> {
    static constexpr GameEvent event = Event_FriendsReferesh;
};

struct FriendApplication {
    kx::RoleBaseInfo RoleBaseInfo;
    double ApplyTm = 0;
};
RECORD(FriendApplication, RoleBaseInfo, ApplyTm)
struct FriendApplicationList : std::vector<FriendApplication> {
    static constexpr GameEvent event = Event_FriendApply;
};

// A recommended player or a search result.
struct FriendCandidate {
    kx::RoleBaseInfo RoleBaseInfo;
    kx::RoleStateInfo RoleStateInfo;
};
RECORD(FriendCandidate, RoleBaseInfo, RoleStateInfo)
struct FriendRecommendList : std::vector<FriendCandidate> {
    static constexpr GameEvent event = Event_FriendRecommend;
};
struct FriendSearchList : std::vector<FriendCandidate> {
    static constexpr GameEvent event = Event_FriendSearch;
};

// ---- Friend bosses: found by one player and fought together with friends ----

struct FriendBossInfo {
    std::int64_t Bid = 0;  // the boss's id in requests
    int BossId = 0;        // its row in the hero table
    int BossType = 0, BossLevel = 0;
    std::int64_t BossHurt = 0, TargetHurt = 0;  // damage taken so far; damage needed to beat it
    double EndTm = 0;                           // when it leaves
    ECommonState PassState{};                   // whether it is beaten

    bool isElite() const { return BossType == static_cast<int>(EDiffType::Elite); }
};
RECORD(FriendBossInfo, Bid, BossId, BossType, BossLevel, BossHurt, TargetHurt, EndTm, PassState)

struct FriendBossEntry {
    kx::RoleBaseInfo RoleBaseInfo;  // the finder
    FriendBossInfo BossInfo;
};
RECORD(FriendBossEntry, RoleBaseInfo, BossInfo)
struct FriendBossList : std::vector<FriendBossEntry> {
    static constexpr GameEvent event = Event_Update_FriendBoss;
};

struct FriendBossCombat {  // the player's attacks on one boss
    std::int64_t Bid = 0;
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;

    AttemptOffer more(int vip) const;
};
RECORD(FriendBossCombat, Bid, DailyCount, CombatCount, BuyCombat)

struct FriendBossSelfInfo {
    static constexpr GameEvent event = Event_Update_FriendBoss;
    int CombatCount = 0, DailyCount = 0;  // today, on all bosses
    std::vector<FriendBossCombat> CombatList;
};
RECORD(FriendBossSelfInfo, CombatCount, DailyCount, CombatList)

// Answers queries on the player's friends and applications, and holds the friend bosses.
class kxFriendHandler {
public:
    bool hasRedPoint() const;

    bool isFriendByRoleId(std::int64_t roleId) const;
    bool isFull() const;
    std::vector<FriendsDetail> friends() const;  // those online first, then by last login
    bool hasFriendsAction() const;               // a gift can be given or collected
    bool hasFriendsApply() const;

    bool bInAddFriendsList(std::int64_t roleId) const { return addFreindsList.contains(roleId); }
    std::set<std::int64_t> addFreindsList;  // players asked since the login

    // ---- Bosses ----
    bool haveFriendBoss() const;
    std::optional<FriendBossEntry> findBoss(std::int64_t bid) const;
    FriendBossCombat getFriendBossCombatDetailByID(std::int64_t bid) const;  // before any attack: the VIP limit

    std::optional<FriendBossInfo> curBossInfo;  // the boss being viewed or fought
    bool haveNewFriendBoss = false;             // a friend has found one that the player has not seen
};
inline Member<kxFriendHandler> kFriendHandler;

}  // namespace kx
