/*
 * Shows cards on a ring whose turn is one number, m_at, counted in cards; arrange() derives place,
 * size, light and order of the cards from it. A drag writes m_at directly, while a release, the
 * wheel and setCentre() set m_goal and let animate() approach it. While a finger holds the ring,
 * animate() leaves it alone. Neither number is wrapped to the count of cards, so the ring can turn
 * on past the last card.
 */
#include "platform/ui/circle_view.h"

#include "platform/error.h"
#include "platform/stage.h"

#include <numbers>

namespace kx {
namespace {
constexpr double kSlack = 225;  // squared distance up to which a touch is a tap
constexpr double kLeft = 0.8;   // the share of the distance to its rest that the ring has left after 1/30 s
}  // namespace

// Turns the ring by a drag, and tells taps from drags.
class kxCircleScrollView::Turn : public TouchTarget {
public:
    explicit Turn(kxCircleScrollView& view) : m_view(view) {}

    bool began(const Touch& touch) override {
        if (m_view.m_held || m_view.m_cards.empty() || !m_view.allVisible() || !m_view.holds(touch.at)) return false;
        m_view.m_held = true;
        m_dragged = false;
        m_from = m_view.m_at;
        m_speed = 0;
        m_time = stage().now();
        return true;
    }

    void moved(const Touch& touch) override {
        // Up to 15 units from the start nothing moves; once the drag has begun, coming back near
        // the start does not end it.
        if (!m_dragged && distSq(touch.start, touch.at) < kSlack) return;
        m_dragged = true;
        double before = m_view.m_at, now = stage().now();
        int front = m_view.centre();
        double way = m_view.ownPoint(touch.start).x - m_view.ownPoint(touch.at).x;
        // Near the front a card moves by about m_across times the angle turned, so the front card
        // keeps up with the finger. With 280 across and a quarter turn per card, about 440 units
        // make one card.
        m_view.m_at = m_from + way / m_view.m_across / m_view.angle();
        if (now > m_time) m_speed = (m_view.m_at - before) / (now - m_time);
        m_time = now;
        m_view.arrange();
        if (m_view.centre() != front && m_view.onRolling) guarded(std::function(m_view.onRolling));
    }

    void ended(const Touch& touch) override {
        kxCircleScrollView& v = m_view;
        v.m_held = false;
        bool rested = stage().now() - m_time > 0.1;
        // The last speed carries the ring on, unless the finger lay still for over 0.1 s. At 1.2
        // and 4 cards per second it aims for 1.2 + 0.5 and rounds to 2.
        v.m_goal = std::round(v.m_at + (rested ? 0 : m_speed / 8));
        v.setAnimated(true);
        if (m_dragged) return;
        int card = v.cardAt(touch.at);
        if (card < 0) return;
        if (card != v.centre()) v.setCentre(card);
        else if (auto call = v.onClick) guarded(call);
    }

    void cancelled(const Touch&) override {
        m_view.m_held = false;
        m_view.m_goal = std::round(m_view.m_at);
        m_view.setAnimated(true);
    }

    bool wheel(Point at, double up) override {
        if (m_view.m_held || m_view.m_cards.empty() || !m_view.allVisible() || !m_view.holds(at)) return false;
        // Counts from the goal, not the present place, so quick steps of the wheel add up.
        m_view.m_goal = std::round(m_view.m_goal - up);
        m_view.setAnimated(true);
        return true;
    }

private:
    kxCircleScrollView& m_view;
    bool m_dragged = false;
    double m_from = 0, m_speed = 0, m_time = 0;
};

kxCircleScrollView::kxCircleScrollView(std::vector<Ref<Node>> cards, Size size, double across, double up,
                                       double farthest, int seen)
    : Node(size), m_cards(std::move(cards)), m_across(across), m_up(up), m_farthest(farthest), m_seen(seen) {
    for (auto& card : m_cards) {
        card->setAnchor({0.5, 0.5});
        card->setCascadeAll(true);
        add(card);
    }
    setTouch(std::make_unique<Turn>(*this));
    arrange();
}

double kxCircleScrollView::fromFront(int card) const {
    // The result lies within half the count on either side: of 6 cards with card 5 in front, card
    // 0 is at 1, not at -5.
    return std::remainder(card - m_at, static_cast<double>(m_cards.size()));
}

double kxCircleScrollView::angle() const {
    // With more cards than are seen at once, the seen ones fill the circle and arrange() hides the
    // rest; with fewer, all spread over it.
    return 2 * std::numbers::pi / std::min(m_seen, static_cast<int>(m_cards.size()));
}

int kxCircleScrollView::centre() const {
    int count = static_cast<int>(m_cards.size()), at = static_cast<int>(std::lround(m_at));
    // m_at may be negative, and so may the first remainder: -1 of 5 cards becomes 4.
    return count ? (at % count + count) % count : 0;
}

void kxCircleScrollView::setCentre(int i) {
    if (i < 0 || i >= static_cast<int>(m_cards.size())) return;
    // Stays close to m_at instead of using the index: from 11 with 6 cards, card 0 is reached at
    // 12.
    m_goal = std::round(m_at + fromFront(i));
    setAnimated(true);
}

void kxCircleScrollView::jumpTo(int i) {
    m_at = m_goal = i;
    arrange();
}

int kxCircleScrollView::cardAt(Point screen) const {
    int found = -1;
    for (int i = 0; i < static_cast<int>(m_cards.size()); ++i) {
        Node& card = *m_cards[static_cast<std::size_t>(i)];
        // Cards overlap, so of those under the finger the one nearest the front wins.
        if (card.visible() && card.holds(screen) && (found < 0 || std::abs(fromFront(i)) < std::abs(fromFront(found))))
            found = i;
    }
    return found;
}

void kxCircleScrollView::arrange() {
    int count = static_cast<int>(m_cards.size());
    for (int i = 0; i < count; ++i) {
        Node& card = *m_cards[static_cast<std::size_t>(i)];
        // 1 in front and 0 at the back; scale, height, light and order follow it.
        double away = fromFront(i), near = (1 + std::cos(away * angle())) / 2;
        // Cards fade out towards the back of the circle: with 4 seen, one 1.5 away is half opaque
        // and one 2 away is hidden.
        double shown = count <= m_seen ? 1 : std::clamp(m_seen / 2.0 - std::abs(away), 0.0, 1.0);
        card.setPosition(
            {size().width / 2 + m_across * std::sin(away * angle()), size().height / 2 + m_up * (1 - 2 * near)});
        card.setScale(m_farthest + (1 - m_farthest) * near);
        auto light = static_cast<std::uint8_t>(130 + 125 * near);
        card.setTint({light, light, light, 255});
        card.setOpacity(255 * shown);
        card.setVisible(shown > 0);
        card.setOrder(static_cast<int>(near * 1000));
    }
}

void kxCircleScrollView::animate(double) {
    if (m_held) return;
    int before = centre();
    // The power makes the speed independent of the frame rate: two frames of 1/60 s leave as much
    // as one of 1/30 s.
    double way = m_goal - m_at, left = std::pow(kLeft, stage().frameTime() * 30);
    // Snaps to the goal when close, as the comparison below needs equality to end the animation.
    m_at = std::abs(way) < 0.005 ? m_goal : m_goal - way * left;
    arrange();
    if (centre() != before && onRolling) guarded(std::function(onRolling));
    if (m_at != m_goal) return;
    // Switched off before the callback, which may start the next turn with setCentre().
    setAnimated(false);
    if (onRest) guarded(std::function(onRest));
}

}  // namespace kx
