/*
 * Draws the statistics of a fight: the outcome and players at the top, the rows of each side and
 * the figures below the lists. The damage rows count up together, driven by the time that the
 * window adds to the shared ShownStats, and each row polls it in its own tick. The attribute rows
 * are written once for each refresh.
 */
#include "gamelogic/battle/results/stat_rows.h"

#include "gamebase/fill_text.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/faces.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"

#include <cmath>

namespace kx {

static constexpr double kFullest = 99;  // percent of a bar

void showOutcome(Node& wnd, const FightStats& stats) {
    // An empty result is not equal to Fail, so it keeps the coloured ribbon and gets the neutral
    // title.
    bool lost = stats.result == EBattleResult::Fail;
    setPicture(get<Sprite>(wnd, "spriteResult"), lost ? "frames/ribbon_grey" : "frames/ribbon");
    get<Label>(wnd, "result").setText(lost ? "战 败" : stats.result ? "胜 利" : "结 算");
    if (stats.own.player) bindPlayer(get(wnd, "ownPlayer"), *stats.own.player);
    if (stats.enemy.player) bindPlayer(get(wnd, "enemyPlayer"), *stats.enemy.player);
}

void showTroop(Node& troop, const Node& list, const SideStats& side) {
    constexpr double kRow = 94, kGap = 4, kFigure = 290;  // kFigure: a figure's height at scale 1
    constexpr double kStep = 190;
    auto figures = getAll<kxUIAnimation>(troop, "figure");
    std::size_t count = side.fighters.size();
    // With more units than figures, the troop is hidden altogether rather than shown in part.
    troop.setVisible(count > 0 && count <= figures.size());
    if (count > figures.size()) return;

    Node& paper = get(troop, "paper");
    // The height that the rows leave free. A list 600 high with 5 rows leaves 600 - 470 - 4 = 126,
    // and the figures are then scaled by 126 / 290, about 0.43.
    double height = list.size().height - kRow * static_cast<double>(count) - kGap;
    double more = height - paper.size().height;
    paper.setSize({paper.size().width, height});
    // The position belongs to the anchor. Moving it by the anchor's share of the growth keeps the
    // edge at the low end of y where it was.
    paper.setPosition(paper.position() + Point{0, more * paper.anchor().y});
    for (std::size_t i = 0; i < figures.size(); ++i) {
        kxUIAnimation& figure = *figures[i];
        figure.setVisible(i < count);
        if (i >= count) continue;
        const BattleHero& hero = side.fighters[i].hero;
        if (hero.AvatarId ? figure.refreshAvatarId(hero.AvatarId) : figure.refreshHeroTemplateId(hero.TemplateId))
            figure.setAnimation("idle", true);
        // Centres the row of figures. Of 4 units the first is at -1.5 steps, 285 left of the
        // middle, and the last is 285 right of it.
        double fromMiddle = static_cast<double>(i) - static_cast<double>(count - 1) / 2;
        figure.setPosition({troop.size().width / 2 + kStep * fromMiddle, figure.position().y});
        figure.setScale(height / kFigure);
    }
}

static void showFighter(Panel& row, const FighterStats& fighter) {
    CellView cell = view(fighter.hero, false);
    if (fighter.hidesLevel) cell.level = "==";
    auto& head = row.get<kxItem>("hero");
    head.refresh(cell);
    head.setGrey(fighter.dead);
    row.get("mvp").setVisible(fighter.best);
    row.get("helper").setVisible(fighter.helper);
}

// ---- Dealt, taken, healed ----

kxBalanceDataItem::kxBalanceDataItem() : Panel("layout/battle/tb_balance_data") {
    // The order matches the layout's numbering: "number1" and "bar1" show damage dealt, 2 damage
    // taken, 3 healing.
    for (auto of : {&FighterStats::dealt, &FighterStats::taken, &FighterStats::healed}) {
        std::size_t line = m_figures.size() + 1;
        m_figures.push_back({of, get<Label>(str("number", line)), get<Bar>(str("bar", line))});
    }
    setTick([this](double) { update(); });
}

// The row keeps a pointer to the shared statistics and reads the count-up from it in later ticks,
// so they must outlive the row.
void kxBalanceDataItem::refresh(const FighterStats& fighter, const ShownStats& all) {
    showFighter(*this, fighter);
    m_all = &all;
    for (Figure& figure : m_figures) {
        figure.value = fighter.*figure.of;
        figure.scale = all.most(figure.of);
        // No count from 0 upwards equals -1, so the next update writes the label even if the
        // number is 0.
        figure.shown = -1;
    }
    update();
}

void kxBalanceDataItem::update() {
    if (!m_all) return;
    for (Figure& figure : m_figures) {
        // All rows count at the speed of the highest value and stop at their own. With a highest
        // value of 2000, a row with 500 shows 200 after 0.13 seconds and reaches 500 after 0.325.
        double now = std::ceil(std::min(figure.value, figure.scale * (m_all->counted / ShownStats::countsFor)));
        // Text and bar are touched only when the rounded number has changed.
        if (std::exchange(figure.shown, now) == now) continue;
        figure.number.setText(str(static_cast<std::int64_t>(now)));
        figure.bar.setPercent(std::min(now / figure.scale * 100, kFullest));
    }
}

// ---- Attributes ----

void kxBalanceHeroItem::refresh(const FighterStats& fighter, const ShownStats&) {
    constexpr const char* kLabels[] = {"lbPhysicAttack", "lbMagicAttack", "lbPhysicDefend", "lbMagicDefend", "lbHP"};
    showFighter(*this, fighter);
    // The labels above must stay in the order in which statsOf fills the attributes.
    for (std::size_t i = 0; i < fighter.attributes.size(); ++i)
        get<Label>(kLabels[i]).setText(formatPower(fighter.attributes[i]));
}

// The fraction is dropped first, so 999.9 is shown as 999. From a thousand on, one decimal is
// kept: 45678 becomes 45.7k.
std::string kxBalanceHeroItem::formatPower(double value) {
    double whole = std::floor(value);
    if (whole < 1e3) return str(whole);
    return whole < 1e6 ? fillText("%.1fk", whole / 1e3) : fillText("%.1fm", whole / 1e6);
}

}  // namespace kx
