#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/tables/equip_growth.h"

#include <variant>

namespace kx {

struct BattleHero;

// Everything that an icon cell shows. Empty fields are not drawn.
struct CellView {
    std::string icon, frame, number, level;
    QualityName name;  // quality 0: in white
    std::vector<EquipStarUpgradeTable::Star> stars;
    int rarity = 0;
    bool fragment = false, light = false, grey = false;
    // The subject of the tip that shows while the cell is pressed.
    std::variant<std::monostate, Award, HeroBaseInfo, std::shared_ptr<const HeldEquip>, HeldSkill> tip;
};

// Which parts of an award's cell are shown.
struct AwardLook {
    bool name = true, number = true, rarity = false;
    bool light = false;  // a glow around precious resources
    bool stars = false;  // the stars that a new hero starts with
    bool held = false;   // marks heroes whom the player has, before he chooses: he would get fragments
};
CellView view(const Award&, AwardLook = {});

// An empty record gives an empty cell.
CellView view(const HeroBaseInfo&, bool rarity = false);
CellView view(const std::shared_ptr<const HeldEquip>&);
CellView view(const HeldSkill&);
CellView view(const BattleHero&, bool name = true);  // a unit of a battle or of an enemy's line-up
HeroBaseInfo baseInfo(const BattleHero&);

}  // namespace kx
