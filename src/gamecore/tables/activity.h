#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

// The award for passing a story chapter.
struct ForceAward {
    int fid = 0;
    std::vector<Award> awardList;
};
RECORD(ForceAward, fid, awardList)

struct Sign {
    int day = 0;
    Award award;
};
RECORD(Sign, day, award)

// The award for a number of sign-in days, by month.
struct SignTarget {
    int day = 0;
    std::array<Award, 12> month{};

    const Award* getAwardByMonth(int number) const {
        return number >= 1 && number <= std::ssize(month) ? &month[static_cast<std::size_t>(number - 1)] : nullptr;
    }
};
RECORD(SignTarget, day, month)

struct Turntable {
    int index = 0;  // slot of the wheel
    EResourceType type{};
    int id = 0, count = 0, weight = 0;
};
RECORD(Turntable, index, type, id, count, weight)

extern Table<ForceAward> kxForceAwardTable;
extern Table<Sign> kxSignTable;
extern Table<SignTarget> kxSignTargetTable;
extern Table<Turntable> kxTurntableTable;

// ---- The battle pass and its three tracks: player level, story and tower ----

struct ZhlAward {
    int pass = 0;                            // level, chapter or floor reached
    std::vector<Award> lowAward, highAward;  // free; with the premium pass
};
RECORD(ZhlAward, pass, lowAward, highAward)

// An award for everybody once `count` players have bought the pass.
struct ZhlWelfare {
    int count = 0;
    std::vector<Award> awardList;
};
RECORD(ZhlWelfare, count, awardList)

struct ZhlBase {
    struct Track {
        int goodsId = 0, openLevel = 0;
    } roleLevel, force, pata;
};
RECORD(ZhlBase::Track, goodsId, openLevel)
RECORD(ZhlBase, roleLevel, force, pata)

extern Table<ZhlAward> kxZhlForceTable, kxZhlLevelTable, kxZhlPataTable;
extern Table<ZhlWelfare> kxZhlForceWelfareTable, kxZhlLevelWelfareTable, kxZhlPataWelfareTable;
extern Settings<ZhlBase> kZhlBaseTable;

}  // namespace kx
