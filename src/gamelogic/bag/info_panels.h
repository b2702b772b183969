#pragma once
#include "gamelogic/bag/bag_lists.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// Describes the entry that is selected in the bag, and carries the buttons that act on it.
class BagInfoPanel : public Panel {
public:
    using Panel::Panel;
    void refresh(const BagEntry& entry) {
        m_entry = entry;
        fill();
    }

protected:
    virtual void fill() = 0;
    BagEntry m_entry;
};

Ref<BagInfoPanel> createBagEquipInfoPanel();
Ref<BagInfoPanel> createBagFragInfoPanel();
Ref<BagInfoPanel> createBagOtherInfoPanel();  // items, props and currencies

}  // namespace kx
