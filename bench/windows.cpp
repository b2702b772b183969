// The longest frame while each window of the gallery opens, without the graphics driver's work. Three cases are
// measured: the first opening with no picture cached, the first opening with its pictures cached, and a second opening.
// The first case also reports the wall time, and the number of frames in which more than a tenth of the screen lacks
// its picture. Then it measures scrolling a list of 1,000 rows and holding a skill button. Arguments limit it to the
// exhibits whose names begin with one of them.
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

using Clock = std::chrono::steady_clock;

constexpr double kFrame = 1000 / 30.;  // ms
constexpr int kOpeningFrames = 7;      // full-screen windows show on the fifth
constexpr double kNoticedGap = 0.1;    // of the screen

double g_time = 1e9;

void frame() {
    g_time += kFrame / 1000;
    drawnFrame();
}

// The main thread's processor time for `work`, which other programs on the machine hardly affect.
double milliseconds(auto&& work) {
    double start = processorTime();
    work();
    return processorTime() - start;
}

void pass(double seconds) {
    for (int i = 0; i < seconds * 30; ++i) frame();
    awaitPrints();
    draw();
}

void rest() { pass(3); }

struct Opening {
    double processor = 0, wall = 0;  // ms of the longest frame
    int incomplete = 0;              // frames
};

// Measures one opening. While pictures are being rasterised, frames run at the game's normal rate.
Opening opening(const Exhibit& exhibit) {
    Opening result;
    for (int i = 0; i < kOpeningFrames || (sheets().missingArea() > 0 && i < exhibit.seconds * 30); ++i) {
        auto start = Clock::now();
        result.processor = std::max(result.processor, milliseconds([&] {
                                        if (i == 0) exhibit.open();
                                        frame();
                                    }));
        result.wall = std::max(result.wall, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
        result.incomplete += sheets().missingArea() > kNoticedGap * stage().size().width * stage().size().height;
        if (sheets().isPrinting())
            std::this_thread::sleep_until(start + std::chrono::duration<double, std::milli>(kFrame));
    }
    pass(exhibit.seconds);  // some exhibits go on to tap a control
    return result;
}

void emptyScene() {
    stage().replaceScene(make<kxWndScene>());
    rest();
}

void forgetPictures() {
    purgeSkeletons();
    purgePictures();
    for (int i = 0; i < sheets().count(); ++i) sheets().drop(i);
    frame();
}

// Whether every window opens within a frame.
bool openings(std::span<char*> only) {
    std::vector<double> cold, wall, prepared, again;
    std::printf("%-32s   cold   wall  frames prepared  again\n", "ms");
    for (const Exhibit& exhibit : exhibits()) {
        if (!only.empty() && std::ranges::none_of(only, [&](char* name) { return exhibit.name.starts_with(name); }))
            continue;
        emptyScene();
        forgetPictures();
        Opening first = opening(exhibit);
        cold.push_back(first.processor);
        wall.push_back(first.wall);
        emptyScene();
        prepared.push_back(opening(exhibit).processor);
        for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown())) wnd->hide();
        rest();
        again.push_back(opening(exhibit).processor);
        std::printf("%-32s %6.1f %6.1f %7d %8.1f %6.1f\n", exhibit.name.c_str(), first.processor, first.wall,
                    first.incomplete, prepared.back(), again.back());
        std::fflush(stdout);
    }
    if (cold.empty()) return true;
    reportFrames("cold", cold);
    reportFrames("cold, wall time", wall);
    reportFrames("prepared", prepared);
    reportFrames("again", again);
    return std::ranges::max(cold) < kFrame;
}

// Holds down a skill's plus button, which adds a level every 0.2 s.
void holdingASkill() {
    emptyScene();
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
    bool inTime = openings({arguments + 1, arguments + count});
    scrolling();
    holdingASkill();
    stage().replaceScene(nullptr);
    game::exit();
    return inTime ? 0 : 1;
}
