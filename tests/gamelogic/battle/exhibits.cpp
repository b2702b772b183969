/*
 * Shows the fight itself at chosen moments. An entry starts a battle with startFight; during then
 * acts on it once the rounds run, while fightUntil steps it forward at once until a condition
 * holds. The acts reach into the live battle through battle(), so a battle must have begun.
 * Entries made with during add kRoundsRun to their time, because that time includes the wait
 * before the act.
 */
#include "../gallery.h"
#include "fights.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/world_boss.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/talks.h"

namespace kx {
namespace {

const Fighters kOwn{.heroes = {2002, 0, 141, 2001, 0, 3008, 0, 131, 0}, .god = 2};
const Fighters kNine{.heroes = {171, 111, 121, 161, 3001, 141, 131, 4011, 171}, .god = 4};

Battle& battle() { return *g_CombatSystem->battle(); }

// Steps the window by thirtieths of a second without waiting for real frames. The end of the
// battle also stops the loop, so a moment that was missed does not keep it running.
void fightUntil(const std::function<bool()>& there) {
    while (!there() && battle().getCurrStateId() != Battle::State::Finish)
        found<kxCombatWnd>()->onFrameUpdate(1 / 30.0);
}

// Begins a fight, and does something once its rounds run.
constexpr double kRoundsRun = 4.6;
std::function<void()> during(void (*begin)(), std::function<void()> act) {
    return [=] {
        begin();
        // The stage of a fight runs at COMBAT_SPEED_10, so the wait is multiplied by it to last
        // 4.6 seconds on an unscaled clock.
        play(*found<kxCombatWnd>(), steps().wait(kRoundsRun * COMBAT_SPEED_10).call(act));
    };
}

// The second enemy team is a second wave, which follows when the first is beaten.
void fight() { startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team(kNine), team({{171, 111, 121}})}); }

void duel() {
    Fighters rival{.heroes = {2002, 0, 3001, 0, 171, 0, 3008, 0, 2001}, .god = 4, .player = "无双温侯"};
    Fighters own = kOwn;
    own.player = "常山赵子龙";
    startFight(COMBAT_TYPE_ARENA, {team(own)}, {team(rival)}, 6);
}

void boss() {
    Fighters enemies{.heroes = {0, 171, 0, 0, 3001, 0, 121}, .health = 20000, .boss = 5};
    startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team(enemies)}, 7, 1004);
}

void bossSkill() { found<kxCombatWnd>()->get("skillDetail").setVisible(true); }

void ring() {
    // The boss stands alone with ten times the default health, so he lasts until the ring appears.
    startFight(COMBAT_TYPE_FORCE, {team(kOwn)}, {team({.heroes = {0, 0, 0, 3001}, .health = 90000, .boss = 4})});
    fightUntil([] { return battle().isRingShown(); });
}

void tap() {
    ring();
    g_CombatSystem->input(Input::Tap);
}

// Cell 5 is where boss() puts its boss; the number has to change with that layout.
void focusOnBoss() { g_CombatSystem->input(Input::Focus, 5); }

void bigSkill() {
    // Fills the MP first, since the input sets off a big skill only with enough of it. Cell 1 is
    // occupied in kOwn.
    battle().left.at(1)->addMp(kxHero::maxMp);
    g_CombatSystem->input(Input::BigSkill, 1);
}

void god() {
    battle().left.legend.addEnergy(100);
    g_CombatSystem->input(Input::God);
}

// Two enemies die while the player's heroes are low on HP.
void lastStand() {
    // The hero in cell 3 falls; the others keep 2500 of 9000, about 28 percent, which is under the
    // 30 percent at which a card warns.
    for (kxHero* hero : battle().left.heros) hero->curHp = hero->cell == 3 ? 0 : 2500;
    for (int cell : {1, 2}) battle().right.at(cell)->curHp = 0;
    battle().left.legend.addEnergy(100);
}

// Heroes with counters, stones and figures of their own.
void fightWithSigns() {
    startFight(COMBAT_TYPE_FORCE, {team({.heroes = {4007, 1020, 3012, 0, 0, 0, 4003, 0, 2008}, .health = 30000})},
               {team({.heroes = {171, 111, 121, 0, 161}, .health = 90000})});
}

void signs() {
    fightUntil([] { return battle().round.curRound == 3 && !battle().isRingShown(); });
    // Holds the round, so that no further attack disturbs the signs set below.
    battle().round.reset();
    // Cells 1 and 7 hold 4007 and 4003 in fightWithSigns, so this act fits that line-up. Each hero
    // is both giver and taker of his status.
    for (auto [cell, status] : {std::pair{1, EStatus::Yikong}, {7, EStatus::ZuociSoul}})
        battle().buffs.give(*battle().left.at(cell), *battle().left.at(cell), status);
    battle().stage.clip(*battle().left.at(1), "idle", "idle");
    battle().left.at(2)->energy = {.count = 3, .max = 5, .kinds = {1, 2, 1}};
}

void greatBoss(int combatType, double hurt) {
    // Both kinds of boss get their records before the fight starts, so one helper serves either
    // combat type.
    setGameData(std::make_shared<const WorldBossDetail>(WorldBossDetail{.BossId = 1}));
    kFriendHandler.curBossInfo = FriendBossInfo{.BossHurt = 200000, .TargetHurt = 1000000};
    startFight(combatType, {team(kOwn)}, {team({.heroes = {0, 0, 0, 0, 20}, .boss = 5})}, 24);
    // Set after startFight, because it belongs to the new battle. For a friend boss the earlier
    // 200000 is added, so a hurt of 0 still shows 200000 of 1000000.
    battle().left.lastBossStatAccum = hurt;
}

void talk() { playTalk(kxForceTalkTable.getRecords(10021)); }

const Exhibit kExhibits[] = {
    {"fight", fight, 13},
    {"fight_begins", fight, 2.8},
    {"fight_duel", duel, 16},
    {"fight_boss_comes", boss, 1},
    {"fight_boss", during(boss, focusOnBoss), 15},
    {"fight_boss_skill", during(boss, bossSkill), kRoundsRun + 1},
    {"fight_ring", ring, 1},
    {"fight_tap", tap, 0.8},
    {"fight_big_skill_opens", during(fight, bigSkill), kRoundsRun + 0.7},
    {"fight_big_skill", during(fight, bigSkill), kRoundsRun + 2.6},
    {"fight_god", during(fight, god), kRoundsRun + 2.9},
    {"fight_last_stand", during(fight, lastStand), kRoundsRun + 2.6},
    {"fight_signs", during(fightWithSigns, signs), kRoundsRun + 2},
    {"fight_world_boss", [] { greatBoss(COMBAT_TYPE_WORLDBOSS, 1500000); }, 12},
    {"fight_friend_boss", [] { greatBoss(COMBAT_TYPE_FRIENDBOSS, 0); }, 12},
    {"fight_focus", during(fight, showCombatFocus), kRoundsRun + 1},
    {"fight_pause", during(fight, showCombatPause), kRoundsRun + 1},
    {"talk", during(fight, talk), kRoundsRun + 1},
    {"talk_narration", [] { playTalk(kxForceTalkTable.getRecords(10011)); }},
};

}  // namespace
}  // namespace kx
