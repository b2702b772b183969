#pragma once
#include "platform/texture.h"

#include <functional>
#include <span>
#include <string_view>

namespace kx {

// The picture at a path below assets/image or assets, SVG or bitmap, kept for the next one who asks. A
// leading "ui/" may be there or not, and so may the ending. A missing one is logged and yields nothing.
Ref<Texture> picture(std::string_view path);
// Asked when no file lies at the path.
void setPictureSource(std::function<Ref<Texture>(std::string_view path)>);
// Whether the cache alone holds the picture.
bool unusedPicture(std::string_view path);
void purgePictures();  // lets go of all unused ones

struct Recolour {
    Color from, to;
};
// The picture in a file of the game with colours replaced, all in one pass; not kept.
Ref<Texture> loadDrawing(std::string_view file, std::span<const Recolour> colours = {});
// A picture from the text of an SVG.
Ref<Texture> drawing(std::string svg);
// Changes each colour of an SVG's text once.
void recolour(std::string& svg, const std::function<Color(Color)>& change);

}  // namespace kx
