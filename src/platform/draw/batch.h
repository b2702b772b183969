#pragma once
#include "platform/sprite.h"

#include <deque>

namespace kx {

// Thousands of pictures without a node each: the fog and the ground of the maps, showers of coins. To animate them, the
// owner changes the pieces in its tick.
class Batch : public Node {
public:
    struct Piece {
        Point position, scale{1, 1};
        double rotation = 0, opacity = 255;
        int depth = 0;  // higher ones lie in front, equal ones in the order of adding
        bool visible = true;
        Ref<Texture> own;  // in place of the batch's picture
    };

    explicit Batch(Ref<Texture> texture = nullptr, Blend blend = Blend::Over)
        : m_texture(std::move(texture)), m_blend(blend) {}
    void setTexture(Ref<Texture> texture) { m_texture = std::move(texture); }
    // The piece stays where it is until `clear`; its depth is fixed.
    Piece& add(Piece);
    void clear();
    std::deque<Piece>& pieces() { return m_pieces; }

protected:
    void draw(DrawList&, const Look&) override;

private:
    Ref<Texture> m_texture;
    Blend m_blend;
    std::deque<Piece> m_pieces;
    std::vector<Piece*> m_order;
    bool m_unsorted = false;
};

}  // namespace kx
