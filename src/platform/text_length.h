#pragma once
#include <algorithm>
#include <string_view>

namespace kx {

// The length of a text in which a Chinese character counts as two.
inline int lengthWideAsTwo(std::u32string_view text) {
    constexpr char32_t kFirstWide = 0x1100;  // none of the letters before it is wide
    return static_cast<int>(std::ssize(text) + std::ranges::count_if(text, [](char32_t c) { return c >= kFirstWide; }));
}

}  // namespace kx
