/*
 * Draws a hero's figure with its shadow, aura and level-up light, and times its voice lines.
 * refresh() finds the avatar and loads it, and the animation methods then drive it. Every change
 * of animation through this class first stops the steps on m_sound, so a waiting line is not
 * spoken over another gesture.
 */
#include "gamelogic/hero/hero_avatar.h"

#include "gamecore/audio.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/resources.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/sys/random.h"
#include "platform/ui/layout.h"

namespace kx {

// The shadow is added before the figure and so lies beneath it. The light's order of 1 puts it in
// front.
kxHeroAvatar::kxHeroAvatar()
    : spriteShadow(emplace<Sprite>(picture("scene/shadow"))), anim(emplace<kxUIAnimation>(true)) {
    setCascadeAll(true);
    m_aura.setOrder(-1);  // which leaves his face free
    m_light.setOrder(1);
}

bool kxHeroAvatar::refresh(int id) {
    // Stored before the lookups, so the id changes even when the figure stays as it is or cannot
    // be loaded; playRandomAnimation() goes by this id.
    m_heroTemplateId = id;
    if (!id) return false;
    // An avatar has the id of its hero. Some heroes use another's, and soldiers, who speak as well, have only avatars.
    const Hero* hero = kxHeroAvatarTable.getRecords(id).empty() ? kxHeroTable.getRecord(id) : nullptr;
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(hero ? hero->avatarId : id);
    if (!avatar || !anim.refreshBone(avatar->bone + "@large")) return false;
    setAnimation("idle", true);
    return true;
}

void kxHeroAvatar::setAwake(bool awake) {
    // The aura is started just when refreshBone() reports a new one, so repeated calls do not
    // restart it. Hiding leaves it loaded.
    if (awake && m_aura.refreshBone(kAwakenedAura)) m_aura.setAnimation("animation", true);
    m_aura.setVisible(awake);
}

void kxHeroAvatar::playLevelUp() {
    m_light.refreshBone(
        "effect/rig/scene_jueseshuxing/scene_jueseshuxing_jueseshengji1/scene_jueseshuxing_jueseshengji1");
    // Started whatever refreshBone() returns, so that the effect plays again on each further
    // level.
    m_light.setAnimation("animation", false);
}

void kxHeroAvatar::playAnimationOnce(std::string_view first, std::string_view then) {
    stopSteps(m_sound);
    constexpr double kIntoGesture = 0.3;  // seconds
    anim.playAnimationOnce(first, then);
    if (anim.skeleton()) anim.skeleton()->blend(kIntoGesture);
}

void kxHeroAvatar::setAnimation(std::string_view name, bool loop) {
    stopSteps(m_sound);
    anim.setAnimation(name, loop);
}

void kxHeroAvatar::playRandomAnimation() {
    constexpr double kMinClipLength = 0.5;  // seconds; a shorter clip is only a pose
    // The voice and gestures need a hero's id: a figure loaded by the id of a mere avatar stops
    // here with a warning.
    const Hero* hero = kxHeroTable.getRecord(m_heroTemplateId);
    if (!hero) return echoWarning("hero templateId not exist", m_heroTemplateId);
    std::vector<std::string_view> clips;
    for (std::string_view clip : {"show", "win"})
        if (anim.skeleton() && anim.skeleton()->clipLength(clip) > kMinClipLength) clips.push_back(clip);
    if (clips.empty()) return;

    // The upper bound is the last index, so the list must not be empty, which the return above
    // ensures.
    std::string_view clip = clips[static_cast<std::size_t>(randomBetween(0, static_cast<int>(clips.size()) - 1))];
    playAnimationOnce(clip, "idle");
    auto voice = kxHeroAvatarSoundTable.getSound(hero->avatarId, clip);
    // Has to follow playAnimationOnce(), which would otherwise cancel this very line. The path is
    // copied into the step because it runs after this method has returned.
    play(m_sound, steps().wait(voice.delay).call([path = voice.path] { g_Audio.playSound(path); }));
}

// Takes a hero's id, not an avatar's, and returns -1 for an unknown hero.
int playHeroVoice(int heroId) {
    const Hero* hero = kxHeroTable.getRecord(heroId);
    return hero ? g_Audio.playSound(kxHeroAvatarTable.getAvatarSoundPath(hero->avatarId, EAvatarSoundType::Click)) : -1;
}

// Runs as the program starts, so that layouts can create the figure by its element name.
static const bool registered = registerElement("heroAvatar", [](const Element&) { return make<kxHeroAvatar>(); });

}  // namespace kx
