#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/results/stat_rows.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// A tab that lists both sides with one kind of row.
template<class Row> struct Page : TabPage {
    Page(Node& layer, const ShownStats& stats) : lists(layer, stats) {}
    void refresh() override { lists.refresh(); }
    StatLists<Row> lists;
};

// The statistics of the fight that has just ended, one row for each unit.
class kxBalanceWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/balance_data",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBalance"};

    kxBalanceWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        initTab({tab<kxBalanceDataItem>("data"), tab<kxBalanceHeroItem>("heroes")});
    }

    void refresh() {
        m_stats = {currentFightStats()};
        showOutcome(*this, m_stats);
        get("nodePlayers").setVisible(m_stats.pvp && m_stats.enemy.player);
        selectTab("data");
    }

    // The numbers count up once for each opening. After a visit to the other tab they are complete.
    void onFrameUpdate(double frameTime) override {
        m_stats.counted += m_strip.currTab() == "data" ? frameTime : ShownStats::countsFor;
    }

private:
    template<class Row> Tab tab(std::string key) {
        return {.key = std::move(key),
                .page = [this](Node& layer, Button&) { return std::make_unique<Page<Row>>(layer, m_stats); }};
    }

    ShownStats m_stats;
};

}  // namespace

void showBalanceData() { open<kxBalanceWnd>(); }

}  // namespace kx
