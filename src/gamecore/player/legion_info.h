#pragma once
#include "gamebase/text_util.h"
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/role_info.h"

// The guild records. All times are server times.
namespace kx {

// ---- The player's own part ----

struct LegionBossAttempts {
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;
    std::vector<int> PassAward;  // the stages whose award is claimed

    AttemptOffer more() const;
};
RECORD(LegionBossAttempts, DailyCount, CombatCount, BuyCombat, PassAward)

inline constexpr int kReelHead = 7;  // the symbol that wins; the others are 1 to 6, and 0 shows while no draw is open

struct LegionRolling {
    int RollingCount = 0;      // spins of today
    ECommonState OpenState{};  // NO: no draw is open
    std::array<int, 5> RollingState{};
};
RECORD(LegionRolling, RollingCount, OpenState, RollingState)

struct LegionDinner {
    double StartTm = 0, EndTm = 0;
    ECommonState State{};  // END: claimed
};
RECORD(LegionDinner, StartTm, EndTm, State)

struct LegionBlessing {
    int BuffId = 0, Level = 0;
    std::vector<double> Params;  // fill the description of the buff
    double EndTm = 0;
};
RECORD(LegionBlessing, BuffId, Level, Params, EndTm)

struct LegionTask {
    std::vector<int> HeroIds;
    double EndTm = 0;
};
RECORD(LegionTask, HeroIds, EndTm)

struct LegionTasks {
    std::vector<LegionTask> TaskList;
};
RECORD(LegionTasks, TaskList)

struct LegionInfo {
    static constexpr GameEvent event = Event_LegionDetailAck;
    std::int64_t LegionId = 0;  // 0: not in a guild
    double JoinTm = 0;          // earliest time to join another guild
    int Donate = 0;             // donations of today
    LegionBossAttempts BossInfo;
    LegionRolling RollingInfo;
    std::vector<LegionDinner> DinnerList;
    std::vector<LegionBlessing> BlessList;
    LegionTasks TaskInfo;
};
RECORD(LegionInfo, LegionId, JoinTm, Donate, BossInfo, RollingInfo, DinnerList, BlessList, TaskInfo)

// ---- A guild ----

// Also its entry in lists of guilds.
struct LegionBaseInfo {
    std::int64_t LegionId = 0;
    std::string LegionName;
    int Level = 0, Icon = 0, MemberCount = 0, MemberMax = 0;
    std::int64_t Active = 0;  // of this week
    int JoinLvl = 0;
    int Confirm = 0;  // 1: applications wait for approval
};
RECORD(LegionBaseInfo, LegionId, LegionName, Level, Icon, MemberCount, MemberMax, Active, JoinLvl, Confirm)

struct LegionSetInfo {
    std::int64_t LeaderId = 0;
    std::vector<std::int64_t> Adviser;
    std::int64_t LegionExp = 0;
    int DonateCount = 0, KickCount = 0;  // of today
    double LeaderChangeCD = 0;           // earliest time to hand over the leadership
    std::string LegionSign;              // the notice
};
RECORD(LegionSetInfo, LeaderId, Adviser, LegionExp, DonateCount, KickCount, LeaderChangeCD, LegionSign)

struct LegionBossInfo {
    int BossId = 1;
    ECommonState PassState{};
    std::int64_t HurtCount = 0;  // by all members, on this stage
    double EndTm = 0;

    int passedStages() const { return PassState == ECommonState::YES ? BossId : std::max(BossId, 1) - 1; }
};
RECORD(LegionBossInfo, BossId, PassState, HurtCount, EndTm)

struct LegionDetail {  // the player's guild
    static constexpr GameEvent event = Event_LegionDetailAck;
    static constexpr bool kLasts = true;  // It tells that he was a member.
    kx::LegionBaseInfo LegionBaseInfo;
    kx::LegionSetInfo LegionSetInfo;
    kx::LegionBossInfo LegionBossInfo;
};
RECORD(LegionDetail, LegionBaseInfo, LegionSetInfo, LegionBossInfo)

// A guild as outsiders see it.
struct LegionTipsInfo {
    static constexpr GameEvent event = Event_LegionTipsInfoAck;
    kx::LegionBaseInfo LegionBaseInfo;
    kx::LegionSetInfo LegionSetInfo;
    std::vector<RoleBaseInfo> MemberList;
};
RECORD(LegionTipsInfo, LegionBaseInfo, LegionSetInfo, MemberList)

struct LegionMember {
    kx::RoleBaseInfo RoleBaseInfo;
    std::int64_t Active = 0;  // the member's contribution
    std::optional<kx::RoleStateInfo> RoleStateInfo;
};
RECORD(LegionMember, RoleBaseInfo, Active, RoleStateInfo)
struct LegionMemberList : std::vector<LegionMember> {
    static constexpr GameEvent event = Event_LegionMemberAck;
};

struct LegionApplicant {
    kx::RoleBaseInfo RoleBaseInfo;
    double ApplyTm = 0;
};
RECORD(LegionApplicant, RoleBaseInfo, ApplyTm)
struct LegionApplicantList : std::vector<LegionApplicant> {
    static constexpr GameEvent event = Event_LegionApplyListAck;
};

struct LegionLogEntry {
    double LogTm = 0;
    kxUtil::ServerText Content;  // its label is the key of a log template
};
RECORD(LegionLogEntry, LogTm, Content)
struct LegionLogList : std::vector<LegionLogEntry> {
    static constexpr GameEvent event = Event_LegionLogAck;
};

// Guilds to join
struct LegionRecommendList : std::vector<LegionBaseInfo> {
    static constexpr GameEvent event = Event_LegionRecommendAck;
};
struct LegionSearchList : std::vector<LegionBaseInfo> {
    static constexpr GameEvent event = Event_LegionSearchAck;
};
struct LegionsApplied : std::vector<std::int64_t> {  // the ids of the guilds that the player has applied to
    static constexpr GameEvent event = Event_LegionApplyAck;
    static constexpr bool kLasts = true;  // The server does not tell which applications still wait.
};

// Makes what other players have written safe to show.
void makeSafe(LegionBaseInfo&);
void makeSafe(LegionSetInfo&);
inline void makeSafe(LegionBossInfo&) {}
void makeSafe(LegionDetail&);
void makeSafe(LegionTipsInfo&);
void makeSafe(LegionMember&);
void makeSafe(LegionApplicant&);
void makeSafe(LegionLogEntry&);
template<class T> void makeSafe(std::vector<T>& list) {
    for (T& entry : list) makeSafe(entry);
}

// ---- Rules that the client and the local server share ----

ELegionOfficial officeIn(const LegionSetInfo&, std::int64_t roleId);
int freeSpins(ELegionOfficial);
std::vector<Award> reelAwards(const LegionRolling&);  // by the number of heads

}  // namespace kx
