#pragma once
#include "platform/text.h"

namespace kx {

inline constexpr const char* DefaultFontName = "Helvetica";              // the font of rich labels
inline std::string getLanguageFontName() { return "ui/font/kxft.ttf"; }  // the font of all other text
}  // namespace kx
