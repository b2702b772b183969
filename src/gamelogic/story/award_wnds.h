#pragma once
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/bar.h"

namespace kx {

// The three boxes that the stars of a chapter open.
class kxForceAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force_award", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxForceAwardWnd();
    void refresh(int chapter);

private:
    int m_chapter = 0;
    std::vector<Node*> m_rows = getAll("box");
};

// An award for each chapter passed, claimed in their order: the four around the next one.
class kxForceTargetWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force_target", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxForceTargetWnd();
    void refresh();

private:
    std::vector<Node*> m_slots = getAll("target");
};

}  // namespace kx
