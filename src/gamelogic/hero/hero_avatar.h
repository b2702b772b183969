#pragma once
#include "gamecore/ui_animation.h"
#include "platform/sprite.h"

namespace kx {

inline constexpr std::string_view kAwakenedAura = "effect/rig/shandianzi1/shandianzi1";

// The standing figure of a hero or of the player's lord on its shadow, <heroAvatar name="figure"/> in a layout. Its
// origin is at its feet.
class kxHeroAvatar : public Node {
public:
    kxHeroAvatar();

    void refresh(int id);  // of a hero, or else of an avatar; he idles
    void setAwake(bool);   // the aura of an awakened hero
    void playLevelUp();    // a light around him, once
    void free() { anim.free(); }

    // Each of these cancels a voice that was still to come.
    void playIdleAnimation() { setAnimation("idle", true); }
    void playMoveAnimation() { setAnimation("run", true); }
    void playWinAnimation() { playAnimationOnce("win", "idle"); }
    void playAnimationOnce(std::string_view first, std::string_view then);
    void setAnimation(std::string_view name, bool loop);
    void playRandomAnimation();  // he shows off or cheers, with his voice

    Sprite& spriteShadow;
    kxUIAnimation& anim;

private:
    Node& m_sound = emplace<Node>();  // carries the voice that is to come
    kxUIAnimation &m_aura = emplace<kxUIAnimation>(), &m_light = emplace<kxUIAnimation>();
    int m_heroTemplateId = -1;
};

int playHeroVoice(int heroId);  // what he says when he is touched; an id to stop it by

}  // namespace kx
