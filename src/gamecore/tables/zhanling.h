#pragma once
#include "gamecore/tables/activity.h"

#include <climits>

namespace kx {

// A track of the battle pass with its tables.
struct ZhanlingTrack {
    EFuncType key;
    const Table<ZhlAward>& awards;
    const Table<ZhlWelfare>& welfare;
    ZhlBase::Track ZhlBase::* base;
    std::string_view title, unit;  // display texts: 等级战令, 级

    const ZhlBase::Track& terms() const { return (*kZhlBaseTable).*base; }
    std::vector<Award> getHighAwardListByPass(int reach) const;  // the premium awards of the milestones up to there
    std::vector<Award> getAllHighAwardList() const { return getHighAwardListByPass(INT_MAX); }
};

extern const std::array<ZhanlingTrack, 3> kZhanlingTracks;
const ZhanlingTrack* zhanlingTrack(EFuncType key);  // null for any other function

}  // namespace kx
