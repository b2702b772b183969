// A battle without a server, an account or the city:
//     battle                     the local test battle in a window
//     battle full                nine heroes and soldiers against nine
//     battle [full] pictures DIR no window: pictures of the main moments, and the cost of a frame
//     battle timing [SPEED]      how far from their targets all units strike, and how long before or after the damage;
//                                fails while any blow misses
//     battle film HERO SLOT DIR [WORD ...]
//                                pictures of one skill, such as "battle film 4001 1 /tmp/lvbu". Two heroes, as in
//                                "2009,2011", strike one right after the other. Words: the cells on which the enemies
//                                stand, such as 27; at5: where the first hero does; on9: whom he strikes; enemy: he
//                                fights on that side; fall: his targets do; critical; x2; 4:3; each: a picture of every
//                                frame; blows: of those in which somebody is hit
//     battle openings DIR        a picture of how each hero's big skill opens
#include "gamebase/art/art.h"
#include "gamebase/layout.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamecore/tables/design_file.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "platform/draw/painter.h"
#include "platform/draw/pictures.h"
#include "platform/draw/sheets.h"
#include "platform/draw/slice.h"
#include "platform/host.h"
#include "platform/stage.h"
#include "platform/sys/sound.h"

#include "film.h"
#include "timing.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <new>
#include <sstream>

using namespace kx;

// Counts the calls of both operators new below. takePictures reads it before and after a frame,
// and the difference is what that frame allocated.
static long long g_allocations = 0;
// Replaces the global operator. The library's array form calls this one by default, so arrays are
// counted too. Callers of this form do not test for null, so a failed malloc has to throw.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++g_allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The form for callers that test the result: it counts in the same way, but hands them the null of
// a failed malloc.
[[gnu::noinline]] void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
    ++g_allocations;
    return std::malloc(size);
}
// Both forms give the memory back with free, because both operators new take it from malloc.
// Change them only together.
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

// A stage that also notes the moments at which to take a picture.
struct Watcher : BattleStage {
    using BattleStage::BattleStage;
    // Does nothing until takePictures puts its own function here, so the battle in a window runs
    // with the same stage.
    std::function<void(std::string_view)> seen = [](auto) {};
    // The real stage reacts first, then the moment is reported. A blow may come without a skill,
    // and then counts as a plain "blow".
    void behit(const kxHero& hero, const kxBaseSkill* skill) override {
        BattleStage::behit(hero, skill);
        seen(skill && skill->skillSeqIndex == BigSkill ? "big_blow" : "blow");
    }
    void missile(const Flight& flight) override { BattleStage::missile(flight), seen("missile"); }
    // With a skill this is the opening of a big one. Without a hero nothing is reported, and no
    // picture waits for "dark".
    void dark(const kxHero* by, const kxBaseSkill* art) override {
        BattleStage::dark(by, art);
        if (by) seen(art ? "big_skill" : "dark");
    }
    void legend(const kxCombatLegend& god, bool begins) override {
        BattleStage::legend(god, begins);
        if (begins) seen("god");
    }
    // Translates the moments that have a picture into the names that takePictures waits for. The
    // others pass to the real stage without a report.
    void moment(Moment what, const kxHero* hero) override {
        BattleStage::moment(what, hero);
        if (what == Moment::RunIn) seen("run_in");
        if (what == Moment::Ready) seen("ready");
        if (what == Moment::Died) seen("death");
        if (what == Moment::Finish) seen("end");
    }
};

// The battlefield alone, in place of the battle window.
struct Screen : Node {
    // Stands before battleStage, because members are built in this order and the stage is built
    // from the scene.
    Ref<kxCombatScene> scene = make<kxCombatScene>();
    Watcher battleStage{scene};

    Screen() : Node(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT)) {
        add(scene);
        auto ledge = make<Slice>(picture("frames/window"), Size(1640, 180));
        ledge->setPosition({740, 18});
        add(ledge);
        g_Layout.fit(*this);
        // The rules move first, so the stage shows their result in the same frame. During a pause
        // the stage is still updated, but with a time of 0, so it stands still.
        setTick([this](double frameTime) {
            g_CombatSystem->update(frameTime);
            battleStage.update(g_CombatSystem->isPaused() ? 0 : frameTime * stage().timeScale());
        });
        // Both links keep a bare pointer to this node. They must be there before a battle starts,
        // and main empties them before it lets the screen go.
        g_CombatLinks.stage = [this] { return &battleStage; };
        g_CombatLinks.showCombat = [this] {
            battleStage.open(*g_CombatSystem->battle(), g_CombatSystem->ground().combatSceneId);
        };
    }
};

// Builds the battle as a struct, but passes it on as JSON text that is parsed again, because
// startBattle takes the root of a document.
void startFullBattle() {
    // Makes one team. The skill of the god follows from his number: 2 gives 201, 4 gives 401.
    auto side = [](std::initializer_list<int> heros, int god) {
        BattleTeam team{
            .RoleBaseInfo = BattleRole{},
            .Formation = BattleFormation{.FormationId = god, .Level = 2, .ActSkill = {god * 100 + 1, 1}, .Energy = 60}};
        // Cells count from 1 in the order of the list, so the first hero stands in cell 1 and the
        // ninth in cell 9.
        int cell = 1;
        for (int id : heros) {
            BattleHero& hero = team.HeroList.emplace_back(
                BattleHero{.Index = cell++, .TemplateId = id, .Level = 30, .Star = 1, .QualityLevel = 1});
            // Everybody gets the same fixed values, soldiers as well as heroes, so they differ
            // only by their template and skills.
            for (auto [type, value] : {std::pair{EAttrType::HP, 9000},
                                       {EAttrType::PhysicAttack, 1800},
                                       {EAttrType::MagicAttack, 1800},
                                       {EAttrType::PhysicDefend, 500},
                                       {EAttrType::MagicDefend, 500},
                                       {EAttrType::Violent, 150}})
                hero.AttrList.push_back({type, EAttrAdditionType::Fixed, double(value)});
            // Skill numbers are the hero's number with the slot as a last digit: 2002 has 20020 to
            // 20024, each at level 5.
            for (int slot = 0; slot < 5; ++slot) hero.SkillList.push_back({id * 10 + slot, 5});
        }
        return team;
    };
    BattleInfo info{.RandomSeed = 8,
                    .MaxRound = 20,
                    .Self = {side({2002, 111, 121, 2001, 141, 3008, 3001, 131, 151}, 2)},
                    .Enemy = {side({171, 111, 121, 2002, 161, 3001, 3008, 131, 151}, 4)}};
    g_CombatSystem->startBattle(JsonDoc::parse(str("{\"BattleInfo\":", toJson(info), "}"))->root(), COMBAT_TYPE_FORCE,
                                {13});
}

// Each picture is taken a little after its moment, when there is more to see.
int takePictures(Screen& screen, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    // A wanted picture: the reported moment, the seconds to wait after it at normal speed, and the
    // file name without its ending.
    struct Shot {
        std::string_view moment;
        double after;
        std::string name;
    };
    // Each entry serves once, for the first time its moment comes. Both "god" entries start from
    // the same report and give two pictures of one appearance.
    std::vector<Shot> wanted{{"run_in", 0.6, "1_run_in"},     {"ready", 0.4, "2_ready"},
                             {"blow", 0.2, "3_blow"},         {"missile", 0.15, "4_missile"},
                             {"big_skill", 0.8, "5_opening"}, {"big_blow", 0.25, "6_big_blow"},
                             {"death", 2, "7_death"},         {"god", 2.6, "8_god"},
                             {"god", 4.8, "9_god_strikes"},   {"end", 1.5, "10_end"}};
    double time = 0;
    // Pictures with a fixed time on the simulated clock, waiting to be taken.
    std::vector<std::pair<double, std::string>> due;
    // Called in the middle of stage().frame(), so it only notes the picture; the loop takes it
    // later. The wait shrinks with the speed: "ready" at 12 s and double speed is due at 12 + 0.4
    // / 2 = 12.2 s.
    screen.battleStage.seen = [&](std::string_view moment) {
        std::erase_if(wanted, [&](const Shot& shot) {
            if (shot.moment == moment) due.emplace_back(time + shot.after / g_CombatSystem->getSpeed(), shot.name);
            return shot.moment == moment;
        });
    };
    // These three do not depend on any moment. As the loop waits for what is due, it goes on to 40
    // s even if the battle ends earlier.
    for (int second : {15, 25, 40}) due.emplace_back(second, str("fight_", second));
    // The stage lives by simulated time, 1/30 s a pass, however long a frame or a picture takes.
    // The costs below are measured with the real clock instead.
    stage().setClock([&] { return time; });

    using Clock = std::chrono::steady_clock;
    auto since = [](Clock::time_point start) {
        return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
    };
    struct Cost {
        double frame = 0, draw = 0, worst = 0;
        long long news = 0;
        int frames = 0, silent = 0;
    } cost;
    // Kept outside the loop, so that all frames draw into the same list.
    DrawList list;
    // Goes on after the end of the battle until the last due picture is taken. The limit of 300 s
    // stops a battle that does not finish; moments that never came are not waited for.
    for (; time < 300 && (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish || !due.empty());
         time += 1 / 30.0) {
        // Calls the god as soon as the rules permit it, for the pictures that wait for him.
        if (g_CombatSystem->battle()->getLegend().isCanExec()) g_CombatSystem->input(Input::God);
        // Taken before the frame and compared before any picture is saved, so the allocations of
        // savePng do not count.
        long long before = g_allocations;
        auto start = Clock::now();
        stage().frame();
        double frame = since(start);
        stage().draw(list);
        sheets().settle(list);
        // Includes the frame itself, so drawing is the difference: 2 ms for the frame and 5 ms in
        // all leave 3 ms for drawing and settling.
        double whole = since(start);
        // Only the fight is measured; frames in any other state would distort the means.
        if (g_CombatSystem->battle()->isFighting()) {
            cost.frame += frame, cost.draw += whole - frame, cost.worst = std::max(cost.worst, whole);
            cost.news += g_allocations - before, ++cost.frames, cost.silent += g_allocations == before;
        }
        // Several pictures may be due in one frame. They are saved first and erased afterwards by
        // the same test at the same time, so each is taken once.
        for (auto& [at, name] : due)
            if (time >= at) savePng(screenshot(), (folder / (name + ".png")).string());
        std::erase_if(due, [&](auto& shot) { return time >= shot.first; });
        stage().endFrame();
    }
    std::printf("%d frames of the fight: %.3f ms for rules and steps, %.3f ms to draw, worst %.1f ms; %.1f "
                "allocations, %d %% of frames without any\n",
                cost.frames, cost.frame / cost.frames, cost.draw / cost.frames, cost.worst,
                double(cost.news) / cost.frames, cost.silent * 100 / cost.frames);
    return 0;
}

// Expects the heroes, the slot and the folder as the first three words, which main has checked by
// their number. A word that should be a number but is none makes stoi throw.
int takeFilm(std::span<const std::string> words) {
    Film wanted{.slot = std::stoi(words[1]), .folder = words[2]};
    int cell = 5;
    // Whole words are tested before the beginnings "at" and "on". Whatever is left counts as the
    // enemies' cells, even a misspelt word.
    for (const std::string& word : words.subspan(3)) {
        if (word == "enemy") wanted.enemy = true;
        else if (word == "fall") wanted.fall = true;
        else if (word == "x2") wanted.speed = COMBAT_SPEED_20;
        else if (word == "critical") wanted.critical = true;
        else if (word == "each") wanted.every = 1;
        else if (word == "blows") wanted.blows = true;
        else if (word == "4:3") stage().setSize({1280, 960});
        else if (word.starts_with("at")) cell = std::stoi(word.substr(2));
        else if (word.starts_with("on")) wanted.target = std::stoi(word.substr(2));
        else wanted.cells = word;
    }
    // Measured again after the words, because "4:3" changes the size of the stage.
    g_Layout.measure(stage().size());
    std::istringstream heros(words[0]);
    // Each further hero stands one cell on, and 9 wraps to 1: "2009,2011" with at9 puts them in
    // cells 9 and 1, without it in 5 and 6.
    for (std::string hero; std::getline(heros, hero, ','); cell = cell % 9 + 1)
        wanted.actors.push_back({std::stoi(hero), cell});
    return film(wanted);
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    // "pictures" is looked for in the last word but one, so it works with and without "full"
    // before it. No words at all mean the test battle in a window.
    bool full = !words.empty() && words[0] == "full",
         pictures = words.size() >= 2 && words[words.size() - 2] == "pictures",
         timing = !words.empty() && words[0] == "timing", filmed = words.size() >= 4 && words[0] == "film",
         openings = words.size() == 2 && words[0] == "openings";
    if (!words.empty() && !full && !pictures && !timing && !filmed && !openings) {
        std::fputs("battle [full] [pictures DIR]\nbattle timing [SPEED]\nbattle film HERO SLOT DIR [WORD "
                   "...]\nbattle openings DIR\n",
                   stderr);
        return 2;
    }
    g_Layout.measure(stage().size());
    installArt();
    loadTables();
    startParts(GameState_Invalid);
    kxCameraShake::setEnable(true);  // the timing switches it off, and the settings are kept
    // These three return before the combat system exists. A film brings a battle of its own.
    if (timing) return showTiming(words.size() > 1 ? std::stod(words[1]) : 1);
    if (openings) return filmOpenings(words[1]);
    if (filmed) return takeFilm(std::span(words).subspan(1));
    // The order matters: the screen's tick uses the system, and a starting battle needs the links
    // that the screen sets.
    g_CombatSystem = make<kxCombatSystem>();
    stage().setFrameInterval(1.0 / 30);
    auto screen = make<Screen>();
    stage().replaceScene(screen);
    if (full) startFullBattle();
    else g_CombatSystem->startTestBattle();
    g_CombatSystem->setAutoCombat(true);
    int result = 0;
    // For pictures, takePictures runs the frames itself and needs neither window nor sound.
    // Otherwise runInWindow does, and its failure becomes the exit code 1.
    if (pictures) {
        result = takePictures(*screen, words.back());
    } else {
        sound().open();
        result = runInWindow({.title = "battle"}) ? 0 : 1;
        sound().close();
    }
    g_CombatSystem->finish();
    // The links point into the screen, so they go before the scene does.
    g_CombatLinks = {};
    stage().replaceScene(nullptr);
    return result;
}
