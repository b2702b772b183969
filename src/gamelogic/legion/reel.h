#pragma once

namespace kx {

// The motion of one reel: a strip of symbols that turns fast a few times, then crawls to the symbol drawn.
class LegionReel {
public:
    static constexpr double kPitch = 88;
    static constexpr int kLastPlace = 8;  // shows symbol 1 again, whose own place lies outside the range of a spin
    static constexpr int kEndPlace = 10;  // the end of the strip, at offset 0
    static constexpr double restOffset(int place) { return kPitch * (place - kEndPlace); }

    explicit LegionReel(int number) : m_number(number) {}  // from 1; a higher number stops sooner

    void show(int symbol);
    void spinTo(int symbol);  // A reel that shows the hero's head stays still.
    void step(double frameTime);

    bool stopped() const { return m_stopped; }
    double offset() const { return m_offset; }

private:
    int m_number, m_turns = 0;
    double m_offset = restOffset(0), m_target = m_offset;
    bool m_stopped = true, m_held = false;
};

}  // namespace kx
