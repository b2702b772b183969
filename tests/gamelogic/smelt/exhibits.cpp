/*
 * Sets up the smelting windows in the states that the gallery pictures: locked, empty, filled,
 * with pickers open and with previews of the gains. Each exhibit prepares the player's level or
 * goods, opens a window and, where needed, has timed steps tap its controls. Answers that a server
 * would send are fed in as fixed JSON, so the pictures do not depend on a running game.
 */
#include "../equip/equip_state.h"
#include "../gallery.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/smelt/openers.h"

namespace kx {

namespace {

// Feeds in the same five awards for whichever preview message is named, so one list serves
// dismantling, melting and resetting.
void preview(MSG_ID id) {
    story::answer(id, R"({"AwardList":[[6,1040101,50],[1,1,268000],[3,4012401,16],[1,12,2500],[3,4014402,10]]})");
}

void unlocked(const std::function<void()>& open) {
    // The level is set before the window opens, so the window is built with its options available.
    story::setPlayerLevel(80);
    open();
}

// Taps the controls of whichever window is in front, one after the other, then does the rest.
void tapThrough(std::vector<std::pair<std::string, int>> controls, std::function<void()> then = [] {}) {
    // Each tap comes 0.3 seconds after the one before, and the closing action another 0.3 later.
    // Two controls are tapped at 0.3 and 0.6, and the rest is done at 0.9.
    Steps taps = steps();
    for (const auto& [name, nth] : controls)
        taps.wait(0.3).call([name = name, nth = nth] { equip::tapControl(name, nth); });
    // The steps run on the window scene and not on one window, so they go on when a tap opens
    // another window. The names are copied into the steps because controls is gone by the time
    // they run.
    alongside(kxWndScene::current(), taps.wait(0.3).call(std::move(then)));
}

const Exhibit kExhibits[] = {
    {"smelt_menu", showDecomposeList},
    {"smelt_locked",
     [] {
         // The same window is opened at level 80 for the unlocked pictures.
         story::setPlayerLevel(20);
         showDecomposeEquipOptionsWnd(EquipSmelting::Inherit);
     }},
    {"smelt_dismantle",
     [] {
         // The sword is added to the holdings first, and the window is opened for that very piece.
         // The preview arrives 1.2 seconds later.
         showDecomposeEquipChaijieWnd(equip::own(equip::grown(equip::kSword)));
         alongside(kxWndScene::current(),
                   steps().wait(1.2).call([] { preview(MSG_ID::GS_Smelt_EquipDemergeCalc_Ack); }));
     },
     1.6},
    {"smelt_dismantle_picker", [] { showDecomposeEquipSelWnd([](auto) {}); }},
    {"smelt_melt",
     [] {
         unlocked([] { showDecomposeEquipOptionsWnd(EquipSmelting::Melt); });
         // The gains are shown after the goods have been chosen, the order in which a server would
         // answer.
         tapThrough({{"goods", 1}}, [] { preview(MSG_ID::GS_Smelt_EquipMeltCalc_Ack); });
     }},
    {"smelt_melt_fragments",
     [] {
         unlocked([] { showDecomposeEquipOptionsWnd(EquipSmelting::Melt); });
         tapThrough({{"tabFrag", 1}, {"btnFast", 1}});
     }},
    {"smelt_inherit",
     [] {
         // The sword has to be held before the picker opens, or there would be no goods to tap.
         equip::own(equip::grown(equip::kSword));
         showDecomposeEquipOptionsWnd(EquipSmelting::Inherit);
         tapThrough({{"material", 1}, {"goods", 1}});
     }},
    {"smelt_gems",
     [] {
         showDecomposeGemWnd();
         tapThrough({{"btnAutoAdd", 1}});
     }},
    {"smelt_gem_picker", [] { showDecomposeGemSelWnd({}, [](auto) {}); }},
    {"smelt_gem_settings", showDecomposeGemSetWnd},
    {"smelt_fragments",
     [] {
         unlocked([] { showDecomposeHeroOptionsWnd(); });
         tapThrough({{"btnAutoAdd", 1}, {"choice2", 1}, {"btnSure", 1}});
     },
     1.5},
    {"smelt_fragment_settings", [] { showDecomposeHeroSetWnd([](auto) {}); }},
    {"smelt_fragment_picker",
     [] {
         showDecomposeHeroSelWnd({}, [](auto) {});
         tapThrough({{"rarity2", 1}, {"goods", 2}, {"btnSure", 1}});
     },
     1.5},
    {"smelt_reset_empty", [] { unlocked([] { showDecomposeHeroOptionsWnd(HeroSmelting::Reset); }); }},
    {"smelt_reset",
     [] {
         unlocked([] { showDecomposeHeroOptionsWnd(HeroSmelting::Reset); });
         // One tap opens the selection and one picks a hero; the preview then arrives at 0.9
         // seconds.
         tapThrough({{"material", 1}, {"btnTouch", 1}}, [] { preview(MSG_ID::GS_Smelt_HeroResetCalc_Ack); });
     },
     2},
    {"smelt_transfer",
     [] {
         unlocked([] { showDecomposeHeroOptionsWnd(HeroSmelting::Transfer); });
         tapThrough({{"material", 1}, {"btnTouch", 5}});
     }},
    {"smelt_quick_thousand",
     [] {
         // A thousand pieces, put in the bag before the window opens, show how it copes with a
         // very long list.
         equip::fillBag(1000);
         showEquipFastChaijieWnd();
         preview(MSG_ID::GS_Smelt_EquipDemergeCalc_Ack);
     }},
    {"smelt_quick_empty",
     [] {
         equip::fillBag(0);
         showEquipFastChaijieWnd();
         // An answer without an award list, as there is nothing to dismantle.
         story::answer(MSG_ID::GS_Smelt_EquipDemergeCalc_Ack, "{}");
     }},
    {"smelt_picker_empty",
     [] {
         equip::fillBag(0);
         showDecomposeEquipSelWnd([](auto) {});
     }},
};

}  // namespace

}  // namespace kx
