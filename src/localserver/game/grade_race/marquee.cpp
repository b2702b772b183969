// The marquee's lines shortly before and at the start and the end of a season.
#include "localserver/game/grade_race/career.h"
#include "platform/text.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kWarning = 10 * kMinute;

struct SeasonMarquee {
    double LastMoment = 0;  // the time of the last announcement
};
RECORD(SeasonMarquee, LastMoment)

// Announces once, and only within a minute of the moment, so that a later login gets no stale news.
void announceAt(double moment, std::string label, std::vector<std::string> params) {
    double late = world().now() - moment;
    if (late < 0 || late >= kMinute || world().read<SeasonMarquee>().LastMoment >= moment) return;
    world().record<SeasonMarquee>().LastMoment = moment;
    world().announce(std::move(label), std::move(params));
}

}  // namespace

EACH_SECOND(grade_race) {
    GradeOpenInfo season = gradeSeason();
    std::string number = str(season.Season), minutes = str(std::lround(kWarning / kMinute));
    announceAt(season.StartTm - kWarning, "scroll.cos.grade.ready", {number, minutes});
    announceAt(season.StartTm, "scroll.cos.grade.start", {number});
    announceAt(season.EndTm - kWarning, "scroll.cos.grade.coming", {number, minutes});
    announceAt(season.EndTm, "scroll.cos.grade.end", {number});
}

}  // namespace kx
