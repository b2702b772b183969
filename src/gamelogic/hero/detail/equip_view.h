#pragma once
#include "gamelogic/hero/detail/equip_slots.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxEquipDetailWnd;
class kxMoneyPanel;

// The view of a hero's window in which one worn piece is looked at, raised, changed or taken off.
class kxHeroEquipWnd : public Panel {
public:
    explicit kxHeroEquipWnd(kxMoneyPanel&);

    // The slot stays selected while its piece is there, or has just gone; after that the first worn one is.
    void refreshDetail(const kxHeroHandler::Held&, const Hero&);
    void refreshEquipDetail(EEquipType);  // selects this slot
    void setEquipDetailTabMoney();

private:
    void onPutDown();

    kxEquipDetailWnd& m_equipDetail;
    HeroEquipSlots m_slots{*this, [this](EEquipType slot) { refreshEquipDetail(slot); }};
    kxHeroHandler::Held m_hero;
    EEquipType m_slot = EEquipType::Weapon;
    std::shared_ptr<const HeldEquip> m_currEquip;
};

}  // namespace kx
