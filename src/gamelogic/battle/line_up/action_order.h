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

// Who will act when, as far as it is known before the fight. The two lists are paired as the server sent them, and of
// each pair the faster one comes first; partners never act.
std::vector<ActionTurn> actionOrder(std::span<const BattleHero> own, std::span<const BattleHero> enemy);

// The card of one turn.
class kxEmbattleItem : public Panel {
public:
    kxEmbattleItem() : Panel("layout/battle/tb_embattle") {}
    void refresh(const ActionTurn&);
};

}  // namespace kx
