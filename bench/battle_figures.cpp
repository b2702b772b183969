// The cost of a frame of a full battle, without the graphics driver: eighteen moving figures and eighteen effects.
#include "gamebase/art/art.h"
#include "platform/rig/skeletons.h"
#include "platform/stage.h"
#include "platform/text.h"

#include <benchmark/benchmark.h>

using namespace kx;

// Times one step and one draw of a scene with 36 looping skeletons. Even indices are figures and
// odd ones effects; i / 2 % 6 chooses the name and i % 18 the column, so i = 7 is the effect
// "conqueror" at x = 560. The stage's clock reads a local variable that each iteration advances by
// a thirtieth of a second, so the animation moves equally far on slow and fast machines.
static void BattleFigures(benchmark::State& state) {
    installArt();
    double time = 0;
    stage().setClock([&] { return time; });
    auto scene = make<Node>();
    const char* fighters[] = {"guanyu", "lvbu", "gongsunzan", "zhugeliang", "daqiao", "xuchu"};
    const char* effects[] = {"arrow_rain", "dragon_flame", "shield_thunder", "conqueror", "heal", "sword_rain"};
    for (int i = 0; i < 36; ++i) {
        auto skeleton = createSkeleton(str(i % 2 ? "effect/" : "figure/", (i % 2 ? effects : fighters)[i / 2 % 6]));
        skeleton->setPosition({80. * (i % 18), 300});
        skeleton->play(i % 2 ? "animation" : "skill1", true);
        scene->add(skeleton);
    }
    stage().replaceScene(scene);
    DrawList list;
    for (auto _ : state) {
        time += 1.0 / 30;
        stage().frame();
        stage().draw(list);
        benchmark::DoNotOptimize(list.vertices().data());
    }
    // A piece counts as four vertices.
    state.counters["pieces"] = static_cast<double>(list.vertices().size() / 4);
    stage().replaceScene(nullptr);
    stage().endFrame();
}
BENCHMARK(BattleFigures)->Unit(benchmark::kMicrosecond);
