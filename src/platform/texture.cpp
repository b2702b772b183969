/*
 * Provides textures whose pixels are computed when `image` asks for them. A fixed image is scaled
 * down, a grey texture recolours what the original's function draws, and a masked one multiplies
 * the alpha of two others. Each function holds what it draws from, so that this lives as long as
 * the texture.
 */
#include "platform/texture.h"

#include <memory>

namespace kx {
namespace {

// Each new pixel is the mean of the old ones below it.
Image shrunk(const Image& from, int width, int height) {
    // Never enlarges, and leaves at least one pixel each way.
    width = std::clamp(width, 1, std::max(1, from.width)), height = std::clamp(height, 1, std::max(1, from.height));
    if (width == from.width && height == from.height) return from;
    Image image{width, height, {}};
    image.pixels.reserve(static_cast<std::size_t>(width * height));
    // From 5 columns to 2 the step is 2.5: the first new pixel covers columns 0, 1 and half of 2.
    float stepX = static_cast<float>(from.width) / static_cast<float>(width),
          stepY = static_cast<float>(from.height) / static_cast<float>(height);
    for (int y = 0; y < height; ++y) {
        // The limit keeps rounding from reaching a row past the last.
        float top = static_cast<float>(y) * stepY, bottom = std::min(top + stepY, static_cast<float>(from.height));
        for (int x = 0; x < width; ++x) {
            float left = static_cast<float>(x) * stepX, right = std::min(left + stepX, static_cast<float>(from.width));
            float r = 0, g = 0, b = 0, a = 0, all = 0;
            for (int row = static_cast<int>(top); static_cast<float>(row) < bottom; ++row) {
                float high = std::min(bottom, static_cast<float>(row + 1)) - std::max(top, static_cast<float>(row));
                for (int column = static_cast<int>(left); static_cast<float>(column) < right; ++column) {
                    float part = high * (std::min(right, static_cast<float>(column + 1)) -
                                         std::max(left, static_cast<float>(column)));
                    Color c = from.pixels[static_cast<std::size_t>(row * from.width + column)];
                    // Colours are weighted by alpha, or clear pixels would tint the edges. Opaque
                    // red and clear black in equal parts give pure red with alpha 128, not dark
                    // red.
                    float seen = part * c.a;
                    r += seen * c.r, g += seen * c.g, b += seen * c.b, a += seen, all += part;
                }
            }
            // An area that is wholly clear has no colour to divide by its alpha.
            float k = a > 0 ? 1 / a : 0;
            auto byte = [](float value) { return static_cast<std::uint8_t>(value + 0.5f); };
            image.pixels.push_back({byte(r * k), byte(g * k), byte(b * k), byte(a / all)});
        }
    }
    return image;
}

}  // namespace

// The function is copied, for instance by `greyed`; the shared pointer spares a copy of the pixels
// each time.
Texture::Texture(Image image, Size size)
    : Texture(size, [image = std::make_shared<const Image>(std::move(image))](int width, int height) {
          return shrunk(*image, width, height);
      }) {}

const Texture* Texture::greyed() const {
    if (!m_grey) {
        // It captures the function and not this texture, which owns the grey one and may go first.
        m_grey = make<Texture>(m_size, [draw = m_draw](int width, int height) {
            Image image = draw(width, height);
            for (Color& c : image.pixels) c = c.greyed();
            return image;
        });
    }
    return m_grey.get();
}

Ref<Texture> masked(const Ref<Texture>& picture, const Ref<Texture>& mask) {
    if (!picture || !mask) return picture;
    return make<Texture>(picture->size(), [picture, mask](int width, int height) {
        // The mask is asked for at the size the picture really came in, which may be smaller than
        // requested.
        Image image = picture->image(width, height), shape = mask->image(image.width, image.height);
        for (int y = 0; y < image.height; ++y) {
            for (int x = 0; x < image.width; ++x) {
                // The mask may be smaller still. With 4 columns over 2, x from 0 to 3 reads 0, 0,
                // 1, 1. The row is divided before it is multiplied by the width, so that it stays
                // whole.
                int at = y * shape.height / image.height * shape.width + x * shape.width / image.width;
                std::uint8_t& alpha = image.pixels[static_cast<std::size_t>(y * image.width + x)].a;
                alpha = static_cast<std::uint8_t>(alpha * shape.pixels[static_cast<std::size_t>(at)].a / 255);
            }
        }
        return image;
    });
}

}  // namespace kx
