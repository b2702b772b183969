/*
 * Runs the tab on which a piece's gem holes are opened, filled and given new shapes. fill() draws
 * the ring and the bonus from the current record, while taps are checked here and then lead to a
 * request or to another window. Nothing here alters the piece itself; a later refresh with the new
 * record shows the result. Holes count from 1 in the table, the requests and the tips, but from 0
 * in m_holes and in the links between neighbours.
 */
#include "gamebase/colors.h"
#include "gamecore/player/equip_rules.h"
#include "gamelogic/equip/gem_hole.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/equip/tab.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"

namespace kx {

namespace {

Award drills(int count) { return {EResourceType::Money, static_cast<int>(EMoneyType::EquipHole), count}; }

// White without a bonus, then green, blue, purple, and gold for the whole ring.
int qualityOfBonus(double addition) {
    // The limits themselves belong to the lower colour: 0.15 passes one limit and gives 2, 0.3
    // passes three and gives 4, and 0 gives 1.
    constexpr double kFrom[] = {0.05, 0.15, 0.25, 0.95};
    return 1 + static_cast<int>(std::ranges::count_if(kFrom, [&](double from) { return addition > from; }));
}

// The ring of five gem holes. Neighbours of one shape raise the main attributes once both hold gems.
class kxEquipDetail_Enchant : public EquipTab {
public:
    kxEquipDetail_Enchant() : EquipTab("layout/equip/tab_enchant") {
        // Raised as each handler is made, so every hole keeps its own number from 1 on. This
        // relies on getAll() returning the holes in ring order.
        int index = 0;
        for (auto* hole : m_holes)
            hole->get<Button>("btnGem").on(ButtonEvent::ReleaseInside, [this, own = ++index](Point at) {
                if (m_equip) btnGemOpt(own, at);
            });
        get<Button>("btnXiLian").onTap([this] {
            if (m_equip) onXiLian();
        });
    }

private:
    void fill(const Equip&) override {
        get<kxItem>("piece").refresh(view(m_equip));
        get<CostCell>("cost").refresh(drills(kHoleRefreshCost));
        get("btnXiLian").setVisible(!m_equip->GemList.empty());
        arrange(get("refresh"));
        processHole();

        auto& bonus = get<Label>("bonus");
        bonus.setText(str("主属性+", m_equip->AttrInfo.Addition * 100, '%'));
        kxUtil::setColorName(bonus, qualityOfBonus(m_equip->AttrInfo.Addition));
        // The pairs count towards the bonus of a ring full of gems, while the label above shows
        // the bonus the piece has now.
        int pairs = kxEquipHandler::isAddition(m_equip->GemList);
        get<Label>("fullBonus").setText(pairs ? str("(全镶嵌+", gemBonusPercent(pairs), "%)") : "无主属性加成");
    }

    void processHole() {
        bool anyLink = false;
        for (int i = 0; i < std::ssize(m_holes); ++i) {
            bool toNext = isLinkedToNext(m_equip->GemList, i);
            auto& hole = *m_holes[static_cast<std::size_t>(i)];
            hole.refresh(*m_equip, i + 1);
            // A hole is lit by a link on either side. Adding kEquipHoles before the remainder
            // keeps the index from going negative: in a ring of five, hole 0 asks hole 4.
            hole.refreshLight(toNext || isLinkedToNext(m_equip->GemList, (i + kEquipHoles - 1) % kEquipHoles));
            get(str("link", i + 1)).setVisible(toNext);
            anyLink |= toNext;
        }
        get("centreLight").setVisible(anyLink);
    }

    void btnGemOpt(int index, Point at) {
        const EquipHole* row = kxEquipHoleTable.getRecord(index);
        // Holes open in order: with two open, hole 3 may be next, but a tap on hole 4 is refused
        // because 4 > 2 + 1.
        if (!row || refuse(row->lvl > m_equip->Level, "装备等级不足") ||
            refuse(index > std::ssize(m_equip->GemList) + 1, "先解印低等级槽"))
            return;
        // Null means not opened yet, whereas a GemTid of 0 means open but empty.
        const GemHole* hole = holeAt(*m_equip, index);
        if (!hole) openHole(row->cost);
        else if (hole->GemTid) showEquipGemTip({m_hero, m_equip, index}, GemTipButtons::Shown, at);
        else showGemsSelect({m_hero, m_equip, index});
    }

    void openHole(int cost) {
        if (shortOf(std::array{drills(cost)})) return;
        // The slot is copied when the question appears, so a yes applies to the piece asked about
        // even if the tab shows another by then.
        ask(*this, str("灵槽开孔需要花费", cost, "个金刚钻，是否进行开孔？"),
            [piece = slot()] { send(GS_Equip_HoleOpen_Req{.SrcSlot = piece}); });
    }

    void onXiLian() {
        // The currency is counted when this runs, which may be after the question below, so
        // anything spent in between is taken into account.
        auto refreshShapes = [piece = slot()] {
            if (kMoneyHandler.count(EMoneyType::EquipHole) < kHoleRefreshCost) showGoldenTouch(EMoneyType::EquipHole);
            else send(GS_Equip_HoleRefresh_Req{.SrcSlot = piece});
        };
        if (kxEquipHandler::isEquipGemShapeSame(*m_equip))
            ask(*this, "该装备已洗至五孔，是否仍要继续洗孔？", refreshShapes);
        else refreshShapes();
    }

    std::vector<kxEquipDetail_Enchant_Item*> m_holes = getAll<kxEquipDetail_Enchant_Item>("hole");
};

}  // namespace

Ref<EquipTab> createEquipDetail_Enchant() { return make<kxEquipDetail_Enchant>(); }

}  // namespace kx
