#pragma once
#include "gamecore/tables/hero_art.h"
#include "platform/rig/skeleton.h"

namespace kx {

// An effect at work: on a fighter, at a point of the field, or on its way as a missile. It tells when it is over;
// then it may be started anew.
class EffectShow : public Node {
public:
    explicit EffectShow(const HeroEffect&);
    const HeroEffect& row() const { return m_row; }

    // Mirrored effects look to the right, like the fighters of the left side.
    void start(bool mirrored, double delay = 0);
    // On its way to a point, straight or thrown; turned to where it flies. Then it is over, unless it stays there.
    void travel(Point from, Point to, double seconds, bool thrown, bool stays = false);
    // What the row leaves endless lasts so long.
    void last(double seconds) { m_length = seconds; }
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
