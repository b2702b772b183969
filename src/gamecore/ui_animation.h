#pragma once
#include "platform/rig/skeleton.h"

namespace kx {

// A node that shows one skeletal animation at a time (a figure, a card or an effect), chosen by hero, avatar or path.
class kxUIAnimation : public Node {
public:
    explicit kxUIAnimation(bool pool = false) : m_pool(pool) {}  // pool short-lived, frequent animations

    // These return true when the path has changed. A missing file is not tried again.
    bool refreshHeroTemplateId(int heroId);
    bool refreshHeroCardTemplateId(int heroId);  // the hero's card, at half size
    bool refreshAvatarId(int avatarId);
    bool refreshAvatarIdle(int avatarId);
    bool refreshBone(std::string_view path);
    void free();
    void addShadow();  // under the feet of a figure

    // The current skeleton, or null. Without one the operations below do nothing.
    Skeleton* skeleton() const { return m_skeleton.get(); }
    void playAnimationOnce(std::string_view first, std::string_view then);
    void setAnimation(std::string_view name, bool loop, double timeScale = 1);
    void setRandomStartTime();  // keeps identical figures from moving in step
    int getAvatarId() const { return m_avatarId; }

private:
    Ref<Skeleton> m_skeleton;
    std::string m_path;
    int m_avatarId = 0;
    bool m_pool;
};

}  // namespace kx
