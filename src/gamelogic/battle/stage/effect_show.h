#pragma once
#include "gamecore/combat/define.h"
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
    // Begins later or plays faster, so that it strikes when the rules do: so soon after this moment of the frame. An
    // effect that strikes for a while meets several blows; those that it cannot meet are returned.
    std::span<const Time> meet(std::span<const Time> blows, double into);
    // Flies to a point, straight or thrown, turned along its path. It is over on arrival, unless it stays there.
    void travel(Point from, Point to, double seconds, bool thrown, bool stays = false);
    // Shows a figure's clip in place of the row's.
    void wear(std::string_view figure, std::string_view clip);
    // Replaces the length that the row gives.
    void last(double seconds) { m_length = seconds; }
    void loop(std::string_view clip);
    // It enters and loops until it is told to leave. A row that names the clip "loop_x" gets "enter_x" and "exit_x".
    void stay();
    void leave(double delay);

    // In battle time; false when it is over. While the battle is held, what is still to strike stands still.
    bool tick(double dt, bool held = false);

private:
    void begin(double dt);
    void move();
    std::string clipOf(std::string_view phase) const;

    const HeroEffect& m_row;
    std::string m_clip;
    Ref<Skeleton> m_skeleton;
    double m_delay = 0, m_age = 0, m_length = 0;
    double m_strikes = 0;  // the age at its last blow
    bool m_begun = false, m_stays = false;
    std::vector<Skeleton::Moment> m_course;  // of the clip, if it has to meet blows
    std::optional<double> m_leaves;          // at this age
    struct Way {
        Point from, to;
        double seconds = 0;
        bool thrown = false, stays = false;
    } m_way;
};

}  // namespace kx
