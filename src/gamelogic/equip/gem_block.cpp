/*
 * Shows the gems of one piece as a small block that layouts can contain as an element. It stays
 * hidden without a piece, below purple quality or while the gem function is locked. A tap on a gem
 * opens its tip without buttons.
 */
#include "gamelogic/equip/gem_block.h"

#include "gamecore/player/fun_helper.h"
#include "gamelogic/equip/gem_hole.h"
#include "gamelogic/equip/openers.h"
#include "platform/ui/layout.h"

namespace kx {

// The constant exists for its initialiser, which registers the element during static
// initialisation.
static const bool kBlockElement = registerElement("gemBlock", [](const Element&) { return make<GemBlock>(); });

GemBlock::GemBlock() : Panel("layout/equip/gem_block") {
    setAnchor({0.5, 0.5});
    setVisible(false);  // Without a piece its gems lead nowhere.
    int index = 0;
    for (kxItem* gem : m_gems)
        gem->on(ButtonEvent::ReleaseInside, [this, own = ++index](Point at) {
            showEquipGemTip({.equip = m_equip, .index = own}, GemTipButtons::Hidden, at);
        });
}

void GemBlock::refresh(const std::shared_ptr<const HeldEquip>& equip) {
    setVisible(equip && equip->Quality >= static_cast<int>(EQuality::Purple) &&
               !kxFunHelper::isLockNoTip(EFuncType::EquipGem));
    // A block that hides keeps its former piece and cells until it is next shown.
    if (!visible()) return;
    m_equip = equip;
    int index = 0;
    for (kxItem* cell : m_gems) {
        const GemHole* hole = holeAt(*equip, ++index);
        // An unopened hole and an empty one both give 0, so they look alike and their cells are
        // disabled.
        int gem = hole ? hole->GemTid : 0;
        cell->refresh(gem ? view({EResourceType::Item, gem, 1}, {.name = false, .number = false})
                          : CellView{.frame = "frames/slot_empty"});
        cell->setEnabled(gem != 0);
    }
    double addition = equip->AttrInfo.Addition;
    get<Label>("bonus").setText(addition != 0 ? str("主属性+", addition * 100, '%') : "无主属性加成");
}

}  // namespace kx
