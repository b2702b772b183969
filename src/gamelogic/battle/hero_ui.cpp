/*
 * Shows the player's heroes as a row of cards, helpers left out. The row passes battles and frames
 * on to its cards: refresh binds each card to the hero of its index, and update redraws him. A
 * card holds its hero weakly and simply stops changing once he is gone. A touch becomes a BigSkill
 * input for the hero's cell.
 */
#include "gamelogic/battle/hero_ui.h"

#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/cell_view.h"
#include "gamelogic/battle/hud.h"
#include "gamelogic/shared/faces.h"

namespace kx {
namespace {

constexpr std::size_t kCards = 5;
constexpr double kStep = 120, kRaised = 10;
constexpr int kLowHealth = 30;

class Cards : public HudPart {
public:
    explicit Cards(Node& wnd) : m_row(get(wnd, "layerUIConsole")) {
        for (std::size_t i = 0; i < kCards; ++i) m_row.add(m_cards.emplace_back(make<kxCombatHeroUI>(static_cast<int>(i))));
    }

    void refresh(const Battle& battle) override {
        for (auto& card : m_cards) card->refresh(battle);
        // This must follow the cards' refresh, which decides which of them are visible.
        auto count = static_cast<double>(std::ranges::count_if(m_cards, &Node::visible));
        // Centres the visible cards: with 3 of them in a row 600 wide, x starts at 300 + 180 =
        // 480, and the slots begin at 360, 240 and 120.
        double x = m_row.size().width / 2 + kStep * count / 2;  // the first stands nearest the enemy
        for (auto& card : m_cards) card->setPosition({(x -= kStep) + (kStep - card->size().width) / 2, 0});
    }
    void moment(const Battle& battle, Moment what, const kxHero*) override {
        if (what == Moment::NextWave) refresh(battle);
    }
    void update(const Battle&) override {
        for (auto& card : m_cards) card->update();
    }

private:
    Node& m_row;
    std::vector<Ref<kxCombatHeroUI>> m_cards;
};

}  // namespace

std::unique_ptr<HudPart> heroCards(Node& wnd) { return std::make_unique<Cards>(wnd); }

kxCombatHeroUI::kxCombatHeroUI(int index) : Panel("layout/tb_combatheroui"), m_index(static_cast<std::size_t>(index)) {
    setName(str("card", index + 1));
    get<Button>("btnFrame").onTap([this] { onTouch(); });
}

void kxCombatHeroUI::refresh(const Battle& battle) {
    std::vector<const kxHero*> heroes;
    std::ranges::copy_if(battle.left.heros, std::back_inserter(heroes), [](const kxHero* hero) { return !hero->isHelper(); });
    setVisible(m_index < heroes.size());
    m_hero.reset();
    if (!visible()) return;
    m_hero = heroes[m_index]->weak_from_this();
    bindHero(*this, baseInfo(heroes[m_index]->entry));
    // With no former count, the first drawing for this hero plays no rise animation.
    m_counter.reset();
    update();
}

bool kxCombatHeroUI::canTouch() const {
    auto hero = m_hero.lock();
    return hero && !hero->battle.mode.pvp && !hero->isDie() && hero->canBigSkill();
}

void kxCombatHeroUI::onTouch() {
    // canTouch() is true only while the hero exists, so the second lock() finds him too.
    if (canTouch()) g_CombatSystem->input(Input::BigSkill, m_hero.lock()->cell);
}

void kxCombatHeroUI::update() {
    auto hero = m_hero.lock();
    if (!hero) return;
    int health = hero->getHpPercent();
    if (m_card.grey() != hero->isDie()) m_card.setGrey(hero->isDie());
    showHealth(health, hero->battle.mode.pvp);
    slide(m_mp, hero->getMpPercent());
    bool ready = canTouch();
    // m_ready still shows the last frame's state here, so the sound plays once when the skill
    // becomes ready. Setting the visibility first would silence it.
    if (ready && !m_ready.visible()) g_Audio.playSound(AudioDefine::UI_BATTLE_MPFULL);
    m_ready.setVisible(ready);
    m_select.setVisible(ready);
    // Measured from the resting place each time, so the card does not creep upwards frame by
    // frame.
    m_card.setPosition(m_place + Point(0, ready ? kRaised : 0));
    m_warning.setVisible(!hero->isDie() && health <= kLowHealth);
    showCounter();
}

// Between players health has two sections, the second below the first.
void kxCombatHeroUI::showHealth(int percent, bool pvp) {
    bool upper = pvp && percent > 50;
    m_sections.setVisible(upper);
    // Above 50 the upper bar shows the rest of the health: 75 gives 2 * 75 - 100 = 50.
    slide(m_hp, !pvp ? percent : upper ? 2 * percent - 100 : 0);
    slide(m_hpBelow, !pvp ? 0 : upper ? 100 : percent * 100.0 / (100 - percent));
}

// m_shown keeps the last target of each bar, at first the bar's own percentage. Sliding only to a
// new target keeps a running slide from starting over in each frame.
void kxCombatHeroUI::slide(Bar& bar, double percent) {
    auto shown = std::ranges::find(m_shown, &bar, &std::pair<Bar*, double>::first);
    if (shown == m_shown.end()) shown = m_shown.insert(shown, {&bar, bar.percent()});
    if (std::exchange(shown->second, percent) != percent) bar.slideTo(percent);
}

// What some heroes gather for their skills: a gem for each of up to five, else one with their number.
void kxCombatHeroUI::showCounter() {
    // The reference stays valid because update(), the caller, holds the hero throughout this call.
    const Gauge& now = m_hero.lock()->energy;
    if (m_counter && m_counter->count == now.count && m_counter->max == now.max && m_counter->kinds == now.kinds) return;
    bool rose = m_counter && now.count > m_counter->count, single = now.max > static_cast<int>(m_pips.size());
    for (int i = 0; i < static_cast<int>(m_pips.size()); ++i) {
        Sprite& pip = *m_pips[static_cast<std::size_t>(i)];
        int kind = now.kinds[static_cast<std::size_t>(i)];
        setPicture(pip, kind == 1 ? "icons/gem_black" : kind == 2 ? "icons/gem_white" : "icons/gem_teal");
        pip.setVisible(i < (single ? 1 : now.max));
        pip.setGrey(i >= now.count);
        // Only the newly gained gems bounce: a rise from 1 to 3 plays the second and the third.
        if (rose && i < now.count && i >= m_counter->count) play(pip, steps().scaleTo(1.6, 0.1).scaleTo(1, 0.3));
    }
    m_pipCount.setText(single ? str("×", now.count) : "");
    arrange(get("pips"));
    m_counter = now;
}

}  // namespace kx
