#pragma once
#include "gamecore/player/story.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/table_view.h"

namespace kx {

// A row with the awards of one sweep.
class kxLevelSweepAward : public Panel {
public:
    explicit kxLevelSweepAward(int sweepIndex = 0);  // 0: a single sweep, without a number
    void refresh(const std::vector<Award>&);
    void reveal();  // its title, then one award after the other
    double revealSeconds() const;

private:
    Label& m_title = get<Label>("lbAwardTitle");
    std::vector<kxItem*> m_items = getAll<kxItem>("award");
    std::size_t m_filled = 0;
};

// Reveals the awards of up to ten sweeps row by row, and then offers to sweep again.
class kxLevelSweepWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/level_sweep", .onNewData = OnNewData::Close};
    kxLevelSweepWnd();
    void refresh(int level, const std::vector<std::vector<Award>>& sweeps);
    static int getNeedTili(int sweeps) { return sweeps * kStoryStamina; }

private:
    void setRevealing(bool);
    void refreshTili();

    int m_level = 0;
    kxTableViewHelper& m_list = get<kxTableViewHelper>("list");
};

}  // namespace kx
