#pragma once
#include "gamecore/tables/force.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/bar.h"

namespace kx {

// What the boxes of a chapter hold, and what opens them: its stars, or the levels passed in an elite one.
struct ChapterBoxes {
    int value = 0;
    std::array<int, 3> needs{};
    std::array<std::vector<Award>, 3> awards{};
    std::function<Claim(int i)> claim;             // from 0
    std::function<void(int i)> take;
};

class kxForceAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/force_award", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxForceAwardWnd();
    void refresh(const std::function<ChapterBoxes()>& boxes);

private:
    void redraw();
    std::function<ChapterBoxes()> m_boxes;         // as they are now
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
