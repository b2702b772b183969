/*
 * Draws one gem hole as closed, empty or filled, and registers the element "gemHole" so that
 * layouts can create it. refresh finds the hole with holeAt and hands it to refreshTip, which
 * draws shape and gem and hides the marks; refresh then shows those that apply.
 */
#include "gamelogic/equip/gem_hole.h"

#include "gamecore/tables/data_config.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

namespace kx {

namespace {

constexpr std::string_view kShapeNames[] = {"", "金", "木", "水", "火", "土"};

bool holdsBetterGem(const GemHole& hole) {
    const Item* set = hole.GemTid ? kxItemTable.getRecord(hole.GemTid) : nullptr;
    return kItemHandler.getBestGems()[hole.Shape] > (set ? set->subType : 0);
}

const bool kHoleElement = registerElement("gemHole", [](const Element&) { return make<kxEquipDetail_Enchant_Item>(); });

}  // namespace

// With three open holes, the indices 1 to 3 give the elements 0 to 2, while 0 and 4 give null.
const GemHole* holeAt(const HeldEquip& equip, int index) {
    return index >= 1 && index <= std::ssize(equip.GemList) ? &equip.GemList[static_cast<std::size_t>(index) - 1]
                                                            : nullptr;
}

kxEquipDetail_Enchant_Item::kxEquipDetail_Enchant_Item() : Panel("layout/equip/gem_hole") { setAnchor({0.5, 0.5}); }

void kxEquipDetail_Enchant_Item::refreshTip(const GemHole& hole) {
    // A shape outside the enum is pulled to its nearest end before it picks a picture and a name.
    int shape = std::clamp(static_cast<int>(hole.Shape), 0, static_cast<int>(EGemShape::Soli));
    setPicture(m_frame, str("equip/socket_", shape));
    setPicture(m_gem, hole.GemTid ? describe(EResourceType::Item, hole.GemTid).icon : "");
    get<Label>("shape").setText(std::string(kShapeNames[shape]));
    get<Label>("opens").setText("");
    for (std::string_view name : {"plus", "lock", "light"}) get(name).setVisible(false);
}

void kxEquipDetail_Enchant_Item::refresh(const HeldEquip& equip, int index) {
    const GemHole* hole = holeAt(equip, index);
    const EquipHole* row = kxEquipHoleTable.getRecord(index);
    bool tooLow = !hole && row && row->lvl > equip.Level;
    // This has to run before the lines below, because it clears the level note and hides the marks
    // that they set.
    refreshTip(hole ? *hole : GemHole{});
    get("plus").setVisible(hole && !hole->GemTid);
    get("lock").setVisible(!hole);
    get("lock").setGrey(tooLow);
    if (tooLow) get<Label>("opens").setText(str('(', row->lvl, "级解锁)"));
    setDot(get("btnGem"), hole && holdsBetterGem(*hole));
}

}  // namespace kx
