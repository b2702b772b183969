#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/batch.h"

namespace kx {

struct ForceElite;
struct ForceEliteLevel;

// An elite level on the chapter's road: locked or open, with its possible drops.
class kxForceEliteTag : public Panel {
public:
    explicit kxForceEliteTag(bool last);  // the last level of a chapter is drawn as a fort
    void refresh(const ForceEliteLevel&);

private:
    void onTouch();

    const ForceEliteLevel* m_level = nullptr;
    kxUIAnimation& m_state = get<kxUIAnimation>("state");
    bool m_opens = false;  // the opening animation waits until the battle has closed
};

// The five levels of an elite chapter along one of the drawn roads, and a pointer over the next one.
class kxForceElitePanel : public Node {
public:
    kxForceElitePanel();
    void refresh(const ForceElite&);

private:
    Batch& m_road = emplace<Batch>();
    std::vector<kxForceEliteTag*> m_tags;
};

}  // namespace kx
