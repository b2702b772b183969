#pragma once
#include "platform/text.h"

namespace kx {

inline constexpr const char* DefaultFontName = "Helvetica";              // of rich labels
inline std::string getLanguageFontName() { return "ui/font/kxft.ttf"; }  // of all others
// Artwork that carries words.
inline std::string getLanguageImagePath(std::string_view name) { return str("ui/image/language/chinese/", name); }

}  // namespace kx
