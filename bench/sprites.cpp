// What a frame of 10,000 moving, turning, half-transparent sprites costs outside the graphics driver,
// beside a plain loop that computes and fills the same corners from a flat array.
#include "platform/draw/sheets.h"
#include "platform/sprite.h"
#include "platform/stage.h"

#include <benchmark/benchmark.h>

#include <numbers>

using namespace kx;

namespace {

// Both benchmarks move and turn 10,000 quads by a thirtieth of a second per iteration.
// ThroughNodes does it with nested nodes, running actions and a draw list that sheets() settles,
// while PlainLoop writes the corners straight into arrays allocated beforehand. Their difference
// shows the cost of the scene tree, so counts, speeds and sizes have to stay alike in both.
constexpr int kTrees = 100, kSprites = 100;

void ThroughNodes(benchmark::State& state) {
    double time = 0;
    stage().setClock([&] { return time; });
    auto scene = make<Node>();
    auto picture = make<Texture>(Image{1, 1, {Color{}}}, Size{32, 32});
    Node* parent = scene.get();
    for (int tree = 0; tree < kTrees; ++tree) {  // each is a child of the last: 100 deep, 100 wide
        Node& node = parent->emplace<Node>();
        // Offsets add up along the chain: the tenth node stands at x = 10.
        node.setPosition({1, 0});
        for (int i = 0; i < kSprites; ++i) {
            Sprite& sprite = node.emplace<Sprite>(picture);
            sprite.setPosition({i * 10.0, tree * 7.0});
            sprite.setOpacity(128);
            play(sprite, steps().forever(steps().together({steps().moveBy({50, 0}, 1), steps().rotateBy(360, 1)})));
        }
        parent = &node;
    }
    stage().replaceScene(scene);
    DrawList list;
    for (auto _ : state) {
        time += 1.0 / 30;
        stage().frame();
        stage().draw(list);
        benchmark::DoNotOptimize(sheets().settle(list));
    }
    stage().replaceScene(nullptr);
    stage().endFrame();
}

void PlainLoop(benchmark::State& state) {
    struct Piece {
        float fromX, x, y, fromTurn, turn, width, height, opacity, elapsed;
    };
    std::vector<Piece> pieces;
    for (int i = 0; i < kTrees * kSprites; ++i)
        pieces.push_back({float(i % kSprites * 10), 0, float(i / kSprites * 7), 0, 0, 32, 32, 128, 0});
    std::vector<Vertex> corners(pieces.size() * 4);
    std::vector<int> indices(pieces.size() * 6);
    float dt = 1.f / 30, parent = 0;
    for (auto _ : state) {
        Vertex* v = corners.data();
        int* index = indices.data();
        int first = 0;
        for (Piece& p : pieces) {
            // A tree has 100 pieces of four corners, so the offset changes at every 400th corner:
            // first = 800 gives 2.
            if (first % (4 * kSprites) == 0) parent = float(first / (4 * kSprites));
            p.elapsed += dt;
            // After a second the start moves on by a whole step, so nothing jumps: 50 * 1.01
            // equals 50 + 50 * 0.01.
            if (p.elapsed >= 1) p.elapsed -= 1, p.fromX += 50, p.fromTurn += 360;
            p.x = p.fromX + 50 * p.elapsed;
            p.turn = (p.fromTurn + 360 * p.elapsed) * (std::numbers::pi_v<float> / 180);
            float s = std::sin(p.turn), c = std::cos(p.turn);
            // (wx, wy) and (hx, hy) are the turned edges. Taking off half their sum keeps the
            // centre in place: unturned, the first corner lies 16 left of and 16 below it.
            float wx = c * p.width, wy = -s * p.width, hx = s * p.height, hy = c * p.height;
            float x = parent + p.x - (wx + hx) / 2, y = p.y - (wy + hy) / 2;
            Color color{255, 255, 255, static_cast<std::uint8_t>(p.opacity)};
            v[0] = {x, y, color, 0, 1};
            v[1] = {x + wx, y + wy, color, 1, 1};
            v[2] = {x + wx + hx, y + wy + hy, color, 1, 0};
            v[3] = {x + hx, y + hy, color, 0, 0};
            // Two triangles share the diagonal from corner 0 to 2: first = 4 gives 4, 5, 6 and 4,
            // 6, 7.
            for (int corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
            first += 4;
            v += 4;
        }
        // Nothing reads the corners, so these two calls keep the compiler from dropping the
        // writes.
        benchmark::DoNotOptimize(corners.data());
        benchmark::ClobberMemory();
    }
}

BENCHMARK(ThroughNodes)->Unit(benchmark::kMicrosecond);
BENCHMARK(PlainLoop)->Unit(benchmark::kMicrosecond);

}  // namespace
