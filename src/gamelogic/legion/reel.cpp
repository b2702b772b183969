#include "gamelogic/legion/reel.h"

#include "gamecore/player/legion_info.h"

namespace kx {

static constexpr double kLowest = -744, kHighest = -131;  // the offsets that one turn runs through
static constexpr double kFast = 1800;                     // units a second
// Reel n makes kMostTurns - n fast turns, and then crawls n + kCrawl units a frame.
static constexpr int kMostTurns = 8, kCrawl = 7;

// Clamps the symbol, because a reel would never stop on one that the strip lacks.
static double offsetOf(int symbol) {
    return LegionReel::restOffset(symbol == 1 ? LegionReel::kLastPlace : std::clamp(symbol, 0, LegionReel::kLastPlace));
}

void LegionReel::show(int symbol) {
    m_offset = m_target = offsetOf(symbol);
    m_held = symbol == kReelHead;
    m_stopped = true;
}

void LegionReel::spinTo(int symbol) {
    if (m_held) return;
    m_offset = std::exchange(m_target, offsetOf(symbol));
    m_turns = 0;
    m_stopped = false;
}

void LegionReel::step(double frameTime) {
    if (m_stopped) return;
    int fastTurns = kMostTurns - m_number;
    m_offset += m_turns < fastTurns ? std::max(kFast * frameTime - m_number, 1.0) : m_number + kCrawl;
    if (m_offset >= kHighest) {
        ++m_turns;
        m_offset = kLowest;
    }
    m_stopped = m_turns >= fastTurns && m_offset >= m_target;
    if (m_stopped) m_offset = m_target;
}

}  // namespace kx
