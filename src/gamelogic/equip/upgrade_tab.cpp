/*
 * Fills the tab that raises a held piece's level for gold and sends the requests. fill() shows the
 * gain of one level and the prices of one and ten, while both buttons end in raiseBy(), which
 * checks the level and the gold before it sends. cost() serves both the display and the check, so
 * the two agree.
 */
#include "gamecore/player/self_role.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"

namespace kx {

namespace {

constexpr int kManyLevels = 10;

// Raises a piece by one level or by ten for gold, up to the player's own level.
class kxEquipDetail_Upgrade : public EquipGrowthTab {
public:
    kxEquipDetail_Upgrade()
        : EquipGrowthTab("layout/equip/tab_upgrade",
                         "effect/rig/scene_zhuangbei/scene_zhuangbei_qianghua/scene_zhuangbei_qianghua_shengji/"
                         "scene_zhuangbei_qianghua_shengji") {
        get<Button>("btnOpt10").onTap([this] {
            if (m_equip) raiseBy(kManyLevels);
        });
    }

private:
    void fill(const Equip&) override {
        // The gains come from a copy one level higher; the held piece itself changes only through
        // the server.
        HeldEquip next = *m_equip;
        ++next.Level;
        Gains gains = mainGains(next);
        gains.insert(gains.begin(), {"等级", str(m_equip->Level, "级"), str(next.Level, "级")});
        showPiece("piece", *m_equip);
        bool top = m_equip->Level >= kxEquipLevelUpgradeTable.size();
        get("btnOpt10").setVisible(!top);
        if (!top) return showStep(gains, {cost(1), cost(kManyLevels)});
        // At the top level there is no next value, so only the current figures stay.
        for (UpgradePane::Gain& gain : gains) gain.next.clear();
        showStep(gains, {}, "已达最大等级");
    }

    Award cost(int levels) const {
        return {EResourceType::Money, static_cast<int>(EMoneyType::Gold),
                kxEquipLevelUpgradeTable.getCost(m_equip->Level, levels)};
    }

    void onUpgrade() override { raiseBy(1); }

    void raiseBy(int levels) {
        // The level is checked first, so a piece at the player's level gets the message and not
        // the offer of gold.
        if (refuse(m_equip->Level >= g_Self.getLevel(), "不可超过主公等级") ||
            refuse(kMoneyHandler.count(EMoneyType::Gold) < cost(levels).Count,
                   [] { showGoldenTouch(EMoneyType::Gold); }))
            return;
        send(GS_Equip_LevelUpgrade_Req{.SrcSlot = slot(), .Count = levels});
    }
};

}  // namespace

Ref<EquipTab> createEquipDetail_Upgrade() { return make<kxEquipDetail_Upgrade>(); }

}  // namespace kx
