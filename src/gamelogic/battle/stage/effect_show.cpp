#include "gamelogic/battle/stage/effect_show.h"

#include "gamecore/audio.h"
#include "platform/rig/skeletons.h"

#include <limits>
#include <numbers>

namespace kx {

static constexpr double kGravity = 9.8 * 300;  // of thrown missiles

EffectShow::EffectShow(const HeroEffect& row) : m_row(row), m_skeleton(createSkeleton(row.layout)) {
    setCascade(true);
    setScale(row.scale);
    if (m_skeleton) add(m_skeleton);
}

void EffectShow::start(bool mirrored, double delay) {
    m_delay = delay;
    m_age = 0;
    m_begun = m_stays = false;
    m_leaves.reset();
    m_way = {};
    setRotation(0);
    setMirrored(mirrored);
    setVisible(false);
    double length = m_skeleton ? m_skeleton->clipLength(m_row.sequenceName) : 0;
    if (m_row.timeScale > 0) length /= m_row.timeScale;
    m_length = m_row.isLoop ? std::numeric_limits<double>::infinity() : length;
    if (delay <= 0) begin();
}

void EffectShow::begin() {
    m_begun = true;
    setVisible(true);
    if (m_skeleton && m_stays) m_skeleton->playThen(clipOf("enter"), clipOf("loop"));
    else if (m_skeleton) m_skeleton->play(m_row.sequenceName, m_row.isLoop, m_row.timeScale);
    if (!m_row.sound.empty()) g_Audio.playSound(m_row.sound);
}

void EffectShow::loop(std::string_view clip) {
    if (m_skeleton) m_skeleton->play(clip, true);
}

std::string EffectShow::clipOf(std::string_view phase) const {
    constexpr std::string_view kLoop = "loop";
    return std::string(phase) + (m_row.sequenceName.starts_with(kLoop) ? m_row.sequenceName.substr(kLoop.size()) : "");
}

void EffectShow::stay() {
    m_stays = true;
    m_length = std::numeric_limits<double>::infinity();
    if (m_begun && m_skeleton) m_skeleton->playThen(clipOf("enter"), clipOf("loop"));
}

void EffectShow::leave(double delay) {
    m_leaves = std::max(m_age + delay, m_delay);
    m_length = *m_leaves - m_delay + (m_skeleton ? m_skeleton->clipLength(clipOf("exit")) : 0);
}

void EffectShow::travel(Point from, Point to, double seconds, bool thrown, bool stays) {
    m_way = {from, to, std::max(seconds, 0.01), thrown, stays};
    if (!stays) m_length = m_way.seconds;
    move();
}

void EffectShow::move() {
    const auto& [from, to, seconds, thrown, stays] = m_way;
    double t = std::min(m_age - m_delay, seconds), dx = (to.x - from.x) / seconds, dy = (to.y - from.y) / seconds;
    Point at(from.x + dx * t, from.y + dy * t);
    if (thrown) {
        at.y += static_cast<float>(kGravity / 2 * t * (seconds - t));
        dy += kGravity * (seconds / 2 - t);
    }
    setPosition(at);
    // Mirroring gives the direction, so the rotation only gives the slope.
    if (!stays) setRotation(std::atan2(mirrored() ? -dy : dy, std::abs(dx)) * 180 / std::numbers::pi);
}

bool EffectShow::tick(double dt) {
    m_age += dt;
    if (m_skeleton) m_skeleton->setTimeScale(dt > 0 ? 1 : 0);
    if (m_age < m_delay) return true;
    if (!m_begun) begin();
    if (m_way.seconds > 0) move();
    if (m_leaves && m_age >= *m_leaves) {
        m_leaves.reset();
        if (m_skeleton) m_skeleton->play(clipOf("exit"));
        if (!m_row.sound.empty()) g_Audio.playSound(m_row.sound);
    }
    return m_age - m_delay < m_length;
}

}  // namespace kx
