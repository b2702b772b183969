#include "gamelogic/shared/attribute_line.h"

namespace kx {

static constexpr double kRoom = 4000;  // more than any text takes

double kxAttributeLine::refresh(std::string_view text) {
    if (m_text) m_text->remove();
    m_text = make<RichLabel>(Size{m_wrap > 0 ? m_wrap : kRoom, kRoom}, m_fontSize, getLanguageFontName(), m_color);
    m_text->setRichString(text);
    add(m_text);
    setSize(m_text->textSize());
    m_text->setPosition({0, size().height - kRoom});
    return size().width;
}

}  // namespace kx
