#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/combat/skill.h"
#include "gamecore/combat/status.h"
#include "platform/steps.h"

#include <bitset>

namespace kx {

class kxCombatPlayer;

// A heal or a loss of HP, and how its floating numbers are shown.
struct HpChange {
    kxHero* source = nullptr;
    double amount = 0;  // above 0 heals
    bool critical = false;
    int numbers = 1;  // shown one after the other
    Time interval = 0.2;
    std::optional<Time> delay = {};  // of the first number; unset: the usual one
    double absorbed = 0;             // the part of the hit that shields took
    bool raises = false;             // lets a dead unit revive itself, which an ordinary heal cannot
};

// Damage taken that a unit stores up for one of its skills.
struct DamageStore {
    enum Fill { None, Hurt, HurtAndAbsorbed, Soul } fill = None;
    double share = 1, value = 0, max = 1;
    bool full() const { return value >= max; }
    void add(double amount) { value = std::min(value + amount * share, max); }
};

// A counter of a hero's own. Some of them hold things of two kinds, such as black and white stones.
struct Gauge {
    int count = 0, max = 0;
    std::array<std::uint8_t, 5> kinds{};
    void add(int n = 1) { count = std::clamp(count + n, 0, max); }
    bool isFull() const { return max > 0 && count >= max; }
};

// A unit in a battle, as the rules see it; it has no picture. It runs one list of timed steps at a time, counted in
// quanta.
class kxHero : public Carrier, public std::enable_shared_from_this<kxHero> {
public:
    kxHero(kxCombatPlayer&, const BattleHero&, const HeroData&, const BattleTeam&);

    // ---- Identity ----
    kxCombatPlayer& side;
    Battle& battle;
    const ForceType forceType;
    const BattleHero entry;
    const HeroData& heroRecord;
    const AvatarData& avatar;
    const int avatarId;
    int cell;
    const double fv;
    const int vip;
    bool retired = false;  // its wave is over

    ECountryType getCountry() const { return is(EStatus::Hunluan) ? ECountryType::Qun : heroRecord.country; }
    bool is(ECountryType country) const { return getCountry() == country; }
    bool is(EHeroType type) const { return heroRecord.type == type; }
    bool is(EAttackType attack) const { return heroRecord.attack == attack; }
    bool isHelper() const { return entry.State == EBattleHeroState::Helper; }
    bool hasBossState() const { return entry.State == EBattleHeroState::Boss; }
    bool isBigBoss() const;  // of the guild, the friends or the world
    bool isAwake() const { return entry.Awake > 0; }
    double levelScale() const { return 100.0 + 10 * entry.Level; }

    // ---- Attributes ----
    struct Attr {
        double base = 0, added = 0, now = 0;
    };
    double operator[](EAttrType type) const { return attr(type).now; }  // HP is the maximum
    const Attr& attr(EAttrType type) const { return m_attrs[static_cast<std::size_t>(type)]; }
    double attack(EAttackType kind) const {
        return (*this)[kind == EAttackType::Physic ? EAttrType::PhysicAttack : EAttrType::MagicAttack];
    }
    double defend(EAttackType kind) const {
        return (*this)[kind == EAttackType::Physic ? EAttrType::PhysicDefend : EAttrType::MagicDefend];
    }
    void addAttr(EAttrType, double amount);
    void addMaxHp(kxHero* source, double fraction, bool shown = true);  // of the base; heals by the rise
    void reduceMaxHp(double fraction);

    // Damage of a kind, dealt and taken. The factor taken is the product of all live contributions, so that they
    // may end in any order.
    struct Damage {
        double ratio = 0, points = 0, factor = 1, pointsOff = 0;
        std::vector<double> cuts;
        void cut(double share) { cuts.push_back(share), multiply(); }
        void uncut(double share);
        void multiply();
    };
    Damage& damage(EAttackType kind) { return m_damage[kind == EAttackType::Magic]; }
    const Damage& damage(EAttackType kind) const { return m_damage[kind == EAttackType::Magic]; }

    double cureExtra = 0, cureExtraMp = 0, killExtraMp = 0, violentExtra = 0, violentPoints = 0;
    double anleDamage = 0, qinyinValue = 0;
    int qinyinLayer = 0;
    std::bitset<8> counters, guardedAgainst;  // by kingdom: formation passives 8 and 9

    // ---- HP and MP ----
    double curHp = 0, curMp = 0;
    static constexpr double maxMp = 100;
    bool isDie() const { return curHp <= 0; }
    double lethalDamage() const { return (*this)[EAttrType::HP] + 2; }
    int getHpPercent() const;
    int getMpPercent() const;
    void addHp(const HpChange&);
    void addMp(double amount);
    void addTurnHp(double amount) { m_turnHp += amount; }
    void endTurnHp(double amount);  // takes back what addTurnHp added

    struct Pool {
        double total = 0, left = 0;
    };
    Pool& pool(EPool which) { return m_pools[static_cast<std::size_t>(which)]; }
    double useDamageShield(double damage, EAttackType);  // returns the damage that passes
    int getMsPercent() const;
    DamageStore store;
    Gauge energy;
    std::optional<EStatus> savedBy;            // the shield that it gets instead of the first deadly hit
    std::function<void(kxHero&)> onShieldEnd;  // when its own Sunquan shield ends

    double damageStat = 0, behitStat = 0, cureStat = 0;
    int killStat = 0;

    // ---- Statuses ----
    bool is(EStatus status) const { return m_statuses[static_cast<std::size_t>(status)]; }
    void set(EStatus, bool on);
    kxHero* taunter = nullptr;
    bool nextMustViolent = false;
    kxHero* lastAttacker = nullptr;
    bool hasControlBuff() const;

    // ---- Place ----
    Point position() const override { return m_position; }
    void setPosition(Point p) override { m_position = p; }
    Point getFixPosition() const { return getCombatHeroPos(forceType, cell); }
    Point standing() const { return destination.value_or(m_position); }
    std::optional<Point> destination;  // while it runs to strike
    bool canBitui() const;
    bool execBitui(kxHero& attacker);  // pushed one column back, or stunned where there is no room
    void walkHome();                   // as soon as it is alive and free
    bool pushGivesLongyan = false;

    // ---- Skills and turns ----
    kxBaseSkill* skill(int slot) const { return m_slots[static_cast<std::size_t>(slot)]; }
    bool isExecBigSkilling() const { return skill(1) && skill(1)->isActioning(); }
    bool isExecPassive(EPassiveTriggerType) const;
    bool holdsUpRound() const;  // by its big skill, its revival, or a passive that reacts to a hit or to its death
    bool passivesWhileStunned = false, answersOutOfReach = false;
    bool isBigSkillReady() const;
    bool canBigSkill() const;  // it is ready, and no formation god is casting
    bool checkAndExecBigSkill();
    void execPassiveSkill(EPassiveTriggerType);
    void roundBegin();
    void roundBeginRedo();
    kxBaseSkill* curSkill = nullptr;
    std::vector<std::pair<const Guard*, kxBaseSkill*>> guards;  // of its passives, by their step
    std::vector<kxBaseSkill*> hearing;                          // passives that are told of its side's hits
    Memory memory;                                              // of its kit
    bool roundEnded = false;
    int accumRoundCount = 0;  // turns begun
    Time mpFull = 0;          // for how long MP has been full

    // Replaces the list of timed steps that the unit is running.
    void perform(Steps);
    void pause();
    void resume();
    double giveUpOverdue();  // ends runs that have passed their time limit; returns when to look again
    bool paused = false;     // its clip stands still too

    // ---- States ----
    enum class State { None, Enter, Show, Fight, Die, Revive, Win };
    State state = State::None;
    void setCurrState(State);
    bool hasFallen() const { return state == State::Die; }  // and lies on the ground: nobody strikes it any more
    void fallAtOnce();  // whatever protects it; its death counts before the clip has ended
    // A rule step. Inline, because it has nothing to do for most units in most steps.
    void update() {
        if (state == State::None) return;
        if (state == State::Fight && !isDie()) m_dead = 0;
        else updateState();
        if (curSkill && !roundEnded) updateRoundEndFlag();
        if (m_outOfPlace) walkHome();
        mpFull = curMp >= maxMp ? mpFull + kRuleStep : Time(0);
    }
    bool isReadyFight = false, isRealDied = false;
    Time getDiedDeltaTime() const;  // what is left of the death clip
    bool deathAnswered = false;     // its death passives have run
    bool playDiedAim = true, playReviveAnim = true;
    bool keepsGauge = false;  // when it dies
    Time playReviveAnimTime = 0.5;

    // ---- Timed taps ----
    static constexpr int kNoRound = -100;
    int lastQteLeftRound = kNoRound, lastQteRightRound = kNoRound;  // of its last timed tap as attacker; as target
    int qteComboCount = 0;
    EQTEEval qteEval = EQTEEval::Bad;
    kxHero* qteTarget = nullptr;
    bool isQting() const;
    double getQteEvalDamage() const;

private:
    friend class kxCombatPlayer;
    void computeAttributes();
    void setBase(EAttrType, double value);
    void caclFirstCombatProperty();
    void caclLocalProperty();
    void caclServerProperty();
    void updateState();
    void updateRoundEndFlag();
    void enter();
    void loadSkill();
    void updateFightProperty();
    void changeMaxHp(double fraction);
    void newMyRound();
    bool savedFromDeath(double damage);
    void execSequenceSkill();
    void die();
    void diedEnd();

    std::array<Attr, 16> m_attrs;
    std::array<Damage, 2> m_damage;
    std::array<Pool, static_cast<std::size_t>(EPool::Count)> m_pools;
    std::bitset<static_cast<std::size_t>(EStatus::Count)> m_statuses;
    double m_turnHp = 0, m_turnHpSpared = 0, m_maxHpAdd = 0;
    Point m_position;
    std::vector<std::unique_ptr<kxBaseSkill>> m_skills;
    std::array<kxBaseSkill*, 5> m_slots{};
    std::vector<int> m_rotation;
    int m_rotationAt = -1;
    Time m_stateTime = 0, m_stateLength = 0, m_dead = 0;
    double m_pausedAt = 0;
    bool m_diedEnd = true, m_outOfPlace = false;
    class Body : public Carrier {
    } m_body;  // carries the steps of its death, which run beside a skill's
};

}  // namespace kx
