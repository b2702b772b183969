// The small pop-ups of a pool's page: its heroes, its odds, and the question before a ten-draw.
#include "gamecore/player/bar.h"
#include "gamecore/player/local_settings.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Lists the heroes that a pool can give, one line for each rarity.
class kxBarPoolWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/bar/bar_pool", .kind = EWinType::Pop_OnlyDark, .name = "wndBarPool"};

    void refresh(EBarType type) {
        std::vector<int> heroes;
        auto pool = kBarHandler.pool(type);
        if (type != EBarType::Country) heroes = barPoolRules(type)->table.getList();
        else if (pool) heroes = kxBarPoolCountryTable.getList(pool->Country);
        m_grid.fill(heroes, [](Cell& cell, int hero) {
            cell.item.setVisible(hero != 0);
            if (hero) cell.item.refreshAward({EResourceType::Hero, hero, 1}, {.number = false});
        });
        m_grid.show(0);
    }

private:
    struct Cell : Panel {
        Cell() : Panel("layout/bar/tb_bar_pool") {}
        kxItem& item = get<kxItem>("item");
    };
    Grid<Cell> m_grid{get("list"), {.perLine = static_cast<int>(ERarityType::S)}};
};

// Shows the odds of a pool. The local server draws by the same table.
class kxBarRuleWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_rule",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBarRule"};

    kxBarRuleWnd() {
        get<Button>("btnSure").onTap([this] { onClose(); });
    }

    void refresh(EBarTab tab) {
        const BarProbability* row = kxBarProbabilityTable.getRecord(tab);
        if (!row) return;
        get<Label>("title").setText(row->barName + "抽卡概率");
        int number = 0;
        for (const std::string& odds : row->probability) get<Label>(str("probability", ++number)).setText(odds);
    }
};

// Asks before ten tokens are spent, until the player turns the question off.
class kxBarTenNotifyWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bar/bar_notify",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBarTenNotify"};

    kxBarTenNotifyWnd() {
        get<Button>("btnSure").onTap([this] {
            hide();
            drawFromBar(barType, kTenDraw);
        });
        btn_nomore.onTap([this] {
            kSetHandler.setChoukaNotifyState(false);
            btn_nomore.setEnabled(false);
        });
    }

    void refresh(EBarType type) {
        barType = type;
        btn_nomore.setEnabled(true);
    }

private:
    EBarType barType = EBarType::Normal;
    Button& btn_nomore = get<Button>("btn_nomore");
};

}  // namespace

void showBarPoolWnd(EBarType type) { open<kxBarPoolWnd>(type); }
void showBarRuleWnd(EBarTab tab) { open<kxBarRuleWnd>(tab); }
void showBarTenNotifyWnd(EBarType type) { open<kxBarTenNotifyWnd>(type); }

}  // namespace kx
