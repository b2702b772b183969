#pragma once
#include "gamelogic/battle/stage/unit_show.h"

namespace kx {

struct GodRow;

// The big skill of one side's formation god. He comes from the edge of the screen; one who strikes has that half of the
// field to himself.
class GodShow {
public:
    GodShow(ForceType side, kxCombatScene& scene, const std::vector<UnitShow>& units)
        : m_side(side), m_scene(scene), m_units(units) {}

    void begin(int godId, bool scripted);
    void update(double dt);
    void end();
    bool isActing() const { return m_row != nullptr; }
    int hitEffect() const;  // on those whom he strikes; 0: none

private:
    std::vector<Puppet*> ownLiving() const;

    const ForceType m_side;
    kxCombatScene& m_scene;
    const std::vector<UnitShow>& m_units;  // of both sides
    const GodRow* m_row = nullptr;
    double m_time = 0;
    std::size_t m_next = 0;  // of his steps
    EffectShow* m_figure = nullptr;
};

}  // namespace kx
