#pragma once
#include "platform/node.h"
#include "platform/text.h"

#include <vector>

namespace kx {

class Sprite;

namespace detail {
void standIn(Node& root, const Ref<Node>& unseen, std::string_view name);
}

// Finds a control by its name in the layout. A missing one is logged and replaced by an invisible placeholder, so that
// the rest of the window still works.
template<class T = Node> T& get(Node& root, std::string_view name) {
    if (auto* found = dynamic_cast<T*>(root.find(name))) return *found;
    Ref<T> unseen = make<T>();
    detail::standIn(root, unseen, name);
    return *unseen;
}
// Finds numbered controls: "award1", "award2" and so on.
template<class T = Node> std::vector<T*> getAll(Node& root, std::string_view name) {
    std::vector<T*> all;
    while (auto* found = dynamic_cast<T*>(root.find(str(name, all.size() + 1)))) all.push_back(found);
    return all;
}
// Changes a sprite's picture and keeps its size.
void setPicture(Sprite&, std::string_view path);

// Lays out a row, column or grid again after some of its children were shown or hidden.
void arrange(Node& arrangement);

// A node built from a layout file, such as a window, a list row or a cell. It is named after the file, and subclasses
// look up their controls once:
//
//     struct ShopRow : Panel {
//         ShopRow() : Panel("layout/shop_row") {}
//         Label& price = get<Label>("price");
class Panel : public Node {
public:
    explicit Panel(std::string_view layout);
    template<class T = Node> T& get(std::string_view name) { return kx::get<T>(*this, name); }
    template<class T = Node> std::vector<T*> getAll(std::string_view name) { return kx::getAll<T>(*this, name); }
};

}  // namespace kx
