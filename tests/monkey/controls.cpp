/*
 * Finds what a player could touch at this moment and where. The scene is searched before the
 * overlay, into one shared list, and each node found gets its path and a row number. For a control
 * inside a scroll view, reveal scrolls until it can be touched.
 */
#include "controls.h"

#include "platform/stage.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

ScrollView* listAround(const Node& node) {
    for (Node* above = node.parent(); above; above = above->parent())
        if (auto* list = dynamic_cast<ScrollView*>(above)) return list;
    return nullptr;
}

bool isWithinReach(const Node& node) {
    if (auto* button = dynamic_cast<const Button*>(&node); button && !button->enabled()) return false;
    // A node in a list counts even when it is off the screen, since reveal can bring it into view.
    return listAround(node) || Rect(0, 0, stage().size().width, stage().size().height).contains(middleOf(node));
}

void collect(Node& node, std::vector<Node*>& found) {
    if (!node.visible()) return;
    // A modal node blocks what was collected before it, so a modal window in the overlay also
    // removes the controls of the scene.
    if (node.isModal()) found.clear();
    if (node.touch() && node.touch()->priority > kTouchAboveModal && isWithinReach(node)) found.push_back(&node);
    // The order decides what a modal child blocks, so the children are sorted before the walk.
    node.sortChildren();
    for (auto& child : node.children()) collect(*child, found);
}

}  // namespace

std::string pathOf(const Node& node) {
    std::string path;
    for (const Node* above = &node; above; above = above->parent())
        if (!above->name().empty()) path.insert(0, '/' + above->name());
    return path;
}

std::vector<Control> controls() {
    if (!stage().touches().enabled() || stage().changingScene()) return {};
    std::vector<Node*> found;
    collect(*stage().scene(), found);
    collect(stage().overlay(), found);
    std::vector<Control> all;
    std::map<std::string, int> rows;
    for (Node* node : found) {
        std::string path = pathOf(*node);
        // Nodes with the same path, such as the rows of a list, are numbered 0, 1, 2 in the order
        // found.
        int row = rows[path]++;
        all.push_back({node, std::move(path), row});
    }
    return all;
}

Point middleOf(const Node& node) { return node.screenPoint({node.size().width / 2, node.size().height / 2}); }

Point reveal(const Node& control) {
    Point at = middleOf(control);
    ScrollView* list = listAround(control);
    if (!list || list->holds(at)) return at;
    // The point is remembered in the content's own coordinates and turned back after scrolling, so
    // it is right even if the list stops short of the middle.
    Point inContent = list->content().ownPoint(at);
    list->setOffset(list->offset() + list->ownPoint(middleOf(*list)) - list->ownPoint(at));
    return list->content().screenPoint(inContent);
}

}  // namespace kx
