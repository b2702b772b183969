#pragma once
#include "gamecore/tables/hero_art.h"
#include "platform/rig/skeleton.h"

namespace kx {

// A playing effect: on a fighter, at a point of the field, or flying as a missile. Once it is over it may be started
// again.
class EffectShow : public Node {
public:
    explicit EffectShow(const HeroEffect&);
    const HeroEffect& row() const { return m_row; }

    // Mirrored effects look to the right, like the fighters of the left side.
    void start(bool mirrored, double delay = 0);
    // Flies to a point, straight or thrown, turned along its path. It is over on arrival, unless it stays there.
    void travel(Point from, Point to, double seconds, bool thrown, bool stays = false);
    // Replaces the length that the row gives.
    void last(double seconds) { m_length = seconds; }
    void loop(std::string_view clip);
    // It enters and loops until it is told to leave. A row that names the clip "loop_x" gets "enter_x" and "exit_x".
    void stay();
    void leave(double delay);

    bool tick(double dt);  // in battle time; false when it is over

private:
    void begin();
    void move();
    std::string clipOf(std::string_view phase) const;

    const HeroEffect& m_row;
    Ref<Skeleton> m_skeleton;
    double m_delay = 0, m_age = 0, m_length = 0;
    bool m_begun = false, m_stays = false;
    std::optional<double> m_leaves;  // at this age
    struct Way {
        Point from, to;
        double seconds = 0;
        bool thrown = false, stays = false;
    } m_way;
};

}  // namespace kx
