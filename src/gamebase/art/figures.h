#pragma once
#include "platform/rig/skeleton_data.h"

namespace kx {

// One of the people of the shadow play, as assets/figure/figures.csv dresses them.
struct Figure {
    std::string id, hero, name, kingdom;  // "Guanyu", "2002", "关羽", "shu"
    std::string skeleton, stance;
    SkeletonData::Look look;
    std::map<std::string, double, std::less<>> slowClips = {};  // the seconds to which battles stretch them

    Ref<SkeletonData> dressed(double scale = 1) const;
};

const std::vector<Figure>& figures();
// By id, small letters will do, or by the number of the hero; null when there is nobody.
const Figure* findFigure(std::string_view idOrHero);
// Whose skeleton a path of the game means: "animation/hero/character_guanyu1/character_guanyu1" is Guanyu.
const Figure* figureAt(std::string_view path);

}  // namespace kx
