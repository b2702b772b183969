#pragma once
#include "platform/geometry.h"

namespace kx {

// The colours of texts.
inline constexpr Color
    FONT_COLOR_TAB{243, 243, 197}, FORCE_COLOR_ACTIVITY{94, 57, 24}, FONT_COLOR_GRAY{187, 202, 218},
    FONT_COLOR_WHITE{255, 255, 255}, FONT_COLOR_GREEN{13, 255, 47}, FONT_COLOR_BLUE{78, 199, 255},
    FONT_COLOR_PURPLE{250, 126, 255}, FONT_COLOR_GOLD{255, 227, 71}, FONT_COLOR_ORANGE{255, 144, 36},
    FONT_COLOR_RED{255, 74, 74}, FONT_COLOR_BLACK{61, 58, 41}, FONT_COLOR_PLATINUM{117, 198, 255},
    FONT_COLOR_BROWN{64, 51, 45};

// Outlines, and the titles of tabs.
inline constexpr Color
    TITLE_STROKE_COLOR{90, 70, 50}, TAB_SELECT_STOKE_COLOR{177, 134, 4},
    TAB_SELECT_COLOR{255, 255, 255}, TAB_NORMAL_COLOR{187, 202, 218};

// From top to bottom, for names of the highest quality.
inline constexpr Color LABEL_COLOR_TOP{255, 0, 222}, LABEL_COLOR_BOTTOM{255, 248, 142};

}  // namespace kx
