#pragma once
#include "gamelogic/battle/results/fight_stats.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class Bar;
class Label;

// A fight's statistics while a window shows them.
struct ShownStats : FightStats {
    static constexpr double countsFor = 1.3;  // seconds until the highest figure is reached
    double counted = 0;                       // seconds that the figures have been counting up
};

// The result and the two players, above the lists of "layout/battle/balance_data".
void showOutcome(Node& wnd, const FightStats&);

// What a fighter dealt, took and healed. All bars grow at one speed, each to its own length.
class kxBalanceDataItem : public Panel {
public:
    kxBalanceDataItem();
    void refresh(const FighterStats&, const ShownStats&);

private:
    void update();

    struct Figure {
        double FighterStats::*of;
        Label& number;
        Bar& bar;
        double value = 0, scale = 1, shown = 0;
    };
    std::vector<Figure> m_figures;
    const ShownStats* m_all = nullptr;
};

// What a fighter's attributes were at the end.
class kxBalanceHeroItem : public Panel {
public:
    kxBalanceHeroItem() : Panel("layout/battle/tb_balance") {}
    void refresh(const FighterStats&, const ShownStats&);
    static std::string formatPower(double value);  // 999, 45.7k, 2.5m
};

// Stands a side's fighters on the paper below its list, where their rows leave room for it.
void showTroop(Node& troop, const Node& list, const SideStats&);

// Both sides as lists of such rows, one beside the other.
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
