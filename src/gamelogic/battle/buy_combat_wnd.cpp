#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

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
        m_bought = offer.bought;
        m_param = param;
        int most = 0;
        while (most < offer.left() && priceOf(most + 1) <= kMoneyHandler.count(EMoneyType::Diamond)) ++most;
        get<Label>("lbSingleMoney").setText(str(priceOf(1)));
        get<Label>("lbLessBuyNum").setText(fillText("（今日还可以购买%d次）", offer.left()));
        get<Label>("lapse").setText(std::string(offer.lapse));
        m_count.set({.min = 1, .max = most, .jump = Jump::WholeTens}, std::min(most, 1));
        showTotal();
    }

private:
    std::int64_t priceOf(int count) const {
        std::int64_t total = 0;
        for (int i = 0; i < count; ++i) total += m_sale->price(m_bought + i);
        return total;
    }

    void showTotal() { get<Label>("total").setText(str(priceOf(m_count.count()))); }

    void onConfirm() {
        auto count = m_count.chosen();
        if (refuse(!count, "输入的购买次数不合法")) return;
        m_sale->buy(*count, m_param);
        hide();
    }

    const AttemptSale* m_sale = nullptr;
    int m_bought = 0;
    std::int64_t m_param = 0;
    Stepper m_count{*this, [this] { showTotal(); }};
};

}  // namespace

void showBuyCombatWnd(EBuyType kind, const AttemptOffer& offer, std::int64_t param) {
    const AttemptSale* sale = saleOf(kind);
    if (!sale || sale->price(offer.bought) <= 0 || refuse(!offer.closed.empty(), offer.closed)) return;
    open<kxBuyCombatWnd>(*sale, offer, param);
}

void offerAttempts(EBuyType kind, const AttemptOffer& offer, std::int64_t param) {
    const AttemptSale* sale = saleOf(kind);
    if (!sale || (offer.closed.empty() && shortOfDiamonds(sale->price(offer.bought), Shortage::Go))) return;
    showBuyCombatWnd(kind, offer, param);
}

}  // namespace kx
