#include "platform/text.h"

#include <cmath>
#include <cstdio>

namespace kx {

std::string numberText(double value) {
    if (value == std::floor(value) && std::abs(value) < 1e14) return str(static_cast<long long>(value));
    char digits[32];
    return {digits, static_cast<std::size_t>(std::snprintf(digits, sizeof digits, "%.14g", value))};
}

}  // namespace kx
