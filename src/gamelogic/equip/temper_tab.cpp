/*
 * Shows how far a piece is tempered, and requests either further steps, paid with experience, or a
 * breakthrough. fill chooses between the next step, the breakthrough and the notice that the top
 * is reached. The first two views leave their price in m_stepCost and m_breakthroughCosts, which
 * onTemper and onUpgrade check when a button is tapped.
 */
#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/acting.h"

namespace kx {

namespace {

Award temperExperience(std::int64_t amount) {
    return {EResourceType::Money, static_cast<int>(EMoneyType::EquipCuilian), amount};
}

std::string valueText(const AttrBonus& attr) {
    return attr.addition == EAttrAdditionType::Fixed ? str('+', attr.value) : str('+', attr.value * 100, '%');
}

// Raises the secondary attribute step by step; after ten steps a breakthrough opens the next temper level.
class kxEquipDetail_Cuilian : public EquipGrowthTab {
public:
    kxEquipDetail_Cuilian()
        : EquipGrowthTab("layout/equip/tab_temper",
                         "effect/rig/scene_zhuangbei/scene_zhuangbei_cuilian/scene_zhuangbei_cuilian_shengji/"
                         "scene_zhuangbei_cuilian_shengji") {
        get<Button>("btnTemper1").onTap([this] { onTemper(1); });
        get<Button>("btnTemper10").onTap([this] { onTemper(kTemperSteps); });
    }

private:
    void fill(const Equip& row) override {
        showPiece("piece", *m_equip);
        int step = 0;
        // The pips count from 1, so a CCount of 3 leaves the first three coloured and greys the
        // rest.
        for (Node* pip : getAll("pip")) pip->setGrey(m_equip->CCount < ++step);

        // The row of the level being worked on, one above the level reached; null if the table
        // ends there.
        const EquipCuilianUpgrade* level = kxEquipCuilianUpgradeTable.getRecord(m_equip->CLevel + 1);
        bool stepsLeft = level && m_equip->CCount < kTemperSteps;
        get("steps").setVisible(stepsLeft);
        // Cleared on every fill, so that no costs from an earlier breakthrough remain in the other
        // two views.
        m_breakthroughCosts.clear();
        // Open steps come first, so isTopTemper is asked only when all steps of an existing level
        // are done.
        if (stepsLeft) showNextStep(*level);
        else if (!level || isTopTemper(*m_equip)) showStep({}, {}, "已达最大等级");
        else showBreakthrough(row, *level);
    }

    void showNextStep(const EquipCuilianUpgrade& level) {
        HeldEquip next = *m_equip;
        ++next.CCount;
        Gains gains{{"淬炼进度", str(m_equip->CCount, '/', kTemperSteps), str(next.CCount, '/', kTemperSteps)}};
        // A piece without a secondary attribute shows only its progress.
        if (auto now = calEquipSubList(*m_equip); !now.empty())
            gains.push_back({str(getItemPropStr(now.front().type), ':'), valueText(now.front()),
                             valueText(calEquipSubList(next).front())});
        m_stepCost = level.cost;
        // The two costs are those of one step and of all that remain: at 20 a step and a CCount of
        // 7, they are 20 and 60. showStep goes before the hiding of the upgrade button, whose
        // place the two temper buttons take.
        showStep(gains,
                 {temperExperience(m_stepCost), temperExperience(m_stepCost * (kTemperSteps - m_equip->CCount))});
        get("upgrade").setVisible(false);
    }

    void showBreakthrough(const Equip& row, const EquipCuilianUpgrade& level) {
        HeldEquip next = *m_equip;
        ++next.CLevel;
        m_breakthroughCosts = breakthroughCosts(row, level);
        // The names before and after stand in for values. A piece of level 30 that needs 40 gets
        // the reason "需装备等级40级" in place of the button.
        showStep({{"突破", kxEquipHandler::getEquipName(row, m_equip.get()).text,
                   kxEquipHandler::getEquipName(row, &next).text}},
                 m_breakthroughCosts, m_equip->Level < level.equipLvl ? str("需装备等级", level.equipLvl, "级") : "");
    }

    // The server makes as many of the steps as the experience pays for.
    void onTemper(int count) {
        if (!m_equip) return;
        // shortOf is asked only if no experience is held at all. Any other amount is sent, even
        // one too small for the requested count.
        if (kMoneyHandler.count(EMoneyType::EquipCuilian) == 0 && shortOf(std::array{temperExperience(m_stepCost)}))
            return;
        send(GS_Equip_CuilianUpgrade_Req{.SrcSlot = slot(), .Count = count});
    }

    void onUpgrade() override {
        if (!shortOf(m_breakthroughCosts)) send(GS_Equip_CuilianTupo_Req{.SrcSlot = slot()});
    }

    std::vector<Award> m_breakthroughCosts;
    std::int64_t m_stepCost = 0;
};

}  // namespace

Ref<EquipTab> createEquipDetail_Cuilian() { return make<kxEquipDetail_Cuilian>(); }

}  // namespace kx
