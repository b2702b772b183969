#pragma once
#include "gamelogic/battle/results/fight_stats.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class Bar;
class Label;

// A fight's statistics while a window shows them.
struct ShownStats : FightStats {
    static constexpr double countsFor = 1.3;  // seconds until the highest number is reached
    double counted = 0;                       // seconds since the count-up began
};

// Shows the result and both players above the lists of "layout/battle/balance_data".
void showOutcome(Node& wnd, const FightStats&);

// A row with a unit's damage dealt, damage taken and healing. All bars grow at the same speed.
class kxBalanceDataItem : public Panel {
public:
    kxBalanceDataItem();
    void refresh(const FighterStats&, const ShownStats&);

private:
    void update();

    struct Figure {
        double FighterStats::* of;
        Label& number;
        Bar& bar;
        double value = 0, scale = 1, shown = 0;
    };
    std::vector<Figure> m_figures;
    const ShownStats* m_all = nullptr;
};

// A row with a unit's attributes at the end of the fight.
class kxBalanceHeroItem : public Panel {
public:
    kxBalanceHeroItem() : Panel("layout/battle/tb_balance") {}
    void refresh(const FighterStats&, const ShownStats&);
    static std::string formatPower(double value);  // 999, 45.7k, 2.5m
};

// Shows a side's units as figures below its list, if the rows leave room for them.
void showTroop(Node& troop, const Node& list, const SideStats&);

// The rows of both sides, in two lists next to each other.
template<class Row> class StatLists {
public:
    StatLists(Node& layer, const ShownStats& stats)
        : m_view(layer.emplace<Panel>("layout/battle/balance_page")), m_stats(stats) {}

    void refresh() {
        auto draw = [this](Row& row, const FighterStats& fighter) { row.refresh(fighter, m_stats); };
        m_left.fill(m_stats.own.fighters, draw);
        m_right.fill(m_stats.enemy.fighters, draw);
        showTroop(m_view.get("troopLeft"), m_view.get("listLeft"), m_stats.own);
        showTroop(m_view.get("troopRight"), m_view.get("listRight"), m_stats.enemy);
    }

private:
    Panel& m_view;
    const ShownStats& m_stats;
    Grid<Row> m_left{m_view.get("listLeft")}, m_right{m_view.get("listRight")};
};

}  // namespace kx
