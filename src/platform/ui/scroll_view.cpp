/*
 * Scrolls a content node inside a clipped view. Drag turns a finger's moves into a free offset,
 * which is stretched beyond the edges before it is shown, and leaves a speed behind on release.
 * From then on animate() rolls the content, lets the edges pull it back and switches itself off at
 * rest. While a finger holds the content, `m_held` keeps animate() out; setOffset() ends rolling
 * and running steps before it sets a new place. The limits depend on view, content and zoom, so a
 * change to one of these has to pass through setOffset() again.
 */
#include "platform/ui/scroll_view.h"

#include "platform/sprite.h"
#include "platform/stage.h"

#include <deque>

namespace kx {
namespace {

constexpr double kSlack = 8;                 // a finger that trembles does not move the content
constexpr double kMemory = 0.1;              // seconds of the drag that give its speed
constexpr double kDrag = 2.6, kSpring = 13;  // how fast rolling slows down, and how fast the edge pulls back
// Speeds in units a second: below the first the content may come to rest, above the second it
// counts as rolling.
constexpr double kStill = 12, kFast = 250;
constexpr double kNotch = 80;  // of a mouse wheel

// Beyond an edge the content follows less and less.
float stretched(float free, float low, float high, float view) {
    // Close to the edge the content follows at 0.55 of the finger's way, and the excess stays
    // below one view length: 100 beyond the edge of a view of 400 shows as about 48.
    float edge = std::clamp(free, low, high), over = std::abs(free - edge);
    float shown = (1 - 1 / (over * 0.55f / view + 1)) * view;
    return free < edge ? edge - shown : edge + shown;
}

// Rolls freely inside the edges; outside, a spring without overshoot pulls back.
void roll(float& at, float& speed, float low, float high, bool bounce, double dt) {
    // Outside the edges this is the exact solution of a critically damped spring, so the pull
    // stays stable whatever the step. Inside, the speed fades by exp(-2.6) a second, to about 7
    // percent.
    float step = static_cast<float>(dt), edge = std::clamp(at, low, high), over = at - edge;
    if (over != 0) {
        float pull = static_cast<float>(kSpring), fade = std::exp(-pull * step), drift = speed + pull * over;
        at = edge + (over + drift * step) * fade;
        speed = (speed - pull * drift * step) * fade;
        return;
    }
    at += speed * step;
    speed *= std::exp(static_cast<float>(-kDrag) * step);
    // Without bouncing the content stops dead at the edge, so the spring above has nothing to do.
    if (!bounce && at != std::clamp(at, low, high)) at = std::clamp(at, low, high), speed = 0;
}

}  // namespace

// Moves the content by a finger or the mouse wheel, and measures the speed of a fling.
class ScrollView::Drag : public TouchTarget {
public:
    explicit Drag(ScrollView& view) : m_view(view) {}

    bool began(const Touch& touch) override {
        ScrollView& v = m_view;
        if (!v.m_dragging || !v.allVisible() || !v.holds(touch.at)) return false;
        if (v.m_held) return true;  // a second finger does nothing, here or below
        // A finger also catches content that is still moving: steps and speed end here, and the
        // drag goes on from the place that is shown.
        stopSteps(*v.m_content);
        m_finger = touch.id;
        v.m_held = true;
        v.m_speed = {};
        v.m_free = v.offset();
        m_start = v.ownPoint(touch.at);
        m_path.clear();
        return true;
    }

    void moved(const Touch& touch) override {
        ScrollView& v = m_view;
        if (!v.m_held || touch.id != m_finger) return;
        Point at = v.ownPoint(touch.at);
        double way = std::sqrt(distSq(m_start, at));
        // The path stays empty until the finger has left the slack, so an empty path means that
        // the content has not followed yet.
        if (m_path.empty() && way < kSlack) return;
        // The way is counted from the rim of the slack, which avoids a jump: a finger that is
        // first seen 10 units away moves the content by 2.
        Point last = m_path.empty() ? m_start + (at - m_start) * (kSlack / way) : m_path.back().at;
        m_path.push_back({stage().now(), at});
        while (m_path.size() > 2 && m_path.front().time < m_path.back().time - kMemory) m_path.pop_front();
        if (!v.m_dragging) return;
        Point low = v.lowest(), high = v.highest();
        v.m_free = v.m_free + (at - last);
        // An axis that cannot scroll, by direction or because the content fits, is held at its
        // upper limit.
        if (v.m_direction == Direction::Vertical || low.x == high.x) v.m_free.x = high.x;
        if (v.m_direction == Direction::Horizontal || low.y == high.y) v.m_free.y = high.y;
        if (!v.m_bounce) v.m_free = {std::clamp(v.m_free.x, low.x, high.x), std::clamp(v.m_free.y, low.y, high.y)};
        v.place({stretched(v.m_free.x, low.x, high.x, v.size().width),
                 stretched(v.m_free.y, low.y, high.y, v.size().height)});
    }

    void ended(const Touch& touch) override {
        ScrollView& v = m_view;
        // Only the finger that holds the content ends the drag, and only once; onEvent() may have
        // released it already.
        if (touch.id != m_finger || !std::exchange(v.m_held, false)) return;
        double now = stage().now(), time = m_path.empty() ? 0 : now - m_path.front().time;
        // A finger that rested for 0.05 seconds or more before release does not fling. An empty
        // path gives time 0, which also keeps back() and the division from being reached.
        bool flung = v.m_dragging && time > 0 && now - m_path.back().time < kMemory / 2;
        // The mean speed since the oldest moment kept: 60 units in 0.1 seconds give 600 a second.
        if (flung) v.m_speed = (m_path.back().at - m_path.front().at) * (1 / time);
        if (v.m_direction == Direction::Vertical) v.m_speed.x = 0;
        if (v.m_direction == Direction::Horizontal) v.m_speed.y = 0;
        // Needed without a fling too, so that content beyond an edge is pulled back.
        v.setAnimated(true);
    }

    void cancelled(const Touch& touch) override {
        // Without a path there is no fling, but the content still returns to its edges.
        m_path.clear();
        ended(touch);
    }

    bool wheel(Point at, double up) override {
        ScrollView& v = m_view;
        bool across = v.m_direction == Direction::Horizontal;
        Point low = v.lowest(), high = v.highest();
        bool fits = across ? low.x == high.x : low.y == high.y;
        if (fits || v.m_held || !v.m_dragging || !v.allVisible() || !v.holds(at)) return false;
        // While an earlier notch is still gliding, `m_free` holds its target, so quick notches add
        // up: three of them aim 240 units away, not at 80 from some place in between.
        if (!running(*v.m_content)) v.m_free = v.offset();
        v.setOffset(v.m_free + (across ? Point{up * kNotch, 0} : Point{0, -up * kNotch}), 0.2);
        return true;
    }

private:
    struct Moment {
        double time;
        Point at;
    };
    ScrollView& m_view;
    int m_finger = 0;
    Point m_start;
    std::deque<Moment> m_path;  // since the content began to follow
};

ScrollView::ScrollView(Size view, Direction direction) : ScrollView(view, direction, make<Node>()) {}

ScrollView::ScrollView(Size view, Direction direction, Ref<Node> content)
    : m_content(std::move(content)), m_direction(direction) {
    // The base's version, since the override would shift and report content that has no place yet.
    // Empty content then starts at the view's top, which is also its only allowed offset.
    Node::setSize(view);
    m_content->setPosition({0, view.height});
    add(m_content);
    setTouch(std::make_unique<Drag>(*this));
}

// ---- Offset ----

Point ScrollView::lowest() const {
    Size content = contentSize();
    double zoom = this->zoom();
    // In a view 400 high, content of 1000 gives -600, where its top shows, up to 0 for its bottom.
    // Content of 300 gives 100 for both limits.
    Point room{size().width - content.width * zoom, size().height - content.height * zoom};
    return {std::min(room.x, 0.f), room.y};
}

// Content that is smaller than the view stays at the top left.
Point ScrollView::highest() const { return {0, std::max(lowest().y, 0.f)}; }

void ScrollView::place(Point offset) {
    if (offset == this->offset()) return;
    m_content->setPosition(offset);
    onMoved();
}

void ScrollView::setOffset(Point offset, double seconds) {
    Point low = lowest(), high = highest();
    offset = {std::clamp(offset.x, low.x, high.x), std::clamp(offset.y, low.y, high.y)};
    // Steps and speed end first, or they would carry the content away from the new place.
    stopSteps(*m_content);
    m_speed = {};
    m_free = offset;
    if (seconds <= 0) return place(offset);
    // The steps move the content without place(), so animate() has to run along to report the
    // movement.
    play(*m_content, steps().moveTo(offset, seconds, Ease::sineOut()));
    setAnimated(true);
}

void ScrollView::showStart() { setOffset({0, lowest().y}); }

void ScrollView::setContentSize(Size size) {
    // Taken before the size changes. If the content grows from 500 to 700, the offset sinks by 200
    // and the top stays in sight.
    double above = (contentSize().height - size.height) * zoom();
    m_content->setSize(size);
    setOffset(offset() + Point{0, above});
    // Called even if the offset is the same, because the limits may have changed.
    onMoved();
}

void ScrollView::fitContent() {
    // Starting at the top edge gives empty content a height of 0. That edge stays the upper one;
    // only the lower one is sought.
    float top = contentSize().height, low = top, right = 0;
    for (auto& child : m_content->children()) {
        Rect box = child->box();
        low = std::min(low, box.y);
        right = std::max(right, box.x + box.width);
    }
    // With a height of 100 and a child that reaches down to -50, the children rise by 50 and the
    // height becomes 150. setContentSize() lowers the offset to match, so they stay in place on
    // the screen as far as the limits allow.
    for (auto& child : m_content->children()) child->setPosition(child->position() - Point{0, low});
    setContentSize({std::max(right, size().width), top - low});
}

void ScrollView::setSize(Size size) {
    double above = size.height - this->size().height;
    Node::setSize(size);
    setOffset(offset() + Point{0, above});
    onMoved();
}

void ScrollView::setZoomLimits(double least, double most) {
    m_leastZoom = least;
    m_mostZoom = most;
    setZoom(zoom());
}

void ScrollView::setZoom(double zoom) {
    zoom = std::clamp(zoom, m_leastZoom, m_mostZoom);
    Point middle{size().width / 2, size().height / 2};
    // Keeps the content's point under the middle: in a view of 400 at offset 0, going from zoom 1
    // to 2 gives 200 - 200 * 2 = -200. The scale is set before setOffset(), whose limits depend on
    // it; near an edge they may shift the middle.
    Point offset = middle - (middle - this->offset()) * (zoom / this->zoom());
    m_content->setScale(zoom);
    setOffset(offset);
}

// ---- Rolling on ----

bool ScrollView::rolling() const { return !m_held && distSq(m_speed, {}) > kFast * kFast; }

void ScrollView::animate(double) {
    if (m_held) return;
    // The steps set the place themselves, so there is only the movement to report.
    if (running(*m_content)) return onMoved();
    Point low = lowest(), high = highest(), at = offset();
    double time = stage().frameTime();
    // Pieces shorter than 1/120 second keep a long frame from running far past an edge before the
    // spring acts: 0.02 seconds make 3 pieces.
    for (int pieces = static_cast<int>(time * 120) + 1, i = 0; i < pieces; ++i) {
        roll(at.x, m_speed.x, low.x, high.x, m_bounce, time / pieces);
        roll(at.y, m_speed.y, low.y, high.y, m_bounce, time / pieces);
    }
    Point inside{std::clamp(at.x, low.x, high.x), std::clamp(at.y, low.y, high.y)};
    // At rest means slow and also within half a unit of the allowed range; at the turning point of
    // a bounce only the first holds.
    bool still = distSq(m_speed, {}) < kStill * kStill && distSq(at, inside) < 0.25;
    if (!still) return place(at);
    m_speed = {};
    place({std::round(inside.x), std::round(inside.y)});  // sharp text at rest
    setAnimated(false);
}

void ScrollView::onEvent(NodeEvent event) {
    if (event != NodeEvent::ExitStarted) return;
    // The finger's end may not arrive any more, and a view still held would refuse touches when it
    // is shown again.
    m_held = false;
    if (!running(*m_content)) setOffset(offset());
}

// ---- Drawing ----

void ScrollView::drawChildren(DrawList& list, const Look& look) {
    // A vertical view is clipped 24 units wider at its left and right, a horizontal one above and
    // below, and one that scrolls both ways exactly at its size.
    float across = m_direction == Direction::Vertical ? kBleed : 0,
          along = m_direction == Direction::Horizontal ? kBleed : 0;
    list.pushClip(look.place, {-across, -along, size().width + 2 * across, size().height + 2 * along});
    Node::drawChildren(list, look);
    if (m_shade) drawShades(list, look);
    list.popClip();
}

void ScrollView::drawShades(DrawList& list, const Look& look) const {
    Point low = lowest(), high = highest(), at = offset();
    auto [width, height] = size();
    float depth = m_shade->size().height;
    // `turn` moves the shade from the lower left corner to its edge.
    auto shade = [&](bool more, const Affine& turn, float length) {
        if (!more) return;
        Look turned = look;
        turned.place = look.place * turn;
        drawPicture(list, turned, m_shade.get(), {0, 0, length, depth});
    };
    // The lowest offset shows the top, so a greater one means that there is more above. The margin
    // of 1 unit hides the shade when only a fraction is left. The turns below mirror or rotate the
    // picture so that its upper side lies on each edge.
    shade(at.y > low.y + 1, {1, 0, 0, 1, 0, height - depth}, width);
    shade(at.y < high.y - 1, {1, 0, 0, -1, 0, depth}, width);
    shade(at.x < high.x - 1, {0, 1, -1, 0, depth, 0}, height);
    shade(at.x > low.x + 1, {0, 1, 1, 0, width - depth, 0}, height);
}

}  // namespace kx
