/*
 * Walks the visible nodes of the front window and turns those of interest into controls, each with
 * a place made of node names, a point to tap and the list around it. The queries for controls
 * share one walk in `controls` and differ in how they get from a node to its button. What they
 * return describes the moment of the call: after a touch or a scroll, points and row numbers may
 * be out of date, so callers ask again. Texts are gathered from all shown windows instead, for
 * comparison with the prices paid.
 */
#include "screen.h"

#include "gamebase/text_util.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/window.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/text.h"
#include "platform/ui/button.h"

namespace kx::month {
namespace {

// Signs that stand for a dot, by the names of their nodes: what can be recruited, promoted, composed, upgraded, claimed
// or activated.
constexpr std::string_view kSigns[] = {"canHecheng", "spriteCompose", "upgradeTag", "spriteCanget", "canActive"};
// Main actions that do not look like one: the button, or a sign on it.
constexpr std::string_view kActions[] = {"legion_rolling/layerContent/btnStart",
                                         "page_training/btnOnce",
                                         "tb_operate_exchange/btnBuy",
                                         "tb_overlord_level/btnFree",
                                         "btnGem/lock",
                                         "gems/goods_cell/goods",
                                         "count/btnMax",
                                         "tab_upgrade/upgrade",
                                         "peerage_taskset/btnFast",
                                         "tb_selboxviewitem/btnAdd"};
// What looks like a main action, but gambles: new shapes for the holes of a piece.
constexpr std::string_view kGambles[] = {"tab_enchant/btnXiLian"};

// Visits a parent before its children, and leaves out everything below a hidden or transparent
// node. Sorting first makes the walk follow the children's sorted order, on which the row numbers
// in places depend. `visit` must not add or remove nodes, because the loops over the children
// further up are still running.
template<class Visit> void eachVisible(Node& node, const Visit& visit) {
    if (!node.visible() || node.opacity() < 1) return;
    visit(node);
    node.sortChildren();
    for (auto& child : node.children()) eachVisible(*child, visit);
}

bool shows(const Node& node, const Ref<Texture>& picture) {
    auto* sprite = dynamic_cast<const Sprite*>(&node);
    return sprite && sprite->texture() == picture;
}

// Gives the first enabled button in the order of the walk, which may be `node` itself. The walk
// cannot be stopped early, hence the test of `found`.
Button* buttonIn(Node& node) {
    Button* found = nullptr;
    eachVisible(node, [&](Node& inside) {
        auto* button = dynamic_cast<Button*>(&inside);
        if (!found && button && button->enabled()) found = button;
    });
    return found;
}

// The button nearest to a sign, which is what a player touches.
Button* buttonOf(const Node& sign) {
    // Nearest is meant in the tree, not on the screen. For a sign in "cell/icon/dot" it searches
    // all of "icon" first, then all of "cell", and so on upwards. A button that holds the sign
    // directly is found at once, since `buttonIn` begins with the node it is given.
    for (Node* above = sign.parent(); above; above = above->parent())
        if (Button* button = buttonIn(*above)) return button;
    return nullptr;
}

Point middleOf(const Node& node) { return node.screenPoint({node.size().width / 2, node.size().height / 2}); }

template<class T> T* around(const Node& node) {
    for (Node* above = node.parent(); above; above = above->parent())
        if (auto* found = dynamic_cast<T*>(above)) return found;
    return nullptr;
}

// A row that is scrolled out of its list still counts as visible in the tree, but a tap at its
// middle would miss it. Such rows turn up once `Client::eachView` has scrolled to them.
bool isWithinReach(const Button& button) {
    auto* list = around<ScrollView>(button);
    return button.enabled() && (!list || list->holds(middleOf(button)));
}

std::string placeOf(const Node& node, const kxBaseWnd& wnd) {
    std::string place;
    // Climbs from the node to the window, so each name goes in front of those already found. Nodes
    // without a name are skipped, and different nodes can therefore share a place.
    for (const Node* above = &node; above && above != &wnd; above = above->parent())
        if (!above->name().empty()) place.insert(0, '/' + above->name());
    return wnd.name() + place;
}

// Collects the controls to which `choose` leads from a visible node.
template<class Choose> std::vector<Control> controls(const Choose& choose) {
    std::vector<Control> all;
    // Counts how often each place has come up: three equal cells become "cell", "cell#2" and
    // "cell#3". Only buttons within reach are counted, so after scrolling "cell#2" can be another
    // row. That is why `Client::clearDots` adds the page to its keys.
    std::map<std::string, int> rows;
    kxBaseWnd* wnd = frontWnd();
    if (!wnd) return all;
    eachVisible(*wnd, [&](Node& node) {
        Button* button = choose(node);
        if (!button || !isWithinReach(*button)) return;
        std::string place = placeOf(*button, *wnd);
        int row = ++rows[place];
        all.push_back({row > 1 ? str(place, '#', row) : place, middleOf(*button), button->selected(),
                       around<ScrollView>(*button)});
    });
    return all;
}

}  // namespace

std::vector<Control> markedControls() {
    // A dot is known by its node's name or by its picture, whichever fits. The picture is looked
    // up once for the whole walk.
    auto found = controls([dot = picture("frames/red_dot")](Node& node) {
        bool marked = node.name() == "dot" || shows(node, dot) || std::ranges::count(kSigns, node.name());
        return marked ? buttonOf(node) : nullptr;
    });
    // Many windows repeat the city's purse.
    if (!isInFront("wndMain"))
        std::erase_if(found,
                      [](const Control& control) { return control.place.find("/moneypanel/") != std::string::npos; });
    return found;
}

std::vector<Control> mainActions() {
    // Without a front window `wnd` is null, but `controls` then returns before it calls this
    // function.
    return controls([face = picture("frames/button_red"), wnd = frontWnd()](Node& node) -> Button* {
        std::string place = placeOf(node, *wnd);
        auto isHere = [&](std::string_view name) { return place.ends_with(name); };
        auto* button = dynamic_cast<Button*>(&node);
        // The listed places come first and need no red face. For an entry such as "btnGem/lock",
        // where the node may be a mere sign, the button around it is taken.
        if (std::ranges::any_of(kActions, isHere)) return button ? button : buttonOf(node);
        bool red = button && std::ranges::any_of(button->children(), [&](auto& child) { return shows(*child, face); });
        return red && std::ranges::none_of(kGambles, isHere) ? button : nullptr;
    });
}

std::vector<Control> goods() {
    // Searches inside the cell, unlike for signs, whose button lies around them. A cell without an
    // enabled button is left out.
    return controls([](Node& node) { return dynamic_cast<GoodsCell*>(&node) ? buttonIn(node) : nullptr; });
}

std::vector<Control> markedGoods() {
    return controls(
        [](Node& node) { return node.name() == "fate" || node.name() == "strip" ? buttonOf(node) : nullptr; });
}

std::vector<Ref<ScrollView>> lists() {
    std::vector<Ref<ScrollView>> found;
    if (kxBaseWnd* wnd = frontWnd())
        eachVisible(*wnd, [&](Node& node) {
            auto* list = dynamic_cast<ScrollView*>(&node);
            // The margin of 1 keeps rounding from making a list look scrollable: content of 300.5
            // in a height of 300 does not count, 320 does.
            if (list && (list->contentSize().width > list->size().width + 1 ||
                         list->contentSize().height > list->size().height + 1))
                found.emplace_back(list);
        });
    return found;
}

std::string textsInSight() {
    std::string texts;
    for (kxBaseWnd* wnd : kxWndScene::current().shown())
        eachVisible(*wnd, [&](Node& node) {
            // The line break keeps neighbouring labels apart. Without it "12" and "50" would read
            // as 1250, and neither number would be found.
            if (auto* label = dynamic_cast<Label*>(&node)) texts += label->text() + '\n';
        });
    return texts;
}

bool names(const std::string& texts, std::int64_t price) {
    constexpr std::string_view kDigits = "0123456789";
    const std::string written[] = {std::to_string(price), kxUtil::formatMoney(price)};
    return std::ranges::any_of(written, [&](const std::string& number) {
        // The number must not be part of a longer one: 50 is rejected in "150" and in "500", but
        // found in "x50". After a rejected match the search goes on one character later, so "150
        // 50" still names 50.
        for (std::size_t at = 0; (at = texts.find(number, at)) != texts.npos; ++at) {
            std::size_t end = at + number.size();
            bool whole = (at == 0 || kDigits.find(texts[at - 1]) == kDigits.npos) &&
                         (end == texts.size() || kDigits.find(texts[end]) == kDigits.npos);
            if (whole) return true;
        }
        return false;
    });
}

}  // namespace kx::month
