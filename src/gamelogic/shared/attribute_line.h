#pragma once
#include "gamebase/rich_label.h"

namespace kx {

// A text with colour runs that is as large as it needs: one line, or lines that wrap at a width.
class kxAttributeLine : public Node {
public:
    explicit kxAttributeLine(double fontSize = 22, double width = 0, Markup markup = Markup::Notice)
        : m_fontSize(fontSize), m_wrap(width), m_markup(markup) {}
    void setOnPaper();                                      // the next text is in ink, without an outline
    void setDefaultColor(Color color) { m_color = color; }  // of the next text
    double refresh(std::string_view text);                  // Returns its width.

private:
    double m_fontSize, m_wrap;
    Markup m_markup;
    bool m_outline = true;
    Color m_color = Color::hex(0xf8ecd2);
    Ref<RichLabel> m_text;
};

// A text in the chat's markup, which also has emoticons.
struct kxChatContent : kxAttributeLine {
    kxChatContent(double fontSize, double width) : kxAttributeLine(fontSize, width, Markup::Chat) {}
};

}  // namespace kx
