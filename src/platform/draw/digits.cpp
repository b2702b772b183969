/*
 * Draws text as equal cells cut from one strip texture; setText() keeps text and node size in
 * step.
 */
#include "platform/draw/digits.h"

#include "platform/sprite.h"

namespace kx {

constexpr float kWidth = 40, kHeight = 60;

Digits::Digits(Ref<Texture> strip, std::string text) : m_strip(std::move(strip)) {
    setAnchor({0.5, 0.5});
    setText(std::move(text));
}

void Digits::setText(std::string text) {
    m_text = std::move(text);
    setSize({kWidth * static_cast<float>(m_text.size()), kHeight});
}

void Digits::draw(DrawList& list, const Look& look) {
    if (!m_strip) return;
    float x = 0;
    for (char c : m_text) {
        // '0' lies 5 after '+', so its cell begins at 200; a character outside the strip leaves a
        // gap.
        float cell = static_cast<float>(c - '+') * kWidth;
        if (cell >= 0 && cell < m_strip->size().width)
            drawPart(list, look, m_strip.get(), {cell, 0, kWidth, kHeight}, {x, 0, kWidth, kHeight});
        x += kWidth;
    }
}

}  // namespace kx
