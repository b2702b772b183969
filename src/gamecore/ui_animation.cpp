/*
 * Turns a hero, avatar or path into a skeleton shown as a child of the node. The hero calls
 * resolve to an avatar, the avatar calls to a path, and all end in refreshBone, which replaces the
 * skeleton only if the path differs. A path must be set before an animation is played, because
 * playing without a skeleton is silently ignored.
 */
#include "gamecore/ui_animation.h"

#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/resources.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/sys/random.h"
#include "platform/ui/layout.h"

namespace kx {

// An id that is not a hero's is taken as an avatar id.
static int avatarOf(int heroId) {
    const Hero* hero = kxHeroTable.getRecord(heroId);
    return hero ? hero->avatarId : heroId;
}

bool kxUIAnimation::refreshHeroTemplateId(int heroId) { return refreshAvatarId(avatarOf(heroId)); }
bool kxUIAnimation::refreshHeroCardTemplateId(int heroId) { return refreshAvatarIdle(avatarOf(heroId)); }

bool kxUIAnimation::refreshAvatarId(int avatarId) {
    m_avatarId = avatarId;
    // Without a row the former figure stays on display, although getAvatarId already reports the
    // new id.
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(avatarId);
    return avatar && refreshBone(avatar->bone);
}

bool kxUIAnimation::refreshAvatarIdle(int avatarId) {
    m_avatarId = avatarId;
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(avatarId);
    if (!avatar) return false;
    setScale(0.5);
    return refreshBone(avatar->aniCard);
}

bool kxUIAnimation::refreshBone(std::string_view path) {
    // The path is remembered even if loading failed, so a repeated call stops here until free()
    // clears it.
    if (path == m_path) return false;
    free();
    // Must follow free(), which empties m_path.
    m_path = path;
    m_skeleton = m_pool ? pooledSkeleton(path) : createSkeleton(path);
    if (!m_skeleton) return true;
    // A skeleton from the pool may have served another node before.
    m_skeleton->clear();
    m_skeleton->setCascade(true);
    add(m_skeleton);
    return true;
}

void kxUIAnimation::free() {
    if (m_skeleton) std::exchange(m_skeleton, nullptr)->remove();
    m_path.clear();
}

// The shadow is a child of the node and not of the skeleton, so it outlives a change of figure.
void kxUIAnimation::addShadow() { add(make<Sprite>(picture("scene/shadow")), -1); }

void kxUIAnimation::playAnimationOnce(std::string_view first, std::string_view then) {
    if (m_skeleton) m_skeleton->playThen(first, then);
}

void kxUIAnimation::setAnimation(std::string_view name, bool loop, double timeScale) {
    if (m_skeleton) m_skeleton->play(name, loop, timeScale);
}

void kxUIAnimation::setRandomStartTime() {
    if (m_skeleton) m_skeleton->advance(randomBetween(0, 1000) / 1000.0);
}

// The layout element <animation path="animation/hero/guanyu" clip="idle"/>. Its position is that of the figure's feet.
static const bool registered = registerElement("animation", [](const Element& e) {
    auto animation = make<kxUIAnimation>();
    animation->setCascade(true);
    if (e.flag("shadow")) animation->addShadow();
    // The path comes before the clip, which needs a skeleton to play on.
    if (e.has("path")) animation->refreshBone(e.text("path"));
    if (e.has("clip")) animation->setAnimation(e.text("clip"), e.flag("loop", true));
    return animation;
});

}  // namespace kx
