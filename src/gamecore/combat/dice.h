#pragma once
#include <cstdint>

namespace kx {

// A seeded source of whole numbers 0-99. The order of the draws is part of the battle's rules: the same seed and
// the same draws give the same battle.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : m_state(seed) {}

    int draw() { return static_cast<int>(next() % 100); }
    // A chance in per mille. What cannot fail or cannot succeed draws nothing.
    bool permille(double chance) { return chance > 0 && (chance >= 1000 || draw() * 10 <= chance); }
    double between(double low, double high) { return low + draw() * (high - low) / 100; }
    int below(int count) { return static_cast<int>(next() % static_cast<unsigned>(count)); }

private:
    std::uint32_t next() {  // splitmix64
        std::uint64_t z = m_state += 0x9e3779b97f4a7c15;
        z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
        z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
        return static_cast<std::uint32_t>((z ^ (z >> 31)) >> 32);
    }
    std::uint64_t m_state;
};

}  // namespace kx
