/*
 * Compares a piece with a copy of it one quality higher, and offers that step for its costs. A
 * refresh of the tab runs fill, which rebuilds the preview and m_costs; a tap on the button later
 * checks the same m_costs before the request is sent.
 */
#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/acting.h"

namespace kx {

namespace {

// Advances a weapon or a horse to the next quality, for its own fragments and further costs.
class kxEquipDetail_Jinjie : public EquipGrowthTab {
public:
    kxEquipDetail_Jinjie()
        : EquipGrowthTab("layout/equip/tab_quality",
                         "effect/rig/scene_zhuangbei/scene_zhuangbei_jinjie/scene_zhuangbei_jinjie_shengji/"
                         "scene_zhuangbei_jinjie_shengji") {
        // The base constructor has set a sound, which this page does without.
        m_pane.sound.clear();
    }

private:
    void fill(const Equip& row) override {
        HeldEquip next = *m_equip;
        // Capped so that a piece of the top quality is compared with itself.
        next.Quality = std::min(next.Quality, kTopEquipQuality - 1) + 1;
        showPiece("piece", *m_equip);
        showPiece("nextPiece", next);

        const EquipQualityUpgrade* step = kxEquipQualityUpgradeTable.getRecord(row.qualityUpId, next.Quality);
        bool top = !step || m_equip->Quality >= kTopEquipQuality;
        // Emptied at the top, so that no costs of an earlier piece remain.
        m_costs = top ? std::vector<Award>() : qualityCosts(row, *step);
        showStep(mainGains(next), m_costs, top ? "已达最高品质" : "");
    }

    void onUpgrade() override {
        if (!shortOf(m_costs)) send(GS_Equip_QualityUpgrade_Req{.SrcSlot = slot()});
    }

    std::vector<Award> m_costs;
};

}  // namespace

Ref<EquipTab> createEquipDetail_Jinjie() { return make<kxEquipDetail_Jinjie>(); }

}  // namespace kx
