/*
 * Shows what the fighters of both sides dealt, took and healed, and on a second tab their
 * attributes. The window owns a copy of the statistics and a clock; its pages hold references to
 * both, and as the clock advances they redraw their rows until the numbers have finished climbing.
 * The row type given to the page template decides what is drawn. A fight remembered by a server is
 * read from JSON into the same statistics and opens the same window.
 */
#include "gamelogic/battle/balance_wnd.h"

#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "platform/ui/bar.h"

#include <cmath>
#include <cstdio>

namespace kx {
namespace {

constexpr double kCountsFor = 1.3;  // seconds until the highest value is reached
constexpr double kFullest = 99;

struct Row : Panel {
    explicit Row(std::string_view layout) : Panel(layout) {}
    void bind(const FighterStats& fighter) {
        auto& head = get<kxItem>("hero");
        head.refresh(view(fighter.hero, false));
        head.setGrey(fighter.dead);
        get("mvp").setVisible(fighter.best);
        get("helper").setVisible(fighter.isHelper());
    }
};

struct DataRow : Row {
    DataRow() : Row("layout/tb_balance_data") {}
    void draw(const FighterStats& fighter, const FightStats& all, double counted) {
        // The order has to match that of the number labels and bars in the layout, since they are
        // paired by index.
        constexpr double FighterStats::*kValues[] = {&FighterStats::dealt, &FighterStats::taken, &FighterStats::healed};
        for (std::size_t i = 0; i < std::size(kValues); ++i) {
            // All numbers climb at the pace of the highest value, and each stops at its own. With
            // a highest value of 1300, the limit after 0.65 seconds is 650: a fighter with 400
            // already stands at 400, while one with 900 shows 650 and a bar of 50 percent.
            double most = all.most(kValues[i]), now = std::ceil(std::min(fighter.*kValues[i], most * counted / kCountsFor));
            m_numbers[i]->setText(str(static_cast<std::int64_t>(now)));
            m_bars[i]->setPercent(std::min(now / most * 100, kFullest));
        }
    }

private:
    std::vector<Label*> m_numbers = getAll<Label>("number");
    std::vector<Bar*> m_bars = getAll<Bar>("bar");
};

struct HeroRow : Row {
    HeroRow() : Row("layout/tb_balance") {}
    // Takes the same arguments as the other row type, so that Page can call either; attributes
    // don't count up. The layout needs a value label for each attribute.
    void draw(const FighterStats& fighter, const FightStats&, double) {
        for (std::size_t i = 0; i < fighter.attributes.size(); ++i) m_values[i]->setText(formatPower(fighter.attributes[i]));
    }

private:
    static std::string formatPower(double value) {
        // Drops the fraction before shortening: 999.9 gives 999, 12345 gives 12.3k and 2500000
        // gives 2.5m.
        double whole = std::floor(value);
        if (whole < 1000) return str(static_cast<int>(whole));
        char text[32];
        std::snprintf(text, sizeof text, whole < 1e6 ? "%.1fk" : "%.1fm", whole / (whole < 1e6 ? 1e3 : 1e6));
        return text;
    }
    std::vector<Label*> m_values = getAll<Label>("value");
};

// Both sides, one beside the other.
template<class Cell> class Page : public TabPage {
public:
    Page(Node& layer, const FightStats& stats, const double& counted) : m_view(make<Panel>("layout/balance_page")), m_stats(stats), m_counted(counted) {
        layer.add(m_view);
    }
    void refresh() override {
        fill(m_own, m_stats.own);
        fill(m_enemy, m_stats.enemy);
        m_moves = true;
    }
    void onFrame(double) override {
        if (!m_moves) return;
        // Cleared before the redraw, not instead of it: the frame in which the clock reaches its
        // end still draws the final values.
        m_moves = m_counted < kCountsFor;
        m_own.redraw();
        m_enemy.redraw();
    }

private:
    void fill(Grid<Cell>& grid, const SideStats& side) {
        grid.fill(side.fighters, [this](Cell& row, const FighterStats& fighter) {
            row.bind(fighter);
            row.draw(fighter, m_stats, m_counted);
        });
    }
    Ref<Panel> m_view;
    // Both references lead into the window, so it has to outlive the page.
    const FightStats& m_stats;
    const double& m_counted;
    // Declared after m_view because the grids are looked up in it, and members are initialised in
    // this order.
    Grid<Cell> m_own{m_view->get("own")}, m_enemy{m_view->get("enemy")};
    bool m_moves = true;
};

}  // namespace

kxBalanceWnd::kxBalanceWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    initTab({{.key = "data", .page = [this](Node& layer, Button&) { return std::make_unique<Page<DataRow>>(layer, m_stats, m_counted); }},
             {.key = "heroes", .page = [this](Node& layer, Button&) { return std::make_unique<Page<HeroRow>>(layer, m_stats, m_counted); }}});
}

// The statistics and the clock are set before the tab is selected, so that the page finds the new
// values.
void kxBalanceWnd::refresh(const FightStats& stats) {
    m_stats = stats;
    m_counted = 0;
    get<Label>("result").setText(stats.won ? "胜 利" : "战 败");
    get("tabs").setVisible(!stats.remembered);
    get("players").setVisible(stats.pvp && !stats.enemy.player.RoleName.empty());
    bindPlayer(get("ownPlayer"), stats.own.player);
    bindPlayer(get("enemyPlayer"), stats.enemy.player);
    selectTab("data");
}

void kxBalanceWnd::onFrameUpdate(double frameTime) {
    // Off the data tab the clock jumps to its end, so a return to that tab doesn't resume a
    // half-finished count.
    m_counted = m_strip.currTab() == "data" ? m_counted + frameTime : kCountsFor;
    kxTabWnd::onFrameUpdate(frameTime);
}

// ---- Fights that a server remembers ----

namespace {

struct HurtData {
    double Damage = 0, Behit = 0, Cure = 0;
    int IsBest = 0, IsDie = 0;
};
struct RecordedHero {
    BattleHero HeroDetail;
    // The member bears the name of its type, so the struct keyword is needed to name the type
    // here.
    struct HurtData HurtData;
};
struct RecordedTeam {
    BattleRole RoleBaseInfo;
    std::vector<RecordedHero> HeroList;
};
struct RecordedFight {
    EBattleResult Result{};
    std::vector<RecordedTeam> Self, Enemy;
};

// Takes the first team alone; without one the side is empty. The marks for dead and best come as
// numbers, of which only 1 counts as true.
SideStats sideOf(const std::vector<RecordedTeam>& teams) {
    if (teams.empty()) return {};
    SideStats side{.player = teams.front().RoleBaseInfo};
    for (const auto& [hero, hurt] : teams.front().HeroList)
        side.fighters.push_back({.hero = hero, .dealt = hurt.Damage, .taken = hurt.Behit, .healed = hurt.Cure, .dead = hurt.IsDie == 1, .best = hurt.IsBest == 1});
    return side;
}

}  // namespace
RECORD(HurtData, Damage, Behit, Cure, IsBest, IsDie)
RECORD(RecordedHero, HeroDetail, HurtData)
RECORD(RecordedTeam, RoleBaseInfo, HeroList)
RECORD(RecordedFight, Result, Self, Enemy)

void showBalanceAck(JsonView resultInfo) {
    // Anything but a JSON object is ignored, and no window opens.
    if (!resultInfo.isObject()) return;
    RecordedFight fight;
    readJson(resultInfo, fight);
    // The record fills no attributes; being marked as remembered, it hides the tabs that would
    // lead to them.
    showBalanceData({.own = sideOf(fight.Self), .enemy = sideOf(fight.Enemy), .pvp = true, .won = fight.Result > EBattleResult::Fail, .remembered = true});
}

void showBalanceData(const FightStats& stats, kxBaseWnd* from) { open<kxBalanceWnd>(stats).setPrevWnd(from); }

}  // namespace kx
