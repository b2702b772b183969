#include "platform/draw/painter.h"

#include "platform/log.h"
#include "platform/stage.h"

#include <SDL_image.h>

#include <cmath>

namespace kx {
namespace {

struct Sample {
    float r, g, b, a;  // colour times alpha
};

Sample sample(const Image& image, float u, float v) {
    float x = u * static_cast<float>(image.width) - 0.5f, y = v * static_cast<float>(image.height) - 0.5f;
    float fx = std::floor(x), fy = std::floor(y), wx = x - fx, wy = y - fy;
    Sample sum{};
    for (int i = 0; i < 4; ++i) {
        int px = std::clamp(static_cast<int>(fx) + (i & 1), 0, image.width - 1), py = std::clamp(static_cast<int>(fy) + (i >> 1), 0, image.height - 1);
        Color c = image.pixels[static_cast<std::size_t>(py * image.width + px)];
        float weight = (i & 1 ? wx : 1 - wx) * (i >> 1 ? wy : 1 - wy) * static_cast<float>(c.a) / 255;
        sum.r += weight * static_cast<float>(c.r), sum.g += weight * static_cast<float>(c.g), sum.b += weight * static_cast<float>(c.b);
        sum.a += weight;
    }
    return sum;
}

void triangle(Image& onto, const Vertex& a, Vertex b, Vertex c, const Texture* texture, Blend blend, const Rect& clip) {
    float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    if (area == 0) return;
    if (area < 0) std::swap(b, c), area = -area;
    int left = static_cast<int>(std::floor(std::max(clip.x, std::min({a.x, b.x, c.x}))));
    int right = static_cast<int>(std::ceil(std::min(clip.x + clip.width, std::max({a.x, b.x, c.x}))));
    int low = static_cast<int>(std::floor(std::max(clip.y, std::min({a.y, b.y, c.y}))));
    int high = static_cast<int>(std::ceil(std::min(clip.y + clip.height, std::max({a.y, b.y, c.y}))));
    auto edge = [](const Vertex& p, const Vertex& q, float x, float y) { return (q.x - p.x) * (y - p.y) - (q.y - p.y) * (x - p.x); };
    auto owns = [](const Vertex& p, const Vertex& q) { return q.y > p.y || (q.y == p.y && q.x < p.x); };
    for (int y = low; y < high; ++y) {
        for (int x = left; x < right; ++x) {
            float cx = static_cast<float>(x) + 0.5f, cy = static_cast<float>(y) + 0.5f;
            float wa = edge(b, c, cx, cy), wb = edge(c, a, cx, cy), wc = edge(a, b, cx, cy);
            if (wa < 0 || wb < 0 || wc < 0 || (wa == 0 && !owns(b, c)) || (wb == 0 && !owns(c, a)) || (wc == 0 && !owns(a, b))) continue;
            wa /= area, wb /= area, wc /= area;
            Sample s = texture ? sample(texture->image(), wa * a.u + wb * b.u + wc * c.u, wa * a.v + wb * b.v + wc * c.v) : Sample{255, 255, 255, 1};
            auto mix = [&](std::uint8_t p, std::uint8_t q, std::uint8_t r) { return (wa * p + wb * q + wc * r) / 255; };
            float opacity = mix(a.color.a, b.color.a, c.color.a);
            Color& to = onto.pixels[static_cast<std::size_t>((onto.height - 1 - y) * onto.width + x)];
            float keep = blend == Blend::Add ? 1 : 1 - s.a * opacity;
            auto put = [&](std::uint8_t& channel, float value) { channel = static_cast<std::uint8_t>(std::min(255.f, channel * keep + value * opacity + 0.5f)); };
            put(to.r, s.r * mix(a.color.r, b.color.r, c.color.r));
            put(to.g, s.g * mix(a.color.g, b.color.g, c.color.g));
            put(to.b, s.b * mix(a.color.b, b.color.b, c.color.b));
            if (blend == Blend::Over) put(to.a, s.a * 255);
        }
    }
}

}  // namespace

Image paint(const DrawList& list) {
    Image image{static_cast<int>(list.screen().width), static_cast<int>(list.screen().height), {}};
    image.pixels.resize(static_cast<std::size_t>(image.width * image.height), Color{0, 0, 0, 0});
    for (auto& run : list.runs())
        for (int i = run.firstIndex; i < run.firstIndex + run.indexCount; i += 3) {
            auto corner = [&](int k) -> const Vertex& { return list.vertices()[static_cast<std::size_t>(list.indices()[static_cast<std::size_t>(i + k)])]; };
            triangle(image, corner(0), corner(1), corner(2), run.texture, run.blend, run.clip);
        }
    return image;
}

Image screenshot() {
    DrawList list;
    stage().draw(list);
    Image image = paint(list);
    for (Color& pixel : image.pixels) pixel.a = 255;
    return image;
}

bool savePng(const Image& image, std::string_view file) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color*>(image.pixels.data()), image.width, image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32);
    bool saved = surface && IMG_SavePNG(surface, std::string(file).c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved) echoError("cannot write ", file, ": ", IMG_GetError());
    return saved;
}

std::unique_ptr<Painter> windowPainter(SDL_Renderer* renderer) {
    class Window : public Painter {
    public:
        explicit Window(SDL_Renderer* renderer) : m_renderer(renderer) {}
        void paint(const DrawList& list) override {
            Image image = kx::paint(list);
            SDL_Texture* texture = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, image.width, image.height);
            SDL_UpdateTexture(texture, nullptr, image.pixels.data(), image.width * 4);
            SDL_RenderCopy(m_renderer, texture, nullptr, nullptr);
            SDL_DestroyTexture(texture);
        }
        SDL_Renderer* m_renderer;
    };
    return std::make_unique<Window>(renderer);
}

}  // namespace kx
