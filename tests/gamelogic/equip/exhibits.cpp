/*
 * Puts the equipment windows in the gallery, each entry pairing a name with a function that opens
 * one window in a chosen state. Building the table is enough to register the entries, since the
 * Exhibit constructor adds a copy of each to a shared list. Most entries go through showTab, which
 * hands over a piece, opens the upgrade window for it and then switches to one tab of the detail
 * pane.
 */
#include "../gallery.h"
#include "equip_state.h"
#include "gamecore/player/heroes.h"
#include "gamelogic/equip/detail_wnd.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

namespace {
using namespace equip;
using enum EEquipDetailTab;

// The window has to open before the tab is touched, because the pane is looked up by name in the
// current scene and the result is dereferenced at once.
void showTab(EEquipDetailTab tab, HeldEquip piece = grown(kSword)) {
    showBagEquipUpWnd(own(std::move(piece)));
    get<kxEquipDetailWnd>(*kxWndScene::current().found("wndBagEquipUp"), "equipDetail").onTouch(tab);
}

// Taking a pointer to member lets one helper set any int field: &HeldEquip::Star with 15 gives the
// grown sword 15 stars and leaves its other fields alone.
HeldEquip swordWith(int HeldEquip::* field, int value) {
    HeldEquip piece = grown(kSword);
    piece.*field = value;
    return piece;
}

const Exhibit kExhibits[] = {
    {"equip_detail", [] { showTab(Detail, grown(kSuitHelmet)); }},
    {"equip_level", [] { showTab(Upgrade); }},
    {"equip_level_top", [] { showTab(Upgrade, swordWith(&HeldEquip::Level, 100)); }},
    {"equip_quality", [] { showTab(Jinjie); }},
    {"equip_quality_top", [] { showTab(Jinjie, swordWith(&HeldEquip::Quality, kTopEquipQuality)); }},
    {"equip_star", [] { showTab(StarUp); }},
    {"equip_star_top", [] { showTab(StarUp, swordWith(&HeldEquip::Star, 15)); }},
    {"equip_temper", [] { showTab(Cuilian); }},
    {"equip_breakthrough", [] { showTab(Cuilian, swordWith(&HeldEquip::CCount, kTemperSteps)); }},
    {"equip_enchant", [] { showTab(Enchant); }},
    {"equip_enchant_closed",
     [] {
         // An empty GemList is what sets this apart from equip_enchant, which shows the sword as
         // grown.
         HeldEquip piece = grown(kSword);
         piece.GemList.clear();
         showTab(Enchant, piece);
     }},
    {"equip_gem_tip", [] { showEquipGemTip({0, own(grown(kSword)), 1}, GemTipButtons::Shown, {740, 200}); }},
    {"equip_gems", [] { showGemsSelect({0, own(grown(kSword)), 1}); }},
    {"equip_tip", [] { showEquipTipsWnd(own(grown(kSuitHelmet))); }},
    {"equip_tip_catalogue", [] { showEquipFragTipsWnd(kSword); }},
    {"equip_select", [] { showEquipSelectWnd(2002, EEquipType::Mount); }},
    {"equip_select_catalogue",
     [] {
         fillBag(0);
         showEquipSelectWnd(2002, EEquipType::Weapon);
     }},
    {"equip_thousand",
     [] {
         fillBag(1000);
         showTab(Upgrade);
     }},
};

}  // namespace

}  // namespace kx
