/*
 * Lays out the visible children in the order they are stored. A first pass collects their boxes
 * and the largest cell, a second gives them spots measured downwards from the upper left. The
 * spots become positions at the end, because y grows upwards there and needs the finished height.
 */
#include "platform/ui/arrangement.h"

namespace kx {

static float spare(Align align, float room) {
    return align == Align::Start ? 0 : align == Align::End ? room : room / 2;
}

void Arrangement::arrange() {
    struct Piece {
        Node* node;
        Rect box;
        Point at;  // its upper left corner within the arrangement
    };
    std::vector<Piece> pieces;
    Size cell;
    for (auto& child : children()) {
        // Children with a negative order are skipped too: they stay where they are and do not
        // count towards the size.
        if (!child->visible() || child->order() < 0) continue;
        Rect box = child->box();
        pieces.push_back({child.get(), box, {}});
        cell = {std::max(cell.width, box.width), std::max(cell.height, box.height)};
    }
    // Rows and columns keep the pieces' own lengths, one after the other.
    bool row = m_perLine == 0, column = m_perLine == 1;
    float x = 0, y = 0, width = 0, height = 0;
    int inLine = 0;
    for (Piece& piece : pieces) {
        if (!row && inLine == m_perLine) x = 0, y = height + m_gap.height, inLine = 0;
        Size room{row ? piece.box.width : cell.width, column ? piece.box.height : cell.height};
        piece.at = {x + spare(m_align, room.width - piece.box.width),
                    y + spare(row ? m_align : Align::Middle, room.height - piece.box.height)};
        width = std::max(width, x + room.width);
        height = y + room.height;
        x += room.width + m_gap.width;
        ++inLine;
    }
    setSize({width, height});
    // Moves by the difference between wanted and present box, so neither anchor nor scale matters
    // here.
    for (Piece& piece : pieces)
        piece.node->setPosition(piece.node->position() +
                                Point{piece.at.x - piece.box.x, height - piece.at.y - piece.box.height - piece.box.y});
}

}  // namespace kx
