/*
 * Shows the player's holdings in three tabs, with a panel for the selected entry at the side. Each
 * tab is a BagList that gets its entries from the list functions, keeps the selection and reports
 * it to the window through a callback. The window then shows the info panel for that kind of
 * entry. Changes to items or equipment reach the page through onData, while a tab or filter choice
 * goes through refresh, which also returns to the top of the grid.
 */
#include "gamecore/player/destinations.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/red_points.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/info_panels.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/shared/filter_row.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

namespace {

const CityEntry kEntry("bag", {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Bag); }});
// The equipment keys lead to the same opener as the plain one, so they too arrive at the items
// tab.
const Destination kBag({"bag", "equip_levelup", "equip_qualityup", "equip_cuilian", "equip_compose"}, showBagWnd);

// A cell of the bag's grid. For the pieces of a compose box it shows the progress towards one box.
class kxBagItem : public GoodsCell {
public:
    void refresh(const BagEntry& entry, bool selected, std::function<void()> tap) {
        const Award& stack = entry.goods;
        // A piece of equipment is drawn from the held piece itself, since the stack carries only
        // its template and a count of 1.
        GoodsView goods{.cell = entry.equip ? goodsView(entry.equip) : goodsView(stack), .selected = selected};
        if (stack.Type == EResourceType::Item) goods.dot = kItemHandler.hasHeadFrame(stack.Id);
        if (stack.Type == EResourceType::EquipFrag) {
            auto [can, worth] = kEquipFragHandler.equipFragCanCompose(stack.Id, stack.Count);
            if (can) goods.note = worth ? "推荐合成" : "可合成";
        }
        const Item* box = composeBoxOf(stack);
        if (box) {
            // The pieces panel shows the count against the cost, so the plain number would only
            // repeat it.
            goods.cell.number.clear();
            goods.cell.fragment = true;
            goods.dot = stack.Count >= box->boxCost;
            // Made the first time this cell shows box pieces and kept afterwards.
            if (!m_pieces) m_pieces = &emplace<Panel>("layout/bag/tb_pieces");
            showPieces(*m_pieces, *box, stack.Count);
        }
        // A cell is reused for other entries, so the panel must be hidden again when the new entry
        // is no box piece.
        if (m_pieces) m_pieces->setVisible(box != nullptr);
        GoodsCell::refresh(goods, std::move(tap));
    }

private:
    Panel* m_pieces = nullptr;
};

// The page of one tab: filters, a grid, the number of entries and an action button.
class BagList : public TabPage {
public:
    using Selected = std::function<void(const BagEntry*)>;  // null: the list is empty

    BagList(Node& layer, std::string_view layout, Selected selected)
        : m_page(layer.emplace<Panel>(layout)), m_onSelected(std::move(selected)) {}

    void refresh() override {
        // Data first, then the position: a data update alone calls onData and so leaves the scroll
        // position out of it.
        onData();
        m_grid.show(0);
    }

    // Calls the pure virtual list, so it must not run before the derived page is built. The
    // selection is settled before the grid is filled, because the cells compare themselves with
    // it.
    void onData() override {
        std::vector<BagEntry> entries = list();
        m_page.get<Label>("lbCount").setText(countText(entries.size()));

        // Only fragments stay selected, since they are composed one piece at a time.
        auto chosen = std::ranges::find_if(entries, [this](const BagEntry& entry) {
            return entry.goods.Type == EResourceType::EquipFrag && entry.isSame(m_selected);
        });
        // Anything other than a fragment that is still held falls back to the first entry.
        if (chosen == entries.end()) chosen = entries.begin();
        // Copied from the new list, so that the info panel gets the present count and not the one
        // from the earlier selection.
        m_selected = entries.empty() ? BagEntry{} : *chosen;
        m_grid.fill(entries, [this](kxBagItem& cell, const BagEntry& entry) {
            // The tap holds its own copy of the entry, because the local list is gone by the time
            // the player taps.
            cell.refresh(entry, entry.isSame(m_selected), [this, entry] { onBagItemSelected(entry); });
        });
        // The pointer leads to the page's own copy, whose content changes with the next selection
        // or update.
        m_onSelected(entries.empty() ? nullptr : &m_selected);
    }

protected:
    virtual std::vector<BagEntry> list() const = 0;
    virtual std::string countText(std::size_t entries) const { return str("当前拥有：", entries); }

    // Must stay declared before m_filter and m_grid, whose initialisers look up their controls in
    // it.
    Panel& m_page;
    FilterRow m_filter{m_page.getAll<Button>("subTab"), [this] { refresh(); }, ButtonEvent::End};

private:
    void onBagItemSelected(const BagEntry& entry) {
        m_selected = entry;
        // The mark is worked out while a cell is drawn, so both the old and the new cell need a
        // redraw.
        m_grid.redraw();
        // Passes m_selected rather than the parameter, which refers to the copy inside a tap that
        // the redraw may have replaced.
        m_onSelected(&m_selected);
    }

    Grid<kxBagItem> m_grid{m_page.get("list"), {.perLine = 6, .step = {128, 146}, .empty = &m_page.get("empty")}};
    Selected m_onSelected;
    BagEntry m_selected;
};

// Equipment and its fragments. The capacity is only shown; nothing enforces it.
struct kxBagList_equip : BagList {
    kxBagList_equip(Node& layer, Selected selected) : BagList(layer, "layout/bag/list_equip", std::move(selected)) {
        m_page.get<Button>("btnSmelt").on(ButtonEvent::End, [](Point) { kxLinkHelper::execLink("smelt_equip"); });
    }
    // The number of the filter button is cast to the enum, so the buttons in the layout must
    // follow its order: button 4 means Fragments.
    std::vector<BagEntry> list() const override { return bagEquipList(static_cast<EquipFilter>(m_filter.selected())); }
    // Counts the pieces held, whichever filter is active; fragments take no part in it.
    std::string countText(std::size_t) const override { return str("装备容量：", kEquipHandler.all().size(), "/200"); }
};

// Items and currencies.
struct kxBagList_item : BagList {
    kxBagList_item(Node& layer, Selected selected) : BagList(layer, "layout/bag/list_item", std::move(selected)) {
        m_page.get<Button>("btnSale").on(ButtonEvent::End, [](Point) { showBagItemFastSellWnd(); });
        dot(m_page.get("subTab2"), [] { return kItemHandler.hasBox(); });
        dot(m_page.get("subTab3"), [] { return kItemHandler.hasHeadFrameNotify(); });
    }
    // As with equipment, the order of the buttons must match ItemFilter, where 3 is Gems and 4 is
    // Currencies.
    std::vector<BagEntry> list() const override { return bagItemList(static_cast<ItemFilter>(m_filter.selected())); }
};

// Props, which may expire.
struct kxBagList_other : BagList {
    kxBagList_other(Node& layer, Selected selected) : BagList(layer, "layout/bag/list_other", std::move(selected)) {
        m_page.get<Button>("btnSale").on(ButtonEvent::End, [](Point) { showBagItemFastSellWnd(); });
    }
    std::vector<BagEntry> list() const override { return bagPropsList(); }
};

// Lists everything that the player holds except heroes, beside a panel that describes the selected entry.
class kxBagWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bag/bag",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,
                                  .name = "wndBag"};

    kxBagWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
        // The tab strip builds its first page at once, so the items, which every opening shows, come first.
        initTab({{.key = "tabItem", .page = page<kxBagList_item>(), .dot = [] { return kItemHandler.hasRedPoint(); }},
                 {.key = "tabEquip", .page = page<kxBagList_equip>()},
                 {.key = "tabOther", .page = page<kxBagList_other>()}});
        for (GameEvent event : {Event_Update_Item, Event_Update_Equip})
            registerEvent(*this, event, [this] {
                // A hidden window skips the work, since the next refresh selects the items tab
                // anyway.
                if (isShow()) onData();
            });
    }

    void refresh() { selectTab("tabItem"); }

private:
    // Returns a factory, so that a page is built only when the tab strip asks for it. The page
    // reports back through the captured window, which must therefore outlive it.
    template<class List> decltype(Tab::page) page() {
        return [this](Node& layer, Button&) {
            return std::make_unique<List>(layer, [this](const BagEntry* entry) { onBagItemSelected(entry); });
        };
    }

    void onShow() override {
        if (kPropsHandler.bhaveExpireTmProps()) showBagItemExpireTmWnd();
    }

    // Hides each panel made so far and then shows the one that fits, so two never overlap. A null
    // entry means an empty list and leaves only the notice.
    void onBagItemSelected(const BagEntry* entry) {
        for (auto& [create, info] : m_infos) info->setVisible(false);
        get("noItem").setVisible(!entry);
        if (!entry) return;
        // The function that makes a panel doubles as its key in m_infos. Equipment is recognised
        // by its held piece, fragments by their type, and the rest share one panel.
        Create create = entry->equip                                    ? createBagEquipInfoPanel
                        : entry->goods.Type == EResourceType::EquipFrag ? createBagFragInfoPanel
                                                                        : createBagOtherInfoPanel;
        // The lookup inserts an empty reference on first use, which the next check then fills.
        Ref<BagInfoPanel>& info = m_infos[create];
        if (!info) {
            info = create();
            get("info").add(info);
        }
        info->setVisible(true);
        info->refresh(*entry);
    }

    using Create = Ref<BagInfoPanel> (*)();
    std::map<Create, Ref<BagInfoPanel>> m_infos;  // each is made when it is first needed
};

}  // namespace

void showBagWnd() { open<kxBagWnd>(); }

}  // namespace kx
