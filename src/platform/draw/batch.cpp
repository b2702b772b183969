/*
 * Draws many pictures from one node, back to front, through a list of pointers ordered by depth.
 * Adding only notes whether that order was broken, and the next draw sorts once for all additions.
 */
#include "platform/draw/batch.h"

namespace kx {

Batch::Piece& Batch::add(Piece piece) {
    // A deque does not move its elements when it grows at the end, so the pointers in `m_order`
    // and the returned references stay valid.
    m_pieces.push_back(std::move(piece));
    Piece& added = m_pieces.back();
    m_unsorted = m_unsorted || (!m_order.empty() && added.depth < m_order.back()->depth);
    m_order.push_back(&added);
    return added;
}

void Batch::clear() {
    m_order.clear();
    m_pieces.clear();
}

void Batch::draw(DrawList& list, const Look& look) {
    if (std::exchange(m_unsorted, false))
        std::stable_sort(m_order.begin(), m_order.end(), [](auto* a, auto* b) { return a->depth < b->depth; });
    const Rect& clip = list.clip();
    for (const Piece* piece : m_order) {
        const Texture* texture = piece->own ? piece->own.get() : m_texture.get();
        if (!piece->visible || !texture || piece->opacity <= 0) continue;
        float width = texture->size().width * piece->scale.x, height = texture->size().height * piece->scale.y;
        auto [sine, cosine] = Turn(static_cast<float>(piece->rotation));
        Look own = look;
        own.place = look.place * Affine{cosine, -sine, sine, cosine, piece->position.x, piece->position.y};
        // The piece is centred on its position and turns about it: 100 wide at scale 2, it reaches
        // from -100 to 100.
        Rect area{-width / 2, -height / 2, width, height}, seen = own.place.box(area);
        if (seen.x > clip.x + clip.width || seen.y > clip.y + clip.height || seen.x + seen.width < clip.x ||
            seen.y + seen.height < clip.y)
            continue;
        own.opacity *= static_cast<float>(piece->opacity) / 255;
        drawPicture(list, own, texture, area, m_blend);
    }
}

}  // namespace kx
