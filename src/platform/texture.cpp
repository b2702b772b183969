#include "platform/texture.h"

namespace kx {

const Texture* Texture::greyed() const {
    if (!m_grey) {
        Image image = m_image;
        for (Color& c : image.pixels) c.r = c.g = c.b = static_cast<std::uint8_t>((c.r * 77 + c.g * 151 + c.b * 28) >> 8);
        m_grey = make<Texture>(std::move(image), m_size);
    }
    return m_grey.get();
}

}  // namespace kx
