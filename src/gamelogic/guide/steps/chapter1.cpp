// The first chapter: fights, the big skill, the second hero, the battle's switches and the formation god.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/story.h"
#include "gamelogic/guide/steps/ways.h"
#include "network/msg_story.h"
#include "platform/text.h"

namespace kx::guide {
namespace {

constexpr int kChapter = 1;
constexpr int kFirstBoxHero = 2013;  // Zhurong

Battle& battle() { return *g_CombatSystem->battle(); }

void teachBigSkill(GuideScript& script) {
    // The empty check must come first, because front() on an empty list is undefined.
    auto isReady = [] { return !battle().left.heros.empty() && battle().left.heros.front()->canBigSkill(); };
    whenInBattle(script, isReady, [](GuideScript& script) { pointAndResume(script.talk(4001), "card1/spriteHead"); });
}

void teachSwitches(GuideScript& script) {
    whenInBattle(
        script, [] { return battle().round.accumRound > 0; },
        [](GuideScript& script) {
            // exchange() reads the flag and clears it, so one setting of the flag gives at most
            // one lesson. Without the flag, or with auto combat already on, the fight is resumed
            // here, since pointAndResume() is not reached.
            if (!std::exchange(g_Guide->autoFight, false) || g_CombatSystem->isAutoCombat())
                return g_CombatSystem->resume();
            pointAndResume(script.talk(4010).point("btnMuilt"), "btnAuto");
        });
}

// This is taught once, in whichever of the last two battles first fills the god's energy.
void teachGod(GuideScript& script) {
    if (g_Guide->godTaught) return;
    whenInBattle(
        script, [] { return battle().getLegend().isCanExec(); },
        [](GuideScript& script) {
            // Set when the lesson is written, before the finger appears, so the check above skips
            // it in a later battle.
            g_Guide->godTaught = true;
            pointAndResume(script.talk(4020), "spriteLegendIcon");
        });
}

void placeZhurong(GuideScript& script) {
    if (!kHeroHandler.find(kFirstBoxHero) || kFormation.isInFormation(kFirstBoxHero)) return;
    if (kFormation.getWorkingHeroCount() > 1) return;  // After a defeat he may have placed another hero.
    script.point("btnFormation").in("wndFormation").talk(4002).point({kFirstBoxHero, "touch"});
    script.point("layerMoney/close");
}

// In this chapter a touch on a box opens it at once.
void openBox(GuideScript& script, int box) {
    // Decided when the beats are written, before they are played: openOtherBoxes() judges box 3
    // before box 2 has been touched.
    if (!canOpenBox(kChapter, box)) return;
    // For box 2 the path is "chest2/box". The touch sends the request instead of tapping, and box
    // is captured by value because the action runs after this function has returned.
    script.point(str("chest", box, "/box"),
                 [box] { send(GS_Force_LevelAward_Req{.ForceId = kChapter, .Index = box}); });
    // The touch clears the events heard before it, so only an answer that comes afterwards counts.
    script.waitFor(Event_LevelAward_Ack);
}

void meetZhurong(GuideScript& script) {
    leadToLevels(script, kChapter);
    openBox(script, 1);
    script.milestone("hero_zhurong").in("wndForceLevel");
}

void openOtherBoxes(GuideScript& script) {
    leadToLevels(script, kChapter);
    for (int box : {2, 3}) openBox(script, box);
    closeLevels(script);
}

const GuidePlan kxGuideLevel001(GUIDE_STEP_FRISTIN,
                                {.lessons = {{{}, [](GuideScript& script) { script.milestone("login_world_map_1"); }},
                                             passLevel(1001, {.inBattle = teachBigSkill})},
                                 .next = GUIDE_STEP_LEVEL002});

const GuidePlan kxGuideLevel002(GUIDE_STEP_LEVEL002, {.lessons = {passLevel(1002)}, .next = GUIDE_STEP_LEVEL003});

// meetZhurong stands before level 1003 because placeZhurong() writes nothing until the hero is
// held. Both battles are given teachGod(), and godTaught keeps it to one of them. In 1003 it is
// added through then(), so its check is made only after the beats of teachSwitches() are over.
const GuidePlan kxGuideLevel003(
    GUIDE_STEP_LEVEL003,
    {.lessons = {{[] { return canOpenBox(kChapter, 1); }, meetZhurong},
                 passLevel(1003,
                           {placeZhurong, [](GuideScript& script) { script.then(teachSwitches).then(teachGod); }}),
                 passLevel(1004, {placeZhurong, teachGod}),
                 {[] { return kForceHandler.hasForceAwardNotify(kChapter); }, openOtherBoxes}},
     .next = GUIDE_STEP_LEVEL004});

}  // namespace
}  // namespace kx::guide
