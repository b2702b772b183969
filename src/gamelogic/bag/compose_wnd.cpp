/*
 * Shows one item's recipe and the chain of recipes that led to it, kept in m_chain as pointers to
 * table rows. Opening the window and tapping a step both go through refresh, which changes the
 * chain, redraws the steps and lets refreshDetail draw the last item with its ingredients. The
 * compose button sends a request for that last item, the item event redraws the held counts, and
 * the acknowledgement plays the success animation. Hiding the window empties the chain.
 */
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_bag.h"

namespace kx {

namespace {

// A step of the chain of recipes.
struct kxComposeItem : Panel {
    kxComposeItem() : Panel("layout/bag/tb_composeItem") {}
    kxItem& item = get<kxItem>("step");
};

// Shows the recipe of an item. Following an ingredient to its own recipe adds a step to the chain at the left.
class kxComposeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/bag/compose",
                                  .kind = EWinType::Pop_Has_MoneyPanel_HeadPanel,
                                  .entrance = Entrance::PopIn,
                                  .fillFirst = true,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndCompose"};

    kxComposeWnd() {
        closeOutside();
        get<Button>("btnCompose").onTap([this] { onCompose(); });
        registerEvent(*this, Event_Update_Item, [this] {
            if (isShow()) refreshDetail();
        });
        registerEvent(*this, Event_Bag_ItemCompose_Ack, [this] {
            if (!isShow()) return;
            auto& success = get<kxUIAnimation>("success");
            success.setVisible(true);
            success.setAnimation("animation", false);
        });
    }

    // If the item is in the chain already, the steps after it are dropped.
    void refresh(const Item* item) {
        // Rows are compared by address. For a chain A, B, C, refresh(B) erases B and C and then
        // appends B, leaving A, B. An item that is not in the chain gives end(), so nothing is
        // erased and it is simply appended.
        m_chain.erase(std::ranges::find(m_chain, item), m_chain.end());
        m_chain.push_back(item);
        m_steps.fill(m_chain, [this](kxComposeItem& cell, const Item* step) {
            cell.item.refreshAward({EResourceType::Item, step->id, 1}, {.name = false, .number = false});
            // The pointer is captured by value, because the call to refresh changes m_chain and
            // fills the cells again.
            cell.item.onTap([this, step] { refresh(step); });
            cell.get("select").setVisible(step == m_chain.back());
            cell.get("arrow").setVisible(step != m_chain.back());
        });
        m_steps.show(static_cast<int>(m_chain.size()) - 1);
        refreshDetail();
    }

private:
    std::vector<Award> ingredients() const {
        std::vector<Award> all;
        for (auto [id, count] : m_chain.back()->itemCompose) all.push_back({EResourceType::Item, id, count});
        return all;
    }

    void refreshDetail() {
        // Everything below, including ingredients(), reads m_chain.back(), which is undefined on
        // an empty vector.
        if (m_chain.empty()) return;
        get<kxItem>("target").refresh(goodsView({EResourceType::Item, m_chain.back()->id, 0}));
        std::vector<Award> needs = ingredients();
        std::size_t i = 0;
        // Slots stay in place from one recipe to the next, so those beyond the last ingredient are
        // reset to an empty frame without touch or text. Otherwise they would keep what a longer
        // recipe left there.
        for (Node* slot : getAll("slot")) {
            auto& cell = kx::get<kxItem>(*slot, "ingredient");
            auto& count = kx::get<Label>(*slot, "held");
            if (i < needs.size()) {
                std::int64_t held = kItemHandler.count(needs[i].Id);
                cell.refresh(goodsView({EResourceType::Item, needs[i].Id, 0}));
                cell.setShowGetWay(needs[i], this);
                // Holding 3 where 5 are needed gives "3/5", and the next line marks it as not
                // enough.
                count.setText(str(held, '/', needs[i].Count));
                setEnough(count, held >= needs[i].Count);
            } else {
                cell.refresh({.frame = "frames/slot_empty"});
                cell.setItemTouch(ItemTouch::None);
                count.setText("");
            }
            ++i;
        }
    }

    void onCompose() {
        // The ingredients are gathered anew at each tap, so the check uses the recipe shown now.
        // Each request composes one item.
        if (!refuse(!canPay(ingredients()), "材料不足"))
            send(GS_Bag_ItemCompose_Req{.TemplateId = m_chain.back()->id, .Count = 1});
    }

    void onHide() override { m_chain.clear(); }

    std::vector<const Item*> m_chain;  // from the item first opened to the one shown
    Grid<kxComposeItem> m_steps{get("steps")};
};

}  // namespace

void showComposeWnd(int itemId, int count) {
    const Item* item = kxItemTable.getRecord(itemId);
    if (item && !item->itemCompose.empty()) return void(open<kxComposeWnd>(item));
    // An item without a recipe must not leave an older recipe standing behind its sources. An
    // unknown id also closes the window, and then nothing else opens.
    hide<kxComposeWnd>();
    if (item) showGetWayWnd(EResourceType::Item, itemId, nullptr, count);
}

}  // namespace kx
