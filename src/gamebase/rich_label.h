#pragma once
#include "gamebase/language.h"
#include "platform/draw/label.h"
#include "platform/texture.h"

namespace kx {

// Text in several colours with faces in between, set character by character into a fixed rectangle; what does
// not fit is cut off:
//
//     今日[color=0xFF9024]双倍[/color]掉落[face=12]
//
// Runs do not nest: any other tag is text.
class RichLabel : public Node {
public:
    explicit RichLabel(Size size, double fontSize = 24, std::string font = DefaultFontName, Color color = {},
                       bool outline = true);
    void setDefaultColor(Color color) { m_style.color = color; }  // of the next text
    void setRichString(std::string_view text);
    Size textSize() const { return {m_width, size().height - m_pen.y + m_lineHeight}; }

protected:
    void draw(DrawList&, const Look&) override;

private:
    struct Piece {
        Point top;  // upper left corner
        char32_t character;
        Color color;
        Ref<Texture> face;
        Size faceSize;
    };
    void putText(char32_t character, Color color);
    void putFace(std::string_view number);
    void wrap();

    TextStyle m_style;
    std::vector<Piece> m_pieces;
    Point m_pen;
    double m_lineHeight = 0, m_width = 0;
};

namespace kxUtil {
// A rich label in place of a laid-out one, which is hidden or empty; the one put there before goes.
Ref<RichLabel> refreshRichText(const Label& placeholder, const Ref<RichLabel>& previous, bool outline = false);
}  // namespace kxUtil

}  // namespace kx
