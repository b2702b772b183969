#pragma once
#include "gamecore/player/heroes.h"

#include <functional>

// The functions that open the hero windows. A hero's standing figure is in hero_avatar.h.
namespace kx {

class kxBaseWnd;
struct HeroSoul;

void showHeroListWnd();                              // the roster
kxBaseWnd& showHeroEquipDetailWnd(const HeldHero&);  // the hero window, for upgrades and equipment
void showHeroAwakeWnd(int heroId);
kxBaseWnd& showHeroHandbookWnd();
kxBaseWnd& showHeroPreview(ECountryType, int heroId = 0);  // 0: the first of that country

kxBaseWnd& showHeroSoulList();  // the soul hall
void showHeroSoulDetail(const HeroSoul&);
void showHeroSoulHuijuan();  // the picture scrolls

// ---- The hero picker, one function for each use. It closes when a hero is chosen. ----
using HeroPicked = std::function<void(kxHeroHandler::Held)>;
void pickHeroToReset(HeroPicked);                                    // refuses those below level 10
void pickHeroToTransfer(HeroPicked, std::vector<int> without = {});  // refuses those below rarity A
void pickHeroToSwapWith(int heroId);                                 // then opens the swap window
void showHeroSwapWnd(int swapHeroId, int defaultHeroId);

// Asks the server to move a piece of the bag into this slot, which the hero window then selects.
void wearEquip(int heroId, EEquipType, const std::string& equipId);

}  // namespace kx
