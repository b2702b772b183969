#pragma once
#include "gamecore/combat/hero.h"

namespace kx {

struct LegendRow;

inline constexpr int kScriptedCasterCell = 4;  // of the unit that casts the god's skill in a scripted battle

// The formation god of a side: an energy gauge, a big skill over a whole side, and passives that change the
// units of both sides as they enter.
class kxCombatLegend : public Carrier {
public:
    kxCombatLegend(kxCombatPlayer&, const std::optional<BattleFormation>&);

    int getId() const { return m_formation.FormationId; }
    bool isEmpty() const { return !m_row; }
    double getEnergy() const { return m_energy; }
    double getEnergyPercent() const { return std::min(m_energy, 100.0); }
    bool isCanExec() const { return m_row && m_energy >= 100; }
    bool isExecBigSkilling() const { return m_acting; }
    void addEnergy(double);
    void execInitPassiveSkill(kxHero&) const;
    bool execBigSkill();
    bool checkAutoExecBigSkill();

private:
    double getSkillValue() const;
    void hit();

    kxCombatPlayer& m_side;
    BattleFormation m_formation;
    const LegendRow* m_row = nullptr;
    double m_energy = 0;
    bool m_acting = false;
    Units m_targets;
};

}  // namespace kx
