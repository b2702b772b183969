/*
 * Attaches the window, and moves the layer itself between parents.
 */
#include "platform/ui/modal_layer.h"

namespace kx {

void ModalLayer::bindChild(const Ref<Node>& window) { add(window); }

void ModalLayer::doModel(Node& parent, int order) {
    detach();
    parent.add(this, order);
}

}  // namespace kx
