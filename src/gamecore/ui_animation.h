#pragma once
#include "platform/rig/skeleton.h"

namespace kx {

// A place in a window for one figure, card or effect at a time, asked for by hero, avatar or path.
class kxUIAnimation : public Node {
public:
    explicit kxUIAnimation(bool pool = false) : m_pool(pool) {}  // pooled: for what comes and goes in numbers

    // True when something else is shown than before. A path at which nothing stands is not tried again.
    bool refreshHeroTemplateId(int heroId);
    bool refreshHeroCardTemplateId(int heroId);  // his card, at half size
    bool refreshAvatarId(int avatarId);
    bool refreshAvatarIdle(int avatarId);
    bool refreshBone(std::string_view path);
    void free();
    void addShadow();  // under the feet of a figure

    // What is shown, to be asked and played. Without it the operations below do nothing.
    Skeleton* skeleton() const { return m_skeleton.get(); }
    void playAnimationOnce(std::string_view first, std::string_view then);
    void setAnimation(std::string_view name, bool loop, double timeScale = 1);
    void setRandomStartTime();  // equal figures do not move in step
    int getAvatarId() const { return m_avatarId; }

private:
    Ref<Skeleton> m_skeleton;
    std::string m_path;
    int m_avatarId = 0;
    bool m_pool;
};

}  // namespace kx
