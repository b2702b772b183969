#pragma once
#include "gamecore/combat/define.h"
#include "platform/node.h"
#include "platform/texture.h"

#include <array>
#include <span>

namespace kx {

// The bars over a fighter's head with his buff icons beside them. It is one node, so that eighteen of them
// cost little. Its origin is the middle of the health bar's foot.
class HeadBars : public Node {
public:
    explicit HeadBars(ForceType side);

    // Percents that slide to their new values. The shield and the damage store (`hoard`) show while above 0.
    struct Values {
        int health = 0, energy = 0, shield = 0, hoard = 0;
        bool alive = true, hasEnergy = true;
    };
    void show(const Values&);
    struct Sign {
        Ref<Texture> picture;
        bool ending = false;  // in its last turn: it pulses
    };
    static constexpr std::size_t kSigns = 8;
    void setSigns(std::span<const Sign>);

    void tick(double dt);

protected:
    void draw(DrawList&, const Look&) override;

private:
    struct Slide {
        double now = 0, to = 0, speed = 0;
        void start(double target, double seconds);
        void tick(double dt);
    };
    void drawBar(DrawList&, const Look&, Point foot, Size, const Texture* fill, const Slide&,
                 const Slide* trail = nullptr) const;

    ForceType m_side;
    Values m_values;
    Slide m_health, m_trail, m_energy, m_shield, m_hoard;
    std::array<Sign, kSigns> m_signs;
    std::size_t m_signCount = 0;
    double m_time = 0;
};

}  // namespace kx
