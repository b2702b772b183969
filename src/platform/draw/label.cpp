/*
 * Breaks text into lines, places its letters and paints them as textured quads. Label::arrange()
 * does the layout in the node's space whenever text, style, box or shrinking changes, and leaves
 * the glyphs open. Label::draw() then picks a glyph size in screen pixels from the node's scale,
 * fetches glyphs if needed and hands them to a Pen. lineStarts(), measureText() and
 * drawCharacter() use the same line breaking and the same Pen, so callers with their own layout
 * get matching results.
 */
#include "platform/draw/label.h"

#include "platform/draw/font.h"
#include "platform/stage.h"
#include "platform/text.h"

namespace kx {

using namespace std::literals;

namespace {

// In parts of the size; a letter's middle lies 0.36 above the base line.
constexpr float kAbove = 0.96f, kBelow = 0.24f;
constexpr float kLargestInMotion = 128;  // pixels of a glyph; larger ones wait until the text stands still

struct Line {
    // `to` is one past the last character. A newline, or the spaces dropped at a wrap, lie between
    // it and the next line's `from`.
    std::size_t from, to;
    float width;
};

bool opens(char32_t c) { return U"（《「『【“‘("sv.find(c) != std::u32string_view::npos; }

// Words stay whole, and no line begins with a closing mark or ends with an opening one. Widths are in parts of the
// size.
std::vector<Line> linesOf(std::u32string_view text, Font& font, float room) {
    std::vector<Line> lines;
    std::size_t from = 0, cut = 0;  // the last place to break at, and the width up to there
    float x = 0, atCut = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\n') {
            lines.push_back({from, i, x});
            from = cut = i + 1, x = 0;
            continue;
        }
        // Characters from 0x2e80 on, such as Chinese ones, count as words of their own, so a line
        // may break on either side of them.
        bool word = text[i] < 0x2e80 && text[i] != ' ', before = i > from && text[i - 1] < 0x2e80 && text[i - 1] != ' ';
        bool opened = i > from && opens(text[i - 1]);
        if (!(word && before) && !opened && !isClosingMark(text[i])) cut = i, atCut = x;
        float step = font.advance(text[i]);
        // A space may hang over the edge and does not cause a break. Asking for i > from leaves at
        // least one character on each wrapped line, however narrow the room.
        if (room > 0 && x + step > room && i > from && text[i] != ' ') {
            if (cut <= from) cut = i, atCut = x;  // a word longer than the line
            // Spaces before the break count neither for the line nor for its width, so that
            // centred and right-aligned lines sit correctly.
            std::size_t end = cut;
            float width = atCut;
            while (end > from && text[end - 1] == ' ') width -= font.advance(text[--end]);
            lines.push_back({from, end, width});
            // What was read since the break moves to the new line. With all advances 0.5 and room
            // 2, "aa bb" breaks at index 3: the first line is 1 wide, and x goes from 2 to 0.5 for
            // the "b" already read.
            from = cut, x -= atCut;
        }
        x += step;
    }
    // The last line is added even when empty, so empty text is one line high and a final newline
    // opens another line.
    lines.push_back({from, text.size(), x});
    return lines;
}

Size sizeOf(const std::vector<Line>& lines, float size) {
    float widest = 0;
    for (const Line& line : lines) widest = std::max(widest, line.width);
    return {widest * size, (kAbove + kBelow) * size * static_cast<float>(lines.size())};
}

// Paints the glyphs of one text. Upright text that stands still is snapped to whole pixels.
struct Pen {
    DrawList& list;
    const Node::Look& look;
    float unit;  // a glyph's pixel in the node's space
    bool sharp;

    void put(const Glyph& glyph, float x, float y, Color top, Color bottom) const {
        if (!glyph.picture) return;
        const Affine& t = look.place;
        Size size = glyph.picture->size();
        Vertex* corner = list.quad(glyph.picture.get(), size.width * size.width, size.height * size.height);
        // `wide` and `high` are the steps on the screen for one glyph pixel to the right and
        // upwards. A 48 pixel glyph for size 24 has unit 0.5, so at scale 2 each step is one
        // screen pixel long.
        Point start = t({x, y}), wide(t.a * unit, t.b * unit), high(t.c * unit, t.d * unit);
        // The screen's y runs down, hence the -1. With exact steps and a rounded start, each texel
        // falls on one pixel and nothing is blurred.
        if (sharp) start = {std::round(start.x), std::round(start.y)}, wide = {1, 0}, high = {0, -1};
        start = start + wide * glyph.left + high * glyph.top;
        wide = wide * size.width, high = high * -size.height;
        corner[0] = {start.x + high.x, start.y + high.y, bottom, 0, 1};
        corner[1] = {start.x + high.x + wide.x, start.y + high.y + wide.y, bottom, 1, 1};
        corner[2] = {start.x + wide.x, start.y + wide.y, top, 1, 0};
        corner[3] = {start.x, start.y, top, 0, 0};
    }

    void fill(const Glyph& glyph, float x, float y, const TextStyle& style, float size) const {
        if (!style.gradient) return put(glyph, x, y, color(style.color), color(style.color));
        auto at = [&](float height) {  // from the foot of the letters to their top
            // The gradient belongs to the line, not to the single letter: it runs from 0.12 of the
            // size below the base line to 0.85 above. A low letter thus shows just the lower
            // colours.
            float part = std::clamp((height / size + 0.12f) / 0.97f, 0.f, 1.f);
            auto mix = [&](std::uint8_t low, std::uint8_t high) {
                return static_cast<std::uint8_t>(static_cast<float>(low) + part * static_cast<float>(high - low));
            };
            Color low = style.gradient->bottom, high = style.gradient->top;
            return color({mix(low.r, high.r), mix(low.g, high.g), mix(low.b, high.b), 255});
        };
        float top = static_cast<float>(glyph.top) * unit,
              height = glyph.picture ? glyph.picture->size().height * unit : 0;
        put(glyph, x, y, at(top), at(top - height));
    }

    // The glyph pictures are white, so this colour alone decides how the letters look. The text
    // colour's own alpha goes into the opacity.
    Color color(Color own) const {
        Node::Look mixed = look;
        mixed.tint = look.grey ? (own * look.tint).greyed() : own * look.tint;
        mixed.opacity *= static_cast<float>(own.a) / 255;
        return mixed.color();
    }
};

// Takes the longer axis, so that a node stretched 2 by 1 gets glyphs for scale 2 and neither
// direction has to be magnified.
float scaleOf(const Affine& t) { return std::sqrt(std::max(t.a * t.a + t.b * t.b, t.c * t.c + t.d * t.d)); }
// Node space has y upwards and the screen downwards, so an unturned node has d near -a; one
// percent of difference is allowed.
bool upright(const Affine& t) { return t.b == 0 && t.c == 0 && t.a > 0 && std::abs(t.a + t.d) < 0.01f * t.a; }

}  // namespace

Label::Label(std::string text, TextStyle style) : m_text(std::move(text)), m_style(std::move(style)) {
    setAnchor({0.5, 0.5});
    arrange();
}

void Label::setText(std::string text) {
    if (text == m_text) return;
    m_text = std::move(text);
    arrange();
    // The same text has returned above, so setting an unchanged price again does not count as a
    // new one.
    if (m_isPrice && onStage() && allVisible()) stage().hastyTaps().newPrice();
}

void Label::setStyle(TextStyle style) {
    if (style == m_style) return;
    m_style = std::move(style);
    arrange();
}

void Label::setBox(Size box, Align across, Align down) {
    m_box = box, m_across = across, m_down = down;
    arrange();
}

void Label::setShrink(double lowest) {
    m_lowest = static_cast<float>(lowest);
    arrange();
}

void Label::arrange() {
    Font& font = kx::font(m_style.font);
    std::u32string text = characters(m_text);
    std::vector<Line> lines;
    // Wraps the text anew at each size, as smaller letters may need fewer lines. The size is not
    // taken below m_lowest: with 0.9 it tries 1, 0.96 and 0.92 and stops there, since 0.88 would
    // be too small.
    for (float part = 1;; part -= 0.04f) {
        m_size = static_cast<float>(m_style.size) * part;
        lines = linesOf(text, font, m_box.width / m_size);
        m_textSize = sizeOf(lines, m_size);
        // The half unit of slack keeps rounding errors from shrinking text that fits.
        bool fits = (m_box.width <= 0 || m_textSize.width <= m_box.width + 0.5f) &&
                    (m_box.height <= 0 || m_textSize.height <= m_box.height + 0.5f);
        if (fits || part - 0.04f < m_lowest) break;
    }
    Size size(m_box.width > 0 ? m_box.width : m_textSize.width, m_box.height > 0 ? m_box.height : m_textSize.height);
    if (size != this->size()) setSize(size);

    auto before = [](Align align, float room) {
        return align == Align::Start ? 0 : align == Align::End ? room : room / 2;
    };
    // New letters begin without glyphs, which makes draw() fetch them even if the pixel size stays
    // the same.
    m_letters.clear();
    // The first base line, counted up from the bottom. One line of size 24 without a box is 28.8
    // high, so it lies at 28.8 - 23.04 = 5.76.
    float y = size.height - before(m_down, size.height - m_textSize.height) - kAbove * m_size;
    for (const Line& line : lines) {
        float x = before(m_across, size.width - line.width * m_size);
        for (std::size_t i = line.from; i < line.to; ++i) {
            if (text[i] != ' ') m_letters.push_back({text[i], x, y, nullptr, nullptr});
            x += font.advance(text[i]) * m_size;
        }
        y -= (kAbove + kBelow) * m_size;
    }
}

// Glyphs are made for the size at which the text shows, but not for each step of its growing.
void Label::chooseSize(float shown, bool exact) {
    m_frames = std::abs(shown - m_shown) < 0.01f ? m_frames + 1 : 0;
    m_shown = shown;
    // How many glyph pixels there are for one on the screen. Text growing from 20 to 23 falls to
    // 0.87 and gets glyphs of 34.5, which then serve until it shows at about 38. Once the size has
    // held for three more frames, it is matched exactly. draw() makes sure that `shown` is above
    // 0.
    float serves = m_pixels / shown;
    if (exact || m_frames >= 3) m_pixels = shown;
    else if (m_pixels == 0 || serves > 2.2f) m_pixels = std::min(shown, kLargestInMotion);
    else if (serves < 0.9f) m_pixels = std::max(m_pixels, std::min(shown * 1.5f, kLargestInMotion));
}

void Label::draw(DrawList& list, const Look& look) {
    if (m_letters.empty() || m_size <= 0) return;
    const Affine& t = look.place;
    float scale = scaleOf(t), old = m_pixels;
    if (scale <= 0) return;
    chooseSize(m_size * scale, list.exact());
    // All letters get their glyphs together, so the first one speaks for the rest.
    if (old != m_pixels || !m_letters.front().glyph) {
        Font& font = kx::font(m_style.font);
        // The outline is given in the node's units and needed in glyph pixels: 2 at size 24 with
        // glyphs of 48 becomes 4. It does not get thinner when the text is shrunk to fit.
        float outline = static_cast<float>(m_style.outlineWidth) * m_pixels / m_size;
        for (Letter& letter : m_letters) {
            letter.glyph = &font.glyph(letter.character, m_pixels);
            letter.edge = outline > 0 ? &font.glyph(letter.character, m_pixels, outline) : nullptr;
        }
    }
    // Must be read before m_place is overwritten. Moving text of constant size is not snapped, or
    // it would jump from pixel to pixel. If the size has just changed, as on the first frame, the
    // old place is ignored.
    bool still = t == m_place || m_frames == 0;
    m_place = t;
    Pen pen{list, look, m_size / m_pixels, upright(t) && m_pixels == m_shown && still};
    Color edge = pen.color(m_style.outline);
    // All outlines come before all letters, so that no outline covers the letter next to it.
    for (const Letter& letter : m_letters)
        if (letter.edge) pen.put(*letter.edge, letter.x, letter.y, edge, edge);
    for (const Letter& letter : m_letters) pen.fill(*letter.glyph, letter.x, letter.y, m_style, m_size);
}

bool isClosingMark(char32_t c) { return U"，。！？；：、）》」』】”’,.!?;:)"sv.find(c) != std::u32string_view::npos; }

std::vector<std::size_t> lineStarts(std::u32string_view text, const TextStyle& style, double width) {
    std::vector<std::size_t> starts;
    // The width is divided by the size because linesOf() measures in parts of it.
    for (const Line& line : linesOf(text, font(style.font), static_cast<float>(width / style.size)))
        starts.push_back(line.from);
    return starts;
}

Size measureText(std::string_view text, const TextStyle& style, double width) {
    auto size = static_cast<float>(style.size);
    return sizeOf(linesOf(characters(text), font(style.font), static_cast<float>(width) / size), size);
}

double advance(char32_t character, const TextStyle& style) { return font(style.font).advance(character) * style.size; }

void drawCharacter(DrawList& list, const Node::Look& look, char32_t character, const TextStyle& style, Point pen) {
    auto size = static_cast<float>(style.size);
    float scale = scaleOf(look.place);
    if (scale <= 0 || size <= 0) return;
    // With no earlier frame to compare, upright characters are snapped even while they move.
    Pen brush{list, look, 1 / scale, upright(look.place)};
    Font& font = kx::font(style.font);
    if (style.outlineWidth > 0) {
        Color edge = brush.color(style.outline);
        brush.put(font.glyph(character, size * scale, static_cast<float>(style.outlineWidth) * scale), pen.x, pen.y,
                  edge, edge);
    }
    brush.fill(font.glyph(character, size * scale), pen.x, pen.y, style, size);
}

LineHeight lineHeight(const TextStyle& style) { return {kAbove * style.size, kBelow * style.size}; }

}  // namespace kx
