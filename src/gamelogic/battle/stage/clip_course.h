#pragma once
#include "gamecore/combat/define.h"
#include "platform/rig/skeleton.h"

namespace kx {

// How a clip is to be played: `length` is how long the rules take it to last, `drawn` when its own blows fall, and
// `struck` when the rules strike. With `waits` the weapon is down a moment before the last blow: a figure's next clip
// may begin together with that blow. After that one it rests for at least so long.
struct ClipFit {
    double clipLength, length;
    std::span<const double> drawn;
    std::span<const ClipBlow> struck;
    bool waits = false;
    double rests = 0;
};

// The course on which the clip's blows fall together with those of the rules. Empty if it can play as it is.
std::vector<Skeleton::Moment> courseOf(const ClipFit&);
// When the clip first gets to one of its own times.
double reached(std::span<const Skeleton::Moment> course, double clipTime);

}  // namespace kx
