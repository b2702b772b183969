#pragma once
#include "platform/draw/label.h"

namespace kx {

// The colour of a name, by quality from 1 (white) to 8 (platinum), and what players call it.
Color getItemColor(int quality);
std::string_view getItemColorDesc(int quality);

namespace kxUtil {
// Colours a name by its quality. The highest quality has a gradient.
void setColorName(Label&, int quality);
}  // namespace kxUtil

}  // namespace kx
