/*
 * Offers the player's hero fragments by rarity and gathers a choice of stacks with counts. A tap
 * on a stack goes to onStack(), which takes it out, adds it or asks for a count first;
 * onRefreshSelHero() then redraws the ticks and the row of chosen stacks. The choice is kept apart
 * from the grid, so it survives a change of the rarity filter. The caller gets it through its
 * callback when the confirm button is pressed.
 */
#include "gamecore/player/smelt.h"
#include "gamelogic/bag/count_wnd.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/filter_row.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/smelt/openers.h"

namespace kx {

namespace {

// The count selector for hero fragments starts from the count that was chosen last.
struct kxDecomposeHeroCountSelWnd : kxBagItemCountSelWnd {
    static constexpr WndDesc desc = named("wndDecomposeHeroCountSel", kLayout);
    void refresh(const Award& stack, const std::function<void(int)>& chosen) {
        kxBagItemCountSelWnd::refresh(stack, chosen, m_stepper.count());
    }
};

Award fragments(const HeldCount& stack) { return {EResourceType::HeroFrag, stack.Id, stack.Count}; }

// Chooses up to five stacks of hero fragments, each with a count. Closing it forgets the choice.
class kxDecomposeHeroSel : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/hero_decompose_mat",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndDecomposeHeroSel"};

    kxDecomposeHeroSel() {
        get<Button>("btnSure").onTap([this] {
            hide();
            m_picked(m_chosen);
        });
    }

    void refresh(const std::vector<HeldCount>& chosen, const FragmentsPicked& picked) {
        // Set before the grid is filled, because the cells read their ticks from it.
        m_chosen = chosen;
        m_picked = picked;
        fillGrid();
        onRefreshSelHero();
    }

private:
    void fillGrid() {
        // The filter counts its buttons from 0 and the rarities start at 1, so the first button
        // stands for rarity 1.
        int rarity = m_rarity.selected() + 1;
        m_grid.fill(heroFragmentsOf(std::array{rarity}), [this](GoodsCell& cell, const HeldCount& stack) {
            // The yield is that of the whole stack held. The tick compares ids alone, since the
            // chosen count may be smaller than the held one.
            GoodsView goods{.cell = goodsView(fragments(stack)),
                            .yield = str("玉魂x", soulOfFragments(stack)),
                            .ticked = std::ranges::count(m_chosen, stack.Id, &HeldCount::Id) > 0};
            goods.cell.rarity = 0;  // the filter names it
            cell.refresh(goods, [this, stack] { onStack(stack); });
        });
    }

    void onStack(const HeldCount& stack) {
        // Comes before the limit, so that a stack can still be taken out when all places are full.
        if (std::erase_if(m_chosen, [&](const HeldCount& chosen) { return chosen.Id == stack.Id; }))
            return onRefreshSelHero();
        if (refuse(m_chosen.size() >= MAX_MAT_NUM_HERO, "位置已满")) return;
        // Captures the id by value, because the count window calls this after onStack() has
        // returned. Choosing 12 of 30 fragments adds {id, 12}.
        std::function<void(int)> add = [this, id = stack.Id](int count) {
            m_chosen.push_back({id, count});
            onRefreshSelHero();
        };
        // A single fragment leaves no count to choose, so it is added without the count window.
        if (stack.Count > 1) open<kxDecomposeHeroCountSelWnd>(fragments(stack), add);
        else add(1);
    }

    void onRefreshSelHero() {
        m_grid.redraw();
        for (std::size_t i = 0; kxItem * cell : getAll<kxItem>("chosen")) {
            // Cells past the end of the choice are refreshed too, with an empty frame, which wipes
            // a stack that was just taken out.
            CellView content =
                i < m_chosen.size() ? goodsView(fragments(m_chosen[i])) : CellView{.frame = "frames/slot_empty"};
            content.name = {};
            cell->refresh(content);
            ++i;
        }
    }

    FilterRow m_rarity{getAll<Button>("rarity"), [this] { fillGrid(); }};
    Grid<GoodsCell> m_grid{get("list"), {.perLine = 6, .step = {140, 170}, .empty = &get("empty")}};
    std::vector<HeldCount> m_chosen;
    FragmentsPicked m_picked;
};

}  // namespace

void showDecomposeHeroSelWnd(const std::vector<HeldCount>& chosen, FragmentsPicked picked) {
    open<kxDecomposeHeroSel>(chosen, picked);
}

}  // namespace kx
