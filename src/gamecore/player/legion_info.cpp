/*
 * Cleans the player-written text in guild records and works out the offices, free spins and reel
 * awards that follow from them. The makeSafe overloads build on each other from a single string up
 * to a whole guild, so a new text field has to be added to the overload of its own record.
 */
#include "gamecore/player/legion_info.h"

#include "gamecore/foreign_text.h"
#include "gamecore/tables/legion.h"

namespace kx {

static void makeSafe(std::string& text) { text = plainLine(text); }
static void makeSafe(RoleBaseInfo& player) { makeSafe(player.RoleName); }
void makeSafe(LegionBaseInfo& guild) { makeSafe(guild.LegionName); }
void makeSafe(LegionSetInfo& guild) { makeSafe(guild.LegionSign); }
void makeSafe(LegionMember& member) { makeSafe(member.RoleBaseInfo); }
void makeSafe(LegionApplicant& applicant) { makeSafe(applicant.RoleBaseInfo); }
void makeSafe(LegionLogEntry& entry) {
    for (std::string& value : entry.Content.Params) makeSafe(value);
}
void makeSafe(LegionDetail& guild) {
    makeSafe(guild.LegionBaseInfo);
    makeSafe(guild.LegionSetInfo);
}
void makeSafe(LegionTipsInfo& guild) {
    makeSafe(guild.LegionBaseInfo);
    makeSafe(guild.LegionSetInfo);
    for (RoleBaseInfo& member : guild.MemberList) makeSafe(member);
}

AttemptOffer LegionBossAttempts::more() const {
    return {.bought = BuyCombat, .most = kLegionBaseTable->boss.dailyBuyNum};
}

ELegionOfficial officeIn(const LegionSetInfo& guild, std::int64_t roleId) {
    // The leader is tested first and wins over an entry among the advisers. An id found in neither
    // place yields Member, which therefore does not prove membership.
    if (roleId == guild.LeaderId) return ELegionOfficial::Leader;
    return std::ranges::count(guild.Adviser, roleId) ? ELegionOfficial::Adviser : ELegionOfficial::Member;
}

int freeSpins(ELegionOfficial office) {
    const auto& free = kLegionBaseTable->rolling.freeNum;
    if (office == ELegionOfficial::Member) return free.member;
    return office == ELegionOfficial::Adviser ? free.adviser : free.leader;
}

std::vector<Award> reelAwards(const LegionRolling& draw) {
    // The number of heads must match a row exactly: reels 7, 7, 3, 7, 1 give 3, and a row for 2
    // does not pay.
    for (const auto& row : kLegionBaseTable->rolling.rollingAward)
        if (row.headCount == std::ranges::count(draw.RollingState, kReelHead)) return row.awardList;
    return {};
}

}  // namespace kx
