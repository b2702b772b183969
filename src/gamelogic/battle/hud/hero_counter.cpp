/*
 * Draws a hero's energy as pips, or as one pip with a number when the maximum exceeds the pips in
 * the layout. `refreshEnergy` picks the pictures for the hero and draws at once. `updateEnergy`
 * compares the new gauge with the last one drawn, flashes what was gained and draws again.
 */
#include "gamelogic/battle/hud/hero_counter.h"

#include "gamecore/tables/table.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// The pictures of a hero's counter.
struct CounterLook {
    int avatarId = 0;  // 0: the fallback row
    std::string name;  // for designers
    std::string picture;
    std::string second;  // for points of the second kind, such as white stones
    std::string empty;   // for an unfilled pip; if empty, `picture` in grey
};
RECORD(CounterLook, avatarId, name, picture, second, empty)

static constexpr int kSecondKind = 2;  // in Gauge::kinds
static constexpr double kFlashFade = 0.5, kUnfilledOpacity = 150;

static Table<CounterLook> kCounterTable{{.file = "config/combat/heroCounterCsv", .key = by(&CounterLook::avatarId)}};

HeroCounter::HeroCounter(Node& row)
    : m_row(row), m_pips(getAll<Sprite>(row, "pip")), m_halos(getAll<Sprite>(row, "halo")),
      m_count(get<Label>(row, "lbEnergyCount")) {}

void HeroCounter::refreshEnergy(const kxHero& hero) {
    m_look = kCounterTable.getRecord(hero.avatarId);
    // If the fallback row is absent too, the pointer stays null and `draw` hides the whole row.
    if (!m_look) m_look = kCounterTable.getRecord(0);
    for (Sprite* halo : m_halos) {
        stopSteps(*halo);
        halo->setVisible(false);
    }
    // Drawn directly, not through `updateEnergy`, so that the points a newly bound hero already
    // has do not flash as gains.
    draw(hero.energy);
}

void HeroCounter::updateEnergy(const Gauge& now) {
    if (now.count == m_last.count && now.max == m_last.max && now.kinds == m_last.kinds) return;
    bool single = now.max > std::ssize(m_pips);
    for (int i = 0; Sprite * halo : m_halos) {
        // Going from 1 point to 3 flashes the halos at index 1 and 2. In the single form any gain
        // starts every halo.
        bool gained = single ? now.count > m_last.count : i >= m_last.count && i < now.count;
        if (gained) play(*halo, steps().show().fadeIn(kFlashFade).fadeOut(kFlashFade).hide());
        ++i;
    }
    // This must follow the loop, because `draw` overwrites `m_last`, which the loop compares with.
    draw(now);
}

void HeroCounter::draw(const Gauge& now) {
    m_last = now;
    m_row.setVisible(m_look && now.max > 0);
    // Beyond this point `m_look` is not null, which the picture choices below rely on.
    if (!m_row.visible()) return;
    bool single = now.max > std::ssize(m_pips);
    for (int i = 0; Sprite * pip : m_pips) {
        bool filled = single || i < now.count, second = now.kinds[static_cast<std::size_t>(i)] == kSecondKind;
        if (filled) setPicture(*pip, second ? m_look->second : m_look->picture);
        else setPicture(*pip, m_look->empty.empty() ? m_look->picture : m_look->empty);
        pip->setGrey(!filled && m_look->empty.empty());
        pip->setOpacity(pip->grey() ? kUnfilledOpacity : 255);
        pip->parent()->setVisible(i < (single ? 1 : now.max));
        ++i;
    }
    m_count.setVisible(single);
    m_count.setText(str('X', now.count));
    arrange(m_row);
}

}  // namespace kx
