#pragma once
#include "gamebase/art/collage.h"

namespace kx {

// An effect at the moment that shows most of it, as large as the area allows.
bool drawEffect(Collage&, std::string_view path, const Rect& area);
// Draws a skill as the effect that it shows in battle. False when there is no such skill.
bool drawSkill(Collage&, const std::string& skillId, const Rect& area);

}  // namespace kx
