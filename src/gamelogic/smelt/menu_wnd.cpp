/*
 * Provides the ways into the smithy: a menu, four named destinations that lead to the menu or
 * straight to a window, and a tip on the building when the bag fills up. The menu's buttons test
 * the lock before they open anything, whereas the destinations leave that to the window they open.
 */
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamelogic/city/building.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"
#include "platform/ui/button.h"

namespace kx {

namespace {

const Destination kMenu({"smelt"}, showDecomposeList);
const Destination kMelt({"smelt_equip"}, [] { showDecomposeEquipOptionsWnd(EquipSmelting::Melt); });
const Destination kDismantle({"smelt_demerge"}, [] { showDecomposeEquipOptionsWnd(EquipSmelting::Dismantle); });
const Destination kHeroes({"smelt_hero"}, [] { showDecomposeHeroOptionsWnd(); });

const BuildingTip kFullBag(EBuildingType::Smithy, [] {
    constexpr int kNearlyFull = 150;
    // Due from 150 pieces on, so 149 are not enough, and not while melting is locked.
    bool due = !kxFunHelper::isLockNoTip(EFuncType::SmeltEquipMelt) && kEquipHandler.all().size() >= kNearlyFull;
    return due ? "装备熔炼" : "";
});

// The smithy's menu. It stays open below the window that it opens.
class kxDecomposeListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/smelt/decompose_list",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndDecomposeList"};

    kxDecomposeListWnd() {
        closeOutside();
        // The lambdas supply the default argument, which a plain function pointer cannot carry.
        bind("equip_Decompose", EFuncType::SmeltEquipMelt, [] { showDecomposeEquipOptionsWnd(); });
        bind("hero_Decompose", EFuncType::SmeltHeroFrag, [] { showDecomposeHeroOptionsWnd(); });
        bind("gem_Decompose", EFuncType::SmeltGemCompose, showDecomposeGemWnd);
    }

private:
    void bind(std::string_view entry, EFuncType gate, void (*go)()) {
        // The lock is tested at each tap, so an unlock counts even while the menu is open.
        get<Button>(entry).onTap([gate, go] {
            if (!kxFunHelper::isLockAndTip(gate)) go();
        });
    }
};

}  // namespace

void showDecomposeList() { open<kxDecomposeListWnd>(); }

}  // namespace kx
