/*
 * Shows the premium awards of a track in a popup with a button to buy the pass. A purchase closes
 * the window by a detour: the shop update makes it ask for the pass data, the activity answer
 * calls refresh, and refresh hides the window once the pass is active.
 */
#include "gamecore/player/activity.h"
#include "gamecore/tables/zhanling.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/zhanling/openers.h"
#include "gamelogic/zhanling/price.h"
#include "network/msg_zhanling.h"

namespace kx {
namespace {

// Shows all premium awards of a track, and those that buying the pass would give at once.
class kxZhanlingAwardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/zhanling/zhanling_award", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxZhanlingAwardWnd() {
        m_buy.onTap([this] { onBuy(); });
        registerEvent(*this, Event_Update_VipShopInfo, [this] {
            if (isShow()) send(GS_Zhanling_Data_Req{});  // the pass may have been paid for
        });
        registerEvent(*this, Event_Activity_Ack, [this] {
            // The window remembers its track only through m_pass, so without it there is nothing
            // to refresh.
            if (isShow() && m_pass) refresh(m_pass->FuncType);
        });
    }

    void refresh(EFuncType key) {
        auto draw = [](kxItem& item, const Award& award) { item.refreshAward(award, {.name = false}); };
        const ZhanlingTrack* track = zhanlingTrack(key);
        // Filled before the check below, so the full list appears even while the pass data is
        // missing. An unknown track empties the grid.
        m_all.fill(track ? track->getAllHighAwardList() : std::vector<Award>(), draw);
        m_pass = kActivityHandler.getZhanlingData(key);
        if (!m_pass || !track) return;
        if (m_pass->Active) return hide();
        m_buy.setTitle(priceText(*m_pass));
        // Reach is the player's progress on the track, so this grid holds only the awards of
        // milestones up to it.
        m_reached.fill(track->getHighAwardListByPass(m_pass->Reach), draw);
    }

private:
    void onBuy() {
        if (m_pass) kxChannelUtil_Pay::onPay(m_pass->GoodsId);
    }

    static constexpr Size kCell{130, 110};
    Button& m_buy = get<Button>("btnBuy");
    Grid<kxItem> m_all{get("itemsAll"), {.step = kCell, .scale = 0.9}};
    Grid<kxItem> m_reached{get("itemsCur"), {.step = kCell, .scale = 0.9, .empty = &get("none")}};
    std::optional<ZhanlingInfo> m_pass;
};

}  // namespace

void showZhanlingAwardWnd(EFuncType track) { open<kxZhanlingAwardWnd>(track); }

}  // namespace kx
