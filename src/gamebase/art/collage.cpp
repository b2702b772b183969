/*
 * Builds a picture as a list of closures that return SVG text, and joins and paints that text only
 * when a Texture asks for pixels. `add` and `pose` work out transforms and hand over to `lay`,
 * while `write` pushes a layer of its own. Later layers are painted over earlier ones, so the
 * order of the calls is the order from back to front. `crop` stays out of the list: its shape
 * becomes a second texture that masks the first.
 */
#include "gamebase/art/collage.h"

#include "platform/draw/font.h"
#include "platform/draw/rasterise.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <algorithm>
#include <cstdlib>

namespace kx {
namespace {

std::string matrix(const Affine& m) {
    return str("transform=\"matrix(", m.a, ' ', m.b, ' ', m.c, ' ', m.d, ' ', m.x, ' ', m.y, ")\"");
}

// The search goes on behind the inserted text. A replacement may contain `from` again, as the
// prefixed ids do, and would otherwise be found forever.
void replaceAll(std::string& text, std::string_view from, const std::string& to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
}

// The SVG library does not multiply a group's opacity into that of its shapes, so this does.
void fade(std::string& shapes, double opacity) {
    // The leading space keeps fill-opacity and stop-opacity from matching. A shape of 0.5 in a
    // layer of 0.4 gets 0.2, and one without the attribute is left to the opacity of its group.
    constexpr std::string_view word = " opacity=\"";
    for (std::size_t at = 0; (at = shapes.find(word, at)) != shapes.npos;) {
        at += word.size();
        std::size_t end = shapes.find('"', at);
        shapes.replace(at, end - at, numberText(std::atof(&shapes[at]) * opacity));
    }
}

// Whether a drawing with this transform overlaps the picture. The legs of a bust need not be read and painted.
bool reaches(const Affine& m, Size drawing, Size picture) {
    // Compares bounding boxes on one axis. `along` and `down` are the reach of the drawing's two
    // sides on it and may be negative: start 50, along -80 and down 0 span -30 to 50, which
    // overlaps. A rotated drawing near a corner can pass without touching the picture, which only
    // costs time.
    auto overlaps = [&](float start, float along, float down, float room) {
        along *= drawing.width, down *= drawing.height;
        return start + std::min(along, 0.f) + std::min(down, 0.f) < room &&
               start + std::max(along, 0.f) + std::max(down, 0.f) > 0;
    };
    return overlaps(m.x, m.a, m.c, picture.width) && overlaps(m.y, m.b, m.d, picture.height);
}

std::string hex(Color c) {
    std::string text = "#000000";
    recolour(text, [c](Color) { return c; });
    return text;
}

// The shapes of an SVG file. Their ids get a prefix, so that the gradients of two drawings do not mix.
std::string shapesIn(const std::string& file, const std::string& prefix) {
    std::string svg = readFile(file).value_or("");
    // A header before the svg tag can have a '>' too, so the search starts at the tag. A file that
    // cannot be read leaves an empty text here, and its layer then draws nothing.
    std::size_t start = svg.find('>', svg.find("<svg"));
    if (start == svg.npos) return {};
    std::string shapes = svg.substr(start + 1, svg.rfind("</svg>") - start - 1);
    replaceAll(shapes, "id=\"", "id=\"" + prefix);
    replaceAll(shapes, "url(#", "url(#" + prefix);
    return shapes;
}

}  // namespace

void Collage::lay(const std::string& file, const Affine& place, Color tint, double opacity,
                  std::span<const Recolour> palette) {
    // The number is taken before the layer is added, so the ids of the first layer begin with p0_.
    // The palette is copied because the caller's span may be gone when the layer runs.
    m_layers.push_back([=, number = m_layers.size(), palette = std::vector(palette.begin(), palette.end())] {
        std::string shapes = shapesIn(file, str('p', number, '_'));
        recolour(shapes, [&](Color colour) {
            auto role = std::ranges::find(palette, colour, &Recolour::from);
            return (role == palette.end() ? colour : role->to) * tint;
        });
        if (opacity < 1) fade(shapes, opacity);
        return str("<g ", matrix(place), opacity < 1 ? str(" opacity=\"", opacity, '"') : "", '>', shapes, "</g>");
    });
}

void Collage::add(std::string_view piece, const Rect& area, Color tint, double opacity) {
    auto drawn = picture(piece);
    if (!drawn) return;
    Size size = drawn->size();
    std::string file = str(piece.starts_with("effect/") ? "" : "image/", piece, ".svg");
    if (!fileExists(file)) return echoWarning("no drawing in ", file);
    // The picture's size has to match the units of the drawing: a width of 200 in an area of 50
    // gives a scale of 0.25.
    lay(file, {area.width / size.width, 0, 0, area.height / size.height, area.x, area.y}, tint, opacity);
}

void Collage::write(std::string_view words, Point middle, double size, Color color, double outline) {
    constexpr double kAboveBaseLine = 0.36;  // of a letter's middle, as a part of its size
    Font& font = kx::font("");
    std::vector<std::pair<char32_t, double>> letters;  // each with its distance from the first
    double width = 0;
    for (char32_t c : characters(words)) {
        letters.emplace_back(c, width);
        width += font.advance(c) * size;
    }
    // The font is held by reference and must outlive the textures made from this layer. Its lines
    // have 1000 units to the letter size, so size 20 scales them by 0.02.
    m_layers.push_back([=, &font] {
        auto unit = static_cast<float>(size / 1000);
        std::string lines, shapes;
        for (auto [letter, distance] : letters) {
            Point pen(middle.x - width / 2 + distance, middle.y + size * kAboveBaseLine);
            lines += str("<path ", matrix({unit, 0, 0, unit, pen.x, pen.y}), " d=\"", font.lines(letter), "\"/>");
        }
        // Half of a stroke falls inside the letter, where the fill painted afterwards covers it,
        // hence the factor 2. The width is scaled along with the letters: an outline of 2 at size
        // 20 needs 200 units.
        if (outline > 0)
            shapes = str("<g fill=\"none\" stroke=\"#2a160c\" stroke-linejoin=\"round\" stroke-width=\"",
                         2 * outline / unit, "\">", lines, "</g>");
        return str(shapes, "<g fill=\"", hex(color), "\">", lines, "</g>");
    });
}

void Collage::pose(SkeletonData& data, std::string_view clip, double time, const Affine& place, std::string_view bone) {
    const Rig& rig = data.rig();
    std::vector<Joint> joints(rig.boneCount());
    std::vector<Rig::Placed> bones(rig.boneCount());
    rig.pose(rig.clip(clip), time, joints);
    rig.place(joints, {1, 0, 0, 1, 0, 0}, bones);
    int held = std::max(0, rig.bone(bone));
    const Affine& origin = bones[static_cast<std::size_t>(held)].place;
    // Moves the held bone to the origin and flips y. With the bone at (10, 30), a point at (10,
    // 80) lands at (0, -50), which is above it. Only the bone's position is taken off, not its
    // rotation.
    Affine space = place * Affine{1, 0, 0, -1, -origin.x, origin.y};  // bones have y pointing up
    for (auto& piece : data.pieces()) {
        const auto& [carrier, alpha] = bones[static_cast<std::size_t>(piece.slot->bone)];
        // Read from right to left: the drawing, with y down, goes into the piece's area, then to
        // its slot, its bone and the collage. For an area from y 5 to 25, the drawing's top edge
        // lands on 25.
        Affine at =
            space * carrier * piece.slot->place * Affine{1, 0, 0, -1, piece.area.x, piece.area.y + piece.area.height};
        if (alpha < 0.01f || !piece.picture || std::abs(at.a * at.d - at.b * at.c) < 1e-4f) continue;
        if (!reaches(at, {piece.area.width, piece.area.height}, m_size)) continue;
        lay(piece.file, at, piece.slot->tint, alpha, data.look().palette);
    }
}

void Collage::crop(const Rect& area, double radius) {
    m_outline = [=] {
        return str("<rect x=\"", area.x, "\" y=\"", area.y, "\" width=\"", area.width, "\" height=\"", area.height,
                   "\" rx=\"", radius, "\"/>");
    };
}

// The texture owns its copies of the layers and the size, so it stays valid without the Collage,
// and later additions do not change it.
Ref<Texture> Collage::textureOf(std::vector<Layer> layers) const {
    return make<Texture>(m_size, [layers = std::move(layers), size = m_size](int width, int height) {
        std::string shapes;
        for (const Layer& layer : layers) shapes += layer();
        return rasterise(shapes, {0, 0, size.width, size.height}, width, height);
    });
}

Ref<Texture> Collage::texture() const {
    return masked(textureOf(m_layers), m_outline ? textureOf({m_outline}) : nullptr);
}

}  // namespace kx
