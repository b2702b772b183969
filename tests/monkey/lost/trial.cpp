#include "trial.h"

#include "../look.h"
#include "copy.h"
#include "gamecore/error_code.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/ui/button.h"
#include "requests.h"

namespace kx {
namespace {

// Notes the requests that the client sends, and the exceptions that escape.
class Ear {
public:
    explicit Ear(Seen& seen) {
        setLogListener([&seen](LogLevel, std::string_view line) {
            if (std::string name = requestIn(line); !name.empty()) {
                seen.requests.push_back(std::move(name));
                seen.asked.push_back(wholeMessageIn(line));
            } else if (line.find("\nCall stack:\n") != line.npos && seen.fault.empty()) {
                seen.fault = line.substr(0, line.find('\n'));
            }
        });
    }
    ~Ear() { setLogListener({}); }
};

// "/shop"
std::string windowIn(const Look& look) { return look.empty() ? "" : look[0].substr(0, look[0].find_first_of("/:", 1)); }

// What can be tapped anywhere only leads on, and a gift costs nothing.
bool isCommand(const Button& button) {
    std::string words = wordsOn(button);
    return button.size().width < stage().size().width && !words.empty() && words != HastyTaps::gift &&
           words != spaced(HastyTaps::gift);
}

bool isNumber(std::string_view words) { return words.find_first_not_of("0123456789") == words.npos; }

std::string amounts(const Belongings& all) {
    std::string text;
    for (const auto& [name, count] : all) text += str(text.empty() ? "" : ", ", count, ' ', name);
    return text.empty() ? "nothing" : text;
}

}  // namespace

const PressTrial::Fate PressTrial::kAnswered{"answered", {}}, PressTrial::kClosed{"answer lost", {.closing = true}},
    PressTrial::kSilent{"12 s of silence", {.silent = true}, 12},
    PressTrial::kRefused{"refused", {.refusal = static_cast<int>(EErrorCode::NotPossible)}};

Seen PressTrial::inCopy(const std::function<void(Seen&)>& work) {
    auto copy = Copy::of([&] {
        Seen seen;
        setLogging(false);
        Ear ear(seen);
        work(seen);
        return toJson(seen);
    });
    auto seen = fromJson<Seen>(copy->report());
    return seen ? std::move(*seen) : Seen{.fault = copy->fault()};
}

void PressTrial::report(const Fate& fate, const std::string& fault) {
    if (m_reported.insert(fault).second) m_outcome.faults.push_back(str(fate.words, ": ", fault));
}

void PressTrial::press(Seen& seen, const Fate& fate) {
    constexpr int kLongestWait = 90;  // frames until the button sends its request
    Belongings before = belongings();
    m_servers.game.trouble = fate.trouble;
    m_walker.press(m_press);
    auto hasMet = [&] {
        return !seen.requests.empty() && (!g_WsMsgHandler.isConnected() || !g_WsMsgHandler.isWaiting());
    };
    int frames = static_cast<int>(fate.seconds * 30);
    if (frames) m_walker.driver().frame(frames);
    else
        for (int i = 0; i < kLongestWait && !hasMet() && toJson(fate.trouble) != toJson(Trouble{}); ++i)
            m_walker.driver().frame();
    m_servers.game.trouble = {};
    m_walker.settle();
    if (!m_walker.isPlaying()) return;  // he has logged out
    seen.paid = spent(before, belongings());
}

void PressTrial::pressAgain(Seen& seen) {
    Belongings before = belongings();
    Way all = m_way;
    all.push_back(m_press);
    std::size_t next = all.size();
    while (next > 0 && !m_walker.sees(all[next - 1])) --next;
    for (next -= next > 0; next < all.size() && m_walker.press(all[next]); ++next) m_walker.settle();
    seen.paidMore = spent(before, belongings());
}

// A command that a later tap meets, but not the first, is a fault. The finger rests before an impatient tap is meant
// for what came, and where nothing changes any more.
void PressTrial::pressHastily(Seen& seen, const Finger& finger) {
    constexpr int kRead = 45, kStill = 110;  // frames
    Belongings before = belongings();
    std::optional<Point> at = m_walker.place(m_press, finger.across);
    int tap = 0, changed = 0;
    std::set<const Button*> meant;
    bool isNamed = false;                // What says nothing may be a switch, which every tap turns.
    std::map<const Button*, int> since;  // the tap before which each command came below the finger
    auto isRead = [&] {
        auto last = std::exchange(since, {});
        for (const Control& control : controls())
            if (auto* button = dynamic_cast<const Button*>(control.node);
                button && button->holds(*at) && isCommand(*button))
                since[button] = last.contains(button) ? last[button] : tap;
        return std::ranges::any_of(
            since, [&](const auto& one) { return one.second > 0 && (tap - one.second) * finger.frames > kRead; });
    };
    auto judge = [&](ButtonEvent event, const Button& button) {
        if (event != ButtonEvent::ReleaseInside) return;
        if (tap == 0) meant.insert(&button), isNamed |= isCommand(button) && !isNumber(wordsOn(button));
        if (!meant.contains(&button) && isCommand(button) && seen.fault.empty())
            seen.fault = str("also meets ", wordsOn(button), " (", pathOf(button), ')');
    };
    Look last;
    for (; at && tap < finger.taps && !isRead(); ++tap) {
        kxBaseWnd* front = m_walker.isPlaying() ? frontWnd() : nullptr;
        if (Look now = front ? look(*front) : Look{}; now != last) last = std::move(now), changed = tap;
        if ((tap - changed) * finger.frames > kStill) break;
        Button::setHook(judge);
        m_walker.driver().tapAt(*at);
        Button::setHook({});
        m_walker.driver().frame(finger.frames - 2);  // the tap took two
    }
    m_walker.settle();
    if (m_walker.isPlaying()) seen.paid = spent(before, belongings());
    if (!isNamed) seen.asked.clear();
}

void PressTrial::reopen(Seen& seen) {
    m_walker.dropConnection();
    m_walker.settle();
    m_walker.goBack();
    m_walker.follow(m_way);
    seen.looks = m_walker.looks();
}

void PressTrial::pressAnswered(Seen& seen) {
    std::vector<kxBaseWnd*> open = kxWndScene::current().shown();
    press(seen, kAnswered);
    seen.acted = m_walker.isPlaying() && records() != m_records;
    seen.offers = m_walker.offers();
    if (!isWorthIt(seen)) return;
    std::vector<std::string> requests = seen.requests, asked = seen.asked;  // without those of what follows
    m_walker.leaveAllBut(open);                                             // such as the awards
    seen.look = m_walker.look();
    seen.looks = inCopy([this](Seen& anew) { reopen(anew); }).looks;
    // All copies lose their connection once, since that alone may change what shows.
    Seen reconnected = inCopy([&](Seen& later) {
        m_walker.dropConnection();
        m_walker.settle();
        m_walker.leaveAllBut(open);
        later.look = m_walker.look();
        pressAgain(later);
    });
    seen.reconnected = std::move(reconnected.look);
    seen.paidMore = std::move(reconnected.paidMore);
    seen.requests = std::move(requests);
    seen.asked = std::move(asked);
    // A window may choose again what it shows when the next news comes: another piece of equipment after one was taken
    // off.
    sendEvent(Event_Update_Money);
    m_walker.settle();
    seen.looks.push_back(m_walker.look());
}

bool PressTrial::isWorthIt(const Seen& answered) const {
    auto isKnown = [this](const std::string& request) { return m_known.contains(request); };
    return !answered.offers.empty() && (answered.acted || !std::ranges::all_of(answered.requests, isKnown));
}

// Whether each line shows after the answer as well, or when the window is opened anew.
bool PressTrial::isCurrent(const Look& look, const Seen& answered) const {
    std::set<std::string> lines(answered.look.begin(), answered.look.end());
    for (const Look& anew : answered.looks) lines.insert(anew.begin(), anew.end());
    return std::ranges::all_of(look, [&](const std::string& line) { return lines.contains(line); });
}

// Whether the look is that of a window that closes with its answer and otherwise stays, but not as it was: it has
// nothing more to offer.
bool PressTrial::isEmptied(const Look& look, const std::vector<Look>& allowed) const {
    auto isOfThisWindow = [&](const Look& other) { return !other.empty() && windowIn(other) == windowIn(look); };
    return std::ranges::none_of(allowed, isOfThisWindow) && !std::ranges::count(m_before, look);
}

Outcome PressTrial::run(const Press& press, const std::set<std::string>& known) {
    m_press = press;
    m_known = known;
    m_reported.clear();
    Seen answered = inCopy([this](Seen& seen) { pressAnswered(seen); });
    m_outcome = {.requests = answered.requests, .acted = answered.acted, .offers = answered.offers};
    if (!answered.fault.empty()) report(kAnswered, answered.fault);
    if (!isLink(press)) judgeHaste(answered);
    if (!isWorthIt(answered)) return m_outcome;

    // The way may lead elsewhere now: lists are sorted anew, and what was used up is gone. What was only chosen may be
    // forgotten.
    std::vector<Look> allowed = answered.looks;
    if (!answered.acted || isCurrent(answered.reconnected, answered)) allowed.push_back(answered.reconnected);
    judgeLoss(kClosed, answered, allowed);
    judgeLoss(kSilent, answered, allowed);
    // A request that changes nothing on the server may change what shows, such as the chosen tab.
    if (answered.acted) judgeRefusal();
    return m_outcome;
}

void PressTrial::judgeLoss(const Fate& fate, const Seen& answered, const std::vector<Look>& allowed) {
    Seen lost = inCopy([&](Seen& seen) {
        std::vector<kxBaseWnd*> open = kxWndScene::current().shown();
        press(seen, fate);
        m_walker.leaveAllBut(open);
        seen.look = m_walker.look();
        pressAgain(seen);
        if (!m_walker.findHome()) seen.fault = "no way leads back to the city";
    });
    if (!lost.fault.empty()) return report(fate, lost.fault);
    if (!isEmptied(lost.look, allowed)) compare(fate, lost.look, allowed);
    Belongings twice;
    for (const auto& [name, count] : lost.paidMore) {
        auto usual = answered.paidMore.find(name);
        if (lost.paid.contains(name) && (usual == answered.paidMore.end() || usual->second < count))
            twice[name] = count;
    }
    if (!twice.empty())
        report(fate, str("took ", amounts(lost.paid), "; the same again takes ", amounts(twice),
                         ", but after an answer ", amounts(answered.paidMore)));
}

void PressTrial::judgeRefusal() {
    constexpr double kPauseOfButtons = 6;
    if (m_unpressed.empty()) {
        m_unpressed = inCopy([this](Seen& seen) { reopen(seen); }).looks;
        m_unpressed.insert(m_unpressed.end(), m_before.begin(), m_before.end());
    }
    Seen refused = inCopy([&](Seen& seen) {
        press(seen, kRefused);
        m_walker.driver().run(kPauseOfButtons);
        seen.look = m_walker.look();
    });
    if (!refused.fault.empty()) return report(kRefused, refused.fault);
    if (windowIn(refused.look) == "/grade_match") return;  // It goes on looking for an opponent until its time is up.
    compare(kRefused, refused.look, m_unpressed);
}

// Whoever goes on tapping asks for nothing else than with the first tap, pays only with what that has taken, too, and
// nothing dear a second time.
void PressTrial::judgeHaste(const Seen& answered) {
    constexpr int kPaces[] = {3, 6, 9, 12, 15}, kSteady = 7, kLongest = 160;  // 0.1 to 0.5 s; four taps a second
    auto isDear = [](const std::string& name) {
        return std::ranges::any_of(
            kDear, [&](EMoneyType type) { return kxMoneyTable.getRecord(static_cast<int>(type))->name == name; });
    };
    auto isNew = [&](const std::string& asked) {
        return std::ranges::count(answered.requests, asked.substr(0, asked.find(' '))) &&
               !std::ranges::count(answered.asked, asked);
    };
    std::size_t which = std::hash<std::string>()(m_press.control);
    int first = kPaces[which % std::size(kPaces)], second = kPaces[(which + 1) % std::size(kPaces)];
    for (const Finger& finger :
         {Finger{2, first}, Finger{5, second}, Finger{kLongest, kSteady, 0.25}, Finger{kLongest, kSteady, 0.75}}) {
        Seen hasty = inCopy([&](Seen& seen) { pressHastily(seen, finger); });
        Belongings unmeant;
        for (const auto& [name, count] : hasty.paid) {
            auto meant = answered.paid.find(name);
            if (meant == answered.paid.end() || (isDear(name) && count > meant->second)) unmeant[name] = count;
        }
        std::string words = str("taps ", finger.frames / 30.0, " s apart");
        auto other = std::ranges::find_if(hasty.asked, isNew);
        if (!hasty.fault.empty()) report({words.c_str(), {}}, hasty.fault);
        else if (!unmeant.empty())
            report({words.c_str(), {}}, str("take ", amounts(unmeant), ", one takes ", amounts(answered.paid)));
        else if (other != hasty.asked.end()) report({words.c_str(), {}}, "also ask for " + *other);
    }
}

// An empty look is the city, which is always allowed.
void PressTrial::compare(const Fate& fate, const Look& look, const std::vector<Look>& allowed) {
    Difference least{.lines = std::string::npos};
    for (const Look& one : allowed)
        if (Difference difference = differenceOf(look, one); difference.lines < least.lines) least = difference;
    if (!look.empty() && least.lines > 0)
        report(fate, "the window does not look as it does when it is opened anew:\n" + least.text);
}

}  // namespace kx
