#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/tables/hero_art.h"
#include "platform/draw/label.h"
#include "platform/rig/skeleton.h"

#include <array>
#include <string>

namespace kx {

// What tells of a big skill besides the darkness: its opening over the whole screen, with him who does it and its
// name, and a banner that stays until it is over.
class BigSkillShow : public Node {
public:
    BigSkillShow();
    static constexpr int kMoments = 8;
    bool drawAhead(ForceType, int moment);  // the opening's own pictures; false while it is in use
    void open(ForceType, const HeroAvatar&, const std::string& namePicture);
    void announce(const std::string& hero, const std::string& skill);
    void end() { m_announced = false; }
    void tick(double dt);

private:
    void playLayers(ForceType);

    Ref<Node> m_opening, m_banner;
    std::array<std::array<Ref<Skeleton>, 3>, 2> m_layers;  // by side
    Ref<Skeleton> m_figure;
    Ref<Node> m_name;
    Ref<Label> m_seal, m_skill;
    ForceType m_side = ForceType::Left;
    double m_time = 0, m_length = 0;
    bool m_announced = false;
};

}  // namespace kx
