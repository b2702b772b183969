#include "platform/draw/label.h"

#include "platform/log.h"
#include "platform/sprite.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H
#include FT_GLYPH_H

#include <map>

namespace kx {
namespace {

FT_Face face() {
    static FT_Face face = [] {
        FT_Library library;
        FT_Face face = nullptr;
        if (FT_Init_FreeType(&library) != 0 || FT_New_Face(library, "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf", 0, &face) != 0)
            echoError("the font is missing: install fonts-lxgw-wenkai");
        return face;
    }();
    return face;
}

struct Glyph {
    Ref<Texture> picture;
    Point at;  // its lower left corner, from the pen
};

const Glyph& glyph(char32_t character, double size, double outline) {
    static auto* glyphs = new std::map<std::tuple<char32_t, double, double>, Glyph>;
    auto [found, fresh] = glyphs->try_emplace({character, size, outline});
    Glyph& result = found->second;
    if (!fresh || !face()) return result;
    FT_Set_Char_Size(face(), 0, static_cast<FT_F26Dot6>(size * 64), 72, 72);
    if (FT_Load_Char(face(), character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return result;
    FT_Glyph drawn;
    FT_Get_Glyph(face()->glyph, &drawn);
    if (outline > 0) {
        FT_Stroker stroker;
        FT_Stroker_New(face()->glyph->library, &stroker);
        FT_Stroker_Set(stroker, static_cast<FT_Fixed>(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&drawn, stroker, 0, 1);
        FT_Stroker_Done(stroker);
    }
    FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, 1);
    auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(drawn);
    int width = static_cast<int>(bitmap->bitmap.width), height = static_cast<int>(bitmap->bitmap.rows);
    if (width > 0 && height > 0) {
        Image image{width, height, {}};
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) image.pixels.push_back({255, 255, 255, bitmap->bitmap.buffer[y * bitmap->bitmap.pitch + x]});
        result = {make<Texture>(std::move(image), Size(width, height)), Point(bitmap->left, bitmap->top - height)};
    }
    FT_Done_Glyph(drawn);
    return result;
}

std::u32string decode(std::string_view text) {
    std::u32string out;
    for (std::size_t i = 0; i < text.size();) {
        auto lead = static_cast<unsigned char>(text[i++]);
        int more = lead >= 0xf0 ? 3 : lead >= 0xe0 ? 2 : lead >= 0xc0 ? 1 : 0;
        char32_t character = more ? lead & (0x3f >> more) : lead;
        for (; more > 0 && i < text.size(); --more) character = character << 6 | (static_cast<unsigned char>(text[i++]) & 0x3f);
        out += character;
    }
    return out;
}

template<class Line> void breakLines(std::u32string_view text, const TextStyle& style, double width, Line line) {
    std::size_t start = 0, space = text.npos;
    double x = 0, atSpace = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        double step = advance(text[i], style);
        if (text[i] == '\n') {
            line(text.substr(start, i - start), x);
            start = i + 1, x = 0, space = text.npos;
            continue;
        }
        if (text[i] == ' ') space = i, atSpace = x;
        if (width > 0 && x + step > width && i > start) {
            bool word = text[i] < 0x2e80 && space != text.npos && text[i] != ' ';
            line(text.substr(start, (word ? space : i) - start), word ? atSpace : x);
            if (word || text[i] == ' ') i = word ? space : i, start = i + 1, x = 0, space = text.npos;
            else start = i, x = step, space = text.npos;
            continue;
        }
        x += step;
    }
    line(text.substr(start), x);
}

}  // namespace

double advance(char32_t character, const TextStyle& style) {
    if (!face() || FT_Load_Char(face(), character, FT_LOAD_NO_SCALE) != 0) return style.size / 2;
    return static_cast<double>(face()->glyph->metrics.horiAdvance) * style.size / face()->units_per_EM;
}

LineHeight lineHeight(const TextStyle& style) { return {style.size * 0.95, style.size * 0.25}; }

Size measureText(std::string_view text, const TextStyle& style, double width) {
    double widest = 0;
    int lines = 0;
    breakLines(decode(text), style, width, [&](std::u32string_view, double x) { widest = std::max(widest, x), ++lines; });
    auto [above, below] = lineHeight(style);
    return {widest, (above + below) * lines};
}

void drawCharacter(DrawList& list, const Node::Look& look, char32_t character, const TextStyle& style, Point pen) {
    auto put = [&](double outline, Color color) {
        const Glyph& g = glyph(character, style.size, outline);
        if (!g.picture) return;
        Node::Look own = look;
        own.tint = color;
        Size size = g.picture->size();
        drawPicture(list, own, g.picture.get(), {pen.x + g.at.x, pen.y + g.at.y, size.width, size.height});
    };
    if (style.outlineWidth > 0) put(style.outlineWidth, style.outline);
    put(0, style.gradient ? style.gradient->top : style.color);
}

Label::Label(std::string text, TextStyle style) : m_text(std::move(text)), m_style(std::move(style)) {
    setAnchor({0.5, 0.5});
    arrange();
}

void Label::setText(std::string text) {
    if (text == m_text) return;
    m_text = std::move(text);
    arrange();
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
    m_lowest = lowest;
    arrange();
}

Size Label::textSize() const {
    double widest = 0;
    for (auto& line : m_lines) widest = std::max(widest, line.width);
    TextStyle style = m_style;
    style.size *= m_fitted;
    auto [above, below] = lineHeight(style);
    return {widest, (above + below) * static_cast<double>(m_lines.size())};
}

void Label::arrange() {
    for (m_fitted = 1;; m_fitted -= 0.05) {
        TextStyle style = m_style;
        style.size *= m_fitted;
        m_lines.clear();
        breakLines(decode(m_text), style, m_box.width, [&](std::u32string_view line, double width) { m_lines.push_back({std::u32string(line), width}); });
        Size size = textSize();
        bool fits = (m_box.width <= 0 || size.width <= m_box.width) && (m_box.height <= 0 || size.height <= m_box.height);
        if (fits || m_fitted - 0.05 < m_lowest) break;
    }
    Size size = textSize();
    setSize({m_box.width > 0 ? m_box.width : size.width, m_box.height > 0 ? m_box.height : size.height});
}

void Label::draw(DrawList& list, const Look& look) {
    TextStyle style = m_style;
    style.size *= m_fitted;
    auto [above, below] = lineHeight(style);
    auto place = [](Align align, double room) { return align == Align::Start ? 0 : align == Align::End ? room : room / 2; };
    double y = size().height - place(m_down, size().height - textSize().height) - above;
    for (auto& line : m_lines) {
        double x = place(m_across, size().width - line.width);
        for (char32_t character : line.text) {
            drawCharacter(list, look, character, style, {x, y});
            x += advance(character, style);
        }
        y -= above + below;
    }
}

}  // namespace kx
