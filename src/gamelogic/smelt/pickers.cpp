// The pop-ups that pick one piece of equipment or one gem, and close on the tap.
#include "gamelogic/smelt/pickers.h"

#include "gamecore/player/heroes.h"
#include "gamecore/player/smelt.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/goods_cell.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"

namespace kx {

namespace {

// The base of the pickers: a title, a grid, and a text for an empty list.
class PickerWnd : public kxBaseWnd {
protected:
    // Stands in the base because a class cannot initialise its constexpr member with a function of
    // its own while it is still incomplete.
    static constexpr WndDesc named(std::string_view name) {
        return {.layout = "layout/smelt/picker",
                .kind = EWinType::Pop_OnlyDark,
                .entrance = Entrance::PopIn,
                .onNewData = OnNewData::Close,
                .name = name};
    }

    PickerWnd(const std::string& title, const std::string& empty) {
        get<Label>("title").setText(title);
        get<Label>("emptyText").setText(empty);
    }

    void offer(const std::vector<kxEquipHandler::Held>& pieces, const EquipPicked& picked) {
        // The tap comes long after refresh has returned, so the callback and the piece are
        // captured by value and not by reference.
        m_grid.fill(pieces, [this, picked](GoodsCell& cell, const kxEquipHandler::Held& piece) {
            cell.refresh(
                {.cell = goodsView(piece), .note = kEquipHandler.isEquipOnHero(piece->EquipId) ? "已穿戴" : ""},
                [this, picked, piece] {
                    hide();
                    picked(piece);
                });
        });
    }

    Grid<GoodsCell> m_grid{get("list"), {.perLine = 6, .step = {140, 150}, .empty = &get("empty")}};
};

// Offers every piece of the bag for dismantling.
struct kxDecomposeEquipSel : PickerWnd {
    static constexpr WndDesc desc = named("wndDecomposeEquipSel");
    kxDecomposeEquipSel() : PickerWnd("选择装备", "没有可拆解的装备") {}
    void refresh(const EquipPicked& picked) {
        offer(bagByStrength([](auto&) { return true; }), picked);
    }
};

// Offers purple and better pieces, in the bag or worn.
struct kxEquipInheritSel : PickerWnd {
    static constexpr WndDesc desc = named("wndEquipInheritSel");
    kxEquipInheritSel() : PickerWnd("选择装备", "暂无装备可传承") {}

    // Gathers pieces from two sources, the handler's own and those in the heroes' equipment lists,
    // and puts both through the same test. A piece whose id is in hiddenIds is left out wherever
    // it is found.
    void refresh(const std::vector<std::string>& hiddenIds, const EquipPicked& picked) {
        auto offered = [&](const HeldEquip& piece) {
            return piece.Quality >= static_cast<int>(EQuality::Purple) && !std::ranges::count(hiddenIds, piece.EquipId);
        };
        std::vector<kxEquipHandler::Held> pieces = kEquipHandler.select(offered);
        for (const auto& hero : kHeroHandler.all())
            for (const WornEquip& worn : hero->EquipList)
                if (worn.Equip && offered(*worn.Equip)) pieces.push_back(worn.Equip);
        // Sorted only after the merge, so that worn and unworn pieces form one ranking.
        offer(strongestFirst(std::move(pieces)), picked);
    }
};

// Offers the gems that are not chosen yet. After the first choice, gems of other levels are disabled.
struct kxDecomposeGemSel : PickerWnd {
    static constexpr WndDesc desc = named("wndDecomposeGemSel");
    kxDecomposeGemSel() : PickerWnd("选择宝石", "没有可合成的宝石") {}

    // Takes its own copy of the chosen gems, because the null entries for free places are removed
    // from it and the caller's places must stay as they are.
    void refresh(std::vector<kxItemHandler::Held> chosen, const GemPicked& picked) {
        std::erase(chosen, nullptr);
        // One stack can fill several places, so each place taken counts as one unit: a stack of 3
        // that is chosen twice has 1 left. The null entries must be gone by now, as every entry is
        // dereferenced.
        auto left = [chosen](const HeldCount& gem) {
            return gem.Count - std::ranges::count_if(chosen, [&](const auto& other) { return other->Id == gem.Id; });
        };
        auto level = [](const auto& gem) { return kxItemTable.getRecord(gem->Id)->subType; };
        auto gems = kItemHandler.getComposeGems();
        // A gem whose units are all chosen disappears from the list instead of being shown with 0.
        std::erase_if(gems, [&](const auto& gem) { return left(*gem) <= 0; });
        // Copies chosen and both lambdas into the drawing function, which may then be called after
        // refresh has returned.
        m_grid.fill(gems, [=, this](GoodsCell& cell, const kxItemHandler::Held& gem) {
            // One chosen gem is enough to tell the level, since the others had to match it when
            // they were picked. The test for an empty list comes first because front() needs an
            // element.
            bool otherLevel = !chosen.empty() && level(chosen.front()) != level(gem);
            cell.refresh({.cell = goodsView({EResourceType::Item, gem->Id, left(*gem)}), .disabled = otherLevel},
                         [this, picked, gem] {
                             hide();
                             picked(gem);
                         });
        });
    }
};

}  // namespace

// Orders by FV, highest first. The sort is stable, so equal pieces keep the order they came in:
// 50, 80, 50 becomes 80, then the first 50, then the second.
std::vector<kxEquipHandler::Held> strongestFirst(std::vector<kxEquipHandler::Held> pieces) {
    std::ranges::stable_sort(pieces, std::greater(), [](const auto& piece) { return piece->FV; });
    return pieces;
}

// Only pieces that pass the given test are sorted. The melting grid passes its filter here, the
// dismantling picker a test that accepts everything.
std::vector<kxEquipHandler::Held> bagByStrength(const std::function<bool(const HeldEquip&)>& offered) {
    return strongestFirst(kEquipHandler.select(offered));
}

void showDecomposeEquipSelWnd(EquipPicked picked) { open<kxDecomposeEquipSel>(picked); }
void showEquipInheritSelWnd(const std::vector<std::string>& hiddenIds, EquipPicked picked) {
    open<kxEquipInheritSel>(hiddenIds, picked);
}
void showDecomposeGemSelWnd(const std::vector<kxItemHandler::Held>& chosen, GemPicked picked) {
    open<kxDecomposeGemSel>(chosen, picked);
}

}  // namespace kx
