/*
 * Plays the repeatable fights of a player one mode after the other: tower, trials, floors, visits
 * and world boss. Each mode loops on the result of player.fight() and reads the player's progress
 * again between fights, because a win moves it on. They differ in what stops them: most end at
 * anything but a win, the visits at a defeat, and the world boss at a refusal.
 */
#include "gamecore/player/bgz.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/trial.h"
#include "gamecore/player/visit.h"
#include "habits.h"
#include "network/msg_bgz.h"
#include "network/msg_pata.h"
#include "network/msg_trial.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"

namespace kx::month {

namespace {

void climbTower(Player& player) {
    player.ask(GS_Pata_GetGain_Req{});
    do {
        // Both requests come before each fight, so they also follow each win; the next floor is
        // read afresh for the result.
        player.ask(GS_Pata_Forward_Req{});
        player.ask(GS_Pata_AwardLevel_Req{});
    } while (player.fight("tower", COMBAT_TYPE_PATA, GS_Pata_FightStart_Req{},
                          GS_Pata_FightResult_Req{player.read<PataInfo>().nextFloor()}) == Won);
}

// Fights each trial until a defeat, then sweeps it with the remaining attempts.
void takeTrials(Player& player) {
    for (std::size_t i = 0; i < player.read<TrialInfo>().TrialList.size(); ++i) {
        // Looked up by index each time, since a won fight can change the level that the next
        // result must name.
        auto trial = [&] { return player.read<TrialInfo>().TrialList[i]; };
        int type = static_cast<int>(trial().TrialType);
        while (player.fight(str("trial ", type), COMBAT_TYPE_TRIAL, GS_Trial_FightStart_Req{type},
                            GS_Trial_FightResult_Req{type, trial().Level}) == Won) {
        }
        player.repeat(GS_Trial_SaoDang_Req{type});
    }
}

// The road that is known to be right, or else the first untried one.
int roadToTry(const BgzInfo& floor) {
    // A clue of 0 means that the road is unknown. If no road is left untried either, the answer is
    // 0.
    if (int known = floor.MapClue.at(static_cast<std::size_t>(floor.MapStep))) return known;
    auto road = std::ranges::find(floor.MapRoad, ECommonState::NO, &BgzRoad::State);
    return road == floor.MapRoad.end() ? 0 : road->Road;
}

void searchFloors(Player& player) {
    player.ask(GS_Bgz_DailyAward_Req{});
    player.repeat(GS_Bgz_OpenClue_Req{});
    // The award for passing is asked for after a win and before the floor is read again.
    for (;; player.ask(GS_Bgz_PassAward_Req{})) {
        // A copy, so that the result names the level and step at which the fight began.
        auto floor = player.read<BgzInfo>();
        int road = roadToTry(floor);
        if (player.fight("floors", COMBAT_TYPE_BGZ, GS_Bgz_FightStart_Req{road},
                         GS_Bgz_FightResult_Req{floor.Level, floor.MapStep, road}) != Won)
            break;
    }
    player.repeat(GS_Bgz_TargetAward_Req{});
}

void payVisits(Player& player) {
    auto city = [&] { return player.read<VisitInfo>().VisitId; };
    do {
        auto detail = player.askFor<VisitDetail>("VisitDetail", GS_Visit_Data_Req{city()});
        // A refused fight passes on to the next opponent; a defeat alone ends the visits. After
        // the last opponent, the next round depends on whether the start of a visit is granted.
        for (const VisitOpponent& opponent : detail.opponents())
            if (player.fight("visits", COMBAT_TYPE_VISIT, GS_Visit_FightStart_Req{detail.VisitId, opponent.NpcId},
                             GS_Visit_FightResult_Req{detail.VisitId, opponent.NpcId}) == Lost)
                return;
    } while (player.ask(GS_Visit_Start_Req{city()}));
}

void attackWorldBoss(Player& player) {
    int today = world().day();
    // Defeats do not end this loop, only a refusal does. The day is taken once, so start and
    // result name the same one.
    while (player.fight("world boss", COMBAT_TYPE_WORLDBOSS, GS_WorldBoss_FightStart_Req{today},
                        GS_WorldBoss_FightResult_Req{today}) != Refused) {
    }
}

}  // namespace

void playChallenges(Player& player) {
    for (auto mode : {climbTower, takeTrials, searchFloors, payVisits, attackWorldBoss}) mode(player);
}

}  // namespace kx::month
