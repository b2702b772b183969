#pragma once
#include "platform/node.h"

namespace kx {

// Shortens a list and the frame behind it to the height of the rows, keeping their upper edges in place. The layout
// gives the greatest height. The frame must have no children.
class ListFrame {
public:
    // `foot` stands in the frame below the list, and follows its lower edge.
    ListFrame(Node& frame, Node& list, Node* foot = nullptr);
    void fit(double rowsHeight);

private:
    Node &m_frame, &m_list, *m_foot;
    double m_cut = 0;
};

}  // namespace kx
