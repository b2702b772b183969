#pragma once
#include "gamecore/player/heroes.h"

#include <functional>

// The windows of the heroes, opened by one line. A hero's standing figure is in hero_avatar.h.
namespace kx {

class kxBaseWnd;
struct HeroSoul;

void showHeroListWnd();                              // the roster
kxBaseWnd& showHeroEquipDetailWnd(const HeldHero&);  // where he grows and is equipped
void showHeroAwakeWnd(int heroId);
kxBaseWnd& showHeroHandbookWnd();
kxBaseWnd& showHeroPreview(ECountryType, int heroId = 0);  // 0: the first of that country

kxBaseWnd& showHeroSoulList();  // the soul hall
void showHeroSoulDetail(const HeroSoul&);
void showHeroSoulHuijuan();  // the picture scrolls

// ---- The picker, by what a hero is picked for. It closes with the choice. ----
using HeroPicked = std::function<void(kxHeroHandler::Held)>;
void pickHeroToReset(HeroPicked);                                    // refuses those below level 10
void pickHeroToTransfer(HeroPicked, std::vector<int> without = {});  // refuses those below rarity A
void pickHeroToSwapWith(int heroId);                                 // leads on to the swap of their equipment
void showHeroSwapWnd(int swapHeroId, int defaultHeroId);

// Asks the server to move a piece of the bag into this slot, which the hero's window then selects.
void wearEquip(int heroId, EEquipType, const std::string& equipId);

}  // namespace kx
