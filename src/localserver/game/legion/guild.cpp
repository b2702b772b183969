/*
 * Carries out the changes to a guild and keeps its roster, its counters and the LegionId of each
 * role in agreement. Handles are found through a directory of ids in the world's records; founding
 * adds an id, and the departure of the last member removes it. Joining goes through apply, which
 * either stores an application or calls admit, and leaving goes through dismiss, which may call
 * appoint for a successor. Checks that can refuse come before the roster changes, and clients are
 * then told to fetch the guild again.
 */
#include "localserver/game/legion/guild.h"

#include "gamecore/constants.h"
#include "localserver/game/legion/boss.h"
#include "localserver/game/making.h"
#include "localserver/game/names.h"

namespace kx {
namespace {

constexpr std::size_t kLogEntries = 100;

// The ids of the guilds that exist. Records under an id that is not listed here do not count as a
// guild for all and withId.
struct LegionDirectory : std::vector<std::int64_t> {};

}  // namespace

// The handles are collected first, so a caller can change the directory while it goes through
// them.
std::vector<Guild> Guild::all() {
    std::vector<Guild> guilds;
    for (std::int64_t id : world().read<LegionDirectory>()) guilds.push_back(Guild(id));
    return guilds;
}

// The constructor takes an id as it is, so one that comes from a request has to pass through here.
Guild Guild::withId(std::int64_t id) {
    require(std::ranges::count(world().read<LegionDirectory>(), id) > 0, kNoSuchLegion);
    return Guild(id);
}

Guild Guild::of(Caller& caller, ELegionOfficial least) {
    std::int64_t id = caller.player().read<LegionInfo>().LegionId;
    require(id != 0, kNotInLegion);
    Guild guild = withId(id);
    require(guild.officeOf(caller.player()) >= least, kOfficeTooLow);
    return guild;
}

Guild Guild::of(Caller& caller, ElegionFuncType activity) {
    Guild guild = of(caller);
    require(guild.isOpen(activity), kLegionLevelTooLow);
    return guild;
}

Guild Guild::found(Role& leader, int icon, const std::string& name, int joinLevel, int confirm) {
    Guild guild(world().nextId("legion"));
    // The level is needed before levelRow can give MemberMax, and without MemberMax admit would
    // find no room for the founder. Name, icon and join rule are checked before the guild enters
    // the directory.
    guild.record<LegionBaseInfo>() = {.LegionId = guild.m_id, .Level = 1};
    guild.record<LegionBaseInfo>().MemberMax = guild.levelRow().member;
    guild.rename(name);
    guild.setIcon(icon);
    guild.setJoinRule(joinLevel, confirm);
    world().record<LegionDirectory>().push_back(guild.m_id);
    guild.admit(leader);
    guild.record<LegionSetInfo>().LeaderId = leader.id();
    guild.record<LegionLog>().clear();  // the founder is not logged as joining
    guild.log("legion.create", leader, {name});
    return guild;
}

const LegionLevel& Guild::levelRow() const {
    return existing(kxLegionLevelTable.getRecord(base().Level), EErrorCode::ConfigAbnormal);
}

bool Guild::isOpen(ElegionFuncType activity) const {
    // An activity without a row in the table is open from level 1.
    const LegionUnlock* row = kxLegionUnlockTable.getRecord(activity);
    return !row || row->legionLvl <= base().Level;
}

Role& Guild::member(std::int64_t id) const {
    require(std::ranges::count(read<LegionRoster>().Members, id, &LegionRoster::Seat::RoleId) > 0, kNoSuchMember);
    return world().role(id);
}

std::vector<Role*> Guild::members() const {
    std::vector<Role*> roles;
    for (const auto& seat : read<LegionRoster>().Members) roles.push_back(&world().role(seat.RoleId));
    return roles;
}

bool Guild::hasApplication(const Role& role) const {
    return std::ranges::count(read<LegionRoster>().Applications, role.id(), &LegionRoster::Application::RoleId) > 0;
}

// ---- Settings ----

void Guild::rename(const std::string& name) {
    requireName(name, kBadLegionText);
    // A listed guild is compared with itself too, so its present name is refused as taken. A guild
    // being founded is not listed yet.
    for (const Guild& other : all()) require(other.base().LegionName != name, kLegionNameTaken);
    record<LegionBaseInfo>().LegionName = name;
}

void Guild::setIcon(int icon) {
    require(std::ranges::count(kLegionBaseTable->icon.iconList, icon) > 0, EErrorCode::InvalidParameter);
    record<LegionBaseInfo>().Icon = icon;
}

void Guild::setJoinRule(int level, int confirm) {
    require(level >= 0 && level <= MAX_ROLE_LEVEL, kBadJoinLevel);
    require(confirm == 0 || confirm == 1, EErrorCode::InvalidParameter);
    record<LegionBaseInfo>().JoinLvl = level;
    record<LegionBaseInfo>().Confirm = confirm;
}

// ---- Coming and going ----

void Guild::apply(Role& role) {
    require(role.level() >= base().JoinLvl, kBelowJoinLevel);
    require(hasRoom(), kLegionFull);
    if (!base().Confirm) return admit(role);
    // A second application keeps the first one's time and place in the list; bot leaders count
    // their waiting time from it.
    if (!hasApplication(role)) record<LegionRoster>().Applications.push_back({role.id(), world().now()});
    leader().sync(MSG_ID::GS_Legion_ApplyList_Req);
}

void Guild::admit(Role& role) {
    require(role.read<LegionInfo>().LegionId == 0, kAlreadyInLegion);
    require(hasRoom(), kLegionFull);
    // Called before he is on the roster, so this reaches the earlier members; callers sync the
    // newcomer themselves where his client needs it.
    syncMembers();
    // With no application left anywhere, no other guild can try to accept him later. References to
    // his application end here.
    for (Guild guild : all()) guild.dropApplication(role.id());
    role.record<LegionInfo>().LegionId = m_id;
    record<LegionRoster>().Members.push_back({role.id()});
    // MemberCount is kept apart from the roster, and hasRoom reads it, so the two have to change
    // together.
    ++record<LegionBaseInfo>().MemberCount;
    log("legion.join", role);
}

void Guild::dropApplication(std::int64_t roleId) {
    // Spares the leaders of guilds he never applied to. During founding it also returns before
    // leader is called, as no leader is set yet.
    if (!hasApplication(world().role(roleId))) return;
    std::erase_if(record<LegionRoster>().Applications, [=](const auto& one) { return one.RoleId == roleId; });
    leader().sync(MSG_ID::GS_Legion_ApplyList_Req);
}

void Guild::dismiss(Role& role) {
    payPassAwards(role, read<LegionBossInfo>());
    bool led = officeOf(role) == ELegionOfficial::Leader;
    auto& seats = record<LegionRoster>().Members;
    std::erase_if(seats, [&](const auto& seat) { return seat.RoleId == role.id(); });
    std::erase(record<LegionSetInfo>().Adviser, role.id());
    --record<LegionBaseInfo>().MemberCount;
    role.record<LegionInfo>().LegionId = 0;
    // The last one out ends the guild: there is nobody to succeed or to notify, and the records
    // are cleared, so nothing may be logged after this.
    if (seats.empty()) {
        std::erase(world().record<LegionDirectory>(), m_id);
        return m_records->clear();
    }
    log("legion.quit", role);
    if (led) {
        // Office counts before contribution: an adviser with 50 comes before a member with 900.
        // Among equals the one who joined first follows.
        auto heir = std::ranges::max(seats, {}, [this](const auto& seat) {
            return std::pair(officeIn(read<LegionSetInfo>(), seat.RoleId), seat.Active);
        });
        appoint(world().role(heir.RoleId), ELegionOfficial::Leader);
    }
    syncMembers();
}

void Guild::appoint(Role& role, ELegionOfficial office) {
    if (officeOf(role) == office) return;
    auto& settings = record<LegionSetInfo>();
    // Leaving the adviser list is all it takes to become a plain member. It also frees the seat of
    // an adviser who becomes leader, so nobody holds both offices.
    std::erase(settings.Adviser, role.id());
    if (office == ELegionOfficial::Adviser) {
        require(settings.Adviser.size() < kMostAdvisers, kTooManyAdvisers);
        settings.Adviser.push_back(role.id());
        log("legion.adviser", role);
    } else if (office == ELegionOfficial::Leader) {
        settings.LeaderId = role.id();
        // Also starts when a leader leaves and dismiss names the successor.
        settings.LeaderChangeCD = world().now() + kLegionBaseTable->leaderCDHour * kHour;
        log("legion.leader", role);
        role.sync(MSG_ID::GS_Legion_ApplyList_Req);  // for his red dot
    }
    syncMembers();
}

// ---- What the members do ----

void Guild::contribute(const Role& role, int activity) {
    // The guild's total and the member's own share grow together; the share decides on succession
    // and on promotion by a bot leader.
    record<LegionBaseInfo>().Active += activity;
    for (auto& seat : record<LegionRoster>().Members)
        if (seat.RoleId == role.id()) seat.Active += activity;
}

// The experience is a total: a level's row says at which total it is reached.
void Guild::gainExp(int exp) {
    std::int64_t total = record<LegionSetInfo>().LegionExp += exp;
    for (const LegionLevel& row : kxLegionLevelTable) {
        // Compares with the current level each time, so one gain can pass several levels and none
        // is ever lost. If level 2 needs 100 and level 3 needs 300, going from 50 to 350 sets 2,
        // then 3.
        if (row.level <= base().Level || total < row.exp) continue;
        record<LegionBaseInfo>().Level = row.level;
        record<LegionBaseInfo>().MemberMax = row.member;
        syncMembers();
    }
}

void Guild::log(std::string key, const Role& who, std::vector<std::string> values) {
    // The name is stored as text and becomes the first value, so an entry keeps the name he had at
    // the time.
    values.insert(values.begin(), who.info().RoleName);
    auto& entries = record<LegionLog>();
    entries.insert(entries.begin(), {world().now(), {std::move(key), std::move(values)}});
    if (entries.size() > kLogEntries) entries.pop_back();
}

void Guild::syncMembers() {
    for (Role* role : members())
        if (!role->isBot()) role->sync(MSG_ID::GS_Legion_Data_Req);
}

const LegionInfo& ownLegionInfo(Role& role) {
    auto over = [](const LegionBlessing& blessing) { return blessing.EndTm <= world().now(); };
    if (std::ranges::any_of(role.read<LegionInfo>().BlessList, over)) {
        // Removed before assessRole, so that the role is assessed without them. A blessing whose
        // EndTm is exactly now is already over.
        std::erase_if(role.record<LegionInfo>().BlessList, over);
        assessRole(role);
    }
    return role.read<LegionInfo>();
}

Reply guildDetailReply(Role& role) {
    const LegionInfo& info = ownLegionInfo(role);
    Reply reply = Reply().add(info);
    if (info.LegionId) reply.add(Guild::withId(info.LegionId).detail());
    return reply;
}

}  // namespace kx
