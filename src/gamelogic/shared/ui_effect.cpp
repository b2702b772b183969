/*
 * Gives nodes looping movements, puts marks on controls and sets the look of speech bubbles and
 * buttons. A control has one mark that carries two independent facts, a dot and a sign. The
 * functions setDot and setSign each change one and pass the other through unchanged, and the mark
 * then picks a picture for the pair. A mark is created only when there is something to show.
 */
#include "gamelogic/shared/ui_effect.h"

#include "gamecore/constants.h"
#include "gamecore/player/local_settings.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/panel.h"
#include "platform/draw/label.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

namespace kx {

static void sway(Node& node, Point way, double time) {
    // The place at the time of the call becomes the middle of the swing: at y 100 with a distance
    // of 10 the node moves between 90 and 110. So it should be at rest when this is called.
    Point place = node.position();
    play(node,
         steps().forever(steps().moveTo(place - way, time, Ease::inOut(2)).moveTo(place + way, time, Ease::inOut(2))));
}

namespace kxUIEffect {

void createArrowMoveAction(Node& node, double distance, double time) { sway(node, {0, distance}, time); }
void createRowMoveAction(Node& node, double distance, double time) { sway(node, {distance, 0}, time); }

void createNotifyTagScaleAction(Node& node) {
    // The pulse is relative to the scale found at the start: 0.5 grows to 0.575 and returns. One
    // round takes 0.3 + 0.2 + 2.5 = 3 seconds.
    double scale = node.scale().x;
    play(node, steps().forever(steps().scaleTo(1.15 * scale, 0.3).scaleTo(scale, 0.2).wait(2.5)));
}

void runFadeToAction(Node& node) { play(node, steps().forever(steps().fadeTo(200, 1.5).fadeTo(20, 0.7))); }

}  // namespace kxUIEffect

// ---- Marks ----

namespace {

// The mark of a control. It is hidden while it has nothing to say.
class Mark : public Sprite {
public:
    explicit Mark(double dotSide) : m_dotSide(dotSide) {
        // The centred anchor keeps the mark in place while it pulses and when its size changes.
        setAnchor({0.5, 0.5});
        setSize({dotSide, dotSide});
        setVisible(false);
        kxUIEffect::createNotifyTagScaleAction(*this);
    }
    void set(bool due, MarkSign sign) {
        // A dot's test is repeated every second, mostly with the same result, so the pictures are
        // touched only on a change.
        if (due == m_due && sign == m_sign) return;
        m_due = due;
        m_sign = sign;
        show();
    }
    bool due() const { return m_due; }
    MarkSign sign() const { return m_sign; }

protected:
    // Pale on the chosen tab, where the player has already followed it.
    void draw(DrawList& list, const Look& look) override {
        constexpr float kPale = 0.45f;
        // The cast gives null when the parent is no button, and the mark is then drawn at full
        // strength.
        auto* button = dynamic_cast<const Button*>(parent());
        Look own = look;
        if (button && button->selected()) own.opacity *= kPale;
        Sprite::draw(list, own);
    }

private:
    void show() {
        struct Look {
            const char *name, *alone, *inDot;  // by its name, tests and tools find what a mark says
            double side;
        };
        // The rows follow the values of MarkSign, which index them. A new sign needs its row at
        // the same place.
        const Look kLooks[] = {{"", "", "frames/red_dot", m_dotSide},
                               {"new", "image/gift/gift_new.png", "image/gift/gift_new_due.png", 28},
                               {"upgradeTag", "frames/up", "frames/sign_up", 22}};
        const Look& look = kLooks[static_cast<int>(m_sign)];
        setVisible(m_due || m_sign != MarkSign::None);
        // Must come before the texture is set: with neither dot nor sign, the first row has no
        // picture to load.
        if (!visible()) return;
        // A due dot wins the name, while its picture still holds the sign.
        setName(m_due ? "dot" : look.name);
        setTexture(picture(m_due ? look.inDot : look.alone));
        // The side is the width, and the height follows the picture: 28 wide with a picture of 56
        // by 40 gives 20.
        setSize({look.side, look.side * texture()->size().height / texture()->size().width});
    }

    double m_dotSide;
    bool m_due = false;
    MarkSign m_sign{};
};

constexpr double kDotSide = 20;
// Runs when the program starts and lets layouts place a mark of their own, 20 wide unless they
// give a size.
const bool kMarkElement =
    registerElement("mark", [](const Element& e) { return make<Mark>(e.size({kDotSide, kDotSide}).width); });

// Null if there is none and none is needed.
Mark* markOf(Node& control, bool needed) {
    // A mark from the layout is found here too and keeps its own position. Only direct children
    // are searched.
    for (auto& child : control.children())
        if (auto* mark = dynamic_cast<Mark*>(child.get())) return mark;
    if (!needed) return nullptr;
    constexpr double kFromCorner = 9;
    auto mark = make<Mark>(kDotSide);
    // The mark's centre lies 9 inside the upper right corner: on a control of 100 by 60 at (91,
    // 51).
    mark->setPosition({control.size().width - kFromCorner, control.size().height - kFromCorner});
    control.add(mark, ZORDER_TOP);
    return mark.get();
}

}  // namespace

void setSign(Node& control, MarkSign sign) {
    if (Mark* mark = markOf(control, sign != MarkSign::None)) mark->set(mark->due(), sign);
}

void setDot(Node& control, bool on) {
    if (Mark* mark = markOf(control, on)) mark->set(on, mark->sign());
}

void dot(Node& control, std::function<bool()> test) {
    eachSecond(control, [&control, test = std::move(test)] { setDot(control, test()); });
}

void showIfNew(Node& button, EFuncType function) {
    // This only puts the sign on; markUsed takes it off.
    if (kSetHandler.mainMenuNewTag(function).due()) setSign(button, MarkSign::New);
}

void markUsed(Node& button, EFuncType function) {
    setSign(button, MarkSign::None);
    kSetHandler.mainMenuNewTag(function).see();
}

void setWords(Node& speech, const std::string& words) {
    constexpr float kMargins = 44, kLeast = 130, kTail = 50;  // how far the tail is from the left end
    auto& text = get<Label>(speech, "words");
    text.setText(words);
    Node& bubble = get(speech, "bubble");
    // Words 60 wide would need 104 and get the least width of 130; words 100 wide get 144.
    float width = std::max(text.size().width + kMargins, kLeast);
    bubble.setSize({width, bubble.size().height});
    // Both centres move with the width, so the bubble grows to the right while its left end stays
    // 50 left of the origin. This relies on centred anchors.
    for (Node* part : {&bubble, static_cast<Node*>(&text)}) part->setPosition({width / 2 - kTail, part->position().y});
}

// ---- Buttons ----

void setLook(Button& button, ButtonLook look) {
    // In the order of ButtonLook, whose value is the index.
    constexpr const char* kPictures[] = {"frames/button_red", "frames/button_gold", "frames/button_quiet"};
    std::string path = kPictures[static_cast<int>(look)];
    button.setPicture(ButtonState::Normal, picture(path));
    button.setPicture(ButtonState::Highlighted, picture(path + "_pressed"));
    // Letters are dark on gold, and light with an outline on the others.
    bool gold = look == ButtonLook::Gold;
    // Starts from the present style, so that font and size survive the change of look.
    TextStyle letters = button.title().style();
    letters.color = Color::hex(gold ? 0x4a2413 : 0xfff4d8);
    letters.outlineWidth = gold ? 0 : 1.5;
    button.setTitleStyle(ButtonState::Normal, letters);
}

}  // namespace kx
