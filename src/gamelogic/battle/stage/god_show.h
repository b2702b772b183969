#pragma once
#include "gamelogic/battle/stage/unit_show.h"

namespace kx {

struct GodRow;

// Shows the big skill of one side's formation god. His figure comes from the edge of the screen, and an attacking god
// hides his own units meanwhile. A scripted battle shows the effects without the figure.
class GodShow {
public:
    GodShow(ForceType side, kxCombatScene& scene, const std::vector<UnitShow>& units)
        : m_side(side), m_scene(scene), m_units(units) {}

    void begin(int godId, bool scripted);
    void update(double dt);
    void end();
    bool isActing() const { return m_row != nullptr; }
    int id() const { return m_id; }
    int hitEffect() const;  // the effect on the units struck; 0: none

private:
    std::vector<Puppet*> ownLiving() const;
    Point middleOfFoes() const;
    void showOwn();

    const ForceType m_side;
    kxCombatScene& m_scene;
    const std::vector<UnitShow>& m_units;  // of both sides
    int m_id = 0;
    const GodRow* m_row = nullptr;
    double m_time = 0;
    std::size_t m_next = 0;  // the next step of the row
    EffectShow* m_figure = nullptr;
    bool m_stands = false;   // the figure, after his blow
    double m_ownReturn = 0;  // seconds until his hidden units show again
};

}  // namespace kx
