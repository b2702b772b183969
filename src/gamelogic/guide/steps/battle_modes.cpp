// The guides that lead to a battle mode when it is announced. Three of them also lead through its first fight.
#include "gamecore/player/bgz.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/trial.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/guide/steps/ways.h"
#include "network/msg_idle.h"

namespace kx::guide {
namespace {

// During a guide the city's button opens the new mode directly, not the list of challenges.
void enterChallenge(GuideScript& script, const char* link, const char* window) {
    startInCity(script);
    script.point("challenges", [link] { kxLinkHelper::execLink(link); }).in(window);
}

GuideScript::Part onMap(const char* entry) {
    return [entry](GuideScript& script) {
        startInCity(script);
        leadToMap(script);
        script.point(entry);
    };
}

bool isNewToTrials() {
    constexpr int kAttempts = 2;  // The guide uses one attempt and leaves one to the player.
    TrialEntry trial = kTrialHandler.entry(ETrialType::RoundKill);
    return trial.Level <= 1 && trial.DailyCount - trial.CombatCount >= kAttempts;
}

void trial(GuideScript& script) {
    enterChallenge(script, "trial", "wndTrial");
    fight(script.talk(8001).point("nodeTrials1/btnTrials").talk(8002).point("btnFight2"));
    leaveResult(script);
}

void tower(GuideScript& script) {
    enterChallenge(script, "pata", "wndPata");
    fight(script.talk(8101).point("btnFight"));
    leaveResult(script);
}

void floors(GuideScript& script) {
    enterChallenge(script, "bgz", "wndBgz");
    script.talk(8201).point("btnTask").in("wndBgzXiansuo").talk(8202).point("btnBribery").point("btnClose");
    script.in("wndBgz").talk(8203);
}

bool isNewToIdle() { return kIdleHandler.info().LevelId == 0; }

// The first charge of a day is free. After a lost answer the finger must not point at the next.
bool hasFreeCharge() {
    auto gains = kIdleHandler.fastGains();
    return !isNewToIdle() && gains.left > 0 && gains.price == 0;
}

void idleGains(GuideScript& script) {
    if (!isInFront("wndIdleForce")) {
        leadToMap(script);
        script.point("menuIdle");
    }
    script.in("wndIdleForce").talk(8404).point("btnAward", [] { send(GS_Idle_GetGain_Req{}); });
    script.waitFor(Event_Update_Idle).talk(8405).point("btnSweep").in("wndIdleFast").point("btnUse");
    script.in("wndIdleFastAward").point("close").in("wndIdleForce").point("btnBoss");
}

void idle(GuideScript& script) {
    startInCity(script);
    leadToMap(script.milestone("idle_first_start"));
    fight(script.talk(8401).point("menuIdle").in("wndIdleForce").talk(8402).point("btnBoss"));
    leaveResult(script);
}

bool needsClue() { return gameDataOrEmpty<BgzInfo>()->ClueCount == 0; }

using Function = EFuncType;
const GuidePlan kModePlans[] = {
    {GUIDE_STEP_HEROTRAIL,
     {.announced = Function::TrialRoundKill, .wanted = isNewToTrials, .lessons = {{isNewToTrials, trial}}}},
    {GUIDE_STEP_PATA, {.announced = Function::Pata, .lessons = {{{}, tower}}}},
    {GUIDE_STEP_BGZ, {.announced = Function::Bgz, .wanted = needsClue, .lessons = {{needsClue, floors}}}},
    {GUIDE_STEP_IDLE,
     {.announced = Function::Idle,
      .wanted = isNewToIdle,
      .lessons = {{isNewToIdle, idle}, {hasFreeCharge, idleGains}}}},
    {GUIDE_STEP_WORLDBOSS, {.announced = Function::WorldBoss, .lessons = {{{}, onMap("btnWorldBoss")}}}},
    {GUIDE_STEP_FORCEELITE, {.announced = Function::ForceElite, .lessons = {{{}, onMap("menuElite")}}}},
    {GUIDE_STEP_VISIT, {.announced = Function::Visit, .lessons = {{{}, onMap("menuVisit")}}}},
};

}  // namespace
}  // namespace kx::guide
