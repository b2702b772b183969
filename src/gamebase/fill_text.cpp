/*
 * Copies a pattern and puts values in the place of its placeholders, in the order in which they
 * come. readPlaceholder() takes a placeholder apart, valueText() brings the value into its form,
 * and fillText() pads it to the width. Values arrive as text and are read as numbers only where
 * the placeholder asks for one.
 */
#include "gamebase/fill_text.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace kx {
namespace {

struct Placeholder {
    bool zeros = false;
    int width = 0, precision = -1;
    char kind = 0;
};

// Reads what follows a percent sign and moves `at` behind it.
Placeholder readPlaceholder(std::string_view text, std::size_t& at) {
    auto number = [&] {
        int value = 0;
        // Stopping at 99 keeps a long row of digits from overflowing and from asking for endless
        // padding.
        for (; at < text.size() && text[at] >= '0' && text[at] <= '9'; ++at)
            value = std::min(value * 10 + text[at] - '0', 99);
        return value;
    };
    Placeholder p;
    // The zero is only looked at here; number() reads it again as a leading digit, so "%02d" has
    // zeros and a width of 2.
    p.zeros = at < text.size() && text[at] == '0';
    p.width = number();
    if (at < text.size() && text[at] == '.') p.precision = (++at, number());
    if (at < text.size()) p.kind = text[at++];
    return p;
}

std::string valueText(const Placeholder& p, const std::string& value) {
    if (p.kind == 's' || value.empty()) return value;
    const char* end = value.data() + value.size();
    double real = 0;
    // A value that is not a number from beginning to end, such as "12%", goes in unchanged.
    if (std::from_chars(value.data(), end, real).ptr != end || !std::isfinite(real)) return value;
    std::string text;
    if (p.kind == 'f') {
        // Enough for the longest result: a sign, 309 digits, the point and 99 decimals make 410
        // characters.
        char digits[420];
        text.assign(digits, std::snprintf(digits, sizeof digits, "%.*f", p.precision < 0 ? 6 : p.precision, real));
    } else {
        text = value.substr(0, value.find('.'));  // copying the digits keeps large numbers exact
        // Cutting "1e3" at the point would leave it as it is, so such values are written out as
        // 1000. The clamp keeps the conversion within the range of long long.
        if (value.find_first_of("eE") != value.npos) text = str(static_cast<long long>(std::clamp(real, -9e18, 9e18)));
        std::size_t sign = text[0] == '-';
        if (int missing = p.precision - static_cast<int>(text.size() - sign); missing > 0)
            text.insert(sign, missing, '0');
    }
    return text;
}

}  // namespace

std::string fillText(std::string_view pattern, std::span<const std::string> values) {
    std::string out;
    std::size_t next = 0;
    for (std::size_t at = 0; at < pattern.size();) {
        std::size_t percent = std::min(pattern.find('%', at), pattern.size());
        out += pattern.substr(at, percent - at);
        if (percent == pattern.size()) break;
        at = percent + 1;
        Placeholder p = readPlaceholder(pattern, at);
        if (p.kind == '%') {
            out += '%';
        } else if (p.kind == 's' || p.kind == 'd' || p.kind == 'i' || p.kind == 'f') {
            std::string text = next < values.size() ? valueText(p, values[next]) : "";
            ++next;
            // An empty or missing value is not padded. Zeros go behind the minus, so -7 in "%04d"
            // becomes "-007".
            std::size_t pad = text.empty() ? 0 : std::max(0, p.width - static_cast<int>(text.size()));
            out += p.zeros && p.kind != 's' ? text.insert(text[0] == '-', pad, '0') : std::string(pad, ' ') + text;
        } else {
            out += pattern.substr(percent, at - percent);
        }
    }
    return out;
}

}  // namespace kx
