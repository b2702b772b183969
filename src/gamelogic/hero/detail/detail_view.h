#pragma once
#include "gamelogic/hero/detail/equip_slots.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

class kxHeroAvatar;

// The view of a hero's window in which he stands among his equipment, beside a tab for each way in which he grows.
class kxHeroDetailWnd : public Panel {
public:
    kxHeroDetailWnd(kxBaseWnd& wndParent, kxMoneyPanel&, std::function<void(EEquipType)> onWorn);

    void refreshDetail(const kxHeroHandler::Held&, const Hero&);  // the tab stays
    void onTouch(EHeroDetailTab);
    void setHeroDetailTabMoney();
    void showBubble();  // he says his line
    const kxHeroHandler::Held& hero() const { return m_hero; }

    kxBaseWnd& wndParent;
    const std::function<void(EEquipType)> onWornSlot;

private:
    void initTabs();
    void refreshAvatar(const Hero&);
    void onAvatarTouch();
    void onAvatarShow();
    int heroId() const { return heldKey(*m_hero); }

    kxMoneyPanel& m_money;
    kxHeroAvatar& m_avatar;
    HeroEquipSlots m_slots;
    TabStrip m_tabs{get("tabs"), get("pages")};
    kxHeroHandler::Held m_hero;
};

}  // namespace kx
