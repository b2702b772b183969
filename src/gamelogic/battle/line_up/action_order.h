#pragma once
#include "gamecore/combat/define.h"
#include "gamecore/combat/records.h"
#include "gamelogic/shared/panel.h"

#include <span>

namespace kx {

struct ActionTurn {
    int number;  // from 1
    ForceType side;
    int cell, templateId;
};

// The order of action as previewed before the fight. The two lists are paired in the order the server sent them, and
// the faster unit of each pair comes first. Partners never act.
std::vector<ActionTurn> actionOrder(std::span<const BattleHero> own, std::span<const BattleHero> enemy);

// The card of one unit in the action order.
class kxEmbattleItem : public Panel {
public:
    kxEmbattleItem() : Panel("layout/battle/tb_embattle") {}
    void refresh(const ActionTurn&);
};

}  // namespace kx
