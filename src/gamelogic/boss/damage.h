#pragma once
#include "gamecore/award.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"

namespace kx {

struct HurtAwardTable;

inline constexpr double kFullestBossBar = 99;  // percent: a boss's bar is never drawn full

// Damage measured against a goal: the next box's threshold, or the boss's damage target.
struct BossProgress {
    std::int64_t hurt = 0, goal = 0;
    std::string box{};         // the next box's picture; empty if no box is left
    bool abbreviated = false;  // large numbers are written in hundred millions

    static BossProgress toNextBox(const HurtAwardTable&, int bossId, std::int64_t hurt);
    std::string text() const;
};
// Fills the layout "layout/boss/progress" somewhere in this node; without a progress it is hidden.
void showBossProgress(Node&, const std::optional<BossProgress>&);

// Shows the damage and awards of a fight or a sweep in the layout "layout/boss/spoils" somewhere in this node.
class BossSpoils {
public:
    explicit BossSpoils(Node& wnd) : m_wnd(wnd) {}
    void refresh(const std::string& headline, const std::optional<BossProgress>&, const std::vector<Award>&);

private:
    Node& m_wnd;
    Grid<kxItem> m_awards{get(m_wnd, "layerContent"),
                          {.perLine = 8, .step = {104, 100}, .scale = 0.8, .empty = &get(m_wnd, "lbNoAward")}};
};

}  // namespace kx
