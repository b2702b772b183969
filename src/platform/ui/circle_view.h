#pragma once
#include "platform/node.h"

namespace kx {

// Cards on a ring seen from slightly above: the nearest one is the chosen one. A drag turns the ring, which
// always comes to rest with a card in front; a tap on a card behind brings it there.
class kxCircleScrollView : public Node {
public:
    // Half the ring's width and height, the scale of the farthest card, and how many cards are seen at once.
    kxCircleScrollView(std::vector<Ref<Node>> cards, Size size, double across = 280, double up = 65,
                       double farthest = 0.5, int seen = 4);

    int centre() const;     // the card in front, from 0
    void setCentre(int i);  // turns there the short way
    void jumpTo(int i);     // without animation and without callbacks

    std::function<void()> onRolling;  // another card has come to the front
    std::function<void()> onRest;     // after drags and setCentre alike
    std::function<void()> onClick;    // on the card in front

protected:
    void animate(double) override;

private:
    class Turn;
    void arrange();
    int cardAt(Point screen) const;
    double fromFront(int card) const;  // in cards, the short way round
    double angle() const;              // from card to card

    std::vector<Ref<Node>> m_cards;
    double m_across, m_up, m_farthest;
    int m_seen;
    double m_at = 0, m_goal = 0;  // in cards; grows without end as the ring turns
    bool m_held = false;
};

}  // namespace kx
