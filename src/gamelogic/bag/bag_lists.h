#pragma once
#include "gamecore/player/equips.h"

// What the tabs of the bag list, and in which order.

namespace kx {

class Node;
struct Item;

// An entry of the bag: a stack, or one piece of equipment.
struct BagEntry {
    Award goods;
    kxEquipHandler::Held equip = {};
    double expires = 0;  // of props; 0: never

    bool isSame(const BagEntry& other) const;  // the same stack or piece, even if its count or level has changed
};

enum class EquipFilter { All, Weapons, Horses, SuitPieces, Fragments };
enum class ItemFilter { All, Boxes, CostItems, Gems, Currencies };

std::vector<BagEntry> bagEquipList(EquipFilter);
std::vector<BagEntry> bagItemList(ItemFilter);
std::vector<BagEntry> bagPropsList();

const Item* composeBoxOf(const Award&);                      // its row, if the stack is pieces that merge into a box
void showPieces(Node&, const Item& box, std::int64_t held);  // fills the controls of "layout/bag/pieces"

}  // namespace kx
