/*
 * Keeps the scene tree: who owns whom, which nodes are on stage, where they lie and in what order
 * they are drawn. Parents own their children through references, while children point back with
 * plain pointers that must be cleared whenever the link ends. Changes of place or order only set
 * flags, and the matrix or the sorting is redone when next needed. Event handlers may alter the
 * tree while it is walked, so those walks go by index and hold an extra reference to the node at
 * hand.
 */
#include "platform/node.h"

#include "platform/error.h"
#include "platform/stage.h"
#include "platform/touch.h"

namespace kx {

Node::~Node() {
    // A child referenced from elsewhere outlives its parent and must not keep a dangling pointer.
    for (auto& child : m_children) child->m_parent = nullptr;
}

const std::string& Node::name() const {
    static const std::string none;
    return m_rare ? m_rare->name : none;
}

// ---- Tree ----

void Node::add(const Ref<Node>& child, int order, int tag) {
    // Adding a child again to the same parent changes nothing, not even its order or tag;
    // `setOrder` and `setTag` do that.
    if (!child || child->m_parent == this) return;
    child->detach();
    child->m_parent = this;
    child->m_order = order;
    if (tag != -1) child->m_tag = tag;
    // Comparing with the last child is enough: after orders 0 and 5, adding 3 sets the flag,
    // adding 5 does not.
    if (!m_children.empty() && m_children.back()->m_order > order) m_unsorted = true;
    m_children.push_back(child);
    if (m_onStage) {
        // The whole subtree has entered before any node in it hears that the entrance is finished.
        child->tellAll(NodeEvent::Enter);
        child->tellAll(NodeEvent::EntranceFinished);
    }
}

void Node::detach() {
    if (!m_parent) return;
    // The parent's list may hold the last reference, and erasing it would destroy this node in the
    // middle of the method.
    Ref<Node> self(this);
    if (m_onStage) {
        tellAll(NodeEvent::ExitStarted);
        tellAll(NodeEvent::Exit);
    }
    if (!m_parent) return;  // an event handler has detached it already
    std::erase(m_parent->m_children, self);
    m_parent = nullptr;
}

void Node::remove() {
    Ref<Node> self(this);
    // Detaching comes first, so a node on stage hears Exit before Cleanup.
    detach();
    cleanup();
}

void Node::cleanup() {
    tell(NodeEvent::Cleanup);
    stopSteps(*this);
    // Also releases whatever the tick function has captured.
    if (m_rare) m_rare->tick = nullptr;
    for (std::size_t i = 0; i < m_children.size(); ++i) Ref<Node>(m_children[i])->cleanup();
}

void Node::removeChildren() {
    while (!m_children.empty()) Ref<Node>(m_children.back())->remove();
}

void Node::replace(const Ref<Node>& placeholder) {
    if (!placeholder || !placeholder->m_parent) return;
    setPosition(placeholder->m_position);
    setAnchor(placeholder->m_anchor);
    // The placeholder must still be attached here, as its parent is read from it. A placeholder
    // tag of -1 leaves this node's own tag alone.
    placeholder->m_parent->add(this, placeholder->m_order, placeholder->m_tag);
    if (name().empty()) setName(placeholder->name());
    placeholder->remove();
}

// Tests all direct children before descending, so a child wins over deeper nodes with the same tag
// or name. The root itself is not tested.
template<class Test> static Node* nearest(const Node& root, Test test) {
    for (auto& child : root.children())
        if (test(*child)) return child.get();
    for (auto& child : root.children())
        if (Node* found = nearest(*child, test)) return found;
    return nullptr;
}

Node* Node::child(int tag) const {
    return nearest(*this, [&](Node& n) { return n.m_tag == tag; });
}
Node* Node::find(std::string_view name) const {
    return nearest(*this, [&](Node& n) { return n.name() == name; });
}

void Node::setOrder(int order) {
    if (m_order == order) return;
    m_order = order;
    if (m_parent) m_parent->m_unsorted = true;
}

// Insertion sort: the orders change little from frame to frame, and it allocates nothing.
void Node::sort() {
    // Only a strictly greater order moves back, so equal orders keep the sequence in which they
    // were added.
    m_unsorted = false;
    for (std::size_t i = 1; i < m_children.size(); ++i)
        for (std::size_t j = i; j > 0 && m_children[j - 1]->m_order > m_children[j]->m_order; --j)
            m_children[j - 1].swap(m_children[j]);
}

// ---- Place and look ----

void Node::setCascadeAll(bool on) {
    m_cascade = on;
    for (auto& child : m_children) child->setCascadeAll(on);
}

[[gnu::always_inline]] inline Affine Node::place() const {
    float sx = m_mirrored ? -m_scale.x : m_scale.x, sy = m_scale.y;
    float ax = m_anchor.x * m_size.width, ay = m_anchor.y * m_size.height;
    Affine t{sx, 0, 0, sy, 0, 0};
    if (m_rotation != 0) {
        auto [sine, cosine] = Turn(m_rotation);
        t = {cosine * sx, -sine * sx, sine * sy, cosine * sy, 0, 0};
    }
    // Shifts the content so that the anchor lands on the position, whatever the scale, rotation or
    // mirroring. With size 100 by 40, anchor (0.5, 0.5), scale 2 and position (300, 200), the
    // corner goes to (200, 160), and the anchor at (50, 20) maps back to (300, 200).
    t.x = m_position.x - t.a * ax - t.c * ay;
    t.y = m_position.y - t.b * ax - t.d * ay;
    return t;
}

const Affine& Node::toParent() const {
    if (std::exchange(m_moved, false)) m_toParent = place();
    return m_toParent;
}

Affine Node::toScreen() const {
    Affine place = toParent();
    // Each parent's matrix is multiplied from the left, so the innermost one acts first.
    for (Node* node = m_parent; node; node = node->m_parent) place = node->toParent() * place;
    return place;
}

Rect Node::box() const { return toParent().box({0, 0, m_size.width, m_size.height}); }

// The box lies in the parent's space, so the point is taken there first. Without a parent, that
// space is the screen.
bool Node::holds(Point screen) const { return box().contains(m_parent ? m_parent->ownPoint(screen) : screen); }

bool Node::allVisible() const {
    for (const Node* node = this; node; node = node->m_parent)
        if (!node->m_visible) return false;
    return true;
}

// ---- Life on stage ----

void Node::on(NodeEvent event, std::function<void()> handler) {
    rare().handlers.emplace_back(event, std::move(handler));
}

void Node::tell(NodeEvent event) {
    guarded([&] { onEvent(event); });
    // The handler is copied because it may register another one, which can move the list's memory.
    for (std::size_t i = 0; m_rare && i < m_rare->handlers.size(); ++i)
        if (m_rare->handlers[i].first == event) guarded(std::function(m_rare->handlers[i].second));
}

// Enter and ExitStarted reach a parent before its children, the other events after them.
void Node::tellAll(NodeEvent event) {
    Ref<Node> self(this);
    if (event == NodeEvent::Enter) m_onStage = true;
    if (event == NodeEvent::Exit) m_onStage = false;
    if (event == NodeEvent::Enter || event == NodeEvent::ExitStarted) tell(event);
    // Enter goes only to children not yet on stage, so one that a handler has just added does not
    // enter twice. The other events go only to children on stage.
    for (std::size_t i = 0; i < m_children.size(); ++i)
        if (m_children[i]->m_onStage != (event == NodeEvent::Enter)) Ref<Node>(m_children[i])->tellAll(event);
    if (event != NodeEvent::Enter && event != NodeEvent::ExitStarted) tell(event);
}

void Node::setTick(std::function<void(double)> tick) {
    rare().tick = std::move(tick);
    if (m_rare->tick) stage().addTicking(*this);
}

void Node::setAnimated(bool on) {
    m_animated = on;
    if (on) stage().addAnimated(*this);
}

void Node::pause() {
    m_paused = true;
    stage().steps().pause(*this);
}

void Node::resume() {
    m_paused = false;
    stage().steps().resume(*this);
}

void Node::setTouch(std::unique_ptr<TouchTarget> touch) { rare().touch = std::move(touch); }

// ---- Drawing ----

void Node::visit(DrawList& list, const Look& parent) {
    if (!m_visible) return;
    // Has to come first: `drawBehind` stops at the first order that is not negative.
    sortChildren();
    Affine own = m_moved ? place() : m_toParent;  // a local copy stays in registers
    if (m_moved) m_toParent = own, m_moved = false;
    // Opacity turns from 0..255 into a factor: 51 under a parent at 0.5 gives 0.2 * 0.5 = 0.1.
    Look look{parent.place * own, parent.opacity * (m_opacity * (1 / 255.f)), m_tint, parent.grey || m_grey};
    if (parent.tint != Color{}) look.tint = m_tint * parent.tint;
    if (m_children.empty()) {
        if (look.opacity > 0) draw(list, look);
        return;
    }
    Look down = look;
    // Without cascading, children take opacity and tint from the grandparent's look, so they can
    // show even when this node is fully transparent. Place and grey pass down in either case.
    if (!m_cascade) down.opacity = parent.opacity, down.tint = parent.tint;
    drawBehind(list, down);
    if (look.opacity > 0) draw(list, look);
    drawChildren(list, down);
}

void Node::drawBehind(DrawList& list, const Look& look) {
    for (auto& child : m_children) {
        if (child->m_order >= 0) break;
        child->visit(list, look);
    }
}

void Node::drawBefore(DrawList& list, const Look& look) {
    for (std::size_t i = 0; i < m_children.size(); ++i) {
        // Thousands of nodes do not fit in the cache, so a later one is prefetched while this one is drawn.
        if (i + 8 < m_children.size()) {
            auto* next = reinterpret_cast<const char*>(m_children[i + 8].get());
            for (std::size_t line = 0; line < sizeof(Node); line += 64) __builtin_prefetch(next + line);
        }
        Node* child = m_children[i].get();
        // The negative orders were already drawn by `drawBehind`, before the node itself.
        if (child->m_order >= 0) child->visit(list, look);
    }
}

void Node::drawChildren(DrawList& list, const Look& look) { drawBefore(list, look); }

// ---- Steps ----

void play(Node& node, Steps list) { stage().steps().run(node, std::move(list)); }
void alongside(Node& node, Steps list) { stage().steps().add(node, std::move(list)); }
void stopSteps(Node& node) { stage().steps().stop(node); }
int running(const Node& node) { return stage().steps().running(node); }

}  // namespace kx
