#pragma once
#include "platform/node.h"
#include "platform/texture.h"

#include <string>

namespace kx {

// A number drawn from a strip of cells, 40 x 60 each, that begins with "+" and goes on in ASCII order.
class Digits : public Node {
public:
    explicit Digits(Ref<Texture> strip, std::string text = {});
    const std::string& text() const { return m_text; }
    void setText(std::string text);

protected:
    void draw(DrawList&, const Look&) override;

private:
    Ref<Texture> m_strip;
    std::string m_text;
};

}  // namespace kx
