#pragma once
#include "gamecore/player/formation.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/making.h"
#include "localserver/world/hooks.h"
#include "localserver/world/role.h"

namespace kx {

// A new player has one hero and gets two more in the tutorial. Tests that skip it get two when the role is created.
inline bool g_WantsTutorial = false;

inline void giveCompanions(Role& role) {
    if (g_WantsTutorial) return;
    for (auto [cell, hero] : {std::pair{5, 2001}, {7, 2006}}) {
        role.record<BattleLayout>().Layout[cell - 1] = hero;
        role.record<HeroList>().push_back(std::make_shared<const HeldHero>(recruit(*kxHeroTable.getRecord(hero))));
    }
    assessRole(role);
}

inline const NewRoleHook kCompanions("allies", giveCompanions);

}  // namespace kx
