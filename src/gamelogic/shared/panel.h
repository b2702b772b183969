#pragma once
#include "platform/node.h"
#include "platform/text.h"

#include <vector>

namespace kx {

class Sprite;

namespace detail {
void standIn(Node& root, const Ref<Node>& unseen, std::string_view name);
}

// A control somewhere in a node, by its name in the layout. One that is not there is reported, and an unseen one
// stands in for it, so that the rest still works.
template<class T = Node> T& get(Node& root, std::string_view name) {
    if (auto* found = dynamic_cast<T*>(root.find(name))) return *found;
    Ref<T> unseen = make<T>();
    detail::standIn(root, unseen, name);
    return *unseen;
}
// "award1", "award2" and so on.
template<class T = Node> std::vector<T*> getAll(Node& root, std::string_view name) {
    std::vector<T*> all;
    while (auto* found = dynamic_cast<T*>(root.find(str(name, all.size() + 1)))) all.push_back(found);
    return all;
}
// Shows another picture in the room that the layout gives the one before.
void setPicture(Sprite&, std::string_view path);

// Places what a row, column or grid of the layout holds anew, after some of it was shown or hidden.
void arrange(Node& arrangement);

// What is made from a layout file: windows, rows of lists, cells. It bears the file's name, and finds its controls
// once:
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
