/*
 * Gives a scene its size and two optional layers: bars above and below the picture, and a spark
 * that follows touches. The sizes are set in callbacks of g_Layout, not once in the constructor,
 * so they follow what it measures. Each layer registers its own touch handler with a priority from
 * the constants below.
 */
#include "gamebase/scene.h"

#include "gamebase/layout.h"
#include "platform/color_layer.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/stage.h"
#include "platform/sys/random.h"
#include "platform/ui/fingers.h"

#include <climits>

namespace kx {
namespace {

constexpr int kBarPriority = -10'000'000, kSparkPriority = kTouchAboveModal, kSparkOrder = 20'000'000;

}  // namespace

kxScene::kxScene() {
    g_Layout.whenMeasured(*this, [this] { setSize({g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT}); });
}

void kxScene::addUpDownBorder() {
    auto border = make<Node>();
    // The answer is polled on each tick, so a derived scene may change it while it is shown.
    border->setTick([this, &border = *border](double) { border.setVisible(isBordered()); });
    add(border, INT_MAX);
    for (bool top : {false, true}) {
        auto bar = make<ColorLayer>(Size(), Color::hex(0x140a06));
        g_Layout.whenMeasured(*bar, [&bar = *bar, top] {
            double height = g_Layout.fullScreenWndOffsetY();
            bar.setVisible(height > 0);
            bar.setSize({g_Layout.FRAME_WIDTH, height});
            bar.setPosition({0, top ? g_Layout.FRAME_HEIGHT - height : 0});
            // The sprites of an earlier measurement must go first, or a second row would pile up
            // on them.
            bar.removeChildren();
            if (height <= 0) return;
            // The theatre's curtain or the front of its stage, beginning at the edge of the picture
            Ref<Texture> piece = picture(top ? "scene/proscenium_top" : "scene/proscenium_foot");
            double width = piece ? piece->size().width * g_Layout.SCALE_X : 0;
            // With a frame 1000 wide and a piece 400 wide, sprites stand at 0, 400 and 800, and
            // the last one sticks out. A missing picture has width 0, which would otherwise loop
            // forever.
            for (double x = 0; width > 0 && x < g_Layout.FRAME_WIDTH - 1; x += width) {
                auto& sprite = bar.emplace<Sprite>(piece);
                sprite.setAnchor({0, top ? 0.0 : 1.0});
                sprite.setPosition({x, top ? 0 : height});
                sprite.setScale(g_Layout.SCALE_X);
            }
        });
        onTouch(
            *bar,
            [&bar = *bar](TouchPhase, const Touch& touch) {
                return bar.allVisible() && bar.holds(touch.at) && !stage().touches().isForAnywhere(touch.at);
            },
            kBarPriority);
        border->add(bar);
    }
}

void kxScene::addTouchEffect() {
    auto layer = make<Node>();
    Ref<Skeleton> spark = createSkeleton("effect/rig/ui_toucheffect/ui_dianji20201116");
    // Without the skeleton, neither the layer nor its touch handler is added.
    if (!spark) return;
    spark->setVisible(false);
    layer->add(spark);
    onTouch(
        *layer,
        [&spark = *spark](TouchPhase phase, const Touch& touch) {
            // One skeleton serves all touches, so a new lift moves the spark even while it is
            // still playing.
            if (phase != TouchPhase::Ended) return true;
            spark.setScale(1.25 * g_Layout.SCALE_X);
            spark.setRotation(randomBetween(0, 360));
            spark.setPosition(touch.at);
            spark.setVisible(true);
            spark.play("animation");
            return true;
        },
        kSparkPriority, false);
    add(layer, kSparkOrder);
}

}  // namespace kx
