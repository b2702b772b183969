#pragma once
#include "gamecore/player/grade_race.h"
#include "localserver/serve.h"

namespace kx {

// A role's state in the ranked race. Bots keep the grade that they were made with.
struct GradeCareer {
    static constexpr bool kServerOnly = true;
    int Season = 0;
    GradeSelfInfo Self;
    GradeAchieveInfo Achieve;
    GradeFightInfo Fight;
    std::vector<GradeLog> Log;  // the latest first

    void log(std::string label, std::vector<std::string> params = {});
};
RECORD(GradeCareer, Season, Self, Achieve, Fight, Log)

inline constexpr EErrorCode kNoSeasonNow{34501};
inline constexpr const char* kGradeLogColor = "0x8C5F19";  // of the names of grades

GradeOpenInfo gradeSeason();
GradeCareer& gradeCareer(Role&);                // brought up to date; refuses while the race is locked
Reply gradeRaceReply(Role&);                    // with "GradeRaceInfo"
bool takesPartInGradeRace(const Role&);         // in this season
void settleGradeState(GradeCareer&, bool won);  // after a fight for points: may begin a series or a demotion

}  // namespace kx
