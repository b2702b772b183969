/*
 * Sells currencies for diamonds, singly in kxGoldenTouchWnd and by number in kxItemBatchWnd, which
 * also sells the goods of a timed shop. Both read limits and prices from the tables whenever they
 * refresh, test them again on confirmation and then send a request. The single window marks its
 * request as its own, so that the answer comes back to it as an animation in place of the common
 * pop-up. The batch window takes its count from the stepper, whose maximum refresh() works out.
 */
#include "gamelogic/shared/exchange.h"

#include "gamebase/fill_text.h"
#include "gamecore/audio.h"
#include "gamecore/error_code.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/standing.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "network/answer.h"
#include "network/msg_operate.h"
#include "network/msg_shared.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

// The exchange window shows the result of its own request. Any other answer gets the common award pop-up.
void showExchanged(const Answer& answer) {
    auto* wnd = shown<kxGoldenTouchWnd>();
    // Falls back to the common display also when the window was closed before its answer came.
    if (!answer.wished() || !wnd) return applyDelta(answer);
    applyDelta(quiet)(answer);
    wnd->violentShow(answer.get<std::vector<Award>>("AwardList"), answer.get<int>("Strike"));
}

// The list of exchanges is replaced first, so that whatever follows sees the new counts.
ANSWER(GS_Exchange_Money_Ack, replace<ExchangeList>, showExchanged)

const Destination kGold({"exchangeGold"}, [] { showGoldenTouch(EMoneyType::Gold); });
const Destination kStamina({"exchangeTili"}, [] { showGoldenTouch(EMoneyType::Tili); });
const Destination kDrills({"exchangeEquipHole"}, [] { showItemBatchWnd(EBatchType::E_EquipHole, 1); });

constexpr std::string_view kUsedUp = "今日兑换次数已用完";
constexpr int kMostAtOnce = 1'000'000;
constexpr int kLargestStrike = 10;  // limits the scale of the critical caption

// Such as tokens of an event that has ended meanwhile.
bool refusesUseless(const Award& bought) {
    return refuse(!ownStanding().canUse(bought), errorText(EErrorCode::NotOnSale));
}

std::string limitText(VipTable::Exchanges exchanges) {
    // Shows what is left, not what was used: 3 of 10 exchanges made gives 7/10.
    return fillText("今日兑换限制 %d/%d", exchanges.max - exchanges.count, exchanges.max);
}

}  // namespace

// ---- One at a time ----

kxGoldenTouchWnd::kxGoldenTouchWnd() {
    // Lets the fade in violentShow() reach the children of the result.
    m_result.setCascade(true);
    m_use.onTap([this] { onUse(); });
    registerEvent(*this, Event_Exchange_Money_Ack, [this] { setOptType(); });
}

void kxGoldenTouchWnd::refresh(EMoneyType type) {
    m_type = type;
    setOptType();
    m_result.setVisible(false);
}

// Recomputes everything that depends on the number of exchanges made, so it runs both on opening
// and after each exchange.
void kxGoldenTouchWnd::setOptType() {
    auto exchanges = kxVipTable.getExchangeMax(m_type);
    // The price depends on how many were made today; after 3 exchanges, the cost of the 4th is
    // shown.
    int cost = kxMoneyExchangeTable.getCostByIdAndCount(m_type, exchanges.count + 1);
    m_stamina.setText(
        m_type == EMoneyType::Tili ? fillText("每五分钟增加一点体力,最大可存储%d", kxVipTable.getTiliMax()) : "");
    m_limit.setText(limitText(exchanges));
    m_desc.setText(kxMoneyTable.getRecord(m_type)->desc);
    m_currency.refreshAward({EResourceType::Money, static_cast<int>(m_type), 0}, {.name = false, .number = false});
    m_cost.setText(str(cost));
    setEnough(m_cost, kMoneyHandler.count(EMoneyType::Diamond) >= cost);
    m_gain.setText(str(kxMoneyExchangeTable.getCount(m_type)));
    m_use.setTitle(cost == 0 ? "免费" : "兑换");
    m_use.setDear(cost > 0);
}

void kxGoldenTouchWnd::onUse() {
    auto [count, max] = kxVipTable.getExchangeMax(m_type);
    // The tests run in this order and the first that refuses ends the tap, so the player gets one
    // reason at a time.
    if (refusesUseless({EResourceType::Money, static_cast<int>(m_type), 1}) || refuse(max <= count, kUsedUp) ||
        shortOfDiamonds(kxMoneyExchangeTable.getCostByIdAndCount(m_type, count + 1)))
        return;
    // Wish::Window is what answer.wished() recognises in showExchanged().
    send(GS_Exchange_Money_Req{.MoneyType = m_type, .Count = 1}, Wish::Window);
}

void kxGoldenTouchWnd::violentShow(const std::vector<Award>& awards, int strike) {
    m_strike.setVisible(false);
    if (awards.empty()) return;
    // Only the last award of the list is displayed.
    m_award.refreshAward(awards.back());
    // The animation ends 60 higher and transparent, and a quick second exchange may interrupt it
    // anywhere, so place and opacity are restored before each run.
    m_result.setPosition(m_resultPlace);
    m_result.setOpacity(255);
    play(m_result, steps()
                       .show()
                       .call([] { g_Audio.playSound(AudioDefine::UI_AWARD); })
                       .wait(0.9)
                       .together({steps().fadeOut(1.5), steps().moveBy({0, 60}, 1.5)})
                       .hide());
    if (strike <= 1) return;
    // Must stay in descending order, as the first threshold reached decides: a strike of 7 passes
    // 10, 9 and 8 and takes blue at 6. The entry for 0 guarantees a match.
    static constexpr std::pair<int, std::string_view> colors[] = {
        {10, "red"}, {9, "gold"}, {8, "purple"}, {6, "blue"}, {0, "green"}};
    TextStyle style = m_strike.style();
    style.color =
        *layoutColor(std::ranges::find_if(colors, [strike](auto& row) { return strike >= row.first; })->second);
    m_strike.setStyle(style);
    m_strike.setText(str("暴击x", strike));
    // Starts large and shrinks to normal size. A strike of 15 is written as x15 but starts at
    // scale 10.
    play(m_strike, steps().wait(0.2).scaleTo(std::min(strike, kLargestStrike), 0).show().scaleTo(1, 0.2));
}

// ---- Several at once ----

static EMoneyType moneyOf(EBatchType type) {
    switch (type) {
        case EBatchType::E_BarGeneral: return EMoneyType::BarGeneral;
        case EBatchType::E_BarSoldier: return EMoneyType::BarSoldier;
        case EBatchType::E_HeroHall: return EMoneyType::HeroHall;
        case EBatchType::E_LimitTimeHero: return EMoneyType::LimitTimeHero;
        case EBatchType::E_EquipHole: return EMoneyType::EquipHole;
        case EBatchType::E_Turntable: return EMoneyType::Turntable;
        case EBatchType::E_Visit: return EMoneyType::Visit;
        case EBatchType::E_GradeRaceScore: return EMoneyType::GradeRaceScore;
        // The timed shop sells goods and has no currency of its own, so it gets the zero value.
        case EBatchType::E_TimeShop: return {};
    }
    return {};
}

kxItemBatchWnd::kxItemBatchWnd() {
    get<Button>("btnSure").onTap([this] { onConfirm(); });
}

// Serves two kinds of purchase, told apart by buysGood(): a shop good, paid by its own price, or a
// currency with a daily number of exchanges. `good` and `eventId` matter to the first kind.
void kxItemBatchWnd::refresh(EBatchType type, std::optional<int> count, const LimitTimeGood& good,
                             const std::string& eventId) {
    m_money = moneyOf(type);
    m_good = good;
    m_eventId = eventId;
    Award award = good.AwardDetail;
    int most = 0;
    if (buysGood()) {
        // A good without a price cannot be bought.
        std::int64_t within = good.SalePrice > 0 ? kMoneyHandler.count(EMoneyType::Diamond) / good.SalePrice : 0;
        // With 1000 diamonds and a price of 300, 3 are affordable; if 4 of 5 allowed are already
        // bought, 1 remains. A LimitNum of 0 means no limit.
        if (good.LimitNum) within = std::min(within, std::int64_t(good.LimitNum) - good.Count);
        // Clamped while still 64 bits wide, so that a large fortune cannot overflow the int, and a
        // limit already exceeded gives 0.
        most = static_cast<int>(std::clamp<std::int64_t>(within, 0, kMostAtOnce));
    } else {
        // For a currency, the item shows how much the player holds, not how much he is about to
        // buy.
        award = {EResourceType::Money, static_cast<int>(m_money), kMoneyHandler.count(m_money)};
        auto exchanges = kxVipTable.getExchangeMax(m_money);
        most = exchanges.max - exchanges.count;
    }
    m_item.refreshAward(award, {.name = false});
    m_name.setText(describe(award.Type, award.Id).name);
    // A requested count is cut to the maximum; without one the stepper starts at 1.
    m_stepper.set({.max = most, .jump = Jump::Tens}, count ? std::min(*count, most) : 1);
}

std::int64_t kxItemBatchWnd::cost() const {
    int count = m_stepper.count();
    // Widened before multiplying, so that price times count cannot overflow an int. Exchanges take
    // their total from the table.
    return buysGood() ? std::int64_t(m_good.SalePrice) * count
                      : kxMoneyExchangeTable.getMoneyTypeCostByCount(m_money, count);
}

void kxItemBatchWnd::refreshNum() {
    int count = m_stepper.count(), most = m_stepper.spec().max;
    m_limit.setText(buysGood() ? "" : limitText(kxVipTable.getExchangeMax(m_money)));
    m_cost.setText(str(cost()));
    setEnough(m_cost, kMoneyHandler.count(EMoneyType::Diamond) >= cost());
    arrange(get("price"));
    // Capped at 99 percent, so even the full count does not fill the bar entirely; the text beside
    // it shows the exact numbers.
    m_bar.setPercent(percentOf(count, most, 99));
    m_progress.setText(str(count, "/", most));
}

void kxItemBatchWnd::onConfirm() {
    int count = m_stepper.count();
    std::string name = m_name.text();
    if (refusesUseless(buysGood() ? m_good.AwardDetail : Award{EResourceType::Money, static_cast<int>(m_money), 1}))
        return;
    if (buysGood()) {
        if (refuse(m_good.SalePrice <= 0, "此商品暂时无法购买")) return;
        // The lambda copies the count, so the number sent is the one named in the question,
        // whatever the stepper shows by then.
        ask(*this, fillText("是否消耗%d钻石，购买%d个%s?", cost(), count, name), [=, this] {
            send(GS_Operate_LimitTimeShop_Req{.UUID = m_eventId, .Index = m_good.Index, .Count = count});
        });
        return;
    }
    // For exchanges the daily limit is already part of the stepper's maximum, so a count of 0 is
    // reported as the limit being used up.
    if (shortOfDiamonds(cost()) || refuse(count <= 0, kUsedUp)) return;
    ask(*this, fillText("是否消耗%d钻石，购买%d%s?", cost(), count, name), [=, this] {
        send(GS_Exchange_Money_Req{.MoneyType = m_money, .Count = count});
        hide();
    });
}

}  // namespace kx
