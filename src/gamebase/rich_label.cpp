/*
 * Shows text with coloured runs and small faces, broken into lines. parseMarkup() turns the text
 * into a flat row of signs, setRichString() gives each a place and a colour, and draw() paints the
 * stored pieces without measuring again. Lines are broken for the size that the label has when the
 * text is set, so a label resized later needs its text set once more. The pen and the line height
 * are shared by setRichString() and breakLine(), and the height must be known before a line is
 * broken.
 */
#include "gamebase/rich_label.h"

#include "gamebase/fill_text.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

#include <algorithm>

namespace kx {
namespace {

// Widths of ASCII characters in thirtieths of the font size.
double widthOf(char32_t c) {
    static constexpr int digits[] = {18, 13, 18, 18, 18, 18, 18, 17, 18, 18};
    static constexpr int capitals[] = {19, 18, 19, 20, 15, 15, 21, 21, 10, 14, 19, 14, 25,
                                       20, 21, 17, 21, 17, 17, 15, 20, 18, 26, 19, 17, 18};
    static constexpr int small[] = {18, 18, 15, 18, 17, 11, 18, 17, 9,  9,  16, 9,  24,
                                    17, 17, 18, 18, 12, 14, 11, 17, 15, 16, 16, 16, 16};
    // Characters beyond ASCII, such as Chinese ones, are as wide as the font size. Spaces and
    // marks not listed count as half of that.
    if (c >= 128 || c == '%' || c == '@') return 30;
    if (c >= '0' && c <= '9') return digits[c - '0'];
    if (c >= 'A' && c <= 'Z') return capitals[c - 'A'];
    if (c >= 'a' && c <= 'z') return small[c - 'a'];
    return 15;
}

// The value of the tag that the text begins with; empty when it does not begin with a well-formed one.
std::string tagValue(std::u32string_view text, std::u32string_view opening, bool letters) {
    if (!text.starts_with(opening)) return {};
    std::string value;
    for (char32_t c : text.substr(opening.size())) {
        if (c == ']') return value;
        // The test for ASCII comes first because isalnum() and isdigit() accept only small values.
        // Any other character before the bracket makes the whole tag plain text.
        if (!(c < 128 && (letters ? std::isalnum(static_cast<int>(c)) : std::isdigit(static_cast<int>(c))))) break;
        value += static_cast<char>(c);
    }
    return {};
}

constexpr std::u32string_view kColor = U"[color=", kColorEnd = U"[/color]", kFace = U"[face=";
constexpr double kLeading = 5, kChatLine = 4 / 3.;  // a line of the chat is higher, for its faces

// Reads up to three pairs of hexadecimal digits after "0x". A missing or invalid pair is 0.
Color colorOf(std::string_view value) {
    std::size_t prefix = value.find("0x");
    value.remove_prefix(prefix == value.npos ? value.size() : prefix + 2);
    std::uint8_t parts[3] = {};
    // "0xff4a4a" gives 255, 74, 74, and "0xff4a" gives 255, 74, 0. A value without "0x" has
    // nothing left to read and becomes black, and a single digit at the end is ignored.
    for (std::size_t i = 0; i < std::size(parts) && 2 * i + 2 <= value.size(); ++i)
        std::from_chars(value.data() + 2 * i, value.data() + 2 * i + 2, parts[i], 16);
    return {parts[0], parts[1], parts[2]};
}

// Texts in tables and from servers name colours of their own. Those that the palette has a colour for get that one, in
// its darker form on paper. All others stay, but become lighter where they would be lost on lacquer.
Color paletteColor(Color color, bool onPaper) {
    struct Meaning {
        std::uint32_t written;
        std::string_view dark, paper;
    };
    static constexpr Meaning meanings[] = {{0x00ff66, "good", "leaf"},  // names, and what a bonus gives
                                           {0x3cb317, "good", "leaf"},  {0x61e23e, "good", "leaf"},
                                           {0x0dff2f, "good", "leaf"},  {0xff4a4a, "bad", "seal"},
                                           {0xff0000, "number", "seal"}};
    // Only the exact colour is recognised; a neighbouring shade goes on to the test of brightness
    // below.
    auto found = std::ranges::find(meanings, color, [](const Meaning& m) { return Color::hex(m.written); });
    if (found != std::end(meanings)) return layoutColor(onPaper ? found->paper : found->dark).value_or(color);
    constexpr int kLost = 110;
    if (onPaper || color.greyed().r >= kLost) return color;
    // Halfway to white: a part of 40 becomes 147, and 255 stays.
    auto lighter = [](int part) { return static_cast<std::uint8_t>((part + 255) / 2); };
    return {lighter(color.r), lighter(color.g), lighter(color.b), color.a};
}

int faceOf(std::string_view digits) {  // 0: there is no such face
    int face = 0;
    const char* end = digits.data() + digits.size();
    // A number too large for an int leaves `face` at 0 and so names no face.
    return std::from_chars(digits.data(), end, face).ptr == end && face >= 1 && face <= kFaceCount ? face : 0;
}

// The three digits after a "#"; empty for any other "#", which is text.
std::string codeAfter(std::u32string_view hash) {
    constexpr std::size_t kDigits = 3;
    // Exactly three digits are taken: "#12" stays text, and "#0011" is the code 001 followed by
    // the character "1".
    std::u32string_view code = hash.substr(1, kDigits);
    bool digits = code.size() == kDigits && std::ranges::all_of(code, [](char32_t c) { return c >= '0' && c <= '9'; });
    return digits ? utf8(code) : "";
}

}  // namespace

// The form that codeAfter() reads: face 7 is "007", and its picture is "image/face/007.png".
std::string faceCode(int face) { return fillText("%03d", face); }
std::string facePath(int face) { return str("image/face/", faceCode(face), ".png"); }

// Each turn of the loop takes either one whole tag or one character, so it always moves on.
// Whatever is not a well-formed tag, including a closing tag without a run, comes out as ordinary
// characters.
std::vector<RichSign> parseMarkup(std::string_view text, Markup markup) {
    const std::u32string all = characters(text);
    const std::size_t lastRunEnd = all.rfind(kColorEnd);
    const bool chat = markup == Markup::Chat;
    std::vector<RichSign> signs;
    bool inRun = false;
    Color color;
    for (std::size_t at = 0; at < all.size();) {
        std::u32string_view rest = std::u32string_view(all).substr(at);
        // Runs do not nest. In the chat a colour begins only if a closing tag still follows,
        // otherwise its tag is shown as typed; elsewhere an unclosed colour lasts to the end of
        // the text.
        bool mayOpenRun = !inRun && (!chat || (lastRunEnd != all.npos && lastRunEnd > at));
        if (inRun && rest.starts_with(kColorEnd)) {
            inRun = false;
            at += kColorEnd.size();
        } else if (auto value = mayOpenRun ? tagValue(rest, kColor, true) : ""; !value.empty()) {
            inRun = true;
            color = colorOf(value);
            at += kColor.size() + value.size() + 1;
        } else if (auto code = chat && rest[0] == '#' ? codeAfter(rest) : ""; !code.empty()) {
            // A code without a face of that number disappears from the text instead of being
            // shown.
            if (int face = faceOf(code)) signs.push_back({.face = face});
            at += 1 + code.size();
        } else if (auto number = chat ? "" : tagValue(rest, kFace, false); !number.empty()) {
            if (int face = faceOf(number)) signs.push_back({.face = face});
            at += kFace.size() + number.size() + 1;
        } else {
            signs.push_back({.character = rest[0]});
            if (inRun) signs.back().color = color;
            ++at;
        }
    }
    return signs;
}

RichLabel::RichLabel(Size size, double fontSize, std::string font, Color color, bool outline)
    : Node(size), m_style{.font = std::move(font),
                          .size = fontSize,
                          .color = color,
                          .outline = {0, 0, 0},
                          .outlineWidth = outline ? 1.0 : 0.0} {
    setCascade(true);
}

void RichLabel::setRichString(std::string_view text, Markup markup) {
    m_pieces.clear();
    // y grows upwards, so the text begins at the full height and each new line is lower by the
    // line height.
    m_pen = {0, size().height};
    m_lineHeight = m_width = 0;
    // A label without an outline is taken to stand on paper, which chooses the darker set of
    // colours.
    const bool onPaper = m_style.outlineWidth == 0;
    for (const RichSign& sign : parseMarkup(text, markup)) {
        // At a font size of 24 a line is 32 high in the chat and 29 elsewhere. A face is a square
        // of this height.
        m_lineHeight = markup == Markup::Chat ? m_style.size * kChatLine : m_style.size + kLeading;
        double advance = sign.face ? m_lineHeight : m_style.size * widthOf(sign.character) / 30;
        // At the start of a line nothing is broken, so a sign wider than the label still gets its
        // place.
        if (m_pen.x > 0 && m_pen.x + advance > size().width) breakLine(sign.character);
        if (sign.face) m_pieces.push_back({m_pen, 0, {}, picture(facePath(sign.face))});
        else if (sign.character >= ' ')
            m_pieces.push_back(
                {m_pen, sign.character, sign.color ? paletteColor(*sign.color, onPaper) : m_style.color, nullptr});
        m_pen = m_pen + Point{advance, 0};
        m_width = std::max<double>(m_width, m_pen.x);
    }
}

// A closing mark takes the characters before it along to the new line.
void RichLabel::breakLine(char32_t next) {
    // Walks back over the current line for as long as the sign that would open the new line is a
    // closing mark. It stops at the first piece of the line, so a line is never emptied. The
    // heights can be compared exactly because each piece took its own from the pen.
    auto moved = m_pieces.end();
    while (isClosingMark(next) && moved != m_pieces.begin() && std::prev(moved)->top.y == m_pen.y &&
           std::prev(moved)->top.x > 0)
        next = (--moved)->character;
    // Everything moved slides left by the same distance. If a character 24 wide at 168 goes along,
    // the pen goes from 192 to 24, just behind it on the new line.
    float from = moved == m_pieces.end() ? m_pen.x : moved->top.x;
    for (; moved != m_pieces.end(); ++moved) moved->top = moved->top - Point{from, m_lineHeight};
    m_pen = m_pen - Point{from, m_lineHeight};
}

void RichLabel::draw(DrawList& list, const Look& look) {
    // Text that goes beyond the label is cut off. The clip must be taken back at the end, or it
    // would also apply to what is drawn next.
    list.pushClip(look.place, {0, 0, size().width, size().height});
    TextStyle style = m_style;
    // Centres the characters in the higher lines of the chat: at a size of 24 they sink by (32 -
    // 29) / 2 = 1.5. For other text the addition is 0.
    double above = lineHeight(style).above + (m_lineHeight - style.size - kLeading) / 2;
    for (const Piece& piece : m_pieces) {
        // A face whose picture was not found has neither face nor character here and leaves its
        // room empty.
        if (piece.face) {
            drawPicture(list, look, piece.face.get(),
                        {piece.top.x, piece.top.y - m_lineHeight, m_lineHeight, m_lineHeight});
        } else if (piece.character) {
            style.color = piece.color;
            drawCharacter(list, look, piece.character, style, piece.top - Point{0, above});
        }
    }
    list.popClip();
}

}  // namespace kx
