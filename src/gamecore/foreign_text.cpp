/*
 * Decodes text into characters, turns control characters into spaces and invalid ones into
 * question marks, and cuts the result to length. plainLine builds on the same step and swaps the
 * markup characters for full-width ones.
 */
#include "gamecore/foreign_text.h"

#include "platform/text.h"

#include <algorithm>
#include <utility>

namespace kx {

static std::u32string lineOf(std::string_view written, std::size_t longest) {
    constexpr std::size_t kLongestCharacter = 4;  // bytes
    std::u32string line;
    char32_t before = 0;
    // A UTF-8 character takes at most four bytes, so this early cut bounds the work without losing
    // a character that would be kept.
    for (char32_t c : characters(written.substr(0, longest * kLongestCharacter))) {
        if (std::exchange(before, c) == '\r' && c == '\n') continue;
        bool valid = c <= 0x10ffff && (c < 0xd800 || c > 0xdfff);
        line += c < ' ' ? U' ' : valid ? c : U'?';
    }
    return line.substr(0, longest);
}

std::string oneLine(std::string_view written, std::size_t longest) { return utf8(lineOf(written, longest)); }

std::string plainLine(std::string_view written, std::size_t longest) {
    // Asks for one character too many to detect an overlong text: with a limit of 5, "abcdefg"
    // arrives as "abcdef" and becomes "abcd…".
    std::u32string line = lineOf(written, longest + 1);
    if (line.size() > longest) line = line.substr(0, longest - 1) + U'…';
    std::ranges::replace(line, U'[', U'［');
    std::ranges::replace(line, U'#', U'＃');
    return utf8(line);
}

}  // namespace kx
