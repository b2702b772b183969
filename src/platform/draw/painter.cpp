/*
 * Turns a DrawList into pixels, either in a window through SDL's renderer or in an Image by
 * filling triangles on the processor. Both ways first let the shared sheets() settle the list into
 * draw calls, and then draw these in order. Colours are premultiplied by alpha throughout, so
 * blending adds them to the dimmed ground; paint() divides the alpha out again at the end.
 * WindowPainter falls back on the processor if the renderer refuses this blending. The functions
 * at the end build lists of their own for pictures and for preparing nodes.
 */
#include "platform/draw/painter.h"

#include "platform/draw/sheets.h"
#include "platform/draw/workers.h"
#include "platform/log.h"
#include "platform/stage.h"

#include <SDL_image.h>
#include <SDL_render.h>

#include <array>

namespace kx {
namespace {

constexpr int kPixelBytes = sizeof(Color);

// ---- Without a graphics card ----

// The four channels of a pixel side by side in 16 bits each, so that one operation works on all.
using Channels = std::uint64_t;

Channels spread(Color color) {
    // Each step doubles the gaps: 0x44332211 becomes 0x0000443300002211 and then
    // 0x0044003300220011.
    Channels x = std::bit_cast<std::uint32_t>(color);
    x = (x | x << 16) & 0x0000ffff0000ffff;
    return (x | x << 8) & 0x00ff00ff00ff00ff;
}

// Undoes spread(). The upper byte of each 16 bits must be 0, or it would run into the neighbouring
// channel.
Color gather(Channels x) {
    x = (x | x >> 8) & 0x0000ffff0000ffff;
    return std::bit_cast<Color>(static_cast<std::uint32_t>(x | x >> 16));
}

Channels mix(Channels a, Channels b, unsigned part) {  // of 256
    // The weights add up to 256, so a channel reaches at most 255 * 256 + 128 = 65408 and cannot
    // carry into the next one. The 0x80 in each channel rounds to the nearest value.
    return (a * (256 - part) + b * part + 0x0080008000800080) >> 8 & 0x00ff00ff00ff00ff;
}

void lay(Color& ground, Color over) {
    if (over.a == 255) {
        ground = over;
        return;
    }
    unsigned rest = 255u - over.a;
    // Stretches 128..255 to 129..256, so that a shift by 8 can replace the division by 255. With
    // alpha 0 the rest is 256, and the ground stays exactly as it was.
    rest += rest >> 7;  // of 256
    // `over` is added as it is, since its colour already contains its alpha. A sum is at most 510
    // and fits its 16 bits.
    Channels sum = spread(over) + ((spread(ground) * rest + 0x0080008000800080) >> 8 & 0x00ff00ff00ff00ff);
    Channels high = sum & 0x0100010001000100;  // light that is added can pass full brightness
    // Where bit 8 is set, 0x100 - 1 fills the low byte: 200 + 100 = 300 becomes 255 instead of
    // wrapping round to 44.
    ground = gather((sum | (high - (high >> 8))) & 0x00ff00ff00ff00ff);
}

Color times(Color a, Color b) {
    // Adding 127 rounds to the nearest value, and 255 leaves the other factor unchanged.
    auto one = [](int x, int y) { return static_cast<std::uint8_t>((x * y + 127) / 255); };
    return {one(a.r, b.r), one(a.g, b.g), one(a.b, b.b), one(a.a, b.a)};
}

// A value that changes evenly over a triangle.
struct Slope {
    // `start` is the value at the origin of the screen, `x` and `y` what it gains with each pixel.
    // The area carries a sign that cancels out, so corners may run either way round.
    float start, x, y;
    Slope(const Vertex& a, const Vertex& b, const Vertex& c, float area, float va, float vb, float vc) {
        x = ((vb - va) * (c.y - a.y) - (vc - va) * (b.y - a.y)) / area;
        y = ((vc - va) * (b.x - a.x) - (vb - va) * (c.x - a.x)) / area;
        start = va - a.x * x - a.y * y;
    }
    float at(float px, float py) const { return start + px * x + py * y; }
};

// Fills the pixels whose middle lies in the triangle, as graphics cards do, between two rows.
void fill(Image& onto, const Image& sheet, const Vertex& a, const Vertex& b, const Vertex& c, const Rect& clip, int top,
          int bottom) {
    float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    // The slopes divide by the area, so triangles without one are left out, as are those with
    // broken coordinates.
    if (area == 0 || !std::isfinite(area)) return;
    // Sorted from top to bottom for finding the edges; the slopes go on using the corners as
    // given.
    std::array order{&a, &b, &c};
    std::sort(order.begin(), order.end(), [](auto* p, auto* q) { return p->y < q->y; });
    // An edge at 2.5 gives pixel 2, one at 2.6 gives pixel 3. The same rule sets the start and,
    // exclusively, the end, so a pixel on the border between two triangles is filled once and not
    // blended twice.
    auto middle = [](float edge) { return static_cast<int>(std::ceil(edge - 0.5f)); };  // first pixel behind an edge
    int from = std::max({top, middle(order[0]->y), middle(clip.y)}),
        to = std::min({bottom, middle(order[2]->y), middle(clip.y + clip.height)});
    int left = middle(clip.x), right = middle(clip.x + clip.width);

    Slope u(a, b, c, area, a.u, b.u, c.u), v(a, b, c, area, a.v, b.v, c.v);
    float wide = static_cast<float>(sheet.width), high = static_cast<float>(sheet.height);
    // Most of the cost per pixel can be saved here: one colour for all corners needs no slopes,
    // and the default colour no multiplication.
    bool even = a.color == b.color && a.color == c.color, plain = even && a.color == Color{};
    std::array<Slope, 4> tints{
        Slope(a, b, c, area, a.color.r, b.color.r, c.color.r), Slope(a, b, c, area, a.color.g, b.color.g, c.color.g),
        Slope(a, b, c, area, a.color.b, b.color.b, c.color.b), Slope(a, b, c, area, a.color.a, b.color.a, c.color.a)};
    auto tint = [&](float px, float py) {
        auto byte = [&](const Slope& slope) {
            return static_cast<std::uint8_t>(std::clamp(slope.at(px, py) + 0.5f, 0.f, 255.f));
        };
        return Color{byte(tints[0]), byte(tints[1]), byte(tints[2]), byte(tints[3])};
    };

    for (int y = from; y < to; ++y) {
        float py = static_cast<float>(y) + 0.5f;
        auto cross = [&](const Vertex* p, const Vertex* q) {
            return p->x + (q->x - p->x) * ((py - p->y) / (q->y - p->y));
        };
        // `far` is the edge from the top corner to the bottom one, `near` whichever of the other
        // two crosses this row. Rows are limited to middles between the corners, so cross() does
        // not divide by 0.
        float far = cross(order[0], order[2]),
              near = py < order[1]->y ? cross(order[0], order[1]) : cross(order[1], order[2]);
        int first = std::max(left, middle(std::min(far, near))), end = std::min(right, middle(std::max(far, near)));
        if (first >= end) continue;

        Color* pixel = &onto.pixels[static_cast<std::size_t>(y * onto.width + first)];
        float px = static_cast<float>(first) + 0.5f;
        // In 1/65536 of a texel, from the middle of the first one; the last 8 bits are dropped.
        auto fixed = [](float texels) { return static_cast<std::int32_t>(texels * 65536); };
        // Half a texel is taken off because samples sit in the texels' middles, and 128 rounds to
        // 1/256. A position of 10.75 texels gives texel 10 and a `right` of 64, a quarter of its
        // neighbour.
        std::int32_t tu = fixed(u.at(px, py) * wide - 0.5f) + 128, tv = fixed(v.at(px, py) * high - 0.5f) + 128;
        std::int32_t du = fixed(u.x * wide), dv = fixed(v.x * high);
        for (int x = first; x < end; ++x, ++pixel, tu += du, tv += dv) {
            const Color* texel = &sheet.pixels[static_cast<std::size_t>((tv >> 16) * sheet.width + (tu >> 16))];
            unsigned right = tu >> 8 & 255, down = tv >> 8 & 255;  // how much of the neighbours, of 256
            Color sample = *texel;
            if (right | down) {
                const Color* below = texel + (down ? sheet.width : 0);
                // Four equal texels, as inside an even area, mix to themselves, so the costly step
                // is skipped.
                if (texel[0] != texel[1] || texel[0] != below[0] || texel[0] != below[1])
                    sample = gather(mix(mix(spread(texel[0]), spread(texel[1]), right),
                                        mix(spread(below[0]), spread(below[1]), right), down));
            }
            // Alpha 0 alone is no reason to skip: with some colour left, the sample is light that
            // lay() adds to the ground.
            if (sample == Color{0, 0, 0, 0}) continue;
            if (!plain) sample = times(sample, even ? a.color : tint(static_cast<float>(x) + 0.5f, py));
            lay(*pixel, sample);
        }
    }
}

Image fill(DrawList& list) {
    auto calls = sheets().settle(list);
    Image image{static_cast<int>(list.screen().width), static_cast<int>(list.screen().height), {}};
    image.pixels.resize(static_cast<std::size_t>(image.width * image.height), Color{0, 0, 0, 0});
    std::vector<const Image*> sources(static_cast<std::size_t>(sheets().count()));
    // The sheets are flattened here, before the threads start, so that these only read them.
    for (const DrawCall& call : calls)
        sources[static_cast<std::size_t>(call.sheet)] = &sheets().sheet(call.sheet).flatten();
    constexpr int kRows = 32;
    // Each band goes through all calls in their order, so overlaps come out the same however the
    // threads run, and no two threads write the same row. A height of 100 makes four bands, the
    // last from 96 to 100.
    inParallel(static_cast<std::size_t>((image.height + kRows - 1) / kRows), [&](std::size_t band) {
        int top = static_cast<int>(band) * kRows, bottom = std::min(top + kRows, image.height);
        for (const DrawCall& call : calls) {
            auto corner = [&](int i) -> const Vertex& {
                return list.vertices()[static_cast<std::size_t>(list.indices()[static_cast<std::size_t>(i)])];
            };
            for (int i = call.firstIndex; i < call.firstIndex + call.indexCount; i += 3)
                fill(image, *sources[static_cast<std::size_t>(call.sheet)], corner(i), corner(i + 1), corner(i + 2),
                     call.clip, top, bottom);
        }
    });
    return image;
}

// ---- With a graphics card ----

Size sizeOf(SDL_Texture* texture) {
    // Stays 0 by 0 if there is no texture, which makes paintWhole() create its first one.
    int width = 0, height = 0;
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    return Size(width, height);
}

// Draws the frames of a window through SDL's renderer.
class WindowPainter : public Painter {
public:
    explicit WindowPainter(SDL_Renderer* renderer) : m_renderer(renderer) {
        auto one = SDL_BLENDFACTOR_ONE, rest = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
        // The source counts in full and the ground by 1 - alpha, as lay() does it.
        m_blend = SDL_ComposeCustomBlendMode(one, rest, SDL_BLENDOPERATION_ADD, one, rest, SDL_BLENDOPERATION_ADD);
        m_able = SDL_SetRenderDrawBlendMode(renderer, m_blend) == 0;
        for (int i = 0; i < sheets().count(); ++i) sheets().drop(i);  // this renderer has none of them
    }
    // The renderer is not owned, but it has to outlive the painter: destroying it would free these
    // textures as well.
    ~WindowPainter() override {
        for (SDL_Texture* texture : m_textures) SDL_DestroyTexture(texture);
        SDL_DestroyTexture(m_whole);
    }

    void paint(DrawList& list) override {
        if (!m_able) return paintWhole(list);
        auto calls = sheets().settleInTime(list);
        // Comes after settling and before drawing, so that the textures hold what this frame's
        // calls refer to.
        upload();
        for (const DrawCall& call : calls) {
            SDL_Rect clip{static_cast<int>(std::lround(call.clip.x)), static_cast<int>(std::lround(call.clip.y)),
                          static_cast<int>(std::lround(call.clip.width)),
                          static_cast<int>(std::lround(call.clip.height))};
            // Calls without indices must not reach draw(), where minmax needs at least one.
            if (clip.w <= 0 || clip.h <= 0 || call.indexCount == 0) continue;
            SDL_RenderSetClipRect(m_renderer, &clip);
            draw(list, call);
        }
        SDL_RenderSetClipRect(m_renderer, nullptr);
    }

private:
    // Keeps a texture of the graphics card for each sheet, and none for a sheet that was dropped.
    void upload() {
        m_textures.resize(static_cast<std::size_t>(sheets().count()));
        for (int i = 0; SDL_Texture * &texture : m_textures) {
            Sheet& sheet = sheets().sheet(i++);
            // A texture cannot change its size, so it is given up here and, unless the sheet is
            // empty now, made anew below.
            if (texture && sizeOf(texture) != Size(sheet.width(), sheet.height()))
                SDL_DestroyTexture(std::exchange(texture, nullptr));
            if (sheet.width() == 0) continue;
            if (!texture) {
                texture = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheet.width(),
                                            sheet.height());
                SDL_SetTextureBlendMode(texture, m_blend);
                SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
            }
            for (const auto& [place, image] : sheet.takePatches()) {
                SDL_Rect area{place.x, place.y, image.width, image.height};
                SDL_UpdateTexture(texture, &area, image.pixels.data(), image.width * kPixelBytes);
            }
        }
    }

    // SDL checks every corner that it is handed, so it gets only those of the call.
    void draw(DrawList& list, const DrawCall& call) {
        auto indices = list.indices().subspan(static_cast<std::size_t>(call.firstIndex),
                                              static_cast<std::size_t>(call.indexCount));
        auto [first, last] = std::ranges::minmax(indices);
        m_indices.clear();
        // Counts from the call's first corner: 400, 401, 402, 402, 403, 400 become 0, 1, 2, 2, 3,
        // 0, and SDL is given four corners.
        for (int index : indices) m_indices.push_back(index - first);
        const Vertex* corners = list.vertices().data() + first;
        // The stride of a whole Vertex lets SDL read places, colours and texture coordinates
        // straight from the list without copying.
        SDL_RenderGeometryRaw(m_renderer, m_textures[static_cast<std::size_t>(call.sheet)], &corners->x, sizeof(Vertex),
                              reinterpret_cast<const SDL_Color*>(&corners->color), sizeof(Vertex), &corners->u,
                              sizeof(Vertex), last - first + 1, m_indices.data(), call.indexCount, sizeof(int));
    }

    // For renderers without the blending that the sheets need.
    void paintWhole(DrawList& list) {
        Image image = fill(list);
        if (sizeOf(m_whole) != Size(image.width, image.height)) {
            SDL_DestroyTexture(m_whole);
            m_whole = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STREAMING, image.width,
                                        image.height);
            // The picture covers the frame and replaces what was there, so nothing is blended.
            SDL_SetTextureBlendMode(m_whole, SDL_BLENDMODE_NONE);
        }
        SDL_UpdateTexture(m_whole, nullptr, image.pixels.data(), image.width * kPixelBytes);
        SDL_RenderCopy(m_renderer, m_whole, nullptr, nullptr);
    }

    SDL_Renderer* m_renderer;
    SDL_BlendMode m_blend;
    bool m_able;
    std::vector<SDL_Texture*> m_textures;  // by sheet
    std::vector<int> m_indices;
    SDL_Texture* m_whole = nullptr;
};

}  // namespace

std::unique_ptr<Painter> windowPainter(SDL_Renderer* renderer) { return std::make_unique<WindowPainter>(renderer); }

Image paint(DrawList& list) {
    Image image = fill(list);
    // Divides the alpha out: a channel of 64 at alpha 128 becomes 128. Alpha 0 would divide by 0,
    // and 255 changes nothing. Added light can exceed its alpha, hence the limit of 255.
    for (Color& c : image.pixels) {
        if (c.a == 0 || c.a == 255) continue;
        auto whole = [&](int channel) {
            return static_cast<std::uint8_t>(std::min(255, (channel * 255 + c.a / 2) / c.a));
        };
        c = {whole(c.r), whole(c.g), whole(c.b), c.a};
    }
    return image;
}

Image screenshot() {
    DrawList list;
    // Makes labels use glyphs of the exact size at once instead of waiting for some still frames.
    list.setExact(true);
    stage().draw(list);
    Image image = fill(list);
    // A premultiplied colour over black is the colour itself, so just the alpha has to be set.
    for (Color& pixel : image.pixels) pixel.a = 255;  // on black
    return image;
}

Ref<Texture> snapshot(Node& node) {
    Affine place = node.toScreen();
    // The root of the area's growth gives one scale even for a turned node: a = 2 and d = -2 give
    // 2. The picture thus has about as many pixels as the node covers on screen.
    double scale = std::sqrt(std::abs(place.a * place.d - place.b * place.c));
    Size size = node.size();
    DrawList list;
    list.setExact(true);
    list.begin(Size(std::ceil(size.width * scale), std::ceil(size.height * scale)));
    // Stretches the node over the rounded-up pixels, so no half-empty border is left: a width of
    // 10.2 at scale 1 fills 11. The texture still reports the node's own size.
    Affine fitted{list.screen().width / size.width, 0, 0, list.screen().height / size.height, 0, 0};
    // The inverse cancels the node's place in its parent, so that it is drawn from the corner of
    // the picture wherever it stands.
    node.visit(list, {list.ground() * fitted * node.toParent().inverse()});
    return make<Texture>(paint(list), size);
}

void prepare(Node& node) {
    // Widens the list's area so far that nodes waiting outside the screen are included too.
    constexpr float kBeyondScreen = 1e6;
    DrawList list;
    list.begin(stage().size(), kBeyondScreen);
    // The parent's place is enough, as visit() adds the node's own.
    node.visit(list, {node.parent() ? list.ground() * node.parent()->toScreen() : list.ground()});
    sheets().printAhead(list);
}

bool isPreparing() { return sheets().isPrinting(); }

bool savePng(const Image& image, std::string_view file) {
    // The surface borrows the image's pixels and does not free them, so the image must live until
    // the surface is gone. The cast just satisfies SDL's signature; saving reads the pixels.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color*>(image.pixels.data()), image.width, image.height, 32,
                                           image.width * kPixelBytes, SDL_PIXELFORMAT_RGBA32);
    bool saved = surface && IMG_SavePNG(surface, std::string(file).c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved) echoError("cannot write ", file, ": ", IMG_GetError());
    return saved;
}

}  // namespace kx
