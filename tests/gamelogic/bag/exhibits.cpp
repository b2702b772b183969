/*
 * Gallery entries for the bag and the windows opened from it. Most tab pictures go through
 * showTab, which opens the bag and selects a tab; showFilter adds a delayed tap on a filter below
 * it. Entries that need special contents, such as props or a thousand pieces of equipment, fill
 * the bag before opening the window.
 */
#include "../equip/equip_state.h"
#include "../gallery.h"
#include "gamecore/player/fragments.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

namespace {

constexpr int kWeaponBox = 1000401, kHeroChoice = 2000401, kBoxPieces = 3000401, kStone = 4012401,
              kDragonSoul = 4030401;

Award items(int id, int count) { return {EResourceType::Item, id, count}; }

void showTab(std::string_view tab) {
    showBagWnd();
    // The window is looked up by name and used unchecked, so showBagWnd must have put it on the
    // scene first.
    static_cast<kxTabWnd*>(kxWndScene::current().found("wndBag"))->selectTab(tab);
}

// The filter is a string of its own, not a view, because the tap runs 1.5 seconds later, long
// after this function has returned.
void showFilter(std::string_view tab, std::string filter) {
    showTab(tab);
    auto tap = [filter] { equip::tapControl(filter, 1); };
    alongside(kxWndScene::current(), steps().wait(1.5).call(tap));
}

// Uses the first row of the props table, whatever its id is, so the table must not be empty. The
// expiry tells the two entries apart: 1 lies far in the past and serves the window of expired
// goods, 0 serves the ordinary list.
void haveProps(double expires) {
    kPropsHandler.change({std::make_shared<const HeldProps>(HeldProps{kxPropsTable.begin()->id, 12, expires})});
}

const Exhibit kExhibits[] = {
    {"bag_items", showBagWnd, 2},
    {"bag_equipment", [] { showTab("tabEquip"); }, 2},
    {"bag_boxes", [] { showFilter("tabItem", "subTab2"); }, 2},
    {"bag_fragments", [] { showFilter("tabEquip", "subTab5"); }, 2},
    {"bag_empty", [] { showTab("tabOther"); }, 2},
    {"bag_sell", [] { showBagItemSellWnd(items(kStone, 36)); }},
    {"bag_count", [] { showBagItemCountSelWnd({EResourceType::EquipFrag, equip::kSword, 48}, [](int) {}); }},
    {"bag_box_open", [] { showBagBoxOpenWnd(items(kWeaponBox, 250)); }},
    {"bag_box_compose", [] { showComposeBoxWnd(items(kBoxPieces, 27)); }},
    {"bag_box_choice", [] { showBagBoxPreViewWnd(*kxItemTable.getRecord(kHeroChoice), 7); }},
    {"bag_box_preview", [] { showBoxPreViewWnd(*kxItemTable.getRecord(kWeaponBox)); }},
    {"bag_compose",
     [] {
         showComposeWnd(kDragonSoul, 1);
         // Opens a second recipe for the first ingredient of the first one, so that the picture
         // shows a chain of two steps.
         showComposeWnd(kxItemTable.getRecord(kDragonSoul)->itemCompose.front().id, 1);
     }},
    {"bag_quick_sale", showBagItemFastSellWnd},
    {"bag_expired",
     [] {
         haveProps(1);
         showBagItemExpireTmWnd();
     }},
    {"bag_props",
     [] {
         haveProps(0);
         showTab("tabOther");
     },
     2},
    {"bag_thousand",
     [] {
         equip::fillBag(1000);
         showTab("tabEquip");
     },
     2},
};

}  // namespace

}  // namespace kx
