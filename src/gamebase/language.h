#pragma once
#include "platform/text.h"

namespace kx {

inline constexpr const char* DefaultFontName = "Helvetica";              // of rich labels
inline std::string getLanguageFontName() { return "ui/font/kxft.ttf"; }  // of all others
}  // namespace kx
