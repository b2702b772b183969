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

// How far the corners of a picture reach that is stretched between them.
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// A picture to draw with. Its size is in its own units, whatever number of pixels it holds.
class Texture : public Object {
public:
    Texture(Image image, Size size) : m_image(std::move(image)), m_size(size) {}
    Size size() const { return m_size; }
    const Image& image() const { return m_image; }
    const Margins& margins() const { return m_margins; }
    void setMargins(Margins margins) { m_margins = margins; }
    const Texture* greyed() const;  // the same picture without colours, made on first use

private:
    Image m_image;
    Size m_size;
    Margins m_margins;
    mutable Ref<Texture> m_grey;
};

}  // namespace kx
