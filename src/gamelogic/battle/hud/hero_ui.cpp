/*
 * Drives one hero's card in the player's row. `refresh` binds the card to a hero through a weak
 * pointer, and `update` copies his state to the bars, warning, counter and ready effect each
 * frame. A touch sends the big skill to the battle as an input and lets the halo fade out.
 */
#include "gamelogic/battle/hud/hero_ui.h"

#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamelogic/shared/faces.h"

namespace kx {
namespace {

constexpr double kRaised = 10, kHaloExitSeconds = 0.8;
constexpr int kLowHealth = 30;

// Counts down over the heroes that are not helpers: index 1 gives the first of them. The result is
// null when there are fewer than `index`.
const kxHero* getHeroSkipHelper(const kxCombatPlayer& side, int index) {
    for (const kxHero* hero : side.heros)
        if (!hero->isHelper() && --index == 0) return hero;
    return nullptr;
}

// The scripted first battle shows its heroes fully grown, and two of them join in its second round.
HeroBaseInfo shownAs(const kxHero& hero) {
    if (!hero.battle.script) return baseInfo(hero.entry);
    return {.TemplateId = hero.entry.TemplateId, .Level = 60, .Quality = 4, .Star = 5};
}
bool joinsLater(const kxHero& hero) {
    constexpr int kZuoci = 10003, kYuji = 10004;
    int id = hero.entry.TemplateId;
    return hero.battle.script && hero.battle.round.curRound <= 1 && (id == kZuoci || id == kYuji);
}

}  // namespace

kxCombatHeroUI::kxCombatHeroUI(int index) : Panel("layout/battle/tb_combatheroui"), m_index(index) {
    setName(str("card", index));
    get<Button>("btnFrame").onTap([this] { onTouch(); });
}

void kxCombatHeroUI::refresh(const Battle& battle) {
    const kxHero* hero = getHeroSkipHelper(battle.left, m_index);
    // Cleared before the early return, so that `update` does nothing for a card without a hero.
    m_hero.reset();
    setVisible(hero != nullptr);
    if (!hero) return;
    m_hero = hero->weak_from_this();
    bindHero(*this, shownAs(*hero));
    m_counter.refreshEnergy(*hero);
}

void kxCombatHeroUI::update() {
    auto hero = m_hero.lock();
    if (!hero) return;
    // Tested every frame, so a hero who joins later gets his card as soon as the round counter
    // passes 1.
    setVisible(!joinsLater(*hero));
    int health = hero->getHpPercent();
    m_card.setGrey(hero->isDie());
    showHealth(health, hero->battle.mode.pvp);
    m_mp.show(hero->getMpPercent());
    bool ready = canTouch();
    // A ready card is set up again whenever its halo has gone, as after a touch that did not use
    // up the skill. A card that is not ready is reset once, while its full mark still shows.
    if (ready ? !m_halo.visible() || !m_mpFull.visible() : m_mpFull.visible()) showReady(ready);
    m_warning.setVisible(!hero->isDie() && health <= kLowHealth);
    m_counter.updateEnergy(hero->energy);
}

// In PvP the HP bar has two sections, the second drawn below the first.
void kxCombatHeroUI::showHealth(int percent, bool pvp) {
    bool upper = pvp && percent > 50;
    m_sections.setVisible(upper);
    if (upper) {
        // The upper half of the health is stretched over the whole bar: 75 percent shows as 50,
        // and 100 as 100.
        m_hp.show(2 * percent - 100);
        m_hpBelow.jumpTo(99);
    } else if (pvp) {
        m_hp.jumpTo(0);
        m_hpBelow.show(percent * 100.0 / (100 - percent));
    } else {
        m_hp.show(percent);
        m_hpBelow.jumpTo(0);
    }
}

void kxCombatHeroUI::showReady(bool ready) {
    m_mpFull.setVisible(ready);
    m_select.setVisible(ready);
    // Measured from the place in the layout, so repeated calls do not lift the card further.
    m_card.setPosition(m_place + Point(0, ready ? kRaised : 0));
    if (!ready) {
        // A running halo is still playing its exit after a touch, and its own steps will hide it.
        if (!running(m_halo)) m_halo.setVisible(false);
        return;
    }
    // Stops a pending hide from an earlier touch, which would otherwise switch off the new halo.
    stopSteps(m_halo);
    m_halo.setVisible(true);
    m_halo.playAnimationOnce("enter", "loop");
    g_Audio.playSound(AudioDefine::UI_BATTLE_MPFULL);
}

bool kxCombatHeroUI::canTouch() const {
    auto hero = m_hero.lock();
    return hero && !hero->battle.mode.pvp && !hero->isDie() && hero->isBigSkillReady();
}

void kxCombatHeroUI::onTouch() {
    // `canTouch` comes first because it also proves that the hero still exists; the lock after it
    // is used unchecked.
    if (!canTouch() || !m_hero.lock()->canBigSkill()) return;
    g_CombatSystem->input(Input::BigSkill, m_hero.lock()->cell);
    m_halo.setAnimation("exit", false);
    play(m_halo, steps().wait(kHaloExitSeconds).hide());
}

}  // namespace kx
