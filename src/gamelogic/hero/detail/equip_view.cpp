/*
 * Shows one hero's slots beside the details of the piece in the selected slot, and offers to
 * change that piece or take it off. refreshDetail stores the hero, settles which slot is selected
 * and passes it to refreshEquipDetail, which a tap on a filled slot also calls. m_slot and
 * m_currEquip carry the selection from one refresh to the next.
 */
#include "gamelogic/hero/detail/equip_view.h"

#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/detail_wnd.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_hero.h"

namespace kx {

kxHeroEquipWnd::kxHeroEquipWnd(kxMoneyPanel& money)
    : Panel("layout/hero/heroEquip"), m_equipDetail(get("layer").emplace<kxEquipDetailWnd>(&get("header"), &money)) {
    get<Button>("btnSwapAll").onTap([this] { showEquipSelectWnd(heldKey(*m_hero), m_slot); });
    get<Button>("btnPutDownAll").onTap([this] { onPutDown(); });
}

void kxHeroEquipWnd::refreshDetail(const kxHeroHandler::Held& hero, const Hero& row) {
    // Forgetting the piece makes the choice below start afresh for a different hero. The test
    // needs the old m_hero, so it must come before the assignment.
    if (m_hero && heldKey(*m_hero) != row.id) m_currEquip = nullptr;
    m_hero = hero;
    bindHero(get("wearer"), hero->HeroBaseInfo);
    m_slots.refresh(*hero, row);

    auto isWorn = [&](EEquipType slot) { return kxHeroHandler::getHeroEquipByPos(*hero, slot) != nullptr; };
    // A slot that was just equipped comes first, and the exchange clears it so that later
    // refreshes don't jump back to it. m_currEquip is still the piece of the last refresh: after a
    // piece is taken off, its slot stays selected and shows as empty.
    if (auto justWorn = std::exchange(kHeroSuccesses.wornSlot, {})) m_slot = *justWorn;
    else if (auto first = std::ranges::find_if(kEquipSlots, isWorn); !m_currEquip && first != std::end(kEquipSlots))
        m_slot = *first;
    refreshEquipDetail(m_slot);
}

void kxHeroEquipWnd::refreshEquipDetail(EEquipType slot) {
    if (!m_hero) return;
    m_slot = slot;
    m_currEquip = kxHeroHandler::getHeroEquipByPos(*m_hero, slot);
    m_slots.showSelect(slot);
    get("layer").setVisible(m_currEquip != nullptr);
    get("buttons").setVisible(m_currEquip != nullptr);
    get("layerEmpty").setVisible(!m_currEquip);
    // The detail pane is left unfilled here, since it is hidden and there is no piece to give it.
    if (!m_currEquip) {
        CellView empty = emptySlotView(slot);
        setPicture(get<Sprite>("missing"), empty.icon);
        return get<kxItem>("equipItem").refresh(empty);
    }
    setDot(get("btnSwapAll"),
           kHeroHandler.hasBestEquipCanChange(*m_hero, slot) || kHeroHandler.hasComposeEquipChange(*m_hero, slot));
    m_equipDetail.refreshDetail(heldKey(*m_hero), m_currEquip);
}

void kxHeroEquipWnd::setEquipDetailTabMoney() { m_equipDetail.setEquipDetailTabMoney(); }

void kxHeroEquipWnd::onPutDown() {
    if (m_currEquip)
        send(GS_Hero_EquipWear_Req{.SrcSlot = {EEquipSlotType::Hero, heldKey(*m_hero), m_currEquip->EquipId},
                                   .DstSlot = {}});
}

}  // namespace kx
