#include "gamelogic/shared/ui_effect.h"

#include "gamecore/constants.h"
#include "gamecore/player/local_settings.h"
#include "gamelogic/shared/each_second.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {

static void sway(Node& node, Point way, double time) {
    Point place = node.position();
    play(node,
         steps().forever(steps().moveTo(place - way, time, Ease::inOut(2)).moveTo(place + way, time, Ease::inOut(2))));
}

namespace kxUIEffect {

void createArrowMoveAction(Node& node, double distance, double time) { sway(node, {0, distance}, time); }
void createRowMoveAction(Node& node, double distance, double time) { sway(node, {distance, 0}, time); }

void createNotifyTagScaleAction(Node& node) {
    double scale = node.scale().x;
    play(node, steps().forever(steps().scaleTo(1.15 * scale, 0.3).scaleTo(scale, 0.2).wait(2.5)));
}

void runFadeToAction(Node& node) { play(node, steps().forever(steps().fadeTo(200, 1.5).fadeTo(20, 0.7))); }

Ref<Node> createCanGetEffect(Node& node, double scale) {
    Ref<Skeleton> glow = createSkeleton("effect/rig/ui_kelingqu1/ui_kelingqu1");
    if (!glow) return make<Node>();
    glow->setPosition({node.size().width / 2, node.size().height / 2});
    glow->setScale(scale);
    glow->play("animation", true);
    node.add(glow, ZORDER_TOP);
    return glow;
}

}  // namespace kxUIEffect

// ---- Dots ----

static constexpr std::string_view kDot = "dot";  // the name by which tests and the next call find it

static Node* dotOf(const Node& control) {
    for (auto& child : control.children())
        if (child->name() == kDot) return child.get();
    return nullptr;
}

void setDot(Node& control, bool on) {
    Node* dot = dotOf(control);
    if (!dot) {
        if (!on) return;
        auto sprite = make<Sprite>(picture("frames/red_dot"));
        sprite->setName(std::string(kDot));
        constexpr double kSide = 20, kFromCorner = 9;
        sprite->setSize({kSide, kSide});
        sprite->setAnchor({0.5, 0.5});
        sprite->setPosition({control.size().width - kFromCorner, control.size().height - kFromCorner});
        kxUIEffect::createNotifyTagScaleAction(*sprite);
        control.add(sprite, ZORDER_TOP);
        dot = sprite.get();
    }
    dot->setVisible(on);
}

void dot(Node& control, std::function<bool()> test) {
    eachSecond(control, [&control, test = std::move(test)] { setDot(control, test()); });
}

// ---- Buttons ----

Node* createNewTag(Node& button, EFuncType function) {
    if (function == EFuncType() || !kSetHandler.mainMenuNewTag(function).due()) return nullptr;
    auto& mark = button.emplace<Sprite>(picture("image/gift/gift_new.png"));
    mark.setSize({58, 58 * mark.size().height / std::max(mark.size().width, 1.f)});
    mark.setPosition({19, button.size().height - 8});
    kxUIEffect::createNotifyTagScaleAction(mark);
    return &mark;
}

void setLook(Button& button, ButtonLook look) {
    constexpr const char* kPictures[] = {"frames/button_red", "frames/button_gold", "frames/button_quiet"};
    std::string path = kPictures[static_cast<int>(look)];
    button.setPicture(ButtonState::Normal, picture(path));
    button.setPicture(ButtonState::Highlighted, picture(path + "_pressed"));
    // Letters are dark on gold, and light with an outline on the others.
    bool gold = look == ButtonLook::Gold;
    TextStyle letters = button.title().style();
    letters.color = Color::hex(gold ? 0x4a2413 : 0xfff4d8);
    letters.outlineWidth = gold ? 0 : 1.5;
    button.setTitleStyle(ButtonState::Normal, letters);
}

}  // namespace kx
