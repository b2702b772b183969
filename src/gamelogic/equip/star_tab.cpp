/*
 * Shows the stars of a piece with their bonus, the chance and luck of the next star, and sends the
 * request to try for it. Both fill and onUpgrade ask nextStar whether there is a further star;
 * without one, fill shows only the present state and a reason in place of the button.
 */
#include "gamebase/colors.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/star_row.h"

namespace kx {

namespace {

// addRate is a fraction: 0.5 reads "+50%". Null, as for a piece without stars, reads "+0%".
std::string bonusOf(const EquipStarUpgrade* star) { return str('+', star ? star->addRate * 100 : 0, '%'); }

// Tries to add a star, which raises all main attributes. Each failure adds to the piece's luck.
class kxEquipDetail_Star : public EquipGrowthTab {
public:
    kxEquipDetail_Star()
        : EquipGrowthTab("layout/equip/tab_star",
                         "effect/rig/scene_zhuangbei/scene_zhuangbei_cuilian/scene_zhuangbei_cuilian_shengji/"
                         "scene_zhuangbei_cuilian_shengji") {
        kxUtil::setColorName(m_chance, static_cast<int>(EQuality::Max));
    }

private:
    // The row of a star has its number as key, counted from 1: a piece with 3 stars reads row 4.
    // Null once the piece has as many stars as the table has rows.
    const EquipStarUpgrade* nextStar() const {
        bool top = m_equip->Star >= kxEquipStarUpgradeTable.size();
        return top ? nullptr : kxEquipStarUpgradeTable.getRecord(m_equip->Star + 1);
    }

    void fill(const Equip&) override {
        const EquipStarUpgrade* next = nextStar();
        showPiece("piece", *m_equip);
        showStars("starsNow", m_equip->Star);
        for (std::string_view name : {"starArrow", "starsNext", "luck"}) get(name).setVisible(next != nullptr);
        // Runs after the visibility is set, so that the rows are laid out as they will be shown.
        arrange(get("starRows"));

        const auto& main = m_equip->AttrInfo.MAttr;
        // The single row is named after the first main attribute and shows rates instead of
        // values.
        Gains gains{{std::string(getItemPropStr(main.empty() ? EAttrType{} : main.front().type)),
                     bonusOf(kxEquipStarUpgradeTable.getRecord(m_equip->Star)), next ? bonusOf(next) : ""}};
        if (!next) return showStep(gains, {}, "已达最高星级");

        constexpr double kNeverFull = 99;
        showStars("starsNext", next->lvl);
        m_chance.setText(str("成功率:", next->rate, '%'));
        get<Bar>("luckBar").setPercent(percentOf(m_equip->SLucky, next->luckyValue, kNeverFull));
        // Luck that has reached the row's value counts as certain: 100 of 100 gets the note, 99
        // does not.
        bool certain = m_equip->SLucky >= next->luckyValue;
        get<Label>("luckValue").setText(str(m_equip->SLucky, '/', next->luckyValue, certain ? " 必定成功" : ""));
        showStep(gains, next->costList);
    }

    void showStars(std::string_view row, int count) {
        auto stars = kxEquipStarUpgradeTable.refreshStar(count);
        get<StarRow>(row).refresh({stars.begin(), stars.end()});
    }

    void onUpgrade() override {
        const EquipStarUpgrade* next = nextStar();
        if (next && !shortOf(next->costList)) send(GS_Equip_StarUpgrade_Req{.SrcSlot = slot()});
    }

    Label& m_chance = get<Label>("chance");
};

}  // namespace

Ref<EquipTab> createEquipDetail_Star() { return make<kxEquipDetail_Star>(); }

}  // namespace kx
