/*
 * Ties each battle pass track to its award table, welfare table, terms and display texts, so that
 * other code can treat all tracks alike.
 */
#include "gamecore/tables/zhanling.h"

namespace kx {

const std::array<ZhanlingTrack, 3> kZhanlingTracks{{
    {EFuncType::RoleLevel, kxZhlLevelTable, kxZhlLevelWelfareTable, &ZhlBase::roleLevel, "等级战令", "级"},
    {EFuncType::Force, kxZhlForceTable, kxZhlForceWelfareTable, &ZhlBase::force, "主线战令", "章"},
    {EFuncType::Pata, kxZhlPataTable, kxZhlPataWelfareTable, &ZhlBase::pata, "斩将战令", "层"},
}};

// The result points into a constant array, so callers may keep it.
const ZhanlingTrack* zhanlingTrack(EFuncType key) {
    auto track = std::ranges::find(kZhanlingTracks, key, &ZhanlingTrack::key);
    return track == kZhanlingTracks.end() ? nullptr : &*track;
}

std::vector<Award> ZhanlingTrack::getHighAwardListByPass(int reach) const {
    std::vector<Award> all;
    // Milestones at 5, 10 and 15 with a reach of 12 give the awards of the first two, unmerged.
    for (const ZhlAward& row : awards)
        if (row.pass <= reach) all.insert(all.end(), row.highAward.begin(), row.highAward.end());
    return all;
}

}  // namespace kx
