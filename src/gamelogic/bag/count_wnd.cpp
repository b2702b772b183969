/*
 * Implements the shared count pop-up and the windows built on it, for picking a count, selling,
 * opening boxes and merging pieces. Each window's refresh passes a stack and a ceiling to
 * showStack, which sets up the stepper. On confirmation the chosen count goes to the window's
 * onCount, which sends a request or calls back. In between, the stepper reports changes through
 * refreshNum, which the sale and the merge use to update a label.
 */
#include "gamelogic/bag/count_wnd.h"

#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/bag_lists.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/goods_cell.h"
#include "network/msg_bag.h"
#include "platform/ui/edit_box.h"

#include <climits>

namespace kx {

CountWnd::CountWnd(const std::string& title, const std::string& confirmTitle) {
    get<Label>("title").setText(title);
    auto& button = get<Button>("btnSure");
    button.setTitle(confirmTitle);
    button.onTap([this] { confirm(); });
}

void CountWnd::showStack(const Award& stack, std::int64_t most, int count) {
    m_stack = stack;
    showNamed(get<kxItem>("item"), get<Label>("lbName"), goodsView({stack.Type, stack.Id, 0}));
    get<Label>("lbOwned").setText(str(stack.Count));
    // The ceiling is limited while it still has 64 bits, so 5000000000 becomes INT_MAX instead of
    // wrapping. It is at least 1, because the clamp of count on the next line needs an upper bound
    // that is not below 1.
    int max = static_cast<int>(std::clamp<std::int64_t>(most, 1, INT_MAX));
    m_stepper.set({.max = max}, std::clamp(count, 1, max));
}

void CountWnd::confirm() {
    // The window closes even if the count is invalid; in that case onCount is not called. Hiding
    // first also means that a callback which opens another window finds this one closed.
    hide();
    if (auto count = m_stepper.chosen()) onCount(*count);
}

kxBagItemCountSelWnd::kxBagItemCountSelWnd() : CountWnd("选择数量", "确定") {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    get<Button>("btnBack").onTap([this] { hide(); });
}

void kxBagItemCountSelWnd::refresh(const Award& stack, const std::function<void(int)>& chosen, int count) {
    m_chosen = chosen;
    showStack(stack, stack.Count, count);
}

namespace {

// Sells some of one stack.
class kxBagItemSell : public CountWnd {
public:
    static constexpr WndDesc desc = named("wndBagItemSell");

    kxBagItemSell() : CountWnd("出售", "出售") {
        for (std::string_view group : {"unitPrice", "totalPrice"}) get(group).setVisible(true);
    }
    void refresh(const Award& stack) {
        // refreshNum multiplies by the price, so it is set before showStack touches the stepper.
        m_price = describe(stack.Type, stack.Id).sellPrice;
        get<Label>("lbPrice").setText(str(m_price));
        showStack(stack, stack.Count);
    }

private:
    // An invalid count shows a total of 0. The price is held in 64 bits, so a large count does not
    // overflow the product.
    void refreshNum() override { get<Label>("lbTotal").setText(str(m_price * m_stepper.chosen().value_or(0))); }
    void onCount(int count) override {
        send(GS_Bag_ItemSale_Req{.SaleList = {{static_cast<int>(m_stack.Type), m_stack.Id, count}}});
    }

    std::int64_t m_price = 0;
};

// Opens several random boxes at once.
class kxBagBoxOpen : public CountWnd {
public:
    static constexpr WndDesc desc = named("wndBagBoxOpen");

    kxBagBoxOpen() : CountWnd("开启宝箱", "开启") {
        get<EditBox>("count").setPlaceholder(str("可输入数量,最大", kMostBoxesAtOnce));
    }
    void refresh(const Award& stack) { showStack(stack, std::min<std::int64_t>(stack.Count, kMostBoxesAtOnce)); }

private:
    void onCount(int count) override { send(GS_Bag_RandBoxOpen_Req{.TemplateId = m_stack.Id, .Count = count}); }
};

// Merges pieces into as many boxes as they allow. Its count cannot be typed.
class kxComposeBox : public CountWnd {
public:
    static constexpr WndDesc desc = named("wndComposeBox");

    kxComposeBox() : CountWnd("碎片合成", "合成") {
        get("count").setVisible(false);
        for (std::string_view group : {"fixedCount", "pieces"}) get(group).setVisible(true);
    }
    void refresh(const Award& pieces, const Item& box) {
        showPieces(*this, box, pieces.Count);
        // The ceiling counts boxes, not pieces: 23 pieces at 5 a box allow 4, and 3 pieces stay
        // over. boxCost must not be zero here.
        showStack(pieces, pieces.Count / box.boxCost);
    }

private:
    void refreshNum() override { get<Label>("lbCount").setText(str(m_stepper.count())); }
    // The id is that of the pieces, while the count is the number of boxes.
    void onCount(int count) override { send(GS_Bag_ComposeBoxOpen_Req{.TemplateId = m_stack.Id, .Count = count}); }
};

}  // namespace

void showBagItemCountSelWnd(const Award& stack, std::function<void(int)> chosen) {
    open<kxBagItemCountSelWnd>(stack, chosen);
}
void showBagItemSellWnd(const Award& stack) { open<kxBagItemSell>(stack); }
void showBagBoxOpenWnd(const Award& stack) { open<kxBagBoxOpen>(stack); }
void showComposeBoxWnd(const Award& pieces) {
    if (const Item* box = composeBoxOf(pieces)) open<kxComposeBox>(pieces, *box);
}

}  // namespace kx
