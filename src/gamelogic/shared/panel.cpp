/*
 * Builds nodes from layout files and supplies the non-template helpers behind the control lookup.
 */
#include "gamelogic/shared/panel.h"

#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sprite.h"
#include "platform/ui/arrangement.h"
#include "platform/ui/layout.h"

namespace kx {

void detail::standIn(Node& root, const Ref<Node>& unseen, std::string_view name) {
    echoWarning("there is no control \"", name, "\" of the right kind in ", root.name());
    unseen->setVisible(false);
    root.add(unseen);
}

void setPicture(Sprite& sprite, std::string_view path) {
    // The size is read before the texture changes, because the new texture may alter it. A sprite
    // of zero size is left as `setTexture` makes it.
    Size room = sprite.size();
    sprite.setTexture(path.empty() ? nullptr : picture(path));
    if (room != Size{}) sprite.setSize(room);
}

void arrange(Node& arrangement) {
    if (auto* pieces = dynamic_cast<Arrangement*>(&arrangement)) pieces->arrange();
}

Panel::Panel(std::string_view layout) {
    // Without a slash `rfind` gives npos, and npos + 1 is 0, so the whole string becomes the name.
    setName(std::string(layout.substr(layout.rfind('/') + 1)));
    setCascade(true);
    Ref<Node> content = layout.empty() ? nullptr : loadLayout(layout);
    if (!content) return;
    setSize(content->size());
    content->setCascade(true);
    add(content);
}

}  // namespace kx
