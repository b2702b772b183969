#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/member.h"

namespace kx {

struct LegionMemberHeroes : std::vector<HeroBaseInfo> {  // the line-up of the member being viewed
    static constexpr GameEvent event = Event_LegionMemberFormationAck;
};

// Answers queries on the guild's records, such as the player's office, and supplies the guild's red points.
class kxLegionHandler {
public:
    LegionInfo legionInfo() const;  // empty until the server has sent it
    bool isJoinedLegion() const;
    std::string getLegionName() const;
    int getMyLegionLevel() const;  // 0 without a guild, and until its detail has come
    ELegionOfficial getOfficeById(std::int64_t roleId) const;
    ELegionOfficial getSelfOffice() const;
    bool isOfficer() const { return getSelfOffice() != ELegionOfficial::Member; }
    void playerKnown();
    void leaveLegion();  // forgets the guild
    void wasRemoved();   // the same, and tells the player, unless he has left by himself

    std::vector<LegionMember> members() const;            // by office, then by contribution
    std::vector<LegionBaseInfo> recommendations() const;  // the most active guild first
    bool isApplied(std::int64_t legionId) const;
    // Of the guild whose card has come last.
    std::pair<std::optional<RoleBaseInfo>, std::string> getLegionLeaderAndSign() const;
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

    int BossId = -1;             // the stage of the next boss fight, from its preview
    std::vector<int> PaidBuffs;  // for that fight, as the last one was paid but has no result

private:
    bool isOpen(ElegionFuncType) const;
};
inline Member<kxLegionHandler> kLegionHandler;

inline constexpr ElegionFuncType kLegionDonation{6};  // a building without a row in the unlock table

}  // namespace kx
