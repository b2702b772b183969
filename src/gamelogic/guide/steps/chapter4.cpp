// Before the fourth chapter the player composes a hero from fragments, raises him, and tries another battle position.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/hero_growth.h"
#include "gamelogic/guide/steps/ways.h"
#include "network/msg_hero.h"

namespace kx::guide {
namespace {

constexpr int kFazheng = 2008;
// The level id carries its chapter: 4001 is level 1 of chapter 4. The two constants must stay in
// step, because the skip lesson tests the level and the star boxes test the chapter.
constexpr int kFourthChapter = 4, kLevel = 4001;
constexpr int kQualitySteps = 4;

// Holding the hero makes this false, so the composing lesson is not due again once the server has
// granted him. Otherwise fragments and souls must both reach the table's cost; an exact match is
// enough.
bool canComposeFazheng() {
    auto need = kxHeroStarUpgradeTable.getHeroComposeNeed(kFazheng);
    return !kHeroHandler.find(kFazheng) && kHeroFragHandler.count(kFazheng) >= need.frag &&
           kMoneyHandler.count(EMoneyType::HeroSoul) >= need.soul;
}

void raiseFazheng(GuideScript& script) {
    script.point({kFazheng, "btnTouch"}).in("wndHeroEquipDetail");
    script.point("btnten").milestone("hero_fz_upgrade").waitFor(Event_Update_Hero).talk(5012);
    script.point("Phase").milestone("hero_fz_quality");
    // Each tap waits for the hero's update, so the four quality steps cannot run ahead of the data
    // that they change.
    for (int step = 0; step < kQualitySteps; ++step) script.point("upgrade").waitFor(Event_Update_Hero);
    script.talk(5013).point("btnTakeOn").milestone("hero_fz_wear_equip").waitFor(Event_Update_Hero);
    script.point("btnUpgradeAll").milestone("hero_fz_equip_upgrade").talk(5014);
    backToCity(script);
}

void changePosition(GuideScript& script) {
    script.point("formation").in("wndFormation").talk(5016).point("btnAutoFormation").milestone("fast_zhanwei");
    script.talk(5017).point("btnCurrIcon").point("btnIcon4").point("panelFormationListTip/btnTouch");
    // The argument is written first, so the close button is pointed at only after the formation's
    // update has come.
    backToCity(script.milestone("change_zhanwei").waitFor(Event_Update_Formation));
}

void composeFazheng(GuideScript& script) {
    leadToCity(script);
    script.milestone("login_maincity_3").talk(5011).point("hero").in("wndHeroListWnd").milestone("hero_fz_compose");
    script.point({kFazheng, "btnTouch"}, [] { send(GS_Hero_Compose_Req{.TemplateId = kFazheng}); });
    // What follows depends on the answer, so it is written only after the acknowledgement. If the
    // hero is still not held then, raising him and changing the position are both left out.
    script.waitFor(Event_WS_HeroFrag_Compose_Ack).then([](GuideScript& script) {
        if (kHeroHandler.find(kFazheng)) script.then(raiseFazheng).in("wndMain").then(changePosition);
    });
}

// ---- The first level ----

// The step usually ends here, and the player fights the battle unguided.
void startLastGuidedFight(GuideScript& script) {
    script.in("wndEmbattle").milestone(str("mainlevel_start_", kLevel));
    // This reads the level from the open line-up, so the part also serves when the player opened
    // another story level himself.
    startLevel(script);
    script.call([] { g_Guide->stopCurGuideStep(); });
}

void leadToCurrentLevel(GuideScript& script) {
    // The level is read when this part is written, not fixed at 4001. After a victory that moved
    // the story on to 4002, the same call leads to 4002, through the result window's next button.
    leadToLineUp(script, kForceHandler.getCurForceLevelId());
    script.then(startLastGuidedFight);
}

// ---- After the server has refused that level's line-up ----

// The button may answer with the reason why this battle cannot be skipped yet.
void teachSkip(GuideScript& script) {
    // Once the story has moved past 4001, nothing is taught here and the battle is not paused.
    if (kForceHandler.getCurForceLevelId() != kLevel) return;
    auto hasButton = [] { return g_CombatSystem->skip(false) != ECommonState::END; };
    // The battle is paused only when the button can be used. If the fight ends first, nothing is
    // taught; otherwise pointAndResume lets the battle go on.
    whenInBattle(script, hasButton, [](GuideScript& script) { pointAndResume(script.talk(5018), "btnSkip"); });
}

void afterVictory(GuideScript& script) {
    if (!kForceHandler.isForcePass(kFourthChapter)) return leadToCurrentLevel(script);
    claimBoxes(script, kFourthChapter);
    // The talk is added before closeLevels adds its tap, so it is held over the level list where
    // claimBoxes ends.
    closeLevels(script.talk(6001));
    script.call([] { g_Guide->stopCurGuideStep(); });
}

void followBattle(GuideScript& script) {
    script.letPlay(isFightOver).then([](GuideScript& script) {
        // After a defeat nothing more is written, so no line-up is pointed at.
        if (hasWon()) afterVictory(script);
    });
}

// The player is free until he opens a story level's line-up or starts a battle of any mode.
GuideScript::Part awaitFight(GuideScript::Part inBattle = {}) {
    return [inBattle](GuideScript& script) {
        // Either event ends the free play. An open line-up leads to the guided fight, which stops
        // the step, so the battle parts below are written only for a fight that is already
        // running.
        script.letPlay([] { return isLineUpOpen() || !isFightOver(); }).then([inBattle](GuideScript& script) {
            if (isLineUpOpen()) return startLastGuidedFight(script);
            if (inBattle) inBattle(script);
            followBattle(script);
        });
    };
}

// The step is wanted up to and including 4001, the level at which the third chapter hands over; at
// 4002 it is not. Only the composing lesson has a condition. The last two both wait for a fight,
// but just the first of them teaches skipping.
const GuidePlan kxGuideChapter4(GUIDE_STEP_CHAPTER4,
                                {.wanted = [] { return kForceHandler.getCurForceLevelId() <= kLevel; },
                                 .lessons = {{canComposeFazheng, composeFazheng},
                                             {{}, leadToCurrentLevel},
                                             {{}, awaitFight(teachSkip)},
                                             {.write = awaitFight(), .essential = true}}});

}  // namespace
}  // namespace kx::guide
