#pragma once
#include "platform/rig/skeleton_data.h"

namespace kx {

// A hero or another character, with the skeleton, parts and colours that assets/figure/figures.csv gives.
struct Figure {
    std::string id, hero, name, kingdom;  // "Guanyu", "2002", "关羽", "shu"
    std::string skeleton, stance;
    SkeletonData::Look look;
    std::map<std::string, double, std::less<>> slowClips = {};   // the seconds to which battles stretch them
    std::map<std::string, std::string, std::less<>> moves = {};  // the clips that show its skills, if not their own
    bool hasBearing = false, hasMoment = false;

    Ref<SkeletonData> dressed() const;
    // As it is shown large: in its own bearing, if it has one. That is read when it is needed, and freed with the data.
    Ref<SkeletonData> posing(double scale = 1) const;
    // The same for the instant that tells who it is: the clip "moment". Who has none is dressed as in battle.
    Ref<SkeletonData> inMoment() const;
};

const std::vector<Figure>& figures();
// Finds a figure by its id, ignoring case, or by its hero's number. Null when there is none.
const Figure* findFigure(std::string_view idOrHero);
// The figure that a skeleton's path names: "animation/hero/character_guanyu1/character_guanyu1" is Guanyu.
const Figure* figureAt(std::string_view path);

}  // namespace kx
