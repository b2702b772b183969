#pragma once
#include "gamecore/combat/kit.h"

// What the heroes of Qun have in common. The confused of any kingdom count as theirs.

namespace kx::kit {

inline int qunInField(Act& act) { return act.battle.left.living(Qun) + act.battle.right.living(Qun); }
inline bool targetOfQun(Act& act) { return act.target->is(Qun); }
inline void flinch(Act& act) { act.battle.stage.behit(*act.target, &act.skill); }  // beside that of a wound

// Only a death answers a missile thrown in answer, or two who answer so would never end.
inline void lastWord(Act& act) {
    std::erase_if(act.run->hits, [](kxHero* hit) { return !hit->isDie(); });
}

// One unit where he is both.
inline Units strongestAndCleverest(const Units& among) {
    Units best;
    if (among.empty()) return best;
    for (EAttrType gift : {EAttrType::STR, EAttrType::INT}) {
        kxHero* one = *std::ranges::max_element(among, {}, [&](kxHero* hero) { return (*hero)[gift]; });
        if (!std::ranges::count(best, one)) best.push_back(one);
    }
    return best;
}

// Strikes every target with a chance of the status. If he is awakened, the wounded one with most MP gets it for sure.
inline Work strikeAndCurb(EStatus status, int permille) {
    return [=](Act& act) {
        kxHero* leader = nullptr;
        auto compare = [&](Act& act) {
            if (!leader || act.target->curMp > leader->curMp) leader = act.target;
        };
        strike(compare, give(status, permille))(act);
        if (leader && act.hero.isAwake()) act.battle.buffs.give(act.hero, *leader, status);
    };
}

}  // namespace kx::kit
