// The gift window's first tab: the first recharge, and after it the hero pack.
#include "gamecore/player/gift.h"
#include "gamelogic/gift/offers.h"
#include "gamelogic/gift/pages.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Leads to the recharge, and then hands out an award on each of three days.
class kxGiftWnd_FirstBuy : public LayoutPage {
public:
    kxGiftWnd_FirstBuy(Node& layer, kxBaseWnd& wnd) : LayoutPage(layer, "layout/gift/gift_firstrecharge") {
        get<Button>("btnGo").onTap([&wnd] { leaveForRecharge(wnd); });
        get<Button>("btnGet").onTap(claimFirstRecharge);
    }
    void refresh() override {
        bindFirstDays(m_panel);
        get("btnGo").setVisible(!kGiftHandler.isFirstRecharge());
        get("btnGet").setVisible(kGiftHandler.isFirstRecharge());
        bindFirstClaim(get("btnGet"));
    }
};

// Sells the hero pack, once.
class kxGiftWnd_GuanYu : public LayoutPage {
public:
    explicit kxGiftWnd_GuanYu(Node& layer) : LayoutPage(layer, "layout/gift/gift_guanyu") {
        get<Button>("btnBuy").onTap(buyHeroPack);
    }
    void refresh() override {
        bindHeroPack(m_panel);
        get("btnBuy").setVisible(kGiftHandler.isGuanYuNotBuy());
        kGiftHandler.firstNewGuanYu = false;
    }
};

}  // namespace

std::unique_ptr<TabPage> createGiftWnd_FirstBuy(Node& layer, kxBaseWnd& wnd) {
    return std::make_unique<kxGiftWnd_FirstBuy>(layer, wnd);
}
std::unique_ptr<TabPage> createGiftWnd_GuanYu(Node& layer, kxBaseWnd&) {
    return std::make_unique<kxGiftWnd_GuanYu>(layer);
}

}  // namespace kx
