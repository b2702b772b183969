#pragma once
#include "platform/node.h"
#include "platform/texture.h"

namespace kx {

// A picture on the stage, as large as the texture's own measure unless a size is set.
class Sprite : public Node {
public:
    explicit Sprite(Ref<Texture> texture = nullptr);
    const Ref<Texture>& texture() const { return m_texture; }
    virtual void setTexture(Ref<Texture>);  // takes over its size
    Blend blend() const { return m_blend; }
    void setBlend(Blend blend) { m_blend = blend; }

protected:
    void draw(DrawList&, const Look&) override;

private:
    Ref<Texture> m_texture;
    Blend m_blend = Blend::Over;
};

// A picture, or plain colour without one, filling `area` of a node's own space.
void drawPicture(DrawList&, const Node::Look&, const Texture*, const Rect& area, Blend = Blend::Over);
// Only a part of it, given in the picture's units from its upper left.
void drawPart(DrawList&, const Node::Look&, const Texture*, const Rect& part, const Rect& area, Blend = Blend::Over);
// Only what lies between the first of these points and the others in turn; in parts of the area, from
// its lower left.
void drawFan(DrawList&, const Node::Look&, const Texture*, const Rect& area, std::span<const Point> points);

}  // namespace kx
