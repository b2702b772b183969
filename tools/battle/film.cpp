/*
 * Runs single skills, or the openings of big skills, on a simulated clock and saves numbered
 * pictures of them. A film builds a battle of its own, stops the turns, starts the wanted skills
 * one after another and lets the scene's tick move rules and stage together. The stage raises a
 * flag at each blow, which the frame loop takes and clears. Openings need no battle, just a
 * darkened scene and the show on top. The tables must be loaded before either.
 */
#include "film.h"

#include "gamebase/layout.h"
#include "gamecore/combat/skill_runner.h"
#include "gamecore/constants.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "platform/draw/painter.h"
#include "platform/draw/sheets.h"
#include "platform/stage.h"
#include "platform/text.h"

#include <cstdio>
#include <filesystem>

namespace kx {
namespace {

constexpr double kFrame = 1 / 30.0;
constexpr int kScene = 13;

// The list is thrown away afterwards. Drawing it lets the sheets settle for what this frame shows
// before the screenshot is made.
void savePicture(const std::string& folder, int number) {
    DrawList list;
    stage().draw(list);
    sheets().settle(list);
    savePng(screenshot(), str(folder, '/', number, ".png"));
}

// Notes when somebody is hit or healed.
struct Watched : BattleStage {
    using BattleStage::BattleStage;
    // Stays set until the frame loop takes it, so several blows within a frame count as one.
    bool struck = false;
    void behit(const kxHero& hero, const kxBaseSkill* skill) override {
        BattleStage::behit(hero, skill);
        struck = true;
    }
    // Catches changes of health that come without a blow, such as healing.
    void hp(const kxHero& hero, const HpChange& change) override {
        BattleStage::hp(hero, change);
        struck = true;
    }
};

// The battle needs the stage, so film() fills it in after construction and before the first frame,
// since the tick uses it unchecked. As the last member it is destroyed first, while the stage it
// reports to still exists.
struct Filmed : Node {
    Ref<kxCombatScene> scene = make<kxCombatScene>();
    Watched battleStage{scene};
    std::unique_ptr<Battle> battle;

    Filmed() : Node(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT)) {
        add(scene);
        g_Layout.fit(*this);
        setTick([this](double frameTime) {
            // Rules and stage get the same scaled time: at double speed a frame of 1/30 s moves
            // both by 1/15 s.
            double time = frameTime * stage().timeScale();
            battle->advance(Time(time).quanta);
            battleStage.update(time);
        });
    }
};

// Takes pairs of cell and hero. Attack is the same for all; only health and the chance of a
// critical blow are left to the caller.
BattleTeam team(const std::vector<std::pair<int, int>>& heros, double hp, double critical) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (auto [cell, id] : heros) {
        BattleHero& hero = team.HeroList.emplace_back(
            BattleHero{.Index = cell, .TemplateId = id, .Level = 30, .Star = 1, .QualityLevel = 1});
        for (auto [type, value] : {std::pair{EAttrType::HP, hp},
                                   {EAttrType::PhysicAttack, 1000.0},
                                   {EAttrType::MagicAttack, 1000.0},
                                   {EAttrType::Violent, critical},
                                   {EAttrType::Hit, 1000.0}})
            hero.AttrList.push_back({type, EAttrAdditionType::Fixed, value});
        for (int slot = 0; slot < 5; ++slot) hero.SkillList.push_back({id * 10 + slot, 5});
    }
    return team;
}

}  // namespace

int film(const Film& wanted) {
    // The soldiers alternate by cell: odd cells get 121, even ones 111. The other two are frames:
    // 24 are 0.8 s of rest at the end, 900 are 30 s at most for all skills together.
    constexpr int kSoldiers[] = {111, 121}, kQuiet = 24, kLongest = 900;
    constexpr double kFrail = 1500, kTough = 1e6, kAlways = 1e4;
    std::filesystem::create_directories(wanted.folder);
    double clock = 0;
    stage().setClock([&] { return clock; });
    auto field = make<Filmed>();
    stage().replaceScene(field);

    std::vector<std::pair<int, int>> own, foes;
    // The own side is always full, with soldiers wherever no actor stands. Enemies fill all cells
    // if none are named; "27" leaves those in 2 and 7.
    for (int cell = 1; cell <= 9; ++cell) {
        auto actor = std::ranges::find(wanted.actors, cell, &Film::Actor::cell);
        own.emplace_back(cell, actor == wanted.actors.end() ? kSoldiers[cell % 2] : actor->hero);
        if (wanted.cells.empty() || wanted.cells.find(static_cast<char>('0' + cell)) != std::string::npos)
            foes.emplace_back(cell, kSoldiers[cell % 2]);
    }
    BattleInfo info{.RandomSeed = 1,
                    .MaxRound = 20,
                    .Self = {team(own, kTough, wanted.critical ? kAlways : 0)},
                    .Enemy = {team(foes, wanted.fall ? kFrail : kTough, 0)}};
    // The actors change sides with their whole team, so the loop below has to look for them on the
    // right.
    if (wanted.enemy) std::swap(info.Self, info.Enemy);
    // Between players, the enemy's big skills have an opening too.
    field->battle = std::make_unique<Battle>(info, battleMode(COMBAT_TYPE_ARENA), combatTables(), field->battleStage);
    // The battle runs up to its first round before the stage opens, so this part is not in the
    // film.
    Battle& battle = *field->battle;
    while (!battle.round.curRound) battle.advance(1);
    battle.round.reset();  // nobody takes turns
    field->battleStage.open(battle, kScene);
    // Rules and stage each have a speed of their own, and both must be set to stay together.
    battle.speed = wanted.speed;
    stage().setTimeScale(wanted.speed);

    int frame = 0, lastBlow = 0, lastDark = 0;
    // One frame. Those that are not seen run in the same way, but are neither saved nor numbered.
    auto next = [&](bool seen) {
        clock += kFrame;
        stage().frame();
        bool struck = std::exchange(field->battleStage.struck, false);
        // Counting from 1000 keeps the names equally long, so they sort in order. With every fifth
        // frame they are 1000, 1005, 1010.
        if (seen && (wanted.blows ? struck : frame % wanted.every == 0)) savePicture(wanted.folder, 1000 + frame);
        frame += seen;
        // Comes after the count, so a blow in the first seen frame is noted as 1, the end of that
        // frame.
        if (struck) lastBlow = frame;
        if (field->scene->isDark()) lastDark = frame;
        stage().endFrame();
    };
    // Half a second for the scene to get going before the first skill.
    for (int i = 0; i < 15; ++i) next(false);
    for (const Film::Actor& actor : wanted.actors) {
        ForceType side = wanted.enemy ? ForceType::Right : ForceType::Left;
        kxHero* hero = battle.side(side).at(actor.cell);
        // The hero is made to strike this enemy as if taunted by him. A target of 0 leaves the
        // choice to the rules.
        if (wanted.target) hero->taunter = battle.foes(side).at(wanted.target);
        kxBaseSkill* skill = hero->skill(wanted.slot);
        // An actor without a skill in this slot is passed over, and the next one follows at once.
        if (!skill) continue;
        execSkill(*skill);
        while (frame < kLongest && (skill->isActioning() || battle.steps.running(*hero))) next(true);
    }
    for (int i = 0; i < kQuiet; ++i) next(true);
    // Seconds of the film, not of the battle: frame 45 is 1.5 s at any speed. Without a blow the
    // first number stays 0.
    std::printf("%d: the last blow after %.2f s, dark until %.2f s\n", wanted.actors.front().hero, lastBlow * kFrame,
                lastDark * kFrame);
    field->battleStage.close();
    stage().replaceScene(nullptr);
    return 0;
}

int filmOpenings(const std::string& folder) {
    constexpr double kHeld = 0.8;  // seconds after which the hero holds his pose
    std::filesystem::create_directories(folder);
    double clock = 0;
    stage().setClock([&] { return clock; });
    auto scene = make<kxCombatScene>();
    stage().replaceScene(scene);
    scene->load(kScene);
    scene->darken();
    auto show = make<BigSkillShow>();
    scene->add(show, ZORDER_TOP);
    auto side = ForceType::Left;
    for (const Hero& hero : kxHeroTable) {
        const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(hero.avatarId);
        const HeroSkill* skill = kxHeroSkillTable.getRecord(hero.skillId[BigSkill]);
        // Heroes without an opening of their own, an avatar or a skill get no picture.
        if (!hero.munualShow || !avatar || !skill) continue;
        show->open(side, *avatar, skill->txtPath);
        // The scene and the show are moved by hand here. The clock runs on from hero to hero, so
        // the stage's time does not jump back.
        for (double time = 0; time < kHeld; time += kFrame) {
            clock += kFrame;
            stage().frame();
            scene->tick(kFrame);
            show->tick(kFrame);
            stage().endFrame();
        }
        savePicture(folder, hero.id);
        // Changes only after a picture, so the openings alternate between left and right whoever
        // was passed over.
        side = getFlipForceType(side);
    }
    return 0;
}

}  // namespace kx
