#include "../gallery.h"
#include "fights.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

const Fighters kOwn{.heroes = {2002, 111, 0, 2001, 141, 3008, 0, 131, 0}, .god = 2};

void fight() { startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team({{171, 0, 121, 161, 0, 3001}, 4}), team({{171, 111, 121}})}); }
void duel() { startFight(COMBAT_TYPE_ARENA, {team(kOwn)}, {team({{2002, 0, 3001, 0, 171, 0, 3008, 0, 2001}, 4, 9000, "无双温侯"})}, 6); }
void boss() { startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team({.heroes = {0, 171, 0, 0, 3001, 0, 121}, .health = 20000, .boss = 5})}, 7, 1004); }

// Fights until an enemy stands in the ring.
void tap() {
    startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team({.heroes = {0, 0, 0, 0, 3001}, .health = 90000, .boss = 5})});
    g_CombatSystem->setAutoCombat(true);
    for (int i = 0; i < 6000 && !g_CombatSystem->battle()->isRingShown() && g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish; ++i)
        found<kxCombatWnd>()->onFrameUpdate(1 / 30.0);
}

void greatBoss() {
    startFight(COMBAT_TYPE_WORLDBOSS, {team(kOwn)}, {team({.heroes = {0, 0, 0, 0, 20}, .boss = 5})}, 24);
}

const Exhibit kExhibits[] = {
    {"fight_tap", tap, 1.7},
    {"fight_great_boss", greatBoss, 16},
    {"talk", [] { showTalk(kxForceTalkTable, 10012, [] {}); }},
    {"talk_narration", [] { showTalk(kxForceTalkTable, 10011, [] {}); }},
    {"fight_focus", [] { fight(); for (int i = 0; i < 200; ++i) g_CombatSystem->update(1 / 30.0); showCombatFocus(); }},
    {"fight", fight, 13},
    {"fight_begins", fight, 2.6},
    {"fight_duel", duel, 16},
    {"fight_boss", boss, 15},
    {"fight_pause", [] { fight(); showCombatPause(); }},
};

}  // namespace
}  // namespace kx
