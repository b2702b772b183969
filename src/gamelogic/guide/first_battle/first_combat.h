#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// The rules of the scripted first battle: who acts, on whom and how hard. It holds the battle before each talk or
// finger; first_battle.cpp shows those and resumes the battle.
class kxFirstCombat : public BattleScript {
public:
    enum Unit { Boss = 10001, Shuijing, Zuoci, Yuji };  // The values are template ids.
    static BattleInfo battleInfo();
    static kxHero& unit(Battle&, Unit);

    bool godHasStruck() const { return m_godHasStruck; }

    kxHero* nextAttacker(Battle&, kxHero* previous) override;
    std::optional<int> slot(const kxHero&) override;
    Units targets(Battle&, const kxHero&, const kxBaseSkill&) override;
    double damage(Battle&, const kxHero& attacker, const kxBaseSkill&) override;
    bool roundIsOver(Battle&, const kxHero* attacker) override;
    void ready(Battle& battle) override { battle.hold(); }
    void newRound(Battle&, int round) override;
    void skillOver(Battle&, const kxBaseSkill&) override;
    void legendStruck(Battle&) override { m_godHasStruck = true; }

private:
    std::size_t m_turns = 0;  // Counts the turns that have begun.
    std::optional<SkillSlot> m_slot;
    bool m_twoRoundEnd = false, m_godHasStruck = false;
};

}  // namespace kx
