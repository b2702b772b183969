#pragma once
#include "gamelogic/shared/costs.h"
#include "network/msg_equip.h"

namespace kx {

// A page of the equipment panel.
class EquipTab : public Panel {
public:
    using Panel::Panel;
    void refresh(int heroTemplateId, std::shared_ptr<const HeldEquip>);  // a piece without a row changes nothing

protected:
    virtual void fill(const Equip& row) = 0;
    EquipSlotRef slot() const { return equipSlotRef(m_hero, m_equip->EquipId); }

    int m_hero = 0;
    std::shared_ptr<const HeldEquip> m_equip;
};

// A page that upgrades the piece by one step. It shows the piece, the gains and the costs.
class EquipGrowthTab : public EquipTab {
protected:
    EquipGrowthTab(std::string_view layout, std::string_view successEffect);
    virtual void onUpgrade() = 0;

    using Gains = std::vector<UpgradePane::Gain>;
    Gains mainGains(const HeldEquip& next) const;  // the first two main attributes, now and as `next` would have them
    // A `reason` is shown in place of the button.
    void showStep(const Gains&, const std::vector<Award>& costs, const std::string& reason = {});
    void showPiece(std::string_view cell, const HeldEquip&);

    UpgradePane m_pane{*this, [this] {
                           if (m_equip) onUpgrade();
                       }};
};

Ref<EquipTab> createEquipDetail();
Ref<EquipTab> createEquipDetail_Upgrade();
Ref<EquipTab> createEquipDetail_Jinjie();
Ref<EquipTab> createEquipDetail_Enchant();
Ref<EquipTab> createEquipDetail_Cuilian();
Ref<EquipTab> createEquipDetail_Star();

}  // namespace kx
