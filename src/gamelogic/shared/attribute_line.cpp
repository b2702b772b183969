/*
 * Draws a text in a new label at each refresh and takes on its size. Colour and outline are
 * therefore read at the next refresh and do not change a text already shown.
 */
#include "gamelogic/shared/attribute_line.h"

#include "platform/ui/layout.h"

namespace kx {

static constexpr double kRoom = 4000;  // larger than any text

void kxAttributeLine::setOnPaper() {
    m_color = layoutColor("ink").value_or(m_color);
    m_outline = false;
}

double kxAttributeLine::refresh(std::string_view text) {
    if (m_text) m_text->remove();
    m_text = make<RichLabel>(Size{m_wrap > 0 ? m_wrap : kRoom, kRoom}, m_fontSize, getLanguageFontName(), m_color,
                             m_outline);
    m_text->setRichString(text, m_markup);
    add(m_text);
    setSize(m_text->textSize());
    // Uses the size set just before. For a text 30 high the label goes to -3970, so the top of its
    // 4000 high box lies at 30.
    m_text->setPosition({0, size().height - kRoom});
    return size().width;
}

}  // namespace kx
