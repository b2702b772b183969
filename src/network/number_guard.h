#pragma once
#include "platform/json.h"

namespace kx {

// Clamps the levels, amounts and times of a message, so that sums and percentages of them cannot overflow. Ids are not
// changed.
JsonDoc withBoundedNumbers(const JsonDoc& message);

}  // namespace kx
