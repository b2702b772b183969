#pragma once
#include "platform/json.h"

namespace kx {

// A message with every number held within what the game can compute with: levels within thousands of chapters, amounts
// and times far below the point where their sums and percentages overflow. Ids stay as they are.
JsonDoc withBoundedNumbers(const JsonDoc& message);

}  // namespace kx
