/*
 * Turns the touches of one finger into button events and shows the button's state. Press decides
 * whether a touch counts and calls setInside(), which changes the look, starts or ends a hold and
 * switches the animation on; animate() then shrinks the zoom target and repeats the hold. Events
 * go through send(), to the common hook first and then to the button's handler. Press and button
 * share m_pressed and m_inside: the first lasts as long as the touch, the second follows whether
 * the finger is still good for a tap.
 */
#include "platform/ui/button.h"

#include "platform/error.h"
#include "platform/stage.h"
#include "platform/text.h"
#include "platform/ui/scroll_view.h"

#include <climits>
#include <limits>

namespace kx {
namespace {

constexpr double kPressed = 0.94, kDownTime = 0.08, kUpTime = 0.12;
constexpr float kFinger = 64;  // the smallest side of a touch area

std::function<void(ButtonEvent, const Button&)> g_hook;

ScrollView* listAround(const Node& node) {
    for (Node* above = node.parent(); above; above = above->parent())
        if (auto* list = dynamic_cast<ScrollView*>(above)) return list;
    return nullptr;
}

}  // namespace

// Follows one finger on the button and sends the button's events.
class Button::Press : public TouchTarget {
public:
    explicit Press(Button& button) : m_button(button) {}

    bool began(const Touch& touch) override {
        Button& b = m_button;
        if (!b.m_enabled || !b.allVisible() || !b.reaches(touch.at)) return false;
        if (b.m_pressed) return true;  // a second finger does nothing, here or below
        ScrollView* list = listAround(b);
        if (list && list->rolling()) return false;  // this touch only stops it
        swallows = b.m_swallows && !list;
        // In a list a button without a distance of its own gets 2500, which is 50 units of
        // movement.
        m_tapDistance = list && b.m_tapDistance == 0 ? kTapInList : b.m_tapDistance;
        m_finger = touch.id;
        m_strayed = false;
        b.m_pressed = true;
        b.setInside(true);
        b.send(ButtonEvent::Down, touch.at);
        return true;
    }

    void moved(const Touch& touch) override {
        if (!mine(touch)) return;
        // The old state is read before setInside() overwrites it; the comparison below needs both.
        bool was = m_button.m_inside, is = judge(touch);
        m_button.setInside(is);
        m_button.send(ButtonEvent::Move, touch.at);
        if (was != is) m_button.send(is ? ButtonEvent::DragEnter : ButtonEvent::DragExit, touch.at);
    }

    void ended(const Touch& touch) override {
        if (!mine(touch)) return;
        Button& b = m_button;
        // Judged before setInside(false), which ends the hold and clears m_holding, and with it
        // the answer to whether a hold forbids the tap.
        bool inside = judge(touch),
             tap = inside && b.m_enabled && b.allVisible() && (!b.m_holding || b.m_hold->tapAfter);
        // Cleared before any handler runs. If a handler takes the button off the stage, onEvent()
        // would otherwise see a running press and send an End of its own.
        b.m_pressed = false;
        b.setInside(false);
        if (tap) b.send(ButtonEvent::ReleaseInside, touch.at);
        if (!inside) b.send(ButtonEvent::ReleaseOutside, touch.at);
        b.send(ButtonEvent::End, touch.at);
    }

    void cancelled(const Touch& touch) override {
        if (!mine(touch)) return;
        m_button.m_pressed = false;
        m_button.setInside(false);
        m_button.send(ButtonEvent::End, touch.at);
    }

private:
    bool mine(const Touch& touch) const { return m_button.m_pressed && touch.id == m_finger; }
    bool judge(const Touch& touch) {
        Node* space = m_button.parent();
        auto own = [&](Point p) { return space ? space->ownPoint(p) : p; };
        // Both points are converted now, in the parent's units, so the button's own shrinking does
        // not change the distance. Once strayed, the touch stays so: coming back does not bring
        // the tap back.
        if (m_tapDistance > 0 && distSq(own(touch.start), own(touch.at)) > m_tapDistance) m_strayed = true;
        return !m_strayed && m_button.reaches(touch.at);
    }

    Button& m_button;
    int m_finger = 0;
    double m_tapDistance = 0;
    bool m_strayed = false;
};

Button::Button(Size size) : m_picture(make<Slice>()), m_title(make<Label>()), m_zoomTarget(this) {
    setAnchor({0.5, 0.5});
    setTouch(std::make_unique<Press>(*this));
    m_title->setAnchor({0.5, 0.5});
    m_title->setShrink(0.5);
    m_picture->setAnchor({0, 0});
    add(m_picture, INT_MIN);
    add(m_title);
    setSize(size);
}

// ---- Look ----

void Button::setPicture(ButtonState state, Ref<Texture> picture) {
    if (size() == Size{} && picture) setSize(picture->size());
    face(state).picture = std::move(picture);
    refresh();
}

void Button::setTitle(std::string title) {
    // Titles of the other states are dropped so that they fall back to the normal one.
    for (Face& face : m_faces) face.title.reset();
    setTitle(ButtonState::Normal, std::move(title));
}

void Button::setTitle(ButtonState state, std::string title) {
    face(state).title = std::move(title);
    refresh();
}

void Button::setTitleStyle(ButtonState state, TextStyle style) {
    face(state).style = std::move(style);
    refresh();
}

void Button::setTitlePlace(Point fromMiddle) {
    m_titlePlace = fromMiddle;
    // Setting the same size again moves the title to its new place and fits it anew.
    setSize(size());
}

void Button::setSize(Size size) {
    Node::setSize(size);
    m_picture->setSize(size);
    m_title->setPosition(Point{size.width / 2, size.height / 2} + m_titlePlace);
    fitTitle();
}

// A long title shrinks to fit, unless it has a box of its own or lies outside the button.
void Button::fitTitle() {
    // A box other than the one last set here was given from outside and is left alone.
    if (m_title->box() != m_titleBox) return;
    constexpr double kMargin = 10;
    bool inside = std::abs(m_titlePlace.y) < size().height / 2;
    // The room is symmetric about the title's middle: with a width of 200 and a title 30 off the
    // middle, 200 - 2 * (30 + 10) = 120 remain.
    double room = size().width - 2 * (std::abs(m_titlePlace.x) + kMargin);
    Size box = inside && room > 0 ? Size{room, m_title->style().size * 1.4} : Size{};
    if (box != m_titleBox) m_title->setBox(m_titleBox = box, Align::Middle, Align::Middle);
}

void Button::refresh() {
    // Picture, style and title fall back to the normal state separately, so a state may bring just
    // one of them. The fitting comes last because the height of the box depends on the style.
    const Face &own = face(state()), &normal = m_faces[0];
    if (auto& picture = own.picture ? own.picture : normal.picture; picture != m_picture->texture())
        m_picture->setTexture(picture);
    if (auto& style = own.style ? own.style : normal.style) m_title->setStyle(*style);
    if (auto& title = own.title ? own.title : normal.title) m_title->setText(m_spaced ? spaced(*title) : *title);
    fitTitle();
}

void Button::drawChildren(DrawList& list, const Look& look) {
    Look lowered = look;
    // Moves what is drawn, not the nodes, so the touch area stays in place while the inside sinks.
    if (state() == ButtonState::Highlighted)
        lowered.place = look.place * Affine{1, 0, 0, 1, 0, static_cast<float>(-m_sink)};
    Node::drawChildren(list, lowered);
}

// ---- State ----

ButtonState Button::state() const {
    // The order is the precedence: a selected button does not look highlighted while pressed, and
    // so does not sink either.
    return !m_enabled   ? ButtonState::Disabled
           : m_selected ? ButtonState::Selected
           : m_inside   ? ButtonState::Highlighted
                        : ButtonState::Normal;
}

void Button::setEnabled(bool enabled) {
    m_enabled = enabled;
    refresh();
}

void Button::setSelected(bool selected) {
    m_selected = selected;
    refresh();
}

// ---- Touch ----

void Button::setHook(std::function<void(ButtonEvent, const Button&)> hook) { g_hook = std::move(hook); }

void Button::on(ButtonEvent event, Handler handler) {
    // An event has at most one handler; an empty one just removes the earlier.
    std::erase_if(m_handlers, [&](auto& one) { return one.first == event; });
    if (handler) m_handlers.emplace_back(event, std::move(handler));
}

void Button::onTap(std::function<void()> handler) {
    on(ButtonEvent::ReleaseInside, [handler = std::move(handler)](Point) { handler(); });
}

void Button::send(ButtonEvent event, Point at) {
    if (g_hook) guarded([&] { g_hook(event, *this); });
    for (auto& [wanted, handler] : m_handlers)
        if (wanted == event) {
            guarded([&, call = handler] { call(at); });  // a copy: the handler may set another
            // Leaves the loop at once, as the handler may have changed the list it runs over.
            return;
        }
}

bool Button::reaches(Point screen) const {
    Point at = parent() ? parent()->ownPoint(screen) : screen;
    Point middle = toParent()({size().width / 2, size().height / 2});
    // While the button itself is shrunk, its full scale counts. Otherwise a finger near the edge
    // would fall outside just because the button went down.
    Point full = m_depth > 0 && m_zoomTarget.get() == this ? m_fullScale : scale();
    Size area =
        m_touchSize == Size{} ? Size{size().width * std::abs(full.x), size().height * std::abs(full.y)} : m_touchSize;
    Point off = at - middle;
    if (std::abs(off.x) <= std::max(area.width, kFinger) / 2 && std::abs(off.y) <= std::max(area.height, kFinger) / 2)
        return true;
    // A name below the button belongs to it.
    const Node& name = *m_title;
    return name.box().contains({size().width / 2 + off.x / full.x, size().height / 2 + off.y / full.y});
}

void Button::setHold(HoldSpec hold) {
    // The old hold ends first, so that its own onEnd is called and not that of the new one.
    endHold();
    m_hold = std::make_unique<HoldSpec>(std::move(hold));
}

double Button::heldFor() const { return stage().now() - m_downAt; }

void Button::setInside(bool inside) {
    if (m_inside == inside) return;
    m_inside = inside;
    refresh();
    if (!inside) return endHold();
    // Times of the hold count from here, so a finger that leaves and comes back starts anew.
    m_downAt = stage().now();
    m_nextHold = m_hold ? m_hold->after : 0;
    m_reached = false;
    setAnimated(true);
    if (m_hold && m_hold->after <= 0) hold();
}

void Button::hold() {
    m_holding = true;
    // Adds to the planned time, not to the present one, so late frames do not add up: after 0.3
    // and every 0.1 the calls are due at 0.3, 0.4, 0.5 seconds. Infinity means no further call.
    m_nextHold = m_hold->every < 0 ? std::numeric_limits<double>::infinity() : m_nextHold + m_hold->every;
    // Called through a copy, since the callback may replace the hold with setHold().
    if (auto call = m_hold->onHold) guarded(call);
}

void Button::endHold() {
    // The exchange lets onEnd run once for a hold, and not at all if the finger left before it
    // began.
    if (!std::exchange(m_holding, false)) return;
    if (auto call = m_hold->onEnd) guarded(call);
}

// ---- While pressed, and until it is up again ----

void Button::setZoomTarget(Node* target) {
    // Gives the old target its full scale back before it is let go.
    rest();
    m_zoomTarget = target;
}

void Button::animate(double) {
    double dt = stage().frameTime();
    // Goes on down after the release until the bottom was reached: a tap of 0.02 s still sinks for
    // 0.08 s and then rises for 0.12 s.
    bool down = m_inside || !m_reached;
    m_depth = std::clamp(m_depth + (down ? dt / kDownTime : -dt / kUpTime), 0.0, 1.0);
    if (m_depth == 1) m_reached = true;
    if (Node* target = m_zoomTarget.get()) {
        // A scale that differs from the one set here last came from elsewhere and becomes the new
        // full scale. At full depth the target then has 0.94 of it, at half depth 0.97.
        if (target->scale() != m_setScale) m_fullScale = target->scale();  // other steps scale it as well
        m_setScale = m_fullScale * (1 - (1 - kPressed) * m_depth);
        target->setScale(m_setScale);
    }
    // The small tolerance keeps rounding from delaying a due call by a frame.
    if (m_inside && m_hold && stage().frameStart() - m_downAt + 1e-6 >= m_nextHold) hold();
    if (!m_inside && m_depth == 0) setAnimated(false);
}

void Button::rest() {
    // If something else has scaled the target since, its value stays.
    if (Node* target = m_zoomTarget.get(); target && m_depth > 0 && target->scale() == m_setScale)
        target->setScale(m_fullScale);
    m_depth = 0;
    m_reached = true;
}

// Leaving the stage cancels the press, so that a button of a closed window is not tapped.
void Button::onEvent(NodeEvent event) {
    if (event != NodeEvent::ExitStarted) return;
    if (std::exchange(m_pressed, false)) {
        setInside(false);
        // There is no touch to report, so the middle of the button stands in for it. Neither
        // release event is sent, just End.
        send(ButtonEvent::End, screenPoint({size().width / 2, size().height / 2}));
    }
    rest();
}

}  // namespace kx
