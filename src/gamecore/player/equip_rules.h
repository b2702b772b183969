#pragma once
#include "gamecore/player/equips.h"
#include "gamecore/tables/equip_growth.h"

// Equipment rules that the windows and the local server share.

namespace kx {

inline constexpr int kEquipHoles = 5, kTemperSteps = 10, kHoleRefreshCost = 5;
inline constexpr int kTopEquipQuality = static_cast<int>(EQuality::Max);

// Whether the piece's level, kind and quality allow this kind of upgrade, and the function that the upgrade needs.
bool allowsTab(const HeldEquip&, EEquipDetailTab);
EFuncType functionOfTab(EEquipDetailTab);

std::vector<Award> qualityCosts(const Equip&, const EquipQualityUpgrade&);  // its own fragments come first

// ---- Temper ----

std::vector<AttrBonus> calEquipSubList(const HeldEquip&);  // the secondary attributes at its temper steps
const std::vector<Award>& breakthroughCosts(const Equip&, const EquipCuilianUpgrade&);
bool isTopTemper(const HeldEquip&);  // no breakthrough is left

// ---- Gems ----

// Whether the hole (from 0) and the next one around the ring both hold gems of one shape.
bool isLinkedToNext(const std::vector<GemHole>&, int hole);
int gemBonusPercent(int pairs);  // on the main attributes

// ---- Melting ----

// What melted fragments give: items first, then the equipment soul.
std::vector<Award> meltedFragments(std::span<const HeldCount> fragments);

}  // namespace kx
