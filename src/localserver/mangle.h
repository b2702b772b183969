#pragma once
#include "platform/json.h"

namespace kx {

// The same JSON with a few of its values, chosen at random, left out or replaced by absurd ones.
std::string mangled(JsonView);

}  // namespace kx
