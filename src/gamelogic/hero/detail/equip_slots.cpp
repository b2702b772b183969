/*
 * Fills the equipment slots of one hero and handles taps on them. For each slot, refresh draws the
 * worn piece or an empty cell and asks adviceFor for a single hint, which becomes a dot, a plus, a
 * compose sign or an upgrade arrow. It also stores the hero's id, which the tap handlers and
 * showSelect use to look up the worn piece, so refresh has to run before either of them.
 */
#include "gamelogic/hero/detail/equip_slots.h"

#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {
namespace {

enum class Advice { None, Dot, Plus, Compose, Upgrade };

// The first match wins, so the order of the tests is the priority of the hints. An empty slot can
// give Plus, Dot or Compose, but not Upgrade, which needs a piece.
Advice adviceFor(const HeldHero& hero, const Hero& row, EEquipType slot) {
    auto piece = kxHeroHandler::getHeroEquipByPos(hero, slot);
    if (!piece && !kEquipHandler.getEquipByHeroPos(slot, row.heroType).empty()) return Advice::Plus;
    if (kHeroHandler.hasBestEquipCanChange(hero, slot)) return Advice::Dot;
    if (kHeroHandler.hasComposeEquipChange(hero, slot)) return Advice::Compose;
    if (piece && kEquipHandler.getEquipNonUpgradeRed(*piece)) return Advice::Dot;
    return piece && kEquipHandler.getEquipCanUpgrade(*piece) ? Advice::Upgrade : Advice::None;
}

// A piece glows if it is the hero's fate equipment or belongs to a complete suit.
bool glows(int heroId, const HeldEquip& piece) {
    // Four counted pieces make a suit complete. A piece without a table row, or with a suitId of
    // 0, can glow only as fate equipment.
    constexpr int kWholeSuit = 4;
    const Equip* row = kxEquipTable.getRecord(piece.TemplateId);
    return kxFateEquipTable.isFateEquip(heroId, piece.TemplateId) ||
           (row && row->suitId > 0 &&
            kHeroHandler.getEmboitement(heroId, kxEquipTable.getSuitList(row->suitId)) >= kWholeSuit);
}

}  // namespace

HeroEquipSlots::HeroEquipSlots(Node& controls, std::function<void(EEquipType)> onWorn) : m_controls(controls) {
    // The handlers hold this object's address, which is why the class can't be copied. They look
    // the piece up at the tap, so a change of equipment needs no new handlers.
    for (EEquipType slot : kEquipSlots)
        get<kxItem>(slotOf(slot), "spriteIcon").onTap([this, slot, onWorn] {
            if (kHeroHandler.getHeroEquipByPos(m_heroId, slot)) onWorn(slot);
            else showEquipSelectWnd(m_heroId, slot);
        });
}

Node& HeroEquipSlots::slotOf(EEquipType slot) const {
    return get(m_controls, str("equipSlot", static_cast<int>(slot)));
}

void HeroEquipSlots::refresh(const HeldHero& hero, const Hero& row) {
    m_heroId = row.id;
    for (EEquipType slot : kEquipSlots) {
        Node& node = slotOf(slot);
        auto piece = kxHeroHandler::getHeroEquipByPos(hero, slot);
        CellView cell = piece ? view(piece) : emptySlotView(slot);
        cell.light = piece && glows(row.id, *piece);
        get<kxItem>(node, "spriteIcon").refresh(cell);

        Advice advice = adviceFor(hero, row, slot);
        // Plus lights the dot as well as its own sign. Each sign is set on or off here, so none is
        // left over from the hero shown before.
        setDot(node, advice == Advice::Dot || advice == Advice::Plus);
        setSign(node, advice == Advice::Upgrade ? MarkSign::Up : MarkSign::None);
        get(node, "spritePlus").setVisible(advice == Advice::Plus);
        get(node, "spriteCompose").setVisible(advice == Advice::Compose);
    }
}

void HeroEquipSlots::showSelect(EEquipType selected) {
    for (EEquipType slot : kEquipSlots)
        get(slotOf(slot), "spriteSelect")
            .setVisible(slot == selected && kHeroHandler.getHeroEquipByPos(m_heroId, slot));
}

}  // namespace kx
