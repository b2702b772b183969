/*
 * Turns awards and equipment into cell views and shows them in a tappable goods cell. A caller
 * takes a view from `goodsView`, adds its marks in a `GoodsView` and passes that to `refresh`,
 * which sets every mark anew, so a reused cell keeps nothing from its last goods.
 */
#include "gamelogic/shared/goods_cell.h"

#include "gamebase/colors.h"
#include "gamebase/text_util.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {

CellView goodsView(const Award& goods) {
    CellView cell = view(goods, {.number = false, .rarity = true});
    // A quality of 0 leaves the name and frame that `view` chose.
    if (int quality = describe(goods.Type, goods.Id).quality) {
        cell.name.quality = quality;
        cell.frame = kxColor::getOtherFrameTex(quality);
    }
    // A count of 0 or less shows no number.
    if (goods.Count > 0) cell.number = kxUtil::formatMoney(goods.Count);
    return cell;
}

// `equip` must not be null, since it is read without a check.
CellView goodsView(const std::shared_ptr<const HeldEquip>& equip) {
    CellView cell = view(equip);
    if (const Equip* row = kxEquipTable.getRecord(equip->TemplateId))
        cell.name = kxEquipHandler::getEquipName(*row, equip.get());
    if (equip->Star <= 0) cell.stars.clear();
    return cell;
}

void showNamed(kxItem& icon, Label& name, CellView cell) {
    name.setText(cell.name.text);
    kxUtil::setColorName(name, std::max(cell.name.quality, 1));
    // The name is cleared so that the icon does not show it a second time. `cell` is a copy, so
    // the caller's view keeps its name.
    cell.name = {};
    icon.refresh(cell);
}

GoodsCell::GoodsCell() : Panel("layout/shared/goods_cell") {
    m_item.onTap([this] {
        if (auto tap = m_tap) tap();  // a copy, since the tap may fill this cell anew
    });
}

void GoodsCell::refresh(const GoodsView& goods, std::function<void()> tap) {
    m_tap = std::move(tap);
    m_item.refresh(goods.cell);
    m_item.setEnabled(m_tap && !goods.disabled);
    setGrey(goods.disabled);
    setDot(m_item, goods.dot);
    m_select.setVisible(goods.selected);
    // No value hides the box, false shows it empty, and true shows it with the check mark.
    m_tick.setVisible(goods.ticked.has_value());
    m_check.setVisible(goods.ticked.value_or(false));
    m_fate.setVisible(goods.fate);
    m_strip.setVisible(!goods.note.empty());
    constexpr double kLower = 46;  // between the level at the top and the stars at the foot
    // The offset starts from the layout's place, not the current one, so repeated refreshes do not
    // add up: a strip at height 100 goes to 54 with a level, and back to 100 without.
    m_strip.setPosition(m_stripPlace - Point{0, goods.cell.level.empty() ? 0 : kLower});
    m_note.setText(goods.note);
    m_yield.setText(goods.yield);
}

}  // namespace kx
