#pragma once
#include <charconv>
#include <concepts>
#include <string>
#include <string_view>

namespace kx {

// Numbers in their shortest form, at most 14 significant digits: 3, 0.5, 1.2e+20.
std::string numberText(double value);

// Between UTF-8 and single characters; broken bytes become a question mark.
std::u32string characters(std::string_view utf8);
std::string utf8(std::u32string_view characters);
// Two Chinese characters get a space between them, as titles have it; other texts stay.
std::string spaced(std::string_view title);

namespace detail {
inline void append(std::string& out, std::string_view part) { out += part; }
inline void append(std::string& out, char part) { out += part; }
template<std::integral T> void append(std::string& out, T part) {
    if constexpr (std::same_as<T, bool>) {
        out += part ? "true" : "false";
    } else {
        char digits[24];
        out.append(digits, std::to_chars(digits, digits + sizeof digits, part).ptr);
    }
}
template<std::floating_point T> void append(std::string& out, T part) { out += numberText(part); }
}  // namespace detail

// Joins texts and numbers: str("level ", 3, " of ", 0.5).
template<class... Parts> std::string str(const Parts&... parts) {
    std::string out;
    (detail::append(out, parts), ...);
    return out;
}

}  // namespace kx
