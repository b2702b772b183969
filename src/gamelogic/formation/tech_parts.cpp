/*
 * Answers small questions about formations from the stored layout and the tables, and fills layout
 * nodes that several windows have in common.
 */
#include "gamelogic/formation/tech_parts.h"

#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/peerage.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

int formationInUse() {
    auto layout = gameData<BattleLayout>();
    return layout ? layout->FormationId : 0;
}

std::string peerageNeeded(const Formation& formation) {
    // Ids below 1 count as 1, so such a formation names the first rank.
    const Peerage* rank = kxPeerageTable.getRecord(std::max(formation.peerageId, 1));
    return rank ? rank->name : "";
}

void bindFormationInUse(Node& node) {
    const Formation* formation = kxFormationCsvTable.getRecord(formationInUse());
    if (!formation) return;
    auto held = kFormation.getFormationDetail(formation->id);
    setPicture(get<Sprite>(node, "spriteCurrFormation"), formation->icon);
    get<Label>(node, "formationName").setText(formation->name);
    get<Label>(node, "formationLevel").setText(held ? str("Lv.", held->Level) : "");
}

void forEachAttribute(Node& node, const std::function<void(Node&, EAttrType)>& fill) {
    // Rows are matched by order alone: the first gets HP and each later one the next enum value.
    // The layout must follow that order.
    int type = static_cast<int>(EAttrType::HP);
    for (Node* row : getAll(node, "attr")) fill(*row, static_cast<EAttrType>(type++));
}

}  // namespace kx
