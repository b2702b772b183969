#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/tables/equip_growth.h"

#include <variant>

namespace kx {

struct BattleHero;

// All that an icon cell shows. What is empty is not there.
struct CellView {
    std::string icon, frame, number, level;
    QualityName name;  // quality 0: in white
    std::vector<EquipStarUpgradeTable::Star> stars;
    int rarity = 0;
    bool fragment = false, light = false, grey = false;
    // What the cell tells when it is held.
    std::variant<std::monostate, Award, HeroBaseInfo, std::shared_ptr<const HeldEquip>, HeldSkill> tip;
};

struct AwardLook {
    bool name = true, number = true, rarity = false;
    bool light = false;  // around what is precious
    bool stars = false;  // those that a new hero has
};
CellView view(const Award&, AwardLook = {});

// Without a hero or a piece: an empty place.
CellView view(const HeroBaseInfo&, bool rarity = false);
CellView view(const std::shared_ptr<const HeldEquip>&);
CellView view(const HeldSkill&);
CellView view(const BattleHero&, bool name = true);  // a unit of a battle or of an enemy's line-up
HeroBaseInfo baseInfo(const BattleHero&);

}  // namespace kx
