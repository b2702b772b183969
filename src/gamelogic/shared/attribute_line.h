#pragma once
#include "gamebase/rich_label.h"

namespace kx {

// A text with colour runs that is as large as it needs: one line, or lines that wrap at a width.
class kxAttributeLine : public Node {
public:
    explicit kxAttributeLine(double fontSize = 22, double width = 0) : m_fontSize(fontSize), m_wrap(width) {}
    void setDefaultColor(Color color) { m_color = color; }  // of the next text
    double refresh(std::string_view text);                  // answers its width

private:
    double m_fontSize, m_wrap;
    Color m_color = Color::hex(0xf8ecd2);
    Ref<RichLabel> m_text;
};

}  // namespace kx
