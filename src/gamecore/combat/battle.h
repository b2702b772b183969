#pragma once
#include "gamecore/combat/buff.h"
#include "gamecore/combat/dice.h"
#include "gamecore/combat/legend.h"
#include "gamecore/combat/mode.h"
#include "gamecore/combat/round.h"
#include "gamecore/combat/stage.h"

namespace kx {

// Something that the player does. Each input is kept with the quantum in which it took effect, so that a battle can
// be replayed from its record and its inputs.
struct Input {
    enum Kind : std::uint8_t {
        BigSkill,  // of the own unit in a cell
        God,
        Focus /* a cell of the enemy */,
        Tap,
        Ball /* of the enemy who fell in a cell */,
        Auto,
        Speed,
        Revive,
        Skip
    } kind;
    double value = 0;
    int at = 0;  // not before this quantum
};

inline constexpr double kBallEnergy = 10;  // what a death gives the other side's god

// What the rules need to know of the player, fixed when the battle starts.
struct BattleSetup {
    ETrialType trial{};
    std::int64_t playerId = 0;
    int playerLevel = 60;
    bool autoCombat = false;
    double speed = COMBAT_SPEED_10;
    double countDown = 300;
    std::optional<double> legendEnergy;  // the tutorial's start value for the player's god
    bool canRevive = false;              // the player may pay for one revival
    using Campaign = std::unordered_map<std::int64_t, std::pair<double, double>>;
    Campaign campaign;  // HP % and MP % of heroes by their id
};

// Decides turns, targets and damage in place of the rules. A scripted battle has no timed taps, no limits and no
// result: it lasts until its script leaves it.
struct BattleScript {
    virtual ~BattleScript() = default;
    virtual kxHero* nextAttacker(Battle&, kxHero* /*previous*/) { return nullptr; }
    virtual std::optional<int> slot(const kxHero&) { return {}; }
    virtual Units targets(Battle&, const kxHero&, const kxBaseSkill&) { return {}; }
    virtual double damage(Battle&, const kxHero& /*attacker*/, const kxBaseSkill&) { return 0; }
    virtual bool roundIsOver(Battle&, const kxHero* /*attacker*/) { return false; }
    virtual void ready(Battle&) {}
    virtual void newRound(Battle&, int) {}
    virtual void skillOver(Battle&, const kxBaseSkill&) {}
    virtual void legendStruck(Battle&) {}
};

// One side with its waves. The units of beaten waves are kept until the battle is destroyed, since hits, buffs and
// missiles still point at them.
class kxCombatPlayer {
public:
    kxCombatPlayer(Battle&, ForceType, const std::vector<BattleTeam>&);

    Battle& battle;
    const ForceType forceType;
    std::vector<BattleTeam> teamList;
    Units heros;         // of the present wave, sorted by cell, dead ones included
    int curSection = 0;  // counted from 1
    double lastBossStatAccum = 0;
    std::array<std::uint8_t, 10> stones{}, bombs{};  // by cell: the pieces that enemies have placed there
    kxCombatLegend legend;

    int maxSection() const { return static_cast<int>(teamList.size()); }
    const BattleRole& role() const;  // of the first team
    Units living() const;
    int getLivedHeroCount() const;
    int living(ECountryType) const;
    kxHero* at(int cell) const;  // dead or alive
    kxHero* livingAt(int cell) const;
    double getCurTotalHp() const;
    double getCurrHpPercent() const;
    double getBigBossHitHpStat() const;
    bool isAllDied() const { return getLivedHeroCount() == 0; }
    bool isAllRealDied() const;
    bool isLastSection() const;
    bool isOver() const;
    bool needNextSection() const;

    void makeSection(int section);
    void initServerBuff();
    void gotoNextSection();
    void reborn();

private:
    std::vector<std::shared_ptr<kxHero>> m_made;
};

// The rules of a battle, without any picture. Timed steps run by the quantum, and a rule step decides once a frame
// what happens next. The same record and the same inputs give the same result at any frame rate. The speed changes it
// only where the countdown, which runs in real time, ends the battle, and since the fastest speed offers no timed taps.
class Battle {
public:
    Battle(const BattleInfo&, const BattleMode&, const CombatTables&, CombatStage&, const BattleSetup& = {},
           BattleScript* = nullptr);
    ~Battle();

    void input(Input);
    void advance(int quanta);
    const BattleResult& runToEnd();  // without a player: holds end at once and timed taps are missed

    enum class State { None, Ready, Fight, Finish };
    State getCurrStateId() const { return m_state; }
    bool isFighting() const { return m_state == State::Fight && !m_enteringWave; }  // units may act
    bool isFinished() const { return m_state == State::Finish; }
    bool isBannerShown() const { return m_state == State::Fight && now < m_banner; }  // the start banner

    const BattleInfo info;
    const BattleMode& mode;
    const CombatTables& tables;
    const BattleSetup setup;
    CombatStage& stage;
    BattleScript* const script;
    Dice dice, picks;         // for the rules' rolls; for shuffles, throwing angles and run-ins
    Runner steps, heldSteps;  // both count quanta; the second runs steps started during a hold
    class Air : public Carrier {
    } air;  // carries the steps of missiles
    kxBuffSystem buffs;
    kxCombatRound round;
    kxCombatPlayer left, right;

    kxCombatPlayer& side(ForceType force) { return force == ForceType::Left ? left : right; }
    kxCombatPlayer& foes(ForceType force) { return force == ForceType::Left ? right : left; }
    template<class Do> void eachHero(Do act) {
        for (kxHero* hero : left.heros) act(*hero);
        for (kxHero* hero : right.heros) act(*hero);
    }
    kxHero* getBossHero() const;  // the first living boss of the enemy
    kxCombatLegend& getLegend();  // the player's
    kxCombatLegend& getEnemyLegend();

    Time now = 0;
    double clock = 0;        // seconds as they pass at x1: time limits of actions do not depend on the speed
    double nextTimeout = 0;  // no skill passes its limit before
    double speed = 1;
    bool autoCombat = false, isSkiped = false, revived = false, lastUnhit = false;
    bool isFast() const { return speed == COMBAT_SPEED_FAST; }
    // Talks, the tutorial, windows and the pause hold the battle. It stands still from the next quantum on, except for
    // steps that are started during the hold. Holds do not change the result.
    void hold() { ++m_holds; }
    void goOn() { m_holds -= m_holds > 0; }
    bool isHeld() const { return m_holds > 0 && !m_stepping; }
    Runner& runner() { return isHeld() ? heldSteps : steps; }

    // During a unit's big skill the field is dark, and all units that are not in a big skill of their own are paused.
    void darken(kxHero&, const kxBaseSkill* art);
    void lighten(kxHero&);

    // ---- Timed taps and the focus ----
    bool isRingShown() const { return m_ring != nullptr; }
    Time ringTime() const;  // from its opening to its closing
    kxHero* getQteAttack() const;
    kxHero* getQteTarget() const;
    void checkQte(Act&, kxHero& target, double damage);
    kxHero* focus = nullptr;
    int focusRounds = 0;  // until the player may pick another target
    kxHero* getFocus(const kxHero& attacker) const;

    // ---- Deaths and energy ----
    void heroDied(kxHero&);
    void newRound(int round);

    // ---- The end ----
    const BattleResult& result() const { return m_result; }
    EBattleResult grade() const { return m_result.Result; }
    ForceType winner() const { return m_result.Result == EBattleResult::Fail ? ForceType::Right : ForceType::Left; }
    const std::vector<Input>& inputs() const { return m_inputs; }  // those that took effect
    int timeouts = 0;                                              // actions given up at their time limit

private:
    friend class kxCombatRound;
    struct Ball {
        const kxHero* of;
        Time born;
        bool tapped;
    };

    void begin();
    int advanceOnce(int most);
    int idleQuanta(int most) const;
    void takeInputs();
    void work(const Input&);
    void ruleStep();
    void updateReady();
    void updateFight();
    bool isOver() const;
    void nextSection(ForceType);
    void finish();
    void execInitPassives(kxCombatPlayer&);
    void showRing(kxHero& target, bool first);
    void gradeTap(bool tapped);
    void closeRing();
    void exitQte(kxHero&);
    void takeBall(const Ball&);
    void updateBalls();
    void gatherBalls();
    void skip();
    void calcFightResult();

    State m_state = State::None;
    bool m_stepping = false, m_enteringWave = false, m_reviving = false;
    Time m_banner = 0, m_start = 0;
    int m_holds = 0;
    kxHero* m_darkBy = nullptr;
    kxHero* m_ring = nullptr;
    Time m_ringShown = 0;
    double m_ringFactor = 1;
    bool m_ringGraded = false;
    std::vector<Ball> m_balls;
    std::vector<Input> m_waiting, m_inputs;
    BattleResult m_result;
};

}  // namespace kx
