/*
 * Plays one skeleton clip as an effect, on a clock that start() sets to zero and tick() moves on.
 * Call start() first: it wipes the delay, the blow course, the flight and the leave time that
 * meet(), travel(), stay() and leave() then set. Nothing shows until the age reaches the delay;
 * then tick() calls begin() once, moves a flying effect and plays the exit clip when due. It
 * returns false once the time since the delay reaches m_length, which is infinite for loops and
 * for effects that stay.
 */
#include "gamelogic/battle/stage/effect_show.h"

#include "gamecore/audio.h"
#include "gamelogic/battle/stage/clip_course.h"
#include "platform/rig/skeletons.h"

#include <limits>
#include <numbers>

namespace kx {

static constexpr double kGravity = 9.8 * 300;  // of thrown missiles
// An effect that strikes for a while does so as much longer as this; later blows take another one.
static constexpr double kLonger = 1.6, kAfter = 0.1;

EffectShow::EffectShow(const HeroEffect& row)
    : m_row(row), m_clip(row.sequenceName), m_skeleton(createSkeleton(row.layout)) {
    setCascade(true);
    setScale(row.scale);
    if (m_skeleton) add(m_skeleton);
}

void EffectShow::start(bool mirrored, double delay) {
    m_delay = delay;
    m_age = 0;
    m_strikes = 0;
    m_begun = m_stays = false;
    m_course.clear();
    m_leaves.reset();
    m_way = {};
    setScale(m_row.scale);
    setRotation(0);
    setMirrored(mirrored);
    setVisible(false);
    double length = m_skeleton ? m_skeleton->clipLength(m_row.sequenceName) : 0;
    // A timeScale of 0 or less leaves the clip's own length, which also avoids a division by zero.
    if (m_row.timeScale > 0) length /= m_row.timeScale;
    m_length = m_row.isLoop ? std::numeric_limits<double>::infinity() : length;
}

// Fits the drawn blows to the real ones. With blows drawn at 0.5 and 0.8 and due at 0.7, 1.1 and
// 1.3, the limit is 0.7 + 1.6 * 0.3 = 1.18, so 1.3 is returned. The clip waits 0.2, then strikes
// at 0.5 and 0.9 of its own time.
std::span<const Time> EffectShow::meet(std::span<const Time> blows, double into) {
    std::span<const double> drawn;
    if (m_skeleton) drawn = m_skeleton->blowsOf(m_row.sequenceName);
    if (drawn.empty() || blows.empty()) return {};
    double lasts = drawn.back() - drawn.front(), first = blows.front().seconds();
    auto later = std::ranges::find_if(
        blows, [&](Time blow) { return blow.seconds() > first + std::max(kLonger * lasts, kAfter); });
    // The first blow never passes the limit, as kAfter is above zero, so std::prev has an element
    // to step back to.
    double last = std::prev(later)->seconds(), wait = std::max(first - drawn.front(), 0.0);
    m_delay = into + wait;
    m_strikes = into + last;
    std::vector<ClipBlow> struck{{.at = first - wait}};
    // The clip is only ever stretched between its blows; if the real ones lie closer together,
    // just the first is matched.
    if (last - first > lasts) struck.push_back({.at = last - wait});
    else drawn = drawn.first(1);
    double clipLength = m_skeleton->clipLength(m_row.sequenceName);
    m_course = courseOf({clipLength, struck.back().at.seconds() + clipLength - drawn.back(), drawn, struck});
    m_length = m_course.back().at;
    return {later, blows.end()};
}

// Only what is played changes: start() and meet() still measure the row's own clip.
void EffectShow::wear(std::string_view figure, std::string_view clip) {
    if (m_skeleton) m_skeleton->remove();
    m_skeleton = createSkeleton(figure);
    if (m_skeleton) add(m_skeleton);
    m_clip = clip;
}

void EffectShow::begin(double dt) {
    m_begun = true;
    setVisible(true);
    if (m_skeleton && m_stays) {
        m_skeleton->playThen(clipOf("enter"), clipOf("loop"));
    } else if (m_skeleton) {
        Skeleton::Play* play = m_skeleton->play(m_clip, m_row.isLoop, m_row.timeScale);
        if (play && !m_course.empty()) {
            play->course = m_course;
            play->length = m_length;
            play->timeScale = 1;
            // Without taking dt off, the clip would run one frame ahead of its blows.
            play->time = m_age - m_delay - dt;  // the skeleton gets this frame's time too
            m_skeleton->advance(0);
        }
    }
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
    // Not before the delay is over, so the exit cannot come before the entrance.
    m_leaves = std::max(m_age + delay, m_delay);
    m_length = *m_leaves - m_delay + (m_skeleton ? m_skeleton->clipLength(clipOf("exit")) : 0);
}

void EffectShow::travel(Point from, Point to, double seconds, bool thrown, bool stays) {
    // The minimum keeps move() from dividing by zero, and tick() takes seconds above 0 as the sign
    // of a flight.
    m_way = {from, to, std::max(seconds, 0.01), thrown, stays};
    if (!stays) m_strikes = m_length = m_way.seconds;
    move();
}

void EffectShow::move() {
    const auto& [from, to, seconds, thrown, stays] = m_way;
    double t = std::min(m_age - m_delay, seconds), dx = (to.x - from.x) / seconds, dy = (to.y - from.y) / seconds;
    Point at(from.x + dx * t, from.y + dy * t);
    if (thrown) {
        // Zero at both ends and highest halfway: a flight of 0.4 seconds rises 2940 / 8 * 0.16 =
        // 58.8 units above the straight line.
        at.y += static_cast<float>(kGravity / 2 * t * (seconds - t));
        dy += kGravity * (seconds / 2 - t);
    }
    setPosition(at);
    // Mirroring gives the direction, so the rotation only gives the slope.
    if (!stays) setRotation(std::atan2(mirrored() ? -dy : dy, std::abs(dx)) * 180 / std::numbers::pi);
}

bool EffectShow::tick(double dt, bool held) {
    // After its last blow an effect plays on even while the battle is held.
    if (held && m_age < m_strikes) dt = 0;
    m_age += dt;
    if (m_skeleton) m_skeleton->setTimeScale(dt > 0 ? 1 : 0);
    if (m_age < m_delay) return true;
    if (!m_begun) begin(dt);
    if (m_way.seconds > 0) move();
    if (m_leaves && m_age >= *m_leaves) {
        // Cleared so that the exit clip and its sound start only once.
        m_leaves.reset();
        if (m_skeleton) m_skeleton->play(clipOf("exit"));
        if (!m_row.sound.empty()) g_Audio.playSound(m_row.sound);
    }
    return m_age - m_delay < m_length;
}

}  // namespace kx
