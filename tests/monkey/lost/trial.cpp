#include "trial.h"

#include "../look.h"
#include "books.h"
#include "copy.h"
#include "gamecore/error_code.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"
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

std::string amounts(const std::map<std::string, std::int64_t>& all) {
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
    Books before = Books::read();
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
    Books after = Books::read();
    seen.paid = spent(before, after);
    seen.changed = changed(before, after);
}

void PressTrial::pressAgain(Seen& seen) {
    Books before = Books::read();
    Way all = m_way;
    all.push_back(m_press);
    std::size_t next = all.size();
    while (next > 0 && !m_walker.sees(all[next - 1])) --next;
    for (next -= next > 0; next < all.size() && m_walker.press(all[next]); ++next) m_walker.settle();
    seen.paidMore = spent(before, Books::read());
}

void PressTrial::reopen(Seen& seen) {
    m_walker.dropConnection();
    m_walker.settle();
    m_walker.goBack();
    m_walker.follow(m_way);
    seen.looks = m_walker.looks();
}

Outcome PressTrial::run() {
    Seen answered = inCopy([this](Seen& seen) {
        press(seen, kAnswered);
        seen.offers = m_walker.offers();
    });
    m_outcome.requests = answered.requests;
    m_outcome.offers = answered.offers;
    if (!answered.fault.empty()) report(kAnswered, answered.fault);
    m_outcome.acted = !answered.changed.empty();
    bool isKnown = std::ranges::all_of(answered.requests, [this](auto& request) { return m_known.contains(request); });
    if ((isKnown && !m_outcome.acted) || answered.offers.empty()) return m_outcome;

    // All copies lose their connection once, since that alone may change what shows.
    Seen reconnected = inCopy([this](Seen& seen) {
        std::vector<kxBaseWnd*> open = kxWndScene::current().shown();
        press(seen, kAnswered);
        m_walker.leaveAllBut(open);  // such as the awards
        m_walker.dropConnection();
        m_walker.settle();
        seen.look = m_walker.look();
        pressAgain(seen);
    });
    answered.paidMore = reconnected.paidMore;
    m_current = inCopy([this](Seen& seen) {
                    press(seen, kAnswered);
                    reopen(seen);
                }).looks;
    // A tab that was chosen still shows, and so does a window whose entrance has gone with its last award.
    if (!m_outcome.acted || m_current.empty()) m_current.push_back(std::move(reconnected.look));

    judgeLoss(kClosed, answered);
    judgeLoss(kSilent, answered);
    // A request that changes nothing on the server may change what shows, such as the chosen tab.
    if (m_outcome.acted) judgeRefusal();
    return m_outcome;
}

void PressTrial::judgeLoss(const Fate& fate, const Seen& answered) {
    Seen lost = inCopy([&](Seen& seen) {
        std::vector<kxBaseWnd*> open = kxWndScene::current().shown();
        press(seen, fate);
        m_walker.leaveAllBut(open);
        seen.look = m_walker.look();
        pressAgain(seen);
        if (!m_walker.findHome()) seen.fault = "no way leads back to the city";
    });
    if (!lost.fault.empty()) return report(fate, lost.fault);
    compare(fate, lost.look, m_current);
    std::map<std::string, std::int64_t> twice;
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
    std::vector<Look> allowed = inCopy([this](Seen& seen) { reopen(seen); }).looks;
    allowed.push_back(m_walker.look());
    Seen refused = inCopy([&](Seen& seen) {
        press(seen, kRefused);
        m_walker.driver().run(kPauseOfButtons);
        seen.look = m_walker.look();
    });
    if (!refused.fault.empty()) return report(kRefused, refused.fault);
    compare(kRefused, refused.look, allowed);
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
