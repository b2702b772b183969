#pragma once
#include "gamecore/combat/hero.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {

// A hero of the player's below the field: how he is, and his big skill, which a touch sets off once it is ready.
class kxCombatHeroUI : public Panel {
public:
    explicit kxCombatHeroUI(int index);  // from 0
    void refresh(const Battle&);         // takes the hero of this index; without one it is hidden
    void update();
    bool canTouch() const;
    void onTouch();

private:
    void showHealth(int percent, bool pvp);
    void showCounter();
    void slide(Bar& bar, double percent);

    const std::size_t m_index;
    std::weak_ptr<const kxHero> m_hero;
    Node &m_card = get("card"), &m_ready = get("spriteMpFull"), &m_select = get("select"), &m_warning = get("spriteWarning");
    Bar &m_hp = get<Bar>("hp"), &m_hpBelow = get<Bar>("hp2"), &m_mp = get<Bar>("mp");
    Node& m_sections = get("sections");
    std::vector<Sprite*> m_pips = getAll<Sprite>("pip");
    Label& m_pipCount = get<Label>("pipCount");
    Point m_place = m_card.position();
    std::vector<std::pair<Bar*, double>> m_shown;
    std::optional<Gauge> m_counter;
};

}  // namespace kx
