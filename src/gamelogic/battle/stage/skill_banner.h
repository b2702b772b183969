#pragma once
#include "platform/draw/label.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"

namespace kx {

// The name of a big skill above the field, beside its hero's seal, for as long as the skill lasts.
class SkillBanner : public Node {
public:
    SkillBanner();
    static Rect place();  // in the scene, without its faded ends
    void announce(const std::string& hero, const std::string& skill);
    void end() { m_announced = false; }
    void tick(double dt, bool covered);  // it fades in only when nothing covers it

private:
    Label &m_seal, &m_skill;
    Ref<Node> m_sealFrame = make<Sprite>(picture("frames/seal"));
    bool m_announced = false;
};

}  // namespace kx
