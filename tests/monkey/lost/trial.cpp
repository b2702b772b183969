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
            } else if (line.find("\nCall stack:\n") != line.npos && seen.fault.empty()) {
                seen.fault = line.substr(0, line.find('\n'));
            }
        });
    }
    ~Ear() { setLogListener({}); }
};

// "/shop"
std::string windowIn(const Look& look) { return look.empty() ? "" : look[0].substr(0, look[0].find_first_of("/:", 1)); }

// What a tap there would reach, in words. Empty if it costs something, as that may wait until it has been read.
std::string meaningAt(Point at) {
    std::string meaning;
    for (const Control& control : controls())
        if (control.node->holds(at))
            meaning = control.node->touch()->dear() ? "" : str(wordsOn(*control.node), " (", control.path, ')');
    return meaning;
}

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

// Of a quick finger every tap counts, unless it comes to something new.
void PressTrial::goOnTapping(Seen& seen, const Finger& finger) {
    constexpr int kQuick = 12;  // frames; what comes up between two faster taps, such as a tip, takes neither
    Belongings before = belongings();
    std::optional<Point> at = m_walker.place(m_press);
    std::string last;
    for (int tap = 0; at && tap < finger.taps; ++tap) {
        std::string now = meaningAt(*at);
        if (finger.frames >= kQuick && !now.empty() && now == last && stage().touches().isHasty(*at))
            seen.fault = "do not count on " + now;
        last = std::move(now);
        m_walker.driver().tapAt(*at);
        m_walker.driver().frame(finger.frames - 2);  // the tap took two
    }
    m_walker.settle();
    if (m_walker.isPlaying()) seen.paid = spent(before, belongings());
}

void PressTrial::closeAll(Seen& seen) {
    constexpr int kPace = 15;  // frames
    for (kxBaseWnd* front = frontWnd(); front && !isHome(*front); front = frontWnd()) {
        Node* close = front->find("close");
        if (!close || !close->allVisible()) return;
        Point at = middleOf(*close);
        if (stage().touches().isHasty(at)) seen.fault = str("a tap each half second does not close ", pathOf(*close));
        m_walker.driver().tapAt(at);
        m_walker.driver().frame(kPace - 2);
        if (frontWnd() == front) return;  // It asks a question, or closes slowly.
    }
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
    std::vector<std::string> requests = seen.requests;  // without those of what follows
    m_walker.leaveAllBut(open);                         // such as the awards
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
    if (!std::exchange(m_hasClosed, true)) judgeClosing();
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

// Whoever goes on tapping pays nothing dear that the first tap has not paid.
void PressTrial::judgeHaste(const Seen& answered) {
    constexpr int kPaces[] = {3, 6, 9};
    int quickest = kPaces[std::hash<std::string>()(m_press.control) % std::size(kPaces)];
    for (const Finger& finger : {Finger{2, quickest}, Finger{5, 12}, Finger{30, 15}}) {
        Seen hasty = inCopy([&](Seen& seen) { goOnTapping(seen, finger); });
        Belongings unmeant;
        for (EMoneyType type : kDear) {
            const std::string& name = kxMoneyTable.getRecord(type)->name;
            auto in = [&](const Belongings& paid) { return paid.contains(name) ? paid.at(name) : 0; };
            if (in(hasty.paid) > in(answered.paid)) unmeant[name] = in(hasty.paid);
        }
        std::string words = str("taps ", finger.frames / 30.0, " s apart");
        if (!hasty.fault.empty()) report({words.c_str(), {}}, hasty.fault);
        if (!unmeant.empty())
            report({words.c_str(), {}}, str("take ", amounts(unmeant), ", one takes ", amounts(answered.paid)));
    }
}

void PressTrial::judgeClosing() {
    Seen closed = inCopy([this](Seen& seen) { closeAll(seen); });
    if (!closed.fault.empty()) report({"windows in a row", {}}, closed.fault);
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
