/*
 * Works out each cut from the full height, which is the present height plus the cut already made,
 * so a later call with more rows lengthens the list again.
 */
#include "gamelogic/shared/list_frame.h"

namespace kx {

ListFrame::ListFrame(Node& frame, Node& list, Node* foot) : m_frame(frame), m_list(list), m_foot(foot) {}

void ListFrame::fit(double rowsHeight) {
    // From 500 with rows of 300, the cut is 200. If the rows then grow to 450, the cut is 50 and
    // `more` is -150.
    double cut = std::max(m_list.size().height + m_cut - rowsHeight, 0.0), more = cut - std::exchange(m_cut, cut);
    if (more == 0) return;
    for (Node* node : {&m_frame, &m_list}) {
        node->setSize({node->size().width, node->size().height - more});
        node->setPosition(node->position() + Point{0, more * (1 - node->anchor().y)});
    }
    if (m_foot) m_foot->setPosition(m_foot->position() + Point{0, more});
}

}  // namespace kx
