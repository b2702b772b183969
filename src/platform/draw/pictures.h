#pragma once
#include "platform/texture.h"

#include <functional>
#include <span>
#include <string_view>

namespace kx {

// The picture at a path below assets/image or assets, SVG or bitmap. It is cached. A leading "ui/" and the file's
// ending are optional. A missing picture is logged and gives null.
Ref<Texture> picture(std::string_view path);
// Asked when no file lies at the path.
void setPictureSource(std::function<Ref<Texture>(std::string_view path)>);
// Whether the cache alone holds the picture.
bool unusedPicture(std::string_view path);
void purgePictures();  // frees all unused ones

struct Recolour {
    Color from, to;
};
// The picture in a file of the game with colours replaced, all in one pass. It is not cached.
Ref<Texture> loadDrawing(std::string_view file, std::span<const Recolour> colours = {});
// Changes each colour of an SVG's text once.
void recolour(std::string& svg, const std::function<Color(Color)>& change);

}  // namespace kx
