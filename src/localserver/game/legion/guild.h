#pragma once
#include "gamecore/player/legion_info.h"
#include "gamecore/tables/legion.h"
#include "localserver/serve.h"

namespace kx {

inline constexpr EErrorCode kLegionFull{33001}, kAlreadyInLegion{33003}, kNotInLegion{33005}, kNoSuchLegion{33007},
    kLegionNameTaken{33009}, kOfficeTooLow{33011}, kLegionCooldown{33013}, kBelowJoinLevel{33015},
    kNoSuchApplication{33017}, kTooManyAdvisers{33019}, kLegionLevelTooLow{33021}, kLegionDonationsFull{33023},
    kNoDinnerNow{33025}, kLegionBossBeaten{33027}, kNoLegionToJoin{33029}, kBadLegionText{33031}, kNoSuchMember{33033},
    kLegionDailyLimit{33035}, kReelsComplete{33037}, kSameLegionIcon{33039}, kNoLegionCooldown{33041},
    kBadJoinLevel{33043};

struct LegionRoster {
    struct Seat {
        std::int64_t RoleId = 0, Active = 0;
    };
    struct Application {
        std::int64_t RoleId = 0;
        double ApplyTm = 0;
    };
    std::vector<Seat> Members;
    std::vector<Application> Applications;
};
RECORD(LegionRoster::Seat, RoleId, Active)
RECORD(LegionRoster::Application, RoleId, ApplyTm)
RECORD(LegionRoster, Members, Applications)

struct LegionLog : std::vector<LegionLogEntry> {};  // the latest first

// One guild's records, and the changes that have to keep them and its members' own in step. A handle, cheap to copy.
class Guild {
public:
    static constexpr std::size_t kMostAdvisers = 2;

    static std::vector<Guild> all();
    static Guild withId(std::int64_t id);  // refuses an unknown one
    // The caller's own; refuses an outsider, and a member of a lower office.
    static Guild of(Caller&, ELegionOfficial least = ELegionOfficial::Member);
    static Guild of(Caller&, ElegionFuncType);  // refuses while the guild's level keeps this locked
    static Guild found(Role& leader, int icon, const std::string& name, int joinLevel, int confirm);

    template<class T> T& record() { return m_records->record<T>(); }
    template<class T> const T& read() const { return m_records->read<T>(); }
    const LegionBaseInfo& base() const { return read<LegionBaseInfo>(); }
    const LegionLevel& levelRow() const;
    LegionDetail detail() const { return {base(), read<LegionSetInfo>(), read<LegionBossInfo>()}; }
    bool isOpen(ElegionFuncType) const;
    bool hasRoom() const { return base().MemberCount < base().MemberMax; }
    ELegionOfficial officeOf(const Role& role) const { return officeIn(read<LegionSetInfo>(), role.id()); }
    Role& leader() const { return world().role(read<LegionSetInfo>().LeaderId); }
    Role& member(std::int64_t id) const;  // refuses an outsider
    std::vector<Role*> members() const;
    bool hasApplication(const Role&) const;

    // These refuse what the rules forbid.
    void rename(const std::string& name);
    void setIcon(int icon);
    void setJoinRule(int level, int confirm);
    void apply(Role&);  // joins at once where no approval is needed
    void admit(Role&);
    void appoint(Role&, ELegionOfficial);

    void dropApplication(std::int64_t roleId);
    void dismiss(Role&);  // a leader gets a successor; the guild ends with its last member
    void contribute(const Role&, int activity);
    void gainExp(int exp);
    void log(std::string key, const Role& who, std::vector<std::string> values = {});
    void syncMembers();  // their clients fetch the guild again

private:
    explicit Guild(std::int64_t id) : m_id(id), m_records(&world().recordsOf("legion", id)) {}
    std::int64_t m_id;
    Records* m_records;
};

const LegionInfo& ownLegionInfo(Role&);  // for an answer: without the blessings that have run out
Reply guildDetailReply(Role&);           // the same, with the detail of the role's guild, if any

}  // namespace kx
