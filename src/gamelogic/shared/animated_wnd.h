#pragma once
#include "gamelogic/shared/window.h"

namespace kx {

class kxUIAnimation;

// A pop-up in front of a large animation that enters, loops and leaves with it. Its layout has the animation "effectBg"
// and the panel "layer" with all the rest.
class AnimatedWnd : public kxBaseWnd {
public:
    void onClose() override;

protected:
    explicit AnimatedWnd(std::string_view animation);
    void onShow() override;
    void onHide() override;

    Node& m_layer = get("layer");

private:
    kxUIAnimation& m_effect;
    std::string m_animation;
};

}  // namespace kx
