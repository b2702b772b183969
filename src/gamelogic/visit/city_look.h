#pragma once
#include "platform/node.h"

namespace kx {

struct VisitCity;

// Fills "lbName", "spriteIcon" and "star1" to "star3" of a node, and "lbDesc" where it has one.
void showVisitCity(Node&, const VisitCity&, int stars);

}  // namespace kx
