/*
 * Fills the row of hero cards and spaces it around the centre. The cards are bound first, because
 * binding hides those without a hero and only the visible ones count for the width.
 */
#include "gamelogic/battle/hud/hero_cards.h"

namespace kx {

static constexpr int kCards = 5;
static constexpr double kStep = 120;

HeroCards::HeroCards(Node& wnd) : m_row(get(wnd, "layerUIConsole")) {
    for (int index = 1; index <= kCards; ++index) m_row.add(heroUIList.emplace_back(make<kxCombatHeroUI>(index)));
}

void HeroCards::refresh(const Battle& battle) {
    for (auto& card : heroUIList) card->refresh(battle);
    auto count = static_cast<double>(std::ranges::count_if(heroUIList, &Node::visible));
    // With three visible cards the centres are at half the row's width plus 120, plus 0 and minus
    // 120, so the first card is on the right.
    double middle = m_row.size().width / 2 + kStep * (count - 1) / 2;
    for (auto& card : heroUIList) {
        card->setPosition({middle - card->size().width / 2, 0});
        middle -= kStep;
    }
}

void HeroCards::moment(const Battle& battle, Moment what, const kxHero*) {
    if (what == Moment::NextWave) refresh(battle);
}

void HeroCards::update(const Battle&) {
    for (auto& card : heroUIList) card->update();
}

}  // namespace kx
