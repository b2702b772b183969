/*
 * Shows a recorded fight's statistics. The JSON is converted once into m_stats, from which the
 * outcome and the lists are then filled.
 */
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/results/stat_rows.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// The statistics of a past fight, from the server's record.
class kxBalanceAckWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/balance_data",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBalanceAck"};

    kxBalanceAckWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        get("tabs").setVisible(false);
    }

    void refresh(JsonView resultInfo) {
        // Replaces the whole value, so nothing of a record shown earlier remains. It must come
        // before the two calls that display it.
        m_stats = {recordedFightStats(resultInfo)};
        showOutcome(*this, m_stats);
        m_lists.refresh();
    }

    void onFrameUpdate(double frameTime) override { m_stats.counted += frameTime; }

private:
    // Must be declared before m_lists, which is constructed with it.
    ShownStats m_stats;
    StatLists<kxBalanceDataItem> m_lists{get("pages"), m_stats};
};

}  // namespace

// Anything but a JSON object, such as null, opens no window.
void showBalanceAck(JsonView resultInfo) {
    if (resultInfo.isObject()) open<kxBalanceAckWnd>(resultInfo);
}

}  // namespace kx
