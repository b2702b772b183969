#pragma once
#include "platform/node.h"

namespace kx {

// Holds a window and cuts off all touches from what lies below it. While the window is invisible it blocks
// nothing; without a window it blocks all the same and serves as the input blocker.
class ModalLayer : public Node {
public:
    void bindChild(const Ref<Node>& window);
    void doModel(Node& parent, int order = 0);  // over what the parent already shows
    void exitModel() { detach(); }

    bool isModal() const override { return children().empty() || children()[0]->visible(); }
};

}  // namespace kx
