/*
 * Plays the program as a user would, on a clock of its own: each frame moves it on by a fixed
 * step, and between frames time stands still. Controls are named by paths, which are looked up
 * afresh among the visible nodes. Gestures on a control wait until it has settled, put the finger
 * down, check that the right node took it, and let frames pass before the finger lifts. Failures
 * save the screen and throw.
 */
#include "platform/driver/driver.h"

#include "platform/draw/painter.h"
#include "platform/keyboard.h"
#include "platform/net/inner_net.h"
#include "platform/sys/sound.h"
#include "platform/text.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"

#include <chrono>
#include <filesystem>
#include <thread>

namespace kx {
namespace {

// press() and drag() count 30 frames to the second by themselves, and must change along with this.
constexpr double kFrame = 1.0 / 30;
constexpr int kFinger = 100;

// All visible nodes of a name, in the order of drawing.
void collect(Node& node, std::string_view name, std::vector<Node*>& found) {
    if (!node.visible()) return;
    // Sorted first, so that the last node found is the one drawn on top.
    node.sortChildren();
    if (node.name() == name) found.push_back(&node);
    for (auto& child : node.children()) collect(*child, name, found);
}

// A node also holds itself.
bool holds(const Node* above, const Node* node) {
    while (node && node != above) node = node->parent();
    return node;
}

std::string nameOf(const Node* node) {
    while (node && node->name().empty()) node = node->parent();
    return node ? str('"', node->name(), '"') : "something without a name";
}

}  // namespace

Driver::Driver(const std::function<void()>& start, Size screen) : m_time(stage().now()) {
    stage().setClock([this] { return m_time; });
    sound().stopEffects();  // the last driver's clock may have been ahead of this one
    stage().setSize(screen);
    try {
        start();
    } catch (...) {
        // The destructor does not run when the constructor throws, and the clock must not outlive
        // the driver it captured.
        stage().setClock({});
        throw;
    }
    frame();
}

Driver::~Driver() {
    stage().touches().cancelAll();
    stage().replaceScene(nullptr);
    stage().endFrame();
    stage().setClock({});
}

void Driver::frame(int count) {
    for (; count > 0; --count) {
        m_time += kFrame;
        stage().frame();
        stage().endFrame();
    }
}

void Driver::waitFor(std::string_view what, const std::function<bool()>& test, double seconds) {
    // The test comes before the first frame, so no time passes if it already holds. The limit
    // counts the driver's seconds, not real ones.
    for (double end = m_time + seconds; !test(); frame()) {
        if (m_time > end) fail(str("waited ", seconds, " s in vain for ", what));
        if (!InnerNet::get()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void Driver::waitFor(std::string_view control, double seconds) {
    waitFor(str('"', control, '"'), [&] { return find(control); }, seconds);
}

// ---- Controls ----

Node* Driver::find(std::string_view control) const {
    // "list/row#2/ok" takes all visible "list" nodes, then the second "row" inside them, then the
    // last drawn "ok" inside that. The overlay comes after the scene, so its nodes win. There may
    // be no scene, hence the erasing.
    std::vector<Node*> found{stage().scene(), &stage().overlay()};
    std::erase(found, nullptr);
    while (!control.empty()) {
        std::size_t end = std::min(control.find('/'), control.size());
        std::string_view name = control.substr(0, end);
        std::size_t number = name.find('#'),
                    wanted = number == name.npos
                                 ? 0
                                 : static_cast<std::size_t>(std::atoi(std::string(name.substr(number + 1)).c_str()));
        std::vector<Node*> inside;
        for (Node* node : found) collect(*node, name.substr(0, number), inside);
        // Numbers count from 1; one that is too high finds nothing, and 0 chooses none in
        // particular.
        if (wanted > 0) inside = wanted <= inside.size() ? std::vector{inside[wanted - 1]} : std::vector<Node*>{};
        found = std::move(inside);
        control.remove_prefix(std::min(end + 1, control.size()));
    }
    return found.empty() ? nullptr : found.back();
}

Point Driver::place(std::string_view control) const {
    Node* node = find(control);
    if (!node) fail(str("no \"", control, "\" can be seen"));
    return node->screenPoint({node->size().width / 2, node->size().height / 2});
}

// Waits like a player until lists have come to rest, and what has just come up has been seen.
void Driver::settle(std::string_view control) {
    for (Node* above = find(control); above; above = above->parent())
        for (auto* list = dynamic_cast<ScrollView*>(above); list && list->rolling();) frame();
    constexpr int kLooks = 30;  // frames
    // The place is worked out anew each time, because the control may move during a frame.
    for (int i = 0; i < kLooks && stage().touches().isHasty(place(control)); ++i) frame();
}

Point Driver::touch(std::string_view control) {
    settle(control);
    // Looked up only now, since settling runs frames that may replace nodes. place() fails if the
    // control is gone, so the next line has a node to refer to.
    Point at = place(control);
    Node& node = *find(control);
    if (!Rect(0, 0, stage().size().width, stage().size().height).contains(at))
        fail(str('"', control, "\" lies outside the screen"));
    if (auto* button = dynamic_cast<Button*>(&node); button && !button->enabled())
        fail(str('"', control, "\" is disabled"));
    stage().touches().began(kFinger, at);
    // The touch must be claimed by the control, by a child of it, or by a parent.
    Node* other = nullptr;
    for (auto& claim : stage().touches().claims(kFinger)) {
        // A label without a touch of its own may thus stand for the button around it.
        if (holds(&node, claim.get()) || (!node.touch() && holds(claim.get(), &node))) return at;
        other = claim.get();
    }
    // Lifts the finger before failing, so that it does not stay down for the next gesture.
    stage().touches().cancelled(kFinger);
    fail(str('"', control,
             other ? str("\" is covered by ", nameOf(other))
                   : "\" is out of reach: touches are off, or something modal lies above it"));
}

void Driver::press(std::string_view control, double seconds) {
    Point at = touch(control);
    // At least one frame sees the finger down; half a second gives 1 + 15 = 16.
    frame(1 + static_cast<int>(seconds * 30 + 0.5));
    stage().touches().ended(kFinger, at);
    frame();
}

void Driver::tapAt(Point screen) {
    stage().touches().began(kFinger, screen);
    frame();
    stage().touches().ended(kFinger, screen);
    frame();
}

void Driver::drag(std::string_view control, Point by, double seconds) {
    Point from = touch(control);
    // At least one step, so that the division below holds and the finger moves. The last step has
    // the factor 1 and lands exactly on the end.
    int frames = std::max(1, static_cast<int>(seconds * 30 + 0.5));
    for (int i = 1; i <= frames; ++i) {
        frame();
        stage().touches().moved(kFinger, from + by * (static_cast<double>(i) / frames));
    }
    stage().touches().ended(kFinger, from + by);
    frame();
}

void Driver::type(std::string_view box, std::string_view text) {
    tap(box);
    if (!typist()) fail(str('"', box, "\" does not take the keyboard"));
    // With everything selected, the typed text replaces what the box held.
    typist()->key(Key::SelectAll, false);
    typist()->typed(text);
    frame();
}

// ---- Pictures ----

void Driver::save(const std::string& file) const { savePng(screenshot(), file); }

// Never returns, and callers such as place() rely on that when they use a node after their check.
// The counter keeps file names apart even within one tick of the clock.
void Driver::fail(const std::string& what) const {
    static int count = 0;
    auto clock = std::chrono::steady_clock::now().time_since_epoch().count();
    std::string file = (std::filesystem::temp_directory_path() / str("screen_", clock, "_", ++count, ".png")).string();
    save(file);
    throw DriverError(str(what, "; the screen: ", file));
}

}  // namespace kx
