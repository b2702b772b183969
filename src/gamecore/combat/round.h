#pragma once
#include "gamecore/combat/hero.h"

namespace kx {

// Decides whose turn it is. A round is one pass over the action order, which is built once for each wave.
class kxCombatRound {
public:
    explicit kxCombatRound(Battle& battle) : m_battle(battle) {}

    int maxRound = 20, curRound = 0, accumRound = 0;  // within the wave; over the whole battle
    double countDown = 300;                           // real seconds, as the player sees them
    kxHero* attackerHero = nullptr;
    kxHero* redoHero = nullptr;  // repeats its normal attack at once

    void reset();
    void start();
    void resetSection();
    void reborn();
    void generateSeqTable();
    void update();
    bool isNeedWait() const;
    bool isTimeOver() const;
    bool isLastRoundOver() const;      // of the wave
    void waitFor(double timeout = 0);  // restarts the wait for an action
    const Units& order() const { return m_order; }

private:
    void resetRound(int limit);
    void startRound();
    void nextRound();
    bool curRoundIsOver() const;
    bool updateCurrRoundBigSkill();
    void updateCurrRound();

    Battle& m_battle;
    bool m_started = false, m_overTold = false;
    double m_waitEnds = 0;    // by the clock of the battle, however long the action takes
    std::size_t m_index = 0;  // the place in the order that acts next
    Units m_order;
};

}  // namespace kx
