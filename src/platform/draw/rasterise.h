#pragma once
#include "platform/texture.h"

#include <string_view>

namespace kx {

// Draws an area of the shapes that an SVG holds between its outermost tags, stretched to a number of pixels. It may be
// called from any thread.
Image rasterise(std::string_view shapes, const Rect& view, int width, int height);

// Decodes the content of a PNG or JPEG file. The image is empty when the content is damaged.
Image decodeBitmap(std::string_view content);

}  // namespace kx
