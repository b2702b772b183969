/*
 * Works out the order of action for the preview and draws its cards. Units are paired by their
 * place in the two lists, not by their cell, and each pair is sorted by speed alone, so a slow
 * early pair still comes before a fast later one.
 */
#include "gamelogic/battle/line_up/action_order.h"

#include "gamecore/player/formation.h"
#include "gamecore/player/icons.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

static double speedOf(const BattleHero* unit) {
    // A missing unit counts as speed 0.
    return unit ? kxHeroHelper::getHeroAttributeTable(unit->AttrList)[EAttrType::Speed] : 0;
}

std::vector<ActionTurn> actionOrder(std::span<const BattleHero> own, std::span<const BattleHero> enemy) {
    std::vector<ActionTurn> order;
    auto act = [&order](const BattleHero* unit, ForceType side) {
        // Units outside the formation cells are dropped here. They use up no number, because
        // numbers come from the size of the list.
        if (!unit || unit->Index < 1 || unit->Index > kFormationCells) return;
        order.push_back({static_cast<int>(order.size()) + 1, side, unit->Index, unit->TemplateId});
    };
    for (std::size_t i = 0; i < kFormationCells; ++i) {
        const BattleHero* mine = i < own.size() ? &own[i] : nullptr;
        const BattleHero* other = i < enemy.size() ? &enemy[i] : nullptr;
        // On equal speed the player's unit goes first.
        bool mineFirst = speedOf(mine) >= speedOf(other);
        if (mineFirst) act(mine, ForceType::Left);
        act(other, ForceType::Right);
        if (!mineFirst) act(mine, ForceType::Left);
    }
    return order;
}

void kxEmbattleItem::refresh(const ActionTurn& turn) {
    std::string_view side = turn.side == ForceType::Left ? "self" : "enemy";
    setPicture(get<Sprite>("background"), str("image/combat/battleui/forerun/forerun_", side));
    setPicture(get<Sprite>("icon"), kxIconHelper::getHeroIconPath(turn.templateId));
    get<Label>("number").setText(str(turn.number));
}

}  // namespace kx
