/*
 * Draws a visited city into a node, with empty texts if its map point has no row.
 */
#include "gamelogic/visit/city_look.h"

#include "gamecore/tables/challenge.h"
#include "gamecore/tables/world_map.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

void showVisitCity(Node& node, const VisitCity& city, int stars) {
    const WorldMapPoint* point = kxWorldMapTable.getRecord(city.mapId);
    get<Label>(node, "lbName").setText(point ? point->name : "");
    if (auto* description = dynamic_cast<Label*>(node.find("lbDesc"))) description->setText(point ? point->desc : "");
    setPicture(get<Sprite>(node, "spriteIcon"), city.visitSicon);
    // Counts down per star: with 2 stars the tests see 2, 1 and 0, so the third turns grey.
    for (Node* star : getAll(node, "star")) star->setGrey(stars-- <= 0);
}

}  // namespace kx
