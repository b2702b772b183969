#pragma once
#include "kit_cases.h"

#include <cmath>

// What the cases of kits are set up and measured with. The hero stands in cell 5 on the left.

namespace kx::scenes {

inline auto foesIn(std::vector<int> cells, int kind = PLAIN) {
    return [=](BattleInfo& info) {
        std::vector<Fighter> foes;
        for (int cell : cells) foes.push_back({cell, kind});
        info.Enemy = {team(foes)};
    };
}
inline BattleHero& entry(BattleInfo& info) { return info.Self[0].HeroList[0]; }
inline void awakened(BattleInfo& info) { entry(info).Awake = 1; }

inline kxHero& hero(Field& f) { return f.left(5); }
inline int blows(Field& f, int slot) { return hero(f).skill(slot)->run->blows; }
inline void afflict(kxHero& unit, EStatus status) { unit.battle.buffs.give(unit, unit, status); }
inline void noCriticals(Field& f) {
    for (kxHero* enemy : f.battle->right.heros) enemy->set(EStatus::ImmuneViolent, true);
}

// Blows scatter by 2 % and are rounded up.
inline bool about(double damage, double expected) { return std::abs(damage - expected) <= 0.02 * expected + 4; }
inline bool lost(const kxHero& unit, double expected) { return about(unit.behitStat, expected); }

// A plain blow of 645 on the hero, neither dodged nor critical; or a critical of twice that.
inline double hit(Field& f, kxHero& by, bool critical = false) {
    return calcDamage(*TestAct(by, {.sure = [=](Act&) { return critical; }}, !critical).act, hero(f)).damage;
}
inline void settle(Field& f) { f.battle->advance(3000); }
inline void trigger(Field& f, EPassiveTriggerType what) {
    hero(f).execPassiveSkill(what);
    settle(f);
}
inline void cast(Field& f, int slot, bool redo = false) {
    execSkill(*hero(f).skill(slot), redo);
    while (hero(f).skill(slot)->isActioning()) f.battle->advance(1);
}

}  // namespace kx::scenes
