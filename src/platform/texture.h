#pragma once
#include "platform/geometry.h"
#include "platform/ref.h"

#include <string>
#include <vector>

namespace kx {

// Pixels as they are drawn: red, green, blue, alpha, row by row from the top; alpha not multiplied in.
struct Image {
    int width = 0, height = 0;
    std::vector<Color> pixels;
};

// A picture to draw with. Its size is in its own units, whatever number of pixels it holds.
class Texture : public Object {
public:
    Texture(Image image, Size size) : m_image(std::move(image)), m_size(size) {}
    Size size() const { return m_size; }
    const Image& image() const { return m_image; }
    const Texture* greyed() const;  // the same picture without colours, made on first use

private:
    Image m_image;
    Size m_size;
    mutable Ref<Texture> m_grey;
};

}  // namespace kx
