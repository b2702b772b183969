#pragma once
#include "platform/node.h"

namespace kx {

// Keeps a frame as long as the rows of the list in it, up to the length that the layout gives them. The frame holds
// nothing itself; its upper edge stays where it is.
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
