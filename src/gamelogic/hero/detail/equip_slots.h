#pragma once
#include "gamecore/player/heroes.h"
#include "platform/node.h"

#include <functional>

namespace kx {

// The six slots of a hero and two locked ones, "layout/hero/equip_slots". Each shows what he wears and at most one sign
// of what could be improved there. A tap on an empty one opens the picker of equipment.
class HeroEquipSlots {
public:
    HeroEquipSlots(Node& controls, std::function<void(EEquipType)> onWorn);
    HeroEquipSlots(const HeroEquipSlots&) = delete;

    void refresh(const HeldHero&, const Hero&);
    void showSelect(EEquipType);  // an empty slot never looks selected

private:
    Node& slotOf(EEquipType) const;

    Node& m_controls;
    int m_heroId = 0;
};

}  // namespace kx
