/*
 * Writes numbers as text and converts between UTF-8 and code points, so that `spaced` can count
 * characters, not bytes.
 */
#include "platform/text.h"

#include <cmath>
#include <cstdio>

namespace kx {

std::string numberText(double value) {
    // Infinity fails the second test and NaN the first, so neither reaches the cast.
    if (value == std::floor(value) && std::abs(value) < 1e14) return str(static_cast<long long>(value));
    char digits[32];
    return {digits, static_cast<std::size_t>(std::snprintf(digits, sizeof digits, "%.14g", value))};
}

std::u32string characters(std::string_view utf8) {
    std::u32string out;
    for (std::size_t i = 0; i < utf8.size();) {
        auto lead = static_cast<unsigned char>(utf8[i++]);
        // The number of bytes to follow, or -1 for a stray one. For e4 b8 ad it is 2: the lead
        // leaves 4, then come 0x138 and 0x4e2d.
        int more = lead < 0x80 ? 0 : lead >= 0xf0 ? 3 : lead >= 0xe0 ? 2 : lead >= 0xc0 ? 1 : -1;
        char32_t character = more > 0 ? lead & (0x3f >> more) : lead;
        for (; more > 0 && i < utf8.size() && (utf8[i] & 0xc0) == 0x80; --more)
            character = character << 6 | (static_cast<unsigned char>(utf8[i++]) & 0x3f);
        // A sequence cut short gives one question mark; the byte that broke it is read again as a
        // lead.
        out += more == 0 ? character : U'?';
    }
    return out;
}

std::string utf8(std::u32string_view characters) {
    std::string out;
    for (char32_t c : characters) {
        int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        constexpr unsigned char leads[] = {0, 0xc0, 0xe0, 0xf0};
        out += static_cast<char>(leads[more] | c >> (6 * more));
        while (more-- > 0) out += static_cast<char>(0x80 | (c >> (6 * more) & 0x3f));
    }
    return out;
}

std::string spaced(std::string_view title) {
    std::u32string letters = characters(title);
    if (letters.size() == 2 && letters[0] >= 0x2e80) letters.insert(1, 1, U' ');
    return utf8(letters);
}

}  // namespace kx
