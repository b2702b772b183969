#pragma once
#include "gamecore/player/equips.h"
#include "gamecore/player/holdings.h"

// The windows of the smithy.

namespace kx {

void showDecomposeList();  // its menu

// ---- Equipment ----
enum class EquipSmelting { Dismantle, Melt, Inherit };
void showDecomposeEquipOptionsWnd(EquipSmelting = EquipSmelting::Dismantle);
void showDecomposeEquipChaijieWnd(const kxEquipHandler::Held&);  // with this piece ready to be dismantled
void showEquipFastChaijieWnd();

using EquipPicked = std::function<void(kxEquipHandler::Held)>;
void showDecomposeEquipSelWnd(EquipPicked);
void showEquipInheritSelWnd(const std::vector<std::string>& hiddenIds, EquipPicked);

// ---- Heroes ----
enum class HeroSmelting { Fragments, Reset, Transfer };
void showDecomposeHeroOptionsWnd(HeroSmelting = HeroSmelting::Fragments);

using FragmentsPicked = std::function<void(std::vector<HeldCount>)>;
void showDecomposeHeroSelWnd(const std::vector<HeldCount>& chosen, FragmentsPicked);
void showDecomposeHeroSetWnd(FragmentsPicked);  // whole stacks by rarity

// ---- Gems ----
void showDecomposeGemWnd();
using GemPicked = std::function<void(kxItemHandler::Held)>;
// Offers the gems that can join the chosen ones; entries without a gem count as free places.
void showDecomposeGemSelWnd(const std::vector<kxItemHandler::Held>& chosen, GemPicked);
void showDecomposeGemSetWnd();  // composes all gems up to a level

}  // namespace kx
