#include "walker.h"

#include "../look.h"
#include "../monkey.h"
#include "gamecore/game_state.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/ws_msg_handler.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"

namespace kx {
namespace {

bool isBusy() {
    return !stage().touches().enabled() || stage().changingScene() || !g_WsMsgHandler.isConnected() ||
           g_WsMsgHandler.isWaiting();
}

std::string idOf(const Control& control) { return str(control.path, '#', control.row + 1); }

// Somebody else may walk there when the way is followed again.
bool walksBy(const Control& control) { return control.path.ends_with("/street/walker/touch"); }

// Lists show the same rows however far they were scrolled.
void showStarts(Node& node) {
    if (auto* list = dynamic_cast<ScrollView*>(&node); list && list->direction() != Direction::Both) list->showStart();
    for (const Ref<Node>& child : std::vector(node.children().begin(), node.children().end())) showStarts(*child);
}

}  // namespace

bool isLink(const Press& press) { return !press.control.starts_with('/'); }

std::string inWords(const Way& way) {
    std::string text;
    for (const Press& press : way)
        text += str(text.empty() ? "" : " > ", press.words.empty() ? "" : press.words + ' ',
                    press.words.empty() ? press.control : '(' + press.control + ')');
    return text;
}

std::string wordsOn(const Node& node) {
    if (auto* label = dynamic_cast<const Label*>(&node); label && node.visible() && !label->text().empty())
        return label->text();
    for (const Ref<Node>& child : node.children())
        if (std::string words = child->visible() ? wordsOn(*child) : ""; !words.empty()) return words;
    return {};
}

Way wayFrom(std::string_view text) {
    Way way;
    while (!text.empty()) {
        std::size_t end = std::min(text.find(" > "), text.size());
        way.push_back({.control = std::string(text.substr(0, end))});
        text.remove_prefix(std::min(end + 3, text.size()));
    }
    return way;
}

std::string asWay(const Way& way) {
    std::string text;
    for (const Press& press : way) text += str(text.empty() ? "" : " > ", press.control);
    return text;
}

bool WindowWalker::isPlaying() { return g_GameStateMachine.getCurrStateId() == GameState_Main; }

std::vector<Press> WindowWalker::offers() const {
    constexpr int kMostRows = 12;  // further rows of a list are like these
    std::vector<Press> all;
    if (!isPlaying() || g_PlayerWindows.isFighting() || !frontWnd()) return all;
    auto opened = m_open.find(frontWnd());
    std::string opener = opened == m_open.end() ? "" : opened->second;
    for (const Control& control : controls())
        if (control.row < kMostRows && !dynamic_cast<ScrollView*>(control.node) && !walksBy(control))
            all.push_back({idOf(control), wordsOn(*control.node), opener});
    if (isInFront("wndMain"))
        for (std::string_view key : kxLinkHelper::allKeys()) all.push_back({std::string(key), "", ""});
    return all;
}

Node* WindowWalker::find(const Press& press) {
    for (const Control& control : controls())
        if (idOf(control) == press.control) return control.node;
    return nullptr;
}

bool WindowWalker::sees(const Press& press) const { return isLink(press) || find(press); }

std::optional<Point> WindowWalker::place(const Press& press) {
    Node* control = find(press);
    return control ? std::optional(reveal(*control)) : std::nullopt;
}

bool WindowWalker::press(const Press& press) {
    m_last = press.control.substr(0, press.control.rfind('#'));
    if (isLink(press)) {
        goBack();
        kxLinkHelper::execLink(press.control);
        return true;
    }
    std::optional<Point> at = place(press);
    if (at) m_driver.tapAt(*at);
    return at.has_value();
}

void WindowWalker::settle() {
    constexpr int kLongest = 40 * 30, kEntrance = 20, kRest = 30, kEffect = 240;  // frames
    m_driver.frame(kEntrance);
    for (int i = 0; i < kLongest && isPlaying() && isBusy(); ++i) m_driver.frame();
    m_driver.frame(m_patient ? kEffect : kRest);
    auto open = std::exchange(m_open, {});
    if (!isPlaying()) return;
    for (const kxBaseWnd* wnd : kxWndScene::current().shown()) m_open[wnd] = open.contains(wnd) ? open[wnd] : m_last;
}

bool WindowWalker::follow(const Way& way) {
    for (const Press& step : way) {
        if (!press(step)) return false;
        settle();
        m_looks.push_back(look());
    }
    return true;
}

void WindowWalker::goBack() {
    closeAllBut("wndMain");
    settle();
    closeAllBut("wndMain");
    m_looks.clear();
}

void WindowWalker::leaveAllBut(const std::vector<kxBaseWnd*>& wnds) {
    constexpr int kMostTaps = 12;  // such as one for each hero that was drawn
    constexpr Point kBesideAll{100, 100};
    auto isNew = [&](kxBaseWnd* wnd) { return !std::ranges::count(wnds, wnd); };
    for (int i = 0; i < kMostTaps && isPlaying() && frontWnd() && isNew(frontWnd()); ++i) {
        Node* close = frontWnd()->find("close");
        m_driver.tapAt(close && close->allVisible() ? middleOf(*close) : kBesideAll);
        settle();
    }
    if (!isPlaying()) return;
    for (kxBaseWnd* wnd : std::vector(kxWndScene::current().shown()))
        if (isNew(wnd)) wnd->hide();
}

bool WindowWalker::findHome() {
    constexpr int kMostPresses = 60;
    MonkeyDice dice(1);
    Monkey monkey(dice);
    monkey.stayFor(-1);
    for (int i = 0; i < kMostPresses; ++i) {
        if (!isPlaying() || g_PlayerWindows.isFighting()) return true;
        if (kxBaseWnd* front = frontWnd(); front && isHome(*front)) return true;
        monkey.act(m_driver);
        m_driver.frame(15);
    }
    return false;
}

void WindowWalker::dropConnection() { g_WsMsgHandler.free(); }

Look WindowWalker::look() const {
    kxBaseWnd* front = isPlaying() ? frontWnd() : nullptr;
    if (!front || isHome(*front) || front->desc().onNewData == OnNewData::Keep) return {};
    showStarts(*front);
    return kx::look(*front);
}

}  // namespace kx
