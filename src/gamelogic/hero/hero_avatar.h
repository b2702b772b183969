#pragma once
#include "gamecore/ui_animation.h"
#include "platform/sprite.h"

namespace kx {

inline constexpr std::string_view kAwakenedAura = "effect/rig/shandianzi1/shandianzi1";

// The figure of a hero or of the player's lord in his own bearing, with its shadow and its origin at the feet. In a
// layout: <heroAvatar name="figure"/>.
class kxHeroAvatar : public Node {
public:
    kxHeroAvatar();

    // Loads the avatar of this id, or else the one of the hero with this id, and plays "idle". A figure that is there
    // already goes on with what it does. Returns whether it is new.
    bool refresh(int id);
    void setAwake(bool);  // Shows or hides the aura of an awakened hero.
    void playLevelUp();   // Plays the level-up effect once.
    void free() { anim.free(); }

    // Each of these cancels a pending voice line.
    void playAnimationOnce(std::string_view first, std::string_view then);
    void setAnimation(std::string_view name, bool loop);
    void playRandomAnimation();  // Plays "show" or "win", with its voice line.

    Sprite& spriteShadow;
    kxUIAnimation& anim;

private:
    Node& m_sound = emplace<Node>();  // runs the timer of the pending voice line
    kxUIAnimation &m_aura = emplace<kxUIAnimation>(), &m_light = emplace<kxUIAnimation>();
    int m_heroTemplateId = -1;
};

int playHeroVoice(int heroId);  // Plays the hero's click voice, and returns the sound's id.

}  // namespace kx
