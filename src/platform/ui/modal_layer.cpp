#include "platform/ui/modal_layer.h"

#include "platform/stage.h"

namespace kx {

void ModalLayer::bindChild(const Ref<Node>& window) { add(window); }

void ModalLayer::doModel(Node& parent, int order) {
    detach();
    parent.add(this, order);
}

void ModalLayer::onEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) stage().hastyTaps().cameUp(*this);
}

}  // namespace kx
