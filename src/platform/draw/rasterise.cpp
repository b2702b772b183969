/*
 * Turns SVG shapes and bitmap files into RGBA pixels by way of SDL_image. An SVG gets a new outer
 * tag that selects the area and the size in pixels. A large one is cut into bands of rows that are
 * drawn in parallel, each as a document of its own, and copied into separate rows of the result.
 */
#include "platform/draw/rasterise.h"

#include "platform/draw/workers.h"
#include "platform/text.h"

#include <SDL_image.h>

namespace kx {
namespace {

constexpr int kBanded = 512 * 512;  // pixels from which several threads draw an image, each a band of rows
constexpr int kMostBands = 8, kLowestBand = 64;
constexpr int kPixelsPerByte = 4;  // drawing so many takes about as long as parsing one byte of the shapes

// Frees the surface.
Image imageOf(SDL_Surface* surface) {
    // A failed conversion leaves null, which the next check turns into an empty image.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(surface);
        surface = converted;
    }
    if (!surface) return {};
    Image image{surface->w, surface->h, {}};
    image.pixels.reserve(static_cast<std::size_t>(surface->w * surface->h));
    for (int y = 0; y < surface->h; ++y) {
        // Rows are found by the pitch, since a surface may pad them.
        auto* row = reinterpret_cast<const Color*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
        image.pixels.insert(image.pixels.end(), row, row + surface->w);
    }
    SDL_FreeSurface(surface);
    return image;
}

// The stream reads the content in place, so the content must outlive it.
SDL_RWops* reader(std::string_view content) {
    return SDL_RWFromConstMem(content.data(), static_cast<int>(content.size()));
}

}  // namespace

Image rasterise(std::string_view shapes, const Rect& view, int width, int height) {
    auto rows = [&](int from, int count) {
        // Height of one pixel row in the view's units: at 100 units over 1000 rows, a band from
        // row 128 starts 12.8 units down.
        double unit = view.height / height;
        std::string svg =
            str("<svg width=\"", width, "\" height=\"", count, "\" viewBox=\"", view.x, ' ', view.y + from * unit, ' ',
                view.width, ' ', count * unit, "\" preserveAspectRatio=\"none\">", shapes, "</svg>");
        SDL_RWops* data = reader(svg);
        Image image = imageOf(IMG_LoadSVG_RW(data));
        // The SVG loader leaves the stream open, unlike `IMG_Load_RW` below, which is told to
        // close it.
        SDL_RWclose(data);
        return image;
    };
    if (width * height < kBanded) return rows(0, height);
    // Each band parses all shapes again, so a long drawing gets few bands.
    int band = std::max({kLowestBand, (height + kMostBands - 1) / kMostBands,
                         static_cast<int>(shapes.size()) * kPixelsPerByte / width});
    Image whole{width, height, std::vector<Color>(static_cast<std::size_t>(width * height))};
    // For 1024 by 1024 pixels and 100000 bytes of shapes a band has 400000 / 1024 = 390 rows,
    // which makes 3 bands, the last of 244 rows.
    inParallel(static_cast<std::size_t>((height + band - 1) / band), [&](std::size_t i) {
        int from = static_cast<int>(i) * band;
        Image part = rows(from, std::min(band, height - from));
        std::copy(part.pixels.begin(), part.pixels.end(), whole.pixels.begin() + from * width);
    });
    return whole;
}

Image decodeBitmap(std::string_view content) { return imageOf(IMG_Load_RW(reader(content), 1)); }

}  // namespace kx
