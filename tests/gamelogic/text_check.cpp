/*
 * Finds unreadable labels in two passes. The first walks the tree and notes each visible text with
 * its rectangle on the screen; the second measures each against its box, the screen, its button
 * and the texts noted before it.
 */
#include "text_check.h"

#include "gamelogic/city/panorama.h"
#include "gamelogic/story/map/force_map.h"
#include "platform/draw/label.h"
#include "platform/stage.h"
#include "platform/text.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// The label belongs to the tree, so an entry is good only as long as the tree is unchanged.
struct Shown {
    const Label* label;
    Rect area;  // on the screen
};

// The clip is passed by value, so a clipping node narrows it for its own children and not for its
// siblings.
void collect(const Node& node, Rect clip, std::vector<Shown>& found) {
    if (!node.visible() || node.opacity() < 100 || dynamic_cast<const kxMainWnd_Scene*>(&node) ||
        dynamic_cast<const kxForceMap*>(&node))
        return;  // these move below the rest
    Affine place = node.toScreen();
    Size size = node.size();
    if (node.clips()) clip = clip.cut(place.box({0, 0, size.width, size.height}));
    if (auto* label = dynamic_cast<const Label*>(&node); label && !label->text().empty()) {
        Size text = label->textSize();
        // The anchor shares out the free room: a text 60 wide in a box of 100, anchored at 0.5,
        // starts at 20.
        double x = (size.width - text.width) * label->anchor().x, y = (size.height - text.height) * label->anchor().y;
        // Only the middle 70% of the height counts, so that closely set lines do not pass for
        // overlapping.
        Rect area = place.box({x, y + text.height * 0.15, text.width, text.height * 0.7});
        Rect seen = area.cut(clip);
        // A text scrolled half out of sight or more is left out; the others keep their uncut area.
        if (seen.width > 0 && seen.height > area.height / 2) found.push_back({label, area});
    }
    for (auto& child : node.children()) collect(*child, clip, found);
}

// Only the title of the nearest button is held to its width; other labels inside it give null.
const Button* buttonAround(const Node& node) {
    for (Node* above = node.parent(); above; above = above->parent())
        if (auto* button = dynamic_cast<Button*>(above)) return &button->title() == &node ? button : nullptr;
    return nullptr;
}

}  // namespace

std::string unreadableTexts(Node& node) {
    std::string problems;
    Rect screen(0, 0, stage().size().width, stage().size().height);
    std::vector<Shown> texts;
    collect(node, screen, texts);
    for (std::size_t i = 0; i < texts.size(); ++i) {
        auto& [label, area] = texts[i];
        auto report = [&](const auto&... what) { problems += str('"', label->text(), "\" ", what..., "\n"); };
        Size box = label->box(), text = label->textSize();
        // A box side of 0 sets no limit, and 1 allows for rounding.
        if ((box.width > 0 && text.width > box.width + 1) || (box.height > 0 && text.height > box.height + 1))
            report("is too large for its room");
        if (area.x < 0 || area.x + area.width > screen.width) report("leaves the screen");
        if (const Button* button = buttonAround(*label); button && text.width > button->size().width - 8)
            report("is wider than its button");
        // Looking only at earlier texts reports each pair once.
        for (std::size_t j = 0; j < i; ++j) {
            if (texts[j].label->text() == label->text()) continue;  // a second outline
            Rect both = area.cut(texts[j].area);
            if (label->text() != texts[j].label->text() && both.width > 4 &&
                both.height > std::min(area.height, texts[j].area.height) * 0.3)
                report("lies over \"", texts[j].label->text(), '"');
        }
    }
    return problems;
}

}  // namespace kx
