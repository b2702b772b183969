#pragma once
#include "platform/geometry.h"

#include <cstdint>
#include <string_view>

namespace kx {

// ---- Time ----

// Battle time runs in quanta of 1/300 s: every frame of an animation is ten of them, and at each battle
// speed a frame of the screen holds a whole number.
struct Time {
    static constexpr int kQuantaPerSecond = 300;
    int quanta = 0;

    constexpr Time() = default;
    constexpr Time(double seconds)
        : quanta(static_cast<int>(seconds * kQuantaPerSecond + (seconds < 0 ? -0.5 : 0.5))) {}
    static constexpr Time of(int quanta) {
        Time time;
        time.quanta = quanta;
        return time;
    }
    constexpr double seconds() const { return double(quanta) / kQuantaPerSecond; }
    friend constexpr Time operator+(Time a, Time b) { return of(a.quanta + b.quanta); }
    friend constexpr Time operator-(Time a, Time b) { return of(a.quanta - b.quanta); }
    friend constexpr Time operator*(int n, Time a) { return of(n * a.quanta); }
    friend constexpr Time operator/(Time a, int n) { return of((a.quanta + n / 2) / n); }
    friend constexpr auto operator<=>(Time, Time) = default;
};
inline namespace literals {
constexpr Time operator""_f(unsigned long long frames) { return Time::of(static_cast<int>(frames) * 10); }
}  // namespace literals

inline constexpr Time kRuleStep = 1_f;  // how often the rules decide what happens next
inline constexpr Time FIGHT_CHARGE_TIME = 0.06, FIGHT_RETREAT_TIME = 0.06, FIGHT_NORMAL_WAIT_TIME = 0.06,
                      FIGHT_RANGEWAIT_TIME = 0.4;
inline constexpr double COMBAT_SPEED_10 = 1.3, COMBAT_SPEED_20 = 2, COMBAT_SPEED_FAST = 4.5;

// When a blow falls or a missile leaves, since the clip began.
struct ClipBlow {
    Time at;
    bool goesOn = false;  // the blow before it reaches further units
};

// ---- Sides and cells ----

enum class ForceType { Left = 1, Right };  // the player, the opponent
constexpr ForceType getFlipForceType(ForceType side) {
    return side == ForceType::Left ? ForceType::Right : ForceType::Left;
}

// Each side has nine cells. 1-3 are the front column, nearest the enemy, 7-9 the back one; 1, 4, 7 are the
// top line, front to back.
constexpr int lineOf(int cell) { return (cell - 1) % 3 + 1; }
constexpr int columnOf(int cell) { return (cell - 1) / 3 + 1; }

// Places on the design screen. `dist` moves towards the enemy.
Point getCombatHeroPos(ForceType, int cell);
Point towardsEnemy(ForceType, Point, double dist);
inline constexpr double kColumnGap = 154;

constexpr bool isDaocaoren(int id) { return id == 18 || id == 19; }  // the scarecrows
inline constexpr int kFirstBattleBoss = 10001;                       // template id

// ---- What a skill aims at ----

enum class ESideType { Self = 1, Enemy };
enum class ETargetType {
    Default = 1,
    Random_1,
    Random_2,
    Random_3,
    Random_4,
    Random_5,
    Random_1_Died,
    Random_1_EXCLUDESELF,
    Self = 21,
    Condition_MinHpPercent = 24,
    Condition_MaxHp,
    Condition_MinMp,
    Condition_MaxMp,
    Condition_MinForce,
    Condition_MaxForce,
    Condition_MinIntelligence,
    Condition_MaxIntelligence,
    Condition_MinTili,
    Condition_MaxTili,
    Condition_MinPhyAttack,
    Condition_MinMagicAttack,
    Condition_MaxPhyAttack,
    Condition_MaxMagicAttack,
    Condition_MinPhyDefend,
    Condition_MinMagicDefend,
    Condition_MaxPhyDefend,
    Condition_MaxMagicDefend,
    Condition_MaxFV,
    RandomRow
};
enum class ESubTargetType { All = 1, Row, Column, Ten, Last };
enum class EPassiveTriggerType { Unknown, InitShow, Beattacked = 5, DeathAttack };
enum class EPathType { Line = 1, Bezier };
enum class EDamageResult { Immune = 1, Unhit, Hit, Violent };
enum class EQTEEval { Bad, Good, Great, Perfect };

}  // namespace kx
