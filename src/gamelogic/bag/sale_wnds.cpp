// Selling many stacks with one request: those that the player ticks, and the props that have expired.
#include "gamecore/player/server_time.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/bag/bag_lists.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/filter_row.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_bag.h"

namespace kx {

namespace {

// The base of both windows: stacks filtered by quality, the gold that the sale would bring, and the sell button.
class SaleWnd : public kxBaseWnd {
public:
    // Gathers what the subclass offers, keeps what the quality filter lets through, and redraws
    // the list. The total comes last, because forSale() may depend on the list just built.
    virtual void refresh() {
        m_stacks.clear();
        // The descending key puts the best quality first. Stacks of equal quality keep the order
        // in which they were offered, since a multimap inserts equal keys after those already
        // there.
        std::multimap<int, Award, std::greater<>> byQuality;
        for (const Award& stack : offered())
            if (auto row = g_DataConfig.getResourceRecord(stack.Type, stack.Id))
                if (passes(row->quality)) byQuality.emplace(row->quality, stack);
        for (const auto& [quality, stack] : byQuality) m_stacks.push_back(stack);
        m_grid.fill(m_stacks, [this](GoodsCell& cell, const Award& stack) { drawStack(cell, stack); });
        setTotalPrice();
    }

protected:
    static constexpr WndDesc named(std::string_view name) {
        return {.layout = "layout/bag/sale_select",
                .kind = EWinType::Pop_OnlyDark,
                .entrance = Entrance::PopIn,
                .fillFirst = true,
                .name = name};
    }

    explicit SaleWnd(const std::string& title) {
        get<Label>("title").setText(title);
        get<Button>("btnSell").onTap([this] { onFastSell(); });
        // refresh is virtual, so a change of items also drops the ticks in the window that has
        // them. The counts behind those ticks may be out of date by then.
        registerEvent(*this, Event_Update_Item, [this] {
            if (isShow()) refresh();
        });
    }

    // offered() gives the candidates before filtering, and forSale() what the button would sell.
    // Price and request both use forSale(), so the gold shown belongs to the stacks sent.
    virtual std::vector<Award> offered() const = 0;
    virtual std::vector<Award> forSale() const = 0;
    virtual void drawStack(GoodsCell&, const Award&) = 0;
    virtual void onFastSell() = 0;

    void setTotalPrice() {
        std::int64_t total = 0;
        // Stacks are sold whole: 3 pieces at 20 and 2 at 50 give 160.
        for (const Award& stack : forSale()) total += describe(stack.Type, stack.Id).sellPrice * stack.Count;
        get<Label>("lbTotal").setText(str(total));
    }

    GS_Bag_ItemSale_Req sale() const {
        GS_Bag_ItemSale_Req request;
        for (const Award& stack : forSale())
            request.SaleList.push_back({static_cast<int>(stack.Type), stack.Id, stack.Count});
        return request;
    }

    std::vector<Award> m_stacks;  // those listed
    Grid<GoodsCell> m_grid{get("list"), {.perLine = 7, .step = {134, 146}, .empty = &get("empty")}};

private:
    // The first filter shows all; the others follow the qualities from green on.
    bool passes(int quality) const { return m_filter.selected() == 0 || quality == m_filter.selected() + 1; }

    // The callback reaches the subclass's refresh. Filter 1 lists quality 2, filter 2 lists
    // quality 3, and so on.
    FilterRow m_filter{getAll<Button>("quality"), [this] { refresh(); }};
};

// Sells the stacks that the player ticks, after a confirmation.
class kxBagItemFastSell : public SaleWnd {
public:
    static constexpr WndDesc desc = named("wndBagItemFastSell");
    kxBagItemFastSell() : SaleWnd("一键出售") {}

    void refresh() override {
        // Ticks are cleared before the list is drawn, as both drawStack and the total read them.
        // Since a change of filter comes through here too, a stack that the filter hides cannot
        // remain ticked and be sold unseen.
        fastSellItemList.clear();
        SaleWnd::refresh();
    }

private:
    std::vector<Award> offered() const override {
        std::vector<Award> stacks;
        // Items and props are offered if they have a price; equipment is not listed here.
        for (const auto& list : {bagItemList(ItemFilter::All), bagPropsList()})
            for (const BagEntry& entry : list)
                if (describe(entry.goods.Type, entry.goods.Id).sellPrice > 0) stacks.push_back(entry.goods);
        return stacks;
    }

    std::vector<Award> forSale() const override { return fastSellItemList; }

    void drawStack(GoodsCell& cell, const Award& stack) override {
        // Type and id identify a stack, and the count plays no part. The stack is captured by
        // value because the tap handler outlives this call.
        auto isThisStack = [stack](const Award& other) { return other.Type == stack.Type && other.Id == stack.Id; };
        bool ticked = std::ranges::any_of(fastSellItemList, isThisStack);
        cell.refresh({.cell = goodsView(stack), .ticked = ticked}, [=, this] {
            // erase_if returns how many it removed. Zero means that the stack was not ticked, so
            // it is added; otherwise the tap has just unticked it.
            if (!std::erase_if(fastSellItemList, isThisStack)) fastSellItemList.push_back(stack);
            // Only the cells are redrawn, because refresh() would clear the ticks.
            m_grid.redraw();
            setTotalPrice();
        });
    }

    void onFastSell() override {
        // The request is built before the question is asked and kept in the callback, so the
        // player confirms exactly the stacks ticked at that moment, even if the ticks change
        // meanwhile.
        if (!refuse(forSale().empty(), "请选择至少一个物品"))
            ask(*this, "是否一键出售选中物品", [request = sale()] { send(request); });
    }

    std::vector<Award> fastSellItemList;  // the ticked stacks
};

// Sells all expired props that the filter shows. The bag opens it whenever there are any.
class kxBagItemExpireTmSell : public SaleWnd {
public:
    static constexpr WndDesc desc = named("wndBagItemExpiretmSell");
    kxBagItemExpireTmSell() : SaleWnd("过期道具") {}

private:
    std::vector<Award> offered() const override {
        std::vector<Award> stacks;
        // Props without an expiry carry 0, which lies before any server time and would pass as
        // expired without the first test.
        for (const BagEntry& entry : bagPropsList())
            if (entry.expires != 0 && entry.expires < kTimeHandler.getServerTime()) stacks.push_back(entry.goods);
        return stacks;
    }
    // m_stacks has been through the filter, so stacks of a quality that is not shown are neither
    // priced nor sold.
    std::vector<Award> forSale() const override { return m_stacks; }
    void drawStack(GoodsCell& cell, const Award& stack) override { cell.refresh({.cell = goodsView(stack)}); }
    // Unlike the sale of ticked stacks, this one goes out without a confirmation.
    void onFastSell() override { send(sale()); }
};

}  // namespace

void showBagItemFastSellWnd() { open<kxBagItemFastSell>(); }
void showBagItemExpireTmWnd() { open<kxBagItemExpireTmSell>(); }

}  // namespace kx
