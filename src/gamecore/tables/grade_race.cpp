/*
 * Defines the race grade table and its settings, with a lookup that never returns null.
 */
#include "gamecore/tables/grade_race.h"

namespace kx {

GradeTable kxGradeTable{{.file = "config/crossRace/gradeCsv", .key = position()}};
Settings<GradeBase> kGradeBaseTable{"config/crossRace/gradeBaseJson"};

const Grade& GradeTable::row(int id) const {
    // Static, so that the reference returned for an unknown id stays valid after the call.
    static const Grade none;
    const Grade* found = getRecord(id);
    return found ? *found : none;
}

}  // namespace kx
