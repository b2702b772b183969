/*
 * Builds a card showing a formation's icon; an id without a table row leaves the layout's own
 * picture.
 */
#include "gamelogic/formation/tech_change_item.h"

#include "gamecore/tables/formations.h"
#include "platform/sprite.h"

namespace kx {

kxTechChangeItem::kxTechChangeItem(int godId) : Panel("layout/formation/tb_techchangeitem") {
    if (const Formation* row = kxFormationCsvTable.getRecord(godId)) setPicture(get<Sprite>("icon"), row->icon);
}

}  // namespace kx
