#include "gamelogic/battle/stage/clip_course.h"

namespace kx {
namespace {

constexpr double kFastest = 2.2;  // of a wind-up; a shorter time cuts off its beginning
constexpr double kRests = 0.07;   // seconds for which a weapon stays where it has struck: a frame at double speed
constexpr double kSwing = 0.3;    // seconds of the clip that a repeated blow shows again
constexpr double kDown = 0.45;    // the share of the time between two blows in which the weapon comes down
constexpr double kLeastRest = 0.3;
constexpr double kSlowest = 1.4;  // of what follows the last blow, or of a clip without one

}  // namespace

std::vector<Skeleton::Moment> courseOf(const ClipFit& fit) {
    const auto& [clipLength, length, drawn, struck, waits, rests] = fit;
    if (struck.empty() || drawn.empty()) {
        double slowed = std::min(length, clipLength * kSlowest);
        if (slowed == clipLength) return {};
        return {{0, 0}, {slowed, clipLength}};
    }
    // The last blow of the rules is the clip's last; if the clip has fewer, its first one is repeated.
    auto blows = std::ranges::count(struck, false, &ClipBlow::goesOn);
    auto drawnBlow = [&, skipped = std::ssize(drawn) - blows](std::ptrdiff_t number) {
        return drawn[static_cast<std::size_t>(std::max<std::ptrdiff_t>(number + skipped, 0))];
    };
    double first = struck.front().at.seconds(), start = std::max(drawnBlow(0) - kFastest * first, 0.0);
    std::vector<Skeleton::Moment> course{{0, start}};
    std::ptrdiff_t number = -1;
    for (std::size_t i = 0; i < struck.size(); ++i) {
        double at = struck[i].at.seconds(), next = i + 1 < struck.size() ? struck[i + 1].at.seconds() : at + 1;
        if (!struck[i].goesOn || number < 0) {
            double time = drawnBlow(++number), since = at - course.back().at;
            if (number > 0 && time <= course.back().time && since > 0)  // up a little, and down once more
                course.push_back({at - since * kDown, time - std::min(kSwing, since * kDown * kFastest)});
            if (waits && i + 1 == struck.size() && since > 0)
                course.push_back({at - std::min(kRests, (at - course.back().at) / 2), time});
            course.push_back({at, time});
        }
        // The weapon rests where it has struck.
        double still = i + 1 < struck.size() ? kRests : std::max(kRests, rests);
        course.push_back({std::min(at + still, at + (next - at) / 2), course.back().time});
    }
    auto [end, time] = course.back();
    double rest = clipLength - time;
    course.push_back({end + std::clamp(length - end, std::min(rest, kLeastRest), rest * kSlowest), clipLength});
    return course;
}

double reached(std::span<const Skeleton::Moment> course, double clipTime) {
    if (course.empty()) return clipTime;
    for (std::size_t i = 1; i < course.size(); ++i) {
        const auto &from = course[i - 1], &to = course[i];
        if (clipTime <= from.time) return from.at;
        if (clipTime <= to.time) return from.at + (clipTime - from.time) * (to.at - from.at) / (to.time - from.time);
    }
    return course.back().at;
}

}  // namespace kx
