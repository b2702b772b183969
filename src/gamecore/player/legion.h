#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/member.h"

namespace kx {

// The player's guild, the player's office in it, and the guild's red points.
class kxLegionHandler {
public:
    LegionInfo legionInfo() const;  // empty until the server has sent it
    bool isJoinedLegion() const;
    std::string getLegionName() const;
    int getMyLegionLevel() const;  // 0 without a guild, and until its detail has come
    ELegionOfficial getOfficeById(std::int64_t roleId) const;
    ELegionOfficial getSelfOffice() const;
    bool isOfficer() const { return getSelfOffice() != ELegionOfficial::Member; }

    // Each takes a field of an answer and posts its event; an absent field changes nothing. What other
    // players have written is made safe to show here.
    void updateLegionDetail(JsonView);
    void updateLegionBaseInfo(JsonView);
    void updateLegionSetInfo(JsonView);
    void updateLegionBossInfo(JsonView);  // posts nothing
    void updateRecommendList(JsonView);
    void updateSearchList(JsonView);  // posts nothing without results
    void updateLegionTipsInfo(JsonView);
    void updateMemberList(JsonView);
    void updateMemberTipsInfo(JsonView);
    void updateLogList(JsonView);
    void updateApplyList(JsonView);
    void deleteMemberList(std::int64_t roleId);
    void deleteApplyList(std::int64_t roleId);
    void leaveLegion();  // forgets the guild, and its windows close

    bool isApplied(std::int64_t legionId) const { return std::ranges::count(appliedIdList, legionId) > 0; }
    std::pair<const RoleBaseInfo*, std::string> getLegionLeaderAndSign() const;  // of `legionTipsInfo`
    std::optional<LegionBlessing> getLegionBless(int buffId) const;
    bool getLegionBossAward(int stage) const;  // it has been claimed
    bool isInTasking(int heroId) const;
    std::vector<std::shared_ptr<const HeldHero>> getTaskHeroList(ECountryType) const;  // idle heroes, best first

    bool hasBossFight() const;
    bool hasBossAward() const;
    bool hasOpenParty() const;  // a banquet is running and unclaimed
    bool hasNotifyRolling() const;
    bool hasNotifyParty() const;
    bool hasNotifyTask() const;
    bool hasRedPointRolling() const { return hasNotifyRolling(); }
    bool hasRedPointParty() const { return hasNotifyParty(); }
    bool hasRedPointTask() const { return hasNotifyTask(); }
    bool hasRedPointDonate() const;
    bool hasRedPointBoss() const { return hasBossFight() || hasBossAward(); }
    bool hasRedLegionHall() const;
    bool hasRedPoint() const;

    std::optional<LegionDetail> legionDetail;
    std::vector<LegionMember> memberList;
    std::vector<LegionApplicant> applyList;
    std::vector<LegionLogEntry> logList;
    std::vector<HeroBaseInfo> memberTipsInfo;  // the line-up of the member being viewed

    std::vector<LegionBaseInfo> recommendList, searchList;
    std::optional<LegionTipsInfo> legionTipsInfo;
    std::vector<std::int64_t> appliedIdList;
    std::int64_t lastAppliedId = 0;  // the answer to an application does not name the guild

    int BossId = -1;                            // the stage of the next boss fight, from its preview
    bool bopenLegionWnd = false;                // the next data answer opens the home window
    bool firstOpenLegion = false;               // the home window has shown the notice
    std::optional<ElegionFuncType> legionType;  // the building that the home window opens when it is next shown

private:
    bool isOpen(ElegionFuncType) const;
};
inline Member<kxLegionHandler> kLegionHandler;

inline constexpr ElegionFuncType kLegionDonation{6};  // a building without a row in the unlock table

}  // namespace kx
