#pragma once
#include "gamecore/player/equips.h"
#include "gamelogic/shared/panel.h"

#include <array>

namespace kx {

class Button;
class EquipTab;
class kxMoneyPanel;

// Shows one piece of equipment with a tab for each kind of upgrade. It is a panel of 760 x 560 that a host window
// contains, and refreshes whenever the piece, items or currencies have changed.
class kxEquipDetailWnd : public Panel {
public:
    // `header` is a node of the host with <item name="equipItem"/>, in which the panel shows the piece. `money` is the
    // host's currency bar, which shows the currencies of the selected tab.
    explicit kxEquipDetailWnd(Node* header = nullptr, kxMoneyPanel* money = nullptr);

    void refreshDetail(int heroTemplateId, std::shared_ptr<const HeldEquip>);  // hero 0: it lies in the bag
    void onTouch(EEquipDetailTab);
    void setEquipDetailTabMoney();
    EEquipDetailTab currTab() const { return m_tab; }

private:
    void doSelectTab();
    void visibleNotify();

    Node* m_header;
    kxMoneyPanel* m_money;
    int m_hero = 0;
    std::shared_ptr<const HeldEquip> m_equip;
    EEquipDetailTab m_tab = EEquipDetailTab::Detail;
    std::array<EquipTab*, static_cast<std::size_t>(EEquipDetailTab::Max)> m_pages{};  // made on first use
};

}  // namespace kx
