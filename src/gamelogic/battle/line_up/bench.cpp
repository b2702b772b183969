/*
 * Lists the player's heroes as a scrolling bench and puts them into the formation or takes them
 * out. `seat` fills the cards, and a tap ends in `toggle`, which changes a slot, saves the
 * formation and calls `m_changed`. `toggle` does not redraw the cards itself, so showing the new
 * state is left to that callback.
 */
#include "gamelogic/battle/line_up/bench.h"

#include "gamecore/player/formation.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"

#include <cmath>

namespace kx {

static constexpr float kStep = 106;  // from card to card

Bench::Bench(Node& wnd, std::function<void()> changed, Place place)
    : m_list(get<kxTableViewHelper>(wnd, "bench")), m_cards(m_list, {.step = {kStep, kStep}}),
      m_changed(std::move(changed)), m_place(place) {
    auto &left = get<Button>(wnd, "benchLeft"), &right = get<Button>(wnd, "benchRight");
    left.onTap([this] { turnPage(-1); });
    right.onTap([this] { turnPage(1); });
    m_list.setEdgeMasks({.left = &left, .right = &right});
    for (Node* arrow : {&left, &right}) kxUIEffect::runFadeToAction(*arrow);
}

void Bench::seat() {
    m_cards.fill(m_place == InEditor ? kHeroHandler.getSortedHeros() : kHeroHandler.getHeroByCountry(),
                 [this](Card& card, const kxHeroHandler::Held& listed) {
                     // The hero is looked up again, because it may have been upgraded through its tip.
                     auto hero = kHeroHandler.find(heldKey(*listed));
                     // Falls back on the listed hero if the lookup finds none.
                     refreshCard(card, (hero ? hero : listed)->HeroBaseInfo);
                 });
    m_cards.show(0);
}

void Bench::refreshCard(Card& card, const HeroBaseInfo& hero) {
    constexpr double kLongPress = 0.5;  // seconds
    int id = hero.TemplateId;
    bindHero(card, hero);
    card.setTag(id);
    card.get("heroName").setVisible(m_place == InEditor);
    card.get("used").setVisible(kFormation.isInFormation(id));
    card.get("working").setVisible(kFormation.isWorking(id));
    card.get("partner").setVisible(kFormation.isPartner(id));
    auto& touch = card.get<Button>("touch");
    touch.setDear(kFormation.isInFormation(id));  // so that the second tap of two does not take him out again
    touch.onTap([this, id, &touch] {
        // The handler keeps only the id and looks the hero up at the time of the tap. A long press
        // in the editor opens his tip and leaves the formation alone.
        auto held = kHeroHandler.find(id);
        if (held && m_place == InEditor && touch.heldFor() > kLongPress) showTipHeroWnd(*held, true);
        else toggle(id);
    });
}

void Bench::turnPage(int by) {
    // Counts whole cards only: a list 640 wide shows 6 of 106 each.
    auto page = static_cast<int>(m_list.size().width / kStep);
    // The offset is negative when scrolled, so -212 means that card 2 is the first in view.
    auto first = static_cast<int>(std::lround(-m_list.offset().x / kStep));
    // From card 2 with 6 to a page and 10 heroes, a step right aims at 8 and stops at 4, which
    // fills the last page. The inner `max` keeps the upper limit from falling below 0 when all
    // heroes fit.
    m_cards.show(std::clamp(first + by * page, 0, std::max(kHeroHandler.all().size() - page, 0)));
}

static int firstFreeSlot() {
    // Slots count from 1 while the array counts from 0. The result 0 therefore means that no open
    // slot is free.
    for (int slot = 1; slot <= kFormationCells + kPartnerSlots; ++slot)
        if (kFormation.isSlotOpen(slot) && !kFormation.slots[static_cast<std::size_t>(slot) - 1]) return slot;
    return 0;
}

void Bench::toggle(int hero) {
    if (kFormation.isInFormation(hero)) {
        // Only the last working hero is held back; a partner can always be taken out.
        bool last = kFormation.isWorking(hero) && kFormation.getWorkingHeroCount() == 1;
        if (refuse(last, "至少要上阵一位角色")) return;
        // 0 marks a slot as free, which is what `firstFreeSlot` looks for.
        std::ranges::replace(kFormation.slots, hero, 0);
    } else {
        int cell = firstFreeSlot();
        if (refuse(!cell, "队伍人数已达上限！")) return;
        kFormation.slots[static_cast<std::size_t>(cell) - 1] = hero;
    }
    kFormation.save();
    m_changed();
}

}  // namespace kx
