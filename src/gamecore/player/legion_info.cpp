#include "gamecore/player/legion_info.h"

#include "gamecore/tables/legion.h"

namespace kx {

ELegionOfficial officeIn(const LegionSetInfo& guild, std::int64_t roleId) {
    if (roleId == guild.LeaderId) return ELegionOfficial::Leader;
    return std::ranges::count(guild.Adviser, roleId) ? ELegionOfficial::Adviser : ELegionOfficial::Member;
}

int freeSpins(ELegionOfficial office) {
    const auto& free = kLegionBaseTable->rolling.freeNum;
    if (office == ELegionOfficial::Member) return free.member;
    return office == ELegionOfficial::Adviser ? free.adviser : free.leader;
}

std::vector<Award> reelAwards(const LegionRolling& draw) {
    for (const auto& row : kLegionBaseTable->rolling.rollingAward)
        if (row.headCount == std::ranges::count(draw.RollingState, kReelHead)) return row.awardList;
    return {};
}

}  // namespace kx
