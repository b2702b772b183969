#pragma once
#include "gamelogic/hero/detail/equip_slots.h"
#include "gamelogic/shared/tabs.h"

namespace kx {

class kxHeroAvatar;

// The main view of the hero window: the hero's figure and equipment slots, and a tab for each kind of upgrade.
class kxHeroDetailWnd : public Panel {
public:
    kxHeroDetailWnd(kxBaseWnd& wndParent, kxMoneyPanel&, std::function<void(EEquipType)> onWorn);

    void refreshDetail(const kxHeroHandler::Held&, const Hero&);  // Keeps the current tab.
    void onTouch(EHeroDetailTab);
    void setHeroDetailTabMoney();
    const kxHeroHandler::Held& hero() const { return m_hero; }

    kxBaseWnd& wndParent;
    const std::function<void(EEquipType)> onWornSlot;

private:
    void initTabs();
    void refreshAvatar(const Hero&);
    void showBubble();
    void onAvatarTouch();
    void onAvatarShow();
    int heroId() const { return heldKey(*m_hero); }

    kxMoneyPanel& m_money;
    kxHeroAvatar& m_avatar;
    HeroEquipSlots m_slots;
    TabStrip m_tabs{get("tabs"), get("pages")};
    kxHeroHandler::Held m_hero;
    double m_avatarRests = 0;  // until this time
};

}  // namespace kx
