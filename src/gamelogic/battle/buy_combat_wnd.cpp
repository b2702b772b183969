/*
 * Sells extra attempts for diamonds, in a window where the player chooses how many. Both openers
 * look up the mode's AttemptSale by its kind; offerAttempts checks first that the next attempt can
 * be paid for, then hands over to showBuyCombatWnd. The window works out the largest affordable
 * count, and a confirmed count goes to the sale's own buy function along with the caller's param.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// Null if no mode sells this kind; both openers then do nothing.
const AttemptSale* saleOf(EBuyType kind) {
    auto row = std::ranges::find(fightModes(), kind, [](const FightMode& mode) { return mode.attempts.kind; });
    return row == fightModes().end() ? nullptr : &row->attempts;
}

// Sells more attempts at the modes that allow only so many a day.
class kxBuyCombatWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/buycombat",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndBuyCombat"};
    kxBuyCombatWnd() {
        get<Button>("btnSure").onTap([this] { onConfirm(); });
    }

    void refresh(const AttemptSale& sale, const AttemptOffer& offer, std::int64_t param) {
        m_sale = &sale;
        m_param = param;
        // Prices may rise with each purchase, so they are taken off one by one until the diamonds
        // or the offer run out. With 100 diamonds and prices of 20, 30 and 60, the third would
        // leave -10, so most stays 2.
        int most = 0;
        for (std::int64_t left = kMoneyHandler.count(EMoneyType::Diamond); most < offer.left(); ++most)
            if ((left -= sale.price(offer.bought + most)) < 0) break;
        get<Label>("lbSingleMoney").setText(str(sale.price(offer.bought)));
        get<Label>("lbLessBuyNum").setText(fillText("（今日还可以购买%d次）", offer.left()));
        // Starts at 1, or at 0 when not even one attempt can be paid for.
        m_count.set({.min = 1, .max = most, .jump = Jump::WholeTens}, std::min(most, 1));
    }

private:
    void onConfirm() {
        auto count = m_count.chosen();
        // Without a valid count the window stays open and nothing is bought.
        if (refuse(!count, "输入的购买次数不合法")) return;
        m_sale->buy(*count, m_param);
        hide();
    }

    const AttemptSale* m_sale = nullptr;
    std::int64_t m_param = 0;
    Stepper m_count{*this, [] {}};
};

}  // namespace

void showBuyCombatWnd(EBuyType kind, const AttemptOffer& offer, std::int64_t param) {
    const AttemptSale* sale = saleOf(kind);
    // A price of zero or less opens no window.
    if (!sale || sale->price(offer.bought) <= 0) return;
    open<kxBuyCombatWnd>(*sale, offer, param);
}

void offerAttempts(EBuyType kind, const AttemptOffer& offer, std::int64_t param) {
    const AttemptSale* sale = saleOf(kind);
    // Looks at the price of the next attempt alone; the window limits larger counts itself.
    if (!sale || shortOfDiamonds(sale->price(offer.bought), Shortage::Go)) return;
    showBuyCombatWnd(kind, offer, param);
}

}  // namespace kx
