#pragma once
#include "platform/draw/label.h"

namespace kx {

// Of names by quality, from 1 (white) to 8 (platinum).
Color getItemColor(int quality);

namespace kxUtil {
// The highest quality shines: its names run from one colour into another.
void setColorName(Label&, int quality);
}  // namespace kxUtil

}  // namespace kx
