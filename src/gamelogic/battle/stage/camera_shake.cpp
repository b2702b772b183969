/*
 * Turns the movement of one animated bone into a short offset for the field; shake() rewinds the
 * clock, and tick() replays the clip from there until kLength has passed.
 */
#include "gamelogic/battle/stage/camera_shake.h"

#include "gamecore/combat/combat_system.h"
#include "platform/rig/skeletons.h"
#include "platform/sys/store.h"

namespace kx {

static constexpr double kLength = 2.0 / 3, kReach = 2, kRate = 1.1;
static std::string key() { return g_CombatLinks.account() + "_shake"; }

kxCameraShake::kxCameraShake() : m_path(createSkeleton("effect/rig/doudong/doudong")) {}

bool kxCameraShake::isEnable() { return store().number(key()) != 1; }
void kxCameraShake::setEnable(bool on) { store().set(key(), on ? "0" : "1"); }

Point kxCameraShake::tick(double dt) {
    if (m_time >= kLength || !m_path) return {};
    if (m_time == 0) m_path->play("animation", false, kRate);
    m_time += dt;
    m_path->advance(dt);
    Point at = m_path->bone("bone").value_or(Point());
    // With shaking switched off the clip still runs, but the offset stays zero.
    return m_time < kLength && isEnable() ? at * kReach : Point();
}

}  // namespace kx
