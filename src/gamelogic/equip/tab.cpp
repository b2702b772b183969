/*
 * Holds what the pages of the equipment panel share. A refresh stores the hero and the piece, then
 * calls the page's fill; an upgrade page works out its gains and costs there and passes them to
 * showStep, which also plays a waiting success effect.
 */
#include "gamelogic/equip/tab.h"

#include "gamecore/audio.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/growth.h"
#include "gamelogic/shared/goods_cell.h"
#include "platform/log.h"

#include <cmath>

namespace kx {

void EquipTab::refresh(int heroTemplateId, std::shared_ptr<const HeldEquip> equip) {
    const Equip* row = kxEquipTable.getRecord(equip->TemplateId);
    if (!row) return echoWarning("fail to get item record: ", equip->TemplateId);
    // Stored before fill, which reads the piece from the member.
    m_hero = heroTemplateId;
    m_equip = std::move(equip);
    fill(*row);
}

EquipGrowthTab::EquipGrowthTab(std::string_view layout, std::string_view successEffect) : EquipTab(layout) {
    m_pane.effect = successEffect;
    m_pane.sound = AudioDefine::UI_NORMAL_UPGRADE;
}

EquipGrowthTab::Gains EquipGrowthTab::mainGains(const HeldEquip& next) const {
    constexpr std::size_t kRows = 2;
    auto values = kxEquipHandler::calEquipMainList(next);
    Gains gains;
    // Both values are rounded up, so a small gain can vanish: 10.2 and 10.9 both read 11.
    for (const AttrBonus& attr : m_equip->AttrInfo.MAttr)
        if (gains.size() < kRows)
            gains.push_back({std::string(getItemPropStr(attr.type)), str(std::ceil(attr.value)),
                             str(std::ceil(values[attr.type]))});
    return gains;
}

void EquipGrowthTab::showStep(const Gains& gains, const std::vector<Award>& costs, const std::string& reason) {
    // The exchange stands last, so a page that is not visible leaves the flag set for the one that
    // is.
    if (onStage() && allVisible() && std::exchange(kEquipGrowth.upgraded, false)) m_pane.succeeded();
    m_pane.showsHeld = !m_hero;  // The bag's window has no currency bar.
    m_pane.refresh(gains, costs, reason);
}

void EquipGrowthTab::showPiece(std::string_view name, const HeldEquip& equip) {
    showNamed(get<kxItem>(name), get<Label>(str(name, "Name")), goodsView(std::make_shared<const HeldEquip>(equip)));
}

}  // namespace kx
