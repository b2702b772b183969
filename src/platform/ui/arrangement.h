#pragma once
#include "platform/draw/label.h"

namespace kx {

// Places its children side by side, one below the other or in lines of several, and is as large as they are.
// Hidden ones take no room.
class Arrangement : public Node {
public:
    // With 0 per line all stand side by side. Children of different sizes are aligned on the cross axis; in a grid all
    // cells are as large as the largest piece.
    Arrangement(int perLine, Size gap, Align align = Align::Middle) : m_perLine(perLine), m_gap(gap), m_align(align) {}
    void arrange();  // after changes to the children

private:
    int m_perLine;
    Size m_gap;
    Align m_align;
};

}  // namespace kx
