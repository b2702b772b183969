#pragma once
#include "gamebase/language.h"
#include "platform/draw/label.h"
#include "platform/texture.h"

namespace kx {

// The two markup dialects. Colour runs do not nest, and a misplaced tag is shown as text.
enum class Markup : std::uint8_t {
    Notice,  // 今日[color=0xFF9024]双倍[/color]掉落[face=12]; a run that is not closed lasts to the end
    Chat,    // 今日[color=0xFF9024]双倍[/color]掉落#012; the tag of a run that is not closed is text
};

inline constexpr int kFaceCount = 120;
std::string faceCode(int face);  // three digits, from "001"
std::string facePath(int face);

// One character or face of a text with markup.
struct RichSign {
    char32_t character = 0;
    int face = 0;                  // 0: it is a character
    std::optional<Color> color{};  // of the colour run that it is in
};
std::vector<RichSign> parseMarkup(std::string_view text, Markup);  // unknown faces are left out

// Multi-coloured text with inline faces (emoticons), laid out character by character in a fixed rectangle. Text that
// does not fit is clipped.
class RichLabel : public Node {
public:
    explicit RichLabel(Size size, double fontSize = 24, std::string font = DefaultFontName, Color color = {},
                       bool outline = true);
    void setDefaultColor(Color color) { m_style.color = color; }  // applies from the next setRichString()
    void setRichString(std::string_view text, Markup = Markup::Notice);
    Size textSize() const { return {m_width, size().height - m_pen.y + m_lineHeight}; }

protected:
    void draw(DrawList&, const Look&) override;

private:
    void breakLine(char32_t next);

    struct Piece {
        Point top;  // upper left corner
        char32_t character;
        Color color;
        Ref<Texture> face;
    };

    TextStyle m_style;
    std::vector<Piece> m_pieces;
    Point m_pen;
    double m_lineHeight = 0, m_width = 0;
};

}  // namespace kx
