// The elements that every layout can use.
#include "platform/text.h"
#include "platform/ui/arrangement.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"
#include "platform/ui/layout.h"
#include "platform/ui/table_view.h"

namespace kx {
namespace {

// Fills the parent's room unless the element gives a size of its own, and is placed by its middle.
Ref<Node> panel(const Element& e) {
    auto node = make<Node>(e.size(e.room()));
    node->setAnchor({0.5, 0.5});
    return node;
}

Ref<Node> image(const Element& e) {
    auto node = make<Sprite>(e.picture("src"));
    // The picture's size is the natural one, and one given side brings the other along: a picture
    // of 200 by 100 that asks for a width of 50 becomes 50 by 25.
    node->setSize(e.size(node->size(), true));
    if (e.flag("light")) node->setBlend(Blend::Add);
    return node;
}

Ref<Node> nested(const Element& e) {
    Ref<Node> node = loadLayout(e.text("src"));
    // A layout that could not be loaded is null here and goes on to the caller as null.
    if (node) node->setAnchor({0.5, 0.5});
    return node;
}

Ref<Node> text(const Element& e) {
    std::string words = e.text("text");
    auto node = make<Label>(e.flag("spaced") ? spaced(words) : words, e.letters());
    // Without "align" the words lean towards the side by which the element is placed: left for
    // "x", right for "right", centred for neither. "x" wins over "right".
    int align = e.choice("align", {"left", "center", "right"}, e.has("x") ? 0 : e.has("right") ? 2 : 1);
    bool placed = e.has("y") || e.has("bottom");
    double width = e.number("w");
    if (width > 0) {
        // Where "h" is missing, a text that may shrink gets a box one line high, any other a
        // height of 0. The line is measured in the label's own style, so the label has to exist
        // first.
        double shrink = e.number("shrink", 1), line = measureText("|", node->style()).height;
        node->setBox({width, e.number("h", shrink < 1 ? line : 0)}, static_cast<Align>(align),
                     placed ? Align::Start : Align::Middle);
        node->setShrink(shrink);
    }
    node->setPrice(e.flag("price"));
    // The first line stays where it is, however many follow.
    node->setAnchor({align / 2.0, placed && width > 0 ? 1 : 0.5});
    return node;
}

Ref<Node> button(const Element& e) {
    auto node = make<Button>();
    constexpr std::pair<ButtonState, std::string_view> states[] = {{ButtonState::Normal, ""},
                                                                   {ButtonState::Highlighted, "pressed"},
                                                                   {ButtonState::Disabled, "disabled"},
                                                                   {ButtonState::Selected, "selected"}};
    for (auto [state, name] : states) {
        // The normal state uses the bare attribute names, the others a suffix, as in
        // "picture-pressed".
        std::string suffix = name.empty() ? "" : str("-", name);
        if (auto picture = e.picture("picture" + suffix)) node->setPicture(state, picture);
        // Beyond the normal state, a style is set only for a state with a colour or an outline of
        // its own.
        if (name.empty() || e.has("color" + suffix) || e.has("outline" + suffix))
            node->setTitleStyle(state, e.letters(name));
    }
    // Comes after the pictures, because the node's size is read here as the natural one, and
    // before the icon, which needs the final height.
    node->setSize(e.size(node->size(), true));
    node->setSpaced(e.flag("spaced"));
    node->setTitle(e.text("text"));
    // Layouts count downwards and nodes upwards, hence the minus. The vertical shift moves the
    // icon too, the horizontal one only the title.
    Point place{e.number("text-x"), -e.number("text-y")};
    if (auto icon = e.picture("icon")) {
        // At the left end; the title has the rest.
        auto& picture = node->emplace<Sprite>(icon);
        // With these defaults the icon's middle lies at 22 + 46 / 2 = 45, and the title moves
        // right by (22 + 46) / 2 - 6 = 28.
        double width = e.number("icon-w", 46), left = e.number("icon-x", 22);
        picture.setSize({width, width * icon->size().height / icon->size().width});
        picture.setPosition({left + width / 2, node->size().height / 2 + place.y});
        place.x += (left + width) / 2 - 6;
    }
    node->setTitlePlace(place);
    node->setSink(e.number("sink"));
    node->soundTag = static_cast<int>(e.number("sound"));
    node->setEnabled(e.flag("enabled", true));
    node->setSelected(e.flag("selected"));
    node->setDear(e.flag("dear"));
    node->touch()->anywhere = e.flag("anywhere");
    if (!e.flag("zoom", true)) node->setZoomTarget(nullptr);
    return node;
}

Ref<Node> bar(const Element& e) {
    // The index of the word is cast to Fill, so the words have to keep the order of its values.
    auto node = make<Bar>(e.picture("picture"), static_cast<Fill>(e.choice("grows", {"right", "left", "up", "round"})));
    node->setSize(e.size(node->size()));
    node->setInset(e.number("inset"));
    node->setPercent(e.number("percent", 100));
    return node;
}

Ref<Node> edit(const Element& e) {
    auto node = make<EditBox>(e.size(e.room()));
    node->setAnchor({0.5, 0.5});
    node->setStyle(e.letters());
    node->setPlaceholderColor(e.color("color-hint", {128, 128, 128, 255}));
    node->setPlaceholder(e.text("hint"));
    node->setText(e.text("text"));
    node->setMaxLength(static_cast<int>(e.number("max")), e.flag("wide-as-two"));
    node->setPassword(e.flag("password"));
    node->setDigitsOnly(e.flag("digits"));
    node->setWrapped(e.flag("lines"));
    return node;
}

void setUp(ScrollView& view, const Element& e, bool bounce) {
    view.setAnchor({0.5, 0.5});
    view.setBounce(e.flag("bounce", bounce));
    view.setDragging(e.flag("drag", true));
    view.setTouchPriority(static_cast<int>(e.number("priority")));
    // The shade is read even when dragging is off, so the attribute counts as used and is not
    // logged; only a view that can be dragged receives it.
    if (auto shade = e.picture("shade"); e.flag("drag", true)) view.setShade(shade);
}

Ref<Node> scroll(const Element& e) {
    auto direction = static_cast<Direction>(e.choice("direction", {"across", "down", "both"}, 1));
    auto node = make<ScrollView>(e.size(e.room()), direction);
    // Content as large as the view leaves nothing to scroll until a larger size is set.
    node->setContentSize(node->size());
    setUp(*node, e, false);
    return node;
}

Ref<Node> list(const Element& e) {
    auto direction = static_cast<Direction>(e.choice("direction", {"across", "down"}, 1));
    auto node = make<kxTableViewHelper>(e.size(e.room()), direction);
    node->setRowLayout(e.text("row"));
    setUp(*node, e, true);
    return node;
}

// With `perLine` 0 it is a row, whose items are aligned by height; a column or grid aligns them
// sideways. The gap between lines is the other gap unless given.
Ref<Node> arrangement(const Element& e, int perLine) {
    double gap = e.number("gap", 8);
    int align =
        perLine ? e.choice("align", {"left", "center", "right"}, 1) : e.choice("align", {"top", "middle", "bottom"}, 1);
    auto node = make<Arrangement>(perLine, Size{gap, e.number("gap-down", gap)}, static_cast<Align>(align));
    // The edge by which it is placed stays fixed when its content changes.
    node->setAnchor({e.has("x") ? 0 : e.has("right") ? 1 : 0.5, e.has("y") ? 1 : e.has("bottom") ? 0 : 0.5});
    return node;
}

// Exists only for its initializer, which registers the elements while the program's static objects
// are being set up.
const bool registered = [] {
    registerElement("panel", panel);
    registerElement("image", image);
    registerElement("layout", nested);
    registerElement("text", text);
    registerElement("button", button);
    registerElement("bar", bar);
    registerElement("edit", edit);
    registerElement("scroll", scroll);
    registerElement("list", list);
    registerElement("row", [](const Element& e) { return arrangement(e, 0); });
    registerElement("column", [](const Element& e) { return arrangement(e, 1); });
    registerElement("grid", [](const Element& e) { return arrangement(e, static_cast<int>(e.number("columns", 4))); });
    return true;
}();

}  // namespace
}  // namespace kx
