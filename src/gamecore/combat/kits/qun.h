#pragma once
#include "gamecore/combat/kit.h"

// Helpers that the Qun kits share. A confused unit of any kingdom counts as Qun.

namespace kx::kit {

inline int qunInField(Act& act) { return act.battle.left.living(Qun) + act.battle.right.living(Qun); }
inline bool targetOfQun(Act& act) { return act.target->is(Qun); }
inline void flinch(Act& act) { act.battle.stage.behit(*act.target, &act.skill); }  // one more hit reaction

// For a counter-missile: only death passives react to it, or two counter-attackers would go on for ever.
inline void lastWord(Act& act) {
    std::erase_if(act.run->hits, [](kxHero* hit) { return !hit->isDie(); });
}

// The unit with the most strength and the one with the most intelligence; one unit if they are the same.
inline Units strongestAndCleverest(const Units& among) {
    Units best;
    if (among.empty()) return best;
    for (EAttrType type : {EAttrType::STR, EAttrType::INT}) {
        kxHero* one = *std::ranges::max_element(among, {}, [&](kxHero* hero) { return (*hero)[type]; });
        if (!std::ranges::count(best, one)) best.push_back(one);
    }
    return best;
}

// Strikes every target with a chance of the status. When the owner is awakened, the damaged target with the most MP
// always gets it.
inline Work strikeAndCurb(EStatus status, int permille) {
    return Work(Work::Blow, [=](Act& act) {
        kxHero* leader = nullptr;
        auto compare = [&](Act& act) {
            if (!leader || act.target->curMp > leader->curMp) leader = act.target;
        };
        strike(compare, give(status, permille))(act);
        if (leader && act.hero.isAwake()) act.battle.buffs.give(act.hero, *leader, status);
    });
}

}  // namespace kx::kit
