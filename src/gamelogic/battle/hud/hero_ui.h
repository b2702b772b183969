#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/hud/hero_counter.h"
#include "gamelogic/battle/hud/sliding_bar.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// The card of one of the player's heroes: HP, MP and counter. A touch fires the big skill once it is ready.
class kxCombatHeroUI : public Panel {
public:
    explicit kxCombatHeroUI(int index);  // from 1
    void refresh(const Battle&);         // binds the hero of this index; hidden if there is none
    void update();
    bool canTouch() const;
    void onTouch();

private:
    void showHealth(int percent, bool pvp);
    void showReady(bool);

    const int m_index;
    std::weak_ptr<const kxHero> m_hero;
    Node &m_card = get("card"), &m_mpFull = get("spriteMpFull"), &m_select = get("select");
    Node &m_warning = get("spriteWarning"), &m_sections = get("lbHpSect");
    kxUIAnimation& m_halo = get<kxUIAnimation>("fxMpHalo");
    SlidingBar m_hp{get<Bar>("progressTimerHp")}, m_hpBelow{get<Bar>("progressTimerHp_2")};
    SlidingBar m_mp{get<Bar>("progressTimerMp")};
    HeroCounter m_counter{get("nodeEnergy")};
    const Point m_place = m_card.position();
};

}  // namespace kx
