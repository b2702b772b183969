#pragma once
#include "field.h"

#include "gamecore/combat/damage.h"
#include "gamecore/combat/skill_runner.h"

#include <gtest/gtest.h>

#include <span>

namespace kx {

// One skill of a unit in cell 5, with a friend in cell 6, against plain units in cells 5 and 6. Everybody has 20000 HP
// and 1000 of each attack; a slot's flat value is 45.
struct KitCase {
    const char* what;
    int hero, slot, friendly;
    std::function<void(Field&)> prepare;
    std::function<double(Field&)> number;
    double expected;
    std::function<void(BattleInfo&)> lineUp = {};  // changes who stands there, before the battle starts
};

inline void expectKitCases(std::span<const KitCase> cases) {
    for (const KitCase& one : cases) {
        Field field;
        BattleInfo info{.RandomSeed = 1,
                        .MaxRound = 20,
                        .Self = {team({{5, one.hero}, {6, one.friendly}})},
                        .Enemy = {team({{5, PLAIN}, {6, PLAIN}})}};
        if (one.lineUp) one.lineUp(info);
        field.start(info, COMBAT_TYPE_FORCE, {.playerLevel = 1});
        Battle& battle = field.still();
        if (one.prepare) one.prepare(field);
        kxBaseSkill& skill = *field.left(5).skill(one.slot);
        execSkill(skill);
        while (skill.isActioning()) battle.advance(1);
        EXPECT_DOUBLE_EQ(one.number(field), one.expected) << one.what;
        EXPECT_EQ(battle.timeouts, 0) << one.what;
    }
}

}  // namespace kx
