#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/tables/hero_art.h"
#include "platform/rig/skeleton.h"

#include <array>
#include <string>

namespace kx {

class kxCombatScene;

// The full-screen opening of a big skill, with its hero's figure and its name.
class BigSkillShow : public Node {
public:
    BigSkillShow();
    // These preload the layers that a side's openings share, and the figure of one hero.
    static void preload(kxCombatScene&, ForceType);
    static void preload(kxCombatScene&, const HeroAvatar&);
    void open(ForceType, const HeroAvatar&, const std::string& namePicture);
    void stop();
    bool isPlaying() const { return m_time < m_length; }
    void tick(double dt);

private:
    void playLayers(ForceType);

    std::array<std::array<Ref<Skeleton>, 3>, 2> m_layers;  // by side
    Ref<Skeleton> m_figure;
    Ref<Node> m_name;
    ForceType m_side = ForceType::Left;
    double m_time = 0, m_length = 0, m_figureScale = 1;
};

}  // namespace kx
