#pragma once
#include "gamecore/player/heroes.h"
#include "platform/node.h"

#include <functional>

namespace kx {

// A hero's six equipment slots and two locked ones: "layout/hero/equip_slots". Each shows the worn piece and at most
// one sign of a possible improvement. A tap on an empty slot opens the equipment picker.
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
