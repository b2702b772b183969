#pragma once
#include "gamecore/player/story.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/table_view.h"

namespace kx {

// What one sweep gave.
class kxLevelSweepAward : public Panel {
public:
    explicit kxLevelSweepAward(int sweepIndex = 0);  // none: it is the only one
    void refresh(const std::vector<Award>&);
    void reveal();  // its title, then one award after the other
    double revealSeconds() const;

private:
    Label& m_title = get<Label>("lbAwardTitle");
    std::vector<kxItem*> m_items = getAll<kxItem>("award");
    std::size_t m_filled = 0;
};

// What each of up to ten sweeps gave, row after row; then the level can be swept again.
class kxLevelSweepWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/level_sweep"};
    kxLevelSweepWnd();
    void refresh(const std::vector<std::vector<Award>>& sweeps);
    static int getNeedTili(int sweeps) { return sweeps * kStoryStamina; }

private:
    void setRevealing(bool);
    void refreshTili();

    kxTableViewHelper& m_list = get<kxTableViewHelper>("list");
};

}  // namespace kx
