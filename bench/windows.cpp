// The longest frame while each window of the gallery opens, without the graphics driver's own work: for the first time
// with no picture at hand, for the first time with its pictures made before, and again. Then a list of 1,000 rows that
// scrolls, and a skill button that is held. With an argument, only the exhibits whose names begin so.
#include "../tests/gamelogic/enter_game.h"
#include "../tests/gamelogic/gallery.h"
#include "../tests/gamelogic/shared/samples.h"
#include "frames.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/rig/skeletons.h"
#include "platform/stage.h"

#include <chrono>
#include <cstdio>

using namespace kx;

namespace {

double g_time = 1e9;

void frame() {
    g_time += 1 / 30.;
    drawnFrame();
}

double milliseconds(auto&& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

double opening(const Exhibit& exhibit) {
    double longest = milliseconds([&] {
        exhibit.open();
        frame();
    });
    for (int i = 0; i < 6; ++i)
        longest = std::max(longest, milliseconds(frame));    // full-screen windows show on the fifth
    for (int i = 0; i < exhibit.seconds * 30; ++i) frame();  // some exhibits go on to tap a control
    return longest;
}

void rest() {
    for (int i = 0; i < 90; ++i) frame();
}

void openings(std::string_view only) {
    double worst[3] = {};
    auto print = [](std::string_view name, const double* ms) {
        std::printf("%-20s %6.1f %6.1f %6.1f ms\n", std::string(name).c_str(), ms[0], ms[1], ms[2]);
    };
    for (const Exhibit& exhibit : exhibits()) {
        if (!exhibit.name.starts_with(only)) continue;
        double ms[3];
        for (int i = 0; i < 2; ++i) {
            stage().replaceScene(make<kxWndScene>());
            rest();
            if (i == 0) purgeSkeletons(), purgePictures();
            ms[i] = opening(exhibit);
        }
        for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown())) wnd->hide();
        rest();
        ms[2] = opening(exhibit);
        print(exhibit.name, ms);
        for (int i = 0; i < 3; ++i) worst[i] = std::max(worst[i], ms[i]);
    }
    print("the longest", worst);
}

// A finger stays on the plus of a skill, which counts a level every 0.2 s.
void holdingASkill() {
    stage().replaceScene(make<kxWndScene>());
    rest();
    std::ranges::find(exhibits(), "hero_skills", &Exhibit::name)->open();
    rest();
    Node& plus = *kxWndScene::current().shown().back()->control("btnAddUp", 4);
    stage().touches().began(0, plus.screenPoint({plus.size().width / 2, plus.size().height / 2}));
    double longest = 0;
    for (int i = 0; i < 90; ++i) longest = std::max(longest, milliseconds(frame));
    std::printf("a frame while a skill counts up to %s: at most %.1f ms\n",
                get<Label>(*plus.parent()->parent(), "level").text().c_str(), longest);
}

struct Row : Panel {
    Row() : Panel("../tests/gamelogic/shared/tasks_row") {}
    Label& name = get<Label>("name");
};

void scrolling() {
    auto scene = make<kxWndScene>();
    auto list = make<kxTableViewHelper>(Size{1106, 560});
    scene->add(list);
    stage().replaceScene(scene);
    Grid<Row> grid(*list);
    std::vector<int> entries(1000);
    std::iota(entries.begin(), entries.end(), 0);
    std::printf("filling 1000 rows  %6.1f ms\n", milliseconds([&] {
                    grid.fill(entries, [](Row& row, int i) { row.name.setText(str("第 ", i, " 名")); });
                    frame();
                }));
    constexpr int kFrames = 600;
    double longest = 0, all = 0;
    for (int i = 0; i < kFrames; ++i) {
        double one = milliseconds([&] {
            list->setOffset(list->offset() + Point{0, 150});  // a fast fling
            frame();
        });
        longest = std::max(longest, one);
        all += one;
    }
    std::printf("a frame that scrolls %.2f ms, at most %.1f ms\n", all / kFrames, longest);
}

}  // namespace

int main(int count, char** arguments) {
    setLogging(false);
    stage().setClock([] { return g_time; });
    enterGame();
    openings(count > 1 ? arguments[1] : "");
    scrolling();
    holdingASkill();
    stage().replaceScene(nullptr);
    game::exit();
}
