#pragma once
#include "platform/text.h"

#include <span>

namespace kx {

// Fills a template from a table or a server: %s, %d, %02d, %.1f and the like take the next value, and %% is a percent
// sign. A missing value is empty; an unknown placeholder is left as it is.
std::string fillText(std::string_view pattern, std::span<const std::string> values);

template<class... Values> std::string fillText(std::string_view pattern, const Values&... values) {
    const std::string texts[] = {str(values)...};
    return fillText(pattern, std::span<const std::string>(texts));
}

}  // namespace kx
