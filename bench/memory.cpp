// The heap and the textures after a tour in which every window of the gallery is opened and fifty fights are fought,
// and after a second such tour. It all happens in one scene, which keeps its windows as the game's main scene does.
#include "../tests/gamelogic/battle/fights.h"
#include "../tests/gamelogic/enter_game.h"
#include "../tests/gamelogic/gallery.h"
#include "frames.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/scene.h"
#include "platform/log.h"

#include <random>

using namespace kx;

namespace {

constexpr int kFights = 50;
constexpr double kAllowed = 300;  // MB
constexpr double kAllowedGrowth = 0.05;

double g_time = 1e9, g_peak = 0;

double memory() { return heldMemory() + textureMemory(); }

// Every third frame is drawn: that shows the same pictures in less time.
void pass(double seconds) {
    for (int i = 0; i < seconds * 30; ++i) {
        g_time += 1 / 30.;
        stage().frame();
        if (i % 3 == 0) draw(), awaitPrints();
        stage().endFrame();
    }
    g_peak = std::max(g_peak, memory());
}

void closeWindows() {
    for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown())) wnd->hide();
    pass(0.1);
}

// Plays a fight between two teams of five, drawn from all heroes that a player can have.
void fight(std::minstd_rand& dice) {
    static constexpr int kScenes[] = {3, 6, 7, 13, 19, 20, 21, 24};
    std::vector<int> all;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) all.push_back(hero.id);
    auto five = [&] {
        Fighters fighters{.god = 2};
        std::ranges::sample(all, std::back_inserter(fighters.heroes), 5, dice);
        return team(fighters);
    };
    startFight(COMBAT_TYPE_ARENA, {five()}, {five()}, kScenes[dice() % std::size(kScenes)]);
    while (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish) pass(1);
    closeWindows();
}

void report(const char* when) {
    std::printf("%-24s heap %5.1f MB + textures %5.1f MB = %5.1f MB; at most %5.1f MB so far\n", when, heldMemory(),
                textureMemory(), memory(), g_peak);
    std::fflush(stdout);
}

double tour(std::minstd_rand& dice) {
    for (const Exhibit& exhibit : exhibits()) {
        exhibit.open();
        pass(exhibit.seconds);
        closeWindows();
    }
    report("after all windows:");
    for (int i = 0; i < kFights; ++i) fight(dice);
    report("after the fights:");
    return memory();
}

}  // namespace

int main() {
    setLogging(false);
    stage().setClock([] { return g_time; });
    enterGame();
    pass(1);
    report("at the start:");
    std::minstd_rand dice;
    double first = tour(dice), second = tour(dice);
    std::printf("the second tour added %.1f %%\n", (second / first - 1) * 100);
    stage().replaceScene(nullptr);
    game::exit();
    return g_peak < kAllowed && second < first * (1 + kAllowedGrowth) ? 0 : 1;
}
