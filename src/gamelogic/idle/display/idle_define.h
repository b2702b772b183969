#pragma once
#include "gamecore/combat/define.h"
#include "platform/geometry.h"

#include <array>

// The geometry of the idle display. The two sides meet at x = 0, and y grows upwards.
namespace kx {

inline constexpr double IDLE_HERO_SCALE = 0.9;
inline constexpr double IDLE_SCENE_MOVE_SPEED = 300, IDLE_SCENE_MOVE_SPEED_SWEEP = 900;  // of the ground, per second
inline constexpr double IDLE_LINE_1_POS_Y = 154, IDLE_LINE_2_POS_Y = 54, IDLE_LINE_3_POS_Y = 104;

enum class EIdleAttackType { Normal = 1, Missile };  // a hero's attackRange; Normal runs up to the target

// The slots of the right side. The left side mirrors them.
inline constexpr std::array<Point, 5> kIdleSlots{{{80, IDLE_LINE_1_POS_Y},
                                                  {120, IDLE_LINE_2_POS_Y},
                                                  {220, IDLE_LINE_3_POS_Y},
                                                  {320, IDLE_LINE_1_POS_Y},
                                                  {360, IDLE_LINE_2_POS_Y}}};

// Slots count from 1.
inline Point getIdleHeroPos(ForceType side, int slot) {
    Point place = kIdleSlots.at(static_cast<std::size_t>(slot) - 1);
    return {side == ForceType::Left ? -place.x : place.x, place.y};
}
inline Point getIdleSweepHeroPos(int slot) { return {-80. - (slot - 1) * 120, IDLE_LINE_3_POS_Y}; }

inline double idleCalcSpeedTime(Point from, Point to) {
    constexpr double kRunSpeed = 400;
    return std::sqrt(distSq(from, to)) / kRunSpeed;
}

}  // namespace kx
