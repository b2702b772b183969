// The story before the role has a name: the opening, the scripted first battle with its talks, and the prologue.
#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/guide/first_battle/first_combat.h"
#include "gamelogic/guide/guide.h"
#include "gamelogic/guide/prologue_wnds.h"
#include "gamelogic/guide/screen.h"

namespace kx {
namespace {
using enum kxFirstCombat::Unit;
using Unit = kxFirstCombat::Unit;

constexpr int kScene = 7;
constexpr double kOffStage = -1500;   // This offset from a unit's cell is outside the screen.
constexpr double kEntrySeconds = 2;   // A unit runs in and bows in this time.
constexpr double kLongestScene = 40;  // At most this many seconds pass between two holds of the battle.

// The battle gets a pointer to this object, so it has to stay in place while the battle runs. It
// is released only when the Main state ends or a new first battle replaces it.
std::optional<kxFirstCombat> g_FirstCombat;
const GamePart kPart({.name = "g_FirstCombat", .during = GameState_Main, .end = [] { g_FirstCombat.reset(); }});

// The server can abort any battle, so each action first checks that this one still exists.
GuideScript::Action inBattle(std::function<void(Battle&)> action) {
    return [action = std::move(action)] {
        if (Battle* battle = g_CombatSystem->battle()) action(*battle);
    };
}

kxHero& unit(Battle& battle, Unit which) { return kxFirstCombat::unit(battle, which); }

// The running steps are stopped first, or they could move the unit back. The negative offset
// points away from the enemy, so a unit waits behind its own side.
void sendOffStage(kxHero& hero) {
    hero.battle.steps.stop(hero);
    hero.setPosition(towardsEnemy(hero.forceType, hero.getFixPosition(), kOffStage));
}

void land(kxHero& floating) {
    floating.battle.buffs.removeAll(floating);
    floating.set(EStatus::Yikong, false);
    floating.battle.stage.clip(floating, "idle", "idle");
}

void startBattle() {
    // startBattle reads a parsed answer, so the local description is wrapped in JSON under the
    // BattleInfo key.
    auto answer = JsonDoc::parse(str("{\"BattleInfo\":", toJson(kxFirstCombat::battleInfo()), '}'));
    // emplace creates fresh rules, so the count of turns starts at zero again if this lesson is
    // begun anew.
    g_CombatSystem->startBattle(answer->root(), COMBAT_TYPE_LOCALTEST, {kScene}, &g_FirstCombat.emplace());
    g_CombatSystem->setSpeed(COMBAT_SPEED_10);
    g_CombatSystem->saveSpeedConfig();
    g_CombatSystem->setAutoCombat(false);
    g_CombatSystem->saveAutoConfig();

    // The boss begins alone.
    Battle& battle = *g_CombatSystem->battle();
    battle.advance(0);
    // The allies belong to the battle from the start. They are only out of sight and in state None
    // until enter() brings each one in.
    for (kxHero* hero : battle.left.heros) {
        sendOffStage(*hero);
        hero->state = kxHero::State::None;
        hero->isReadyFight = true;
    }
}

// ---- Scenes ----

void waitForHold(GuideScript& script) {
    // A vanished battle also ends the wait, and testing for it first keeps isHeld from being
    // called on null.
    script.waitFor([] { return !g_CombatSystem->battle() || g_CombatSystem->battle()->isHeld(); }, kLongestScene);
}

// Plays one stretch of the battle, from one hold to the next. The number of these calls must match
// the holds that kxFirstCombat sets.
void fightOn(GuideScript& script) { script.call(inBattle(&Battle::goOn)).then(waitForHold); }

GuideScript::Action enter(Unit who) {
    return inBattle([who](Battle& battle) { unit(battle, who).setCurrState(kxHero::State::Enter); });
}

GuideScript::Action fillMp(Unit who) {
    return inBattle([who](Battle& battle) { unit(battle, who).addMp(kxHero::maxMp); });
}

// The text of `then` is read only when the run has ended, so pass a literal, which outlives the
// script. With "run" the unit keeps running on the spot where it arrives.
GuideScript::Action run(Unit who, double distance, std::string_view then) {
    return inBattle([=](Battle& battle) {
        kxHero& hero = unit(battle, who);
        battle.stage.clip(hero, "run", "run");
        hero.perform(
            steps().moveTo(hero.getFixPosition() + Point(distance, 0), Time(kEntrySeconds).quanta).call([&hero, then] {
                hero.battle.stage.clip(hero, then, then);
            }));
    });
}

void duel(GuideScript& script) {
    // The first hold comes from ready(), before anyone has acted.
    script.then(waitForHold).talk(1).call(enter(Shuijing)).milestone("first_battle_start").wait(kEntrySeconds);
    // This stretch is the whole first round, Shuijing's attack and the Boss's; newRound holds at
    // the start of the second.
    script.talk(2).call([] { found<kxCombatWnd>()->showUI(); }).then(fightOn);
}

void alliesJoin(GuideScript& script) {
    // Stops after Zuoci's attack. The stretch after talk 4 is the Boss's second skill.
    script.talk(3).call(enter(Zuoci)).call(enter(Yuji)).wait(kEntrySeconds).then(fightOn);
    script.talk(4).then(fightOn);
}

void bigSkills(GuideScript& script) {
    script.talk(5).call(inBattle([](Battle& battle) {
        for (kxHero* hero : battle.left.heros) battle.stage.text(*hero, ECombatBubble::MpUp, 0);
    }));
    // The cards are numbered along with the units: card1 is Shuijing, card2 Zuoci and card3 Yuji.
    // Each big skill ends in a hold, which lets the next card be pointed at.
    for (int card = 1; Unit hero : {Shuijing, Zuoci, Yuji})
        script.call(fillMp(hero)).point(str("card", card++, "/spriteHead")).then(fightOn);
    script.call(fillMp(Boss)).talk(6).call(inBattle([](Battle& battle) {
        // The battle is still held after Yuji's skill, so it is resumed before the Boss is made to
        // use his own. No finger is involved here, since the player does not control him.
        battle.goOn();
        unit(battle, Boss).checkAndExecBigSkill();
    }));
    // The Boss's big skill sets no hold itself. It ends the second round, and the start of the
    // third one holds.
    script.then(waitForHold);
}

void formationGod(GuideScript& script) {
    constexpr double kFull = 100;
    script.talk(7).call(inBattle([](Battle& battle) { battle.getLegend().addEnergy(kFull); }));
    script.point("spriteLegendIcon").call(inBattle(&Battle::goOn));
    // Waits for the flag instead of a hold, because legendStruck does not hold the battle.
    script.waitFor([] { return g_FirstCombat->godHasStruck(); });
}

// During a white flash the demon leaves the body that he has possessed, which is the player's.
void ending(GuideScript& script) {
    constexpr double kBlowsSeen = 1.5, kFlashIn = 80 / 30., kFlashOut = 20 / 30., kSmokeFlies = 3,
                     kEyesClose = 50 / 30.;
    constexpr double kSmokeWay = 550, kZuociWay = 1400, kShuijingWay = 400;
    Ref<Panel> scene = make<Panel>("layout/guide/first_battle_end");
    found<kxCombatWnd>()->get("nodeEye").add(scene);

    // Captures a plain reference, because the steps of a node inside the scene keep this action; a
    // Ref would make the scene own itself. All changes happen in one call while the flash covers
    // the screen.
    auto reveal = inBattle([&scene = *scene](Battle& battle) {
        battle.hold();
        sendOffStage(unit(battle, Boss));
        land(unit(battle, Yuji));
        found<kxCombatWnd>()->hideUI();
        auto &player = scene.get<kxUIAnimation>("heroAvatar"), &smoke = scene.get<kxUIAnimation>("animHeiyan");
        player.setVisible(true);
        player.setAnimation("die", false);
        smoke.setAnimation("animation", false);
        play(smoke, steps().show().moveTo(smoke.position() + Point(kSmokeWay, 0), kSmokeFlies));
    });
    Node& flash = scene->get("layerFirst");
    flash.setCascadeAll(true);
    // The flash waits 1.5 seconds and brightens for about 2.7, so the reveal comes after about 4.2
    // seconds. The fade-out takes another 0.7.
    play(flash, steps().wait(kBlowsSeen).fadeTo(255, kFlashIn, Ease::in(2)).call(reveal).fadeOut(kFlashOut));
    script.waitFor([scene, &flash] { return !running(flash); }).wait(1).talk(8);

    // Both run at the same time within two seconds: Zuoci covers 1400 at 700 a second, Shuijing
    // 400 at 200 a second. The wait lets them arrive before talk 9.
    script.call(run(Zuoci, kZuociWay, "run")).call(run(Shuijing, kShuijingWay, "idle")).wait(kEntrySeconds).talk(9);
    script.call([scene] {
        auto& eyes = scene->get<kxUIAnimation>("animEye");
        eyes.setVisible(true);
        eyes.setAnimation("animation_2", false);
    });
    script.wait(kEyesClose);
}

// ---- The step ----

void opening(GuideScript& script) {
    open<kxGuideFirstWnd>();
    script.letPlay([] { return !isWndShown("wndGuideFirst"); });
}

void firstBattle(GuideScript& script) {
    startBattle();
    // The order of these parts is tied to kTurns and to the holds in kxFirstCombat; change them
    // together.
    script.in("wndCombat").then(duel).then(alliesJoin).then(bigSkills).then(formationGod).then(ending);
}

// The prologue window opens the role creation and then enters the game, which starts the next step.
void prologue(GuideScript& script) {
    // The battle window may already be gone if the battle was aborted, and then there is nothing
    // to clear or leave.
    if (auto* battle = found<kxCombatWnd>()) {
        battle->get("nodeEye").removeChildren();
        leaveBattle();
    }
    open<kxGuideLabelWnd>();
    script.milestone("first_battle_end").letPlay([] { return !isWndShown("wndGuideLabel"); });
}

// No lesson has a `due` test, so the three run in this order whenever the step starts.
const GuidePlan kxGuideStory(GUIDE_STEP_STORY, {.lessons = {{{}, opening}, {{}, firstBattle}, {{}, prologue}}});

}  // namespace
}  // namespace kx
