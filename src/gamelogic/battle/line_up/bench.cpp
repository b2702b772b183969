#include "gamelogic/battle/line_up/bench.h"

#include "gamecore/player/formation.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"

#include <cmath>

namespace kx {

static constexpr float kStep = 106;  // from card to card

Bench::Bench(Node& wnd, std::function<void()> changed)
    : m_list(get<kxTableViewHelper>(wnd, "bench")), m_cards(m_list, {.step = {kStep, kStep}}),
      m_changed(std::move(changed)) {
    auto &left = get<Button>(wnd, "benchLeft"), &right = get<Button>(wnd, "benchRight");
    left.onTap([this] { turnPage(-1); });
    right.onTap([this] { turnPage(1); });
    m_list.setEdgeMasks({.left = &left, .right = &right});
}

void Bench::seat() {
    m_cards.fill(kHeroHandler.getHeroByCountry(), [this](Card& card, const kxHeroHandler::Held& hero) {
        int id = hero->HeroBaseInfo.TemplateId;
        bindHero(card, hero->HeroBaseInfo);
        card.get("used").setVisible(kFormation.isInFormation(id));
        card.get<Button>("touch").onTap([this, id] { toggle(id); });
    });
    m_cards.show(0);
}

void Bench::turnPage(int by) {
    auto page = static_cast<int>(m_list.size().width / kStep);
    auto first = static_cast<int>(std::lround(-m_list.offset().x / kStep));
    m_cards.show(std::clamp(first + by * page, 0, std::max(kHeroHandler.all().size() - page, 0)));
}

static int firstFreeCell() {
    for (int cell = 1; cell <= kFormationCells; ++cell)
        if (kFormation.isCellOpen(cell) && !kFormation.slots[static_cast<std::size_t>(cell) - 1]) return cell;
    return 0;
}

void Bench::toggle(int hero) {
    if (kFormation.isInFormation(hero)) {
        bool last = kFormation.isWorking(hero) && kFormation.getWorkingHeroCount() == 1;
        if (refuse(last, "至少要上阵一位角色")) return;
        std::ranges::replace(kFormation.slots, hero, 0);
    } else {
        int cell = firstFreeCell();
        if (refuse(!cell, "队伍人数已达上限！")) return;
        kFormation.slots[static_cast<std::size_t>(cell) - 1] = hero;
    }
    kFormation.save();
    m_changed();
}

}  // namespace kx
