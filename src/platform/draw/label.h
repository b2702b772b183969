#pragma once
#include "platform/node.h"

#include <optional>

namespace kx {

struct Glyph;

// A font is named by file ("ui/font/kxft.ttf") or name ("Helvetica").
struct TextStyle {
    std::string font;
    double size = 24;
    Color color;
    Color outline = Color::hex(0x2a160c);
    double outlineWidth = 0;
    struct Gradient {
        Color top, bottom;
        friend bool operator==(const Gradient&, const Gradient&) = default;
    };
    std::optional<Gradient> gradient;  // in place of the colour
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

enum class Align : std::uint8_t { Start, Middle, End };  // left or top, middle, right or bottom

// Text in one style. It is as large as its lines, unless a box is set.
class Label : public Node {
public:
    explicit Label(std::string text = {}, TextStyle style = {});
    const std::string& text() const { return m_text; }
    void setText(std::string text);
    const TextStyle& style() const { return m_style; }
    void setStyle(TextStyle style);
    // Lines wrap at the box's width and are placed in it; a side of 0 grows with the text.
    void setBox(Size box, Align across = Align::Start, Align down = Align::Start);
    Size box() const { return m_box; }
    // Text that does not fit its box is drawn smaller, down to this part of its size.
    void setShrink(double lowest);
    Size textSize() const { return m_textSize; }
    // It tells what a dear button takes. After a change that has to be read again.
    void setPrice(bool on) { m_isPrice = on; }

protected:
    void draw(DrawList&, const Look&) override;

private:
    struct Letter {
        char32_t character;
        float x, y;  // of the pen
        const Glyph *glyph, *edge;
    };
    void arrange();
    void chooseSize(float shown, bool exact);

    std::string m_text;
    TextStyle m_style;
    Size m_box, m_textSize;
    Align m_across = Align::Start, m_down = Align::Start;
    float m_lowest = 1;
    bool m_isPrice = false;
    std::vector<Letter> m_letters;
    float m_size = 0;    // that fits the box
    float m_pixels = 0;  // the size of the present glyphs
    float m_shown = 0;   // the size, in pixels, in which the last frame showed the text
    int m_frames = 0;    // for which that size has stayed the same
    Affine m_place;      // of the last frame
};

bool isClosingMark(char32_t);  // No line begins with one.
// Where the lines of a text begin that wraps at a width.
std::vector<std::size_t> lineStarts(std::u32string_view text, const TextStyle&, double width);
// The size of a text; lines wrap at the width, if one is given.
Size measureText(std::string_view text, const TextStyle&, double width = 0);

// Single characters, for callers that lay out their own lines. The pen stands on the base line.
double advance(char32_t character, const TextStyle&);
void drawCharacter(DrawList&, const Node::Look&, char32_t character, const TextStyle&, Point pen);
// From the base line to the top and to the bottom of a line.
struct LineHeight {
    double above, below;
};
LineHeight lineHeight(const TextStyle&);

}  // namespace kx
