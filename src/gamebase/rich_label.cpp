#include "gamebase/rich_label.h"

#include "platform/draw/pictures.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Widths of ASCII characters in thirtieths of the font size.
double widthOf(char32_t c) {
    static constexpr int digits[] = {18, 13, 18, 18, 18, 18, 18, 17, 18, 18};
    static constexpr int capitals[] = {19, 18, 19, 20, 15, 15, 21, 21, 10, 14, 19, 14, 25,
                                       20, 21, 17, 21, 17, 17, 15, 20, 18, 26, 19, 17, 18};
    static constexpr int small[] = {18, 18, 15, 18, 17, 11, 18, 17, 9,  9,  16, 9,  24,
                                    17, 17, 18, 18, 12, 14, 11, 17, 15, 16, 16, 16, 16};
    if (c >= 128 || c == '%' || c == '@') return 30;
    if (c >= '0' && c <= '9') return digits[c - '0'];
    if (c >= 'A' && c <= 'Z') return capitals[c - 'A'];
    if (c >= 'a' && c <= 'z') return small[c - 'a'];
    return 15;
}

// What stands between `opening` and the next bracket, if the text begins so and nothing else stands there.
std::string tagValue(std::u32string_view text, std::u32string_view opening, bool letters) {
    if (!text.starts_with(opening)) return {};
    std::string value;
    for (char32_t c : text.substr(opening.size())) {
        if (c == ']') return value;
        if (!(c < 128 && (letters ? std::isalnum(static_cast<int>(c)) : std::isdigit(static_cast<int>(c))))) break;
        value += static_cast<char>(c);
    }
    return {};
}

constexpr std::u32string_view kColor = U"[color=0x", kColorEnd = U"[/color]", kFace = U"[face=";

}  // namespace

RichLabel::RichLabel(Size size, double fontSize, std::string font, Color color, bool outline)
    : Node(size), m_style{.font = std::move(font),
                          .size = fontSize,
                          .color = color,
                          .outline = {0, 0, 0},
                          .outlineWidth = outline ? 1.0 : 0.0} {
    setCascade(true);
}

void RichLabel::setRichString(std::string_view text) {
    m_pieces.clear();
    m_pen = {0, size().height};
    m_lineHeight = m_width = 0;

    std::u32string all = characters(text);
    std::u32string_view rest = all;
    Color color = m_style.color;
    std::size_t runEnd = 0;  // characters left where the colour run ends; 0 outside of runs
    while (!rest.empty()) {
        if (runEnd && rest.size() == runEnd) {
            rest.remove_prefix(kColorEnd.size());
            color = m_style.color;
            runEnd = 0;
        } else if (auto value = runEnd ? "" : tagValue(rest, kColor, true); !value.empty()) {
            rest.remove_prefix(kColor.size() + value.size() + 1);
            color = Color::hex(static_cast<std::uint32_t>(std::strtoul(value.c_str(), nullptr, 16)));
            std::size_t end = rest.find(kColorEnd);
            runEnd = end == rest.npos ? 0 : rest.size() - end;
        } else if (auto number = tagValue(rest, kFace, false); !number.empty()) {
            rest.remove_prefix(kFace.size() + number.size() + 1);
            putFace(number);
        } else {
            putText(rest[0], color);
            rest.remove_prefix(1);
        }
    }
}

void RichLabel::putText(char32_t character, Color color) {
    double advance = m_style.size * widthOf(character) / 30;
    if (character >= ' ') m_pieces.push_back({m_pen, character, color, nullptr, {}});
    m_pen = m_pen + Point{advance, 0};
    m_width = std::max<double>(m_width, m_pen.x);
    if (m_lineHeight < m_style.size) m_lineHeight = m_style.size + 5;
    if (m_pen.x > size().width - advance) {
        wrap();
        m_lineHeight = 0;
    }
}

void RichLabel::putFace(std::string_view number) {
    Ref<Texture> face = picture(str("ui/face/", number, ".png"));
    if (!face) return;
    Size own = face->size();
    if (m_pen.x > size().width - own.width) wrap();
    if (m_lineHeight < own.height) m_lineHeight = own.height + 5;
    double scale = m_style.size / std::min(own.width, own.height);
    m_pieces.push_back({m_pen, 0, {}, face, {own.width * scale, own.height * scale}});
    m_pen = m_pen + Point{own.width, 0};
    m_width = std::max<double>(m_width, m_pen.x);
}

void RichLabel::wrap() { m_pen = {0, m_pen.y - m_lineHeight}; }

void RichLabel::draw(DrawList& list, const Look& look) {
    list.pushClip(look.place, {0, 0, size().width, size().height});
    TextStyle style = m_style;
    double above = lineHeight(style).above;
    for (const Piece& piece : m_pieces) {
        if (piece.face) {
            drawPicture(
                list, look, piece.face.get(),
                {piece.top.x, piece.top.y - piece.faceSize.height, piece.faceSize.width, piece.faceSize.height});
        } else {
            style.color = piece.color;
            drawCharacter(list, look, piece.character, style, piece.top - Point{0, above});
        }
    }
    list.popClip();
}

Ref<RichLabel> kxUtil::refreshRichText(const Label& placeholder, const Ref<RichLabel>& previous, bool outline) {
    if (previous) previous->remove();
    Size size(placeholder.size().width + 10, placeholder.size().height);
    auto label = make<RichLabel>(size, placeholder.style().size, placeholder.style().font, Color{}, outline);
    label->setPosition(placeholder.position());
    return label;
}

}  // namespace kx
