#pragma once
#include "gamelogic/hero/detail/equip_slots.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxEquipDetailWnd;
class kxMoneyPanel;

// The equipment view of the hero window, in which a worn piece is inspected, upgraded, changed or taken off.
class kxHeroEquipWnd : public Panel {
public:
    explicit kxHeroEquipWnd(kxMoneyPanel&);

    // Keeps the selected slot if it held a piece at the last refresh. Otherwise selects the first slot that holds one.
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
