/*
 * Picks and performs one random touch, link or text at a time, favouring what has been used least.
 * An act without typing lists what is offered, credits the previous action with the new things it
 * brought up, weighs the choices, draws one and records it before performing it. Use counts and
 * credits last as long as the object, so each draw depends on the earlier actions. Patience runs
 * down in worn windows, and below zero the weights favour closing windows over curiosity.
 */
#include "monkey.h"

#include "controls.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/guide/guide.h"
#include "gamelogic/guide/screen.h"
#include "platform/driver/driver.h"
#include "platform/keyboard.h"
#include "platform/log.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Moves by equal parts over 24 frames: a way of 240 advances 10 a frame. With both points the same
// it becomes a long press, which is how a control is held.
void drag(Driver& driver, Point from, Point to) {
    constexpr int kFinger = 7, kFrames = 24;
    stage().touches().began(kFinger, from);
    for (int i = 1; i <= kFrames; ++i) {
        driver.frame();
        stage().touches().moved(kFinger, from + (to - from) * (static_cast<double>(i) / kFrames));
    }
    stage().touches().ended(kFinger, to);
}

bool isAtHome() { return g_Guide && isInFront("wndMain"); }
// A beginner's story map has no button that leaves it.
bool isHeldOnTheMap() {
    if (!isInFront("wndForce")) return false;
    return std::ranges::none_of(controls(), [](const Control& control) { return control.node->name() == "close"; });
}
bool isFreeToRoam() {
    return g_Guide && !g_Self.getName().empty() && !g_Guide->isGuiding() && !g_PlayerWindows.isFighting();
}

}  // namespace

std::string Monkey::Choice::id() const { return str(path, '#', row + 1); }

bool Monkey::canAct() { return !controls().empty(); }

std::vector<Monkey::Choice> Monkey::choices() {
    constexpr int kRowsToldApart = 8;  // the further rows of a list share their names with these
    std::vector<Choice> all;
    // The row with index 9 gets 9 % 8 = 1 and thus the id of the second row, so a long list is not
    // endlessly new.
    for (const Control& control : controls()) all.push_back({control.path, control.row % kRowsToldApart, control.node});
    if (!all.empty() && isFreeToRoam() && isAtHome())
        for (std::string_view key : kxLinkHelper::allKeys()) all.push_back({std::string(key)});
    return all;
}

// A control grows dull with its own use, and more slowly with that of its list, its window and its namesakes.
double Monkey::interest(const Choice& choice) {
    constexpr double kPassedOn = 0.8, kWithoutTitle = 0.6;
    auto dullness = [this](const std::string& key, double usesToHalve) { return 1 + m_uses[key] / usesToHalve; };
    auto* button = dynamic_cast<Button*>(choice.control);
    bool isCommand = !choice.control || (button && !button->title().text().empty());
    // A titled button in an unused window starts at 1 and has about 0.38 after one use: 1 / (2 *
    // 1.25 * 1.017 * 1.033).
    double own = (isCommand ? 1 : kWithoutTitle) / (dullness(choice.id(), 1) * dullness(choice.path, 4) *
                                                    dullness(choice.window(), 60) * dullness(choice.name(), 30));
    // A worn control keeps 0.8 of the best interest it last brought up. That value can be passed
    // on again, so a find two steps away counts 0.64.
    return std::max(own, kPassedOn * m_leadsTo[choice.id()]);
}

double Monkey::weight(const Choice& choice) {
    constexpr double kCuriosity = 3, kWayOut = 100, kLeavingEarly = 0.1;
    bool closes = choice.name() == "*close";
    if (actionsOnTheWayHome() > 0) return closes ? kWayOut : 1.0 / (1 + m_uses[choice.path]);
    // Cubing widens the gaps: an interest of 0.5 weighs 0.125 against 1.
    return std::pow(interest(choice), kCuriosity) * (closes ? kLeavingEarly : 1);
}

// Must run before m_last changes, since the credit belongs to the previous action. It replaces the
// old credit, so a control that brings up nothing new falls back to 0.
void Monkey::learn(const std::vector<Choice>& offered) {
    std::set<std::string> before = std::exchange(m_offered, {});
    double best = 0;
    for (const Choice& choice : offered) {
        m_offered.insert(choice.id());
        if (!before.contains(choice.id())) best = std::max(best, interest(choice));
    }
    m_leadsTo[m_last] = best;
}

void Monkey::remember(const Choice& choice) {
    constexpr int kUsesOfANewWindow = 8, kShortestOuting = 8, kLongestOuting = 30;
    echo("monkey: ", m_last = choice.id());
    for (const std::string& key : {choice.id(), choice.path, choice.window(), choice.name()}) ++m_uses[key];
    // Only choices made away from the city in a window used more than 8 times cost patience. Below
    // zero the count goes on as the length of the way home.
    if (isAtHome() || !isFreeToRoam() || isHeldOnTheMap()) m_patience = m_dice.between(kShortestOuting, kLongestOuting);
    else if (m_uses[choice.window()] > kUsesOfANewWindow) --m_patience;
}

void Monkey::act(Driver& driver) {
    Point anywhere;
    anywhere.x = m_dice.between(0, static_cast<int>(stage().size().width) - 1);
    anywhere.y = m_dice.between(0, static_cast<int>(stage().size().height) - 1);
    if (typist() && !m_dice.oneIn(4)) return type();
    std::vector<Choice> offered = choices();
    learn(offered);
    if (offered.empty() || m_dice.oneIn(20)) {
        // Naming the tap as the last action keeps its finds from being credited to the control
        // used before.
        echo("monkey: ", m_last = "a tap anywhere");
        return driver.tapAt(anywhere);
    }

    std::vector<double> weights;
    for (const Choice& choice : offered) weights.push_back(weight(choice));
    const Choice& choice = offered[m_dice.weighted(weights)];
    remember(choice);
    // A link has no node, so the drag may have to end at the random point instead.
    const Node* other = m_dice.oneOf(offered).control;
    if (choice.control) use(driver, *choice.control, other && m_dice.oneIn(2) ? middleOf(*other) : anywhere);
    else kxLinkHelper::execLink(choice.path);
}

void Monkey::use(Driver& driver, Node& control, Point elsewhere) {
    enum Gesture { Tap, DoubleTap, Hold, Drag, Wheel };
    bool isButton = dynamic_cast<Button*>(&control);
    Point at = reveal(control);
    // The weights follow the order of Gesture. A button is dragged in 4 of 96 cases, another
    // control in 60 of 162.
    switch (m_dice.weighted({80, 8, 4, isButton ? 4.0 : 60.0, isButton ? 0.0 : 10.0})) {
        case DoubleTap: driver.tapAt(at); [[fallthrough]];
        case Tap: return driver.tapAt(at);
        case Hold: return drag(driver, at, at);
        case Drag: return drag(driver, at, elsewhere);
        case Wheel: return stage().touches().wheel(at, m_dice.between(-9, 9));
    }
}

void Monkey::type() {
    constexpr std::array kTexts{"",     "0",    "3",       "-1",  "1.5",           "2147483647", "99999999999999999999",
                                "桃园", "玄德", "secret1", " \t", "%s%n[color=0x", "#001\xff"};
    const char* text = m_dice.oneOf(kTexts);
    echo("monkey: types ", text);
    typist()->key(Key::SelectAll, false);
    typist()->typed(text);
    // Asked again, because the typed text may have ended the typing.
    if (typist()) typist()->key(Key::Enter, false);
}

}  // namespace kx
