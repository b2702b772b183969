#include "client.h"

#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/story/openers.h"
#include "month_of_play/days.h"
#include "month_of_play/habits.h"
#include "network/ws_msg_handler.h"
#include "platform/draw/label.h"
#include "reasons.h"

namespace kx::month {
namespace {

constexpr int kMostTouches = 100;  // of one control
constexpr int kDeepest = 4;        // pages that lead from one to the other

// Windows that are only closed. They ask for money, for diamonds or for a fight, when those of the day are over, or
// lead to a new function.
constexpr std::string_view kDeclined[] = {"desktop_pay", "goldentouch", "itembatch", "embattle", "show_newfunc"};

std::set<EFuncType> openFunctions(const Player& player) {
    std::set<EFuncType> open;
    for (const FunctionUnlock& function : kxFunctionUnlockTable)
        if (player.hasOpened(function.id)) open.insert(function.id);
    return open;
}

// Whether two places are entries of one list, tabs of one row or the like: they differ in one name at most.
bool areAlike(std::string_view one, std::string_view other) {
    auto start = std::ranges::mismatch(one, other);
    std::string_view left(start.in1, one.end()), right(start.in2, other.end());
    auto end = std::ranges::mismatch(left | std::views::reverse, right | std::views::reverse);
    auto isName = [](auto from, auto to) { return std::find(from, to, '/') == to; };
    return isName(left.begin(), end.in1.base()) && isName(right.begin(), end.in2.base());
}

// Whether a control chooses what another one shows, which is then new with each choice.
bool chooses(const Control& control, const Control& shown) {
    return shown.at.x > control.at.x && !areAlike(control.place, shown.place);
}

// Stands for all rows of a list: "bag/list/cell#2" gives "bag/list/cell#".
std::string anyRow(const std::string& place) { return place.substr(0, place.find('#')) + '#'; }

}  // namespace

Client::Client(std::uint64_t seed) : TestPlayer(kBeginning, {.seed = seed}) {
    enterAsNewcomer();
    g_WantsTutorial = true;  // The server then gives no further heroes.
    createRole();
    g_WantsTutorial = false;
    m_caller = {.account = g_Login.session.guid, .server = world().role(g_Self.getPlayerId()).info().ServerId};
    m_player.emplace(m_caller);
    m_player->onProgress = [this] { follow(); };
    m_open = openFunctions(*m_player);
}

void Client::settle() {
    driver->run(0.7);
    driver->waitFor("the answers", [] {
        return g_WsMsgHandler.isConnected() && !g_WsMsgHandler.isWaiting() && stage().touches().enabled() &&
               !stage().changingScene();
    });
    driver->run(0.5);  // The dots follow once a second.
    noteAnnouncements();
}

// ---- Announcements ----

// Shows the client what the player has reached, as soon as that opens a function.
void Client::follow() {
    auto open = openFunctions(*m_player);
    if (std::exchange(m_open, open) == open) return;
    commands::edit(m_player->role().id(), [](Role&) {});  // Makes it fetch what the player's requests have changed.
    settle();
    kxBaseWnd& city = *kxWndScene::current().found("wndMain");
    returnTo(city);
    showForceWnd();  // where a chapter ends
    settle();
    closeAllBut("wndMain");
    settle();
    returnTo(city);
}

void Client::noteAnnouncements() {
    if (auto* name = dynamic_cast<Label*>(driver->find("show_newfunc/name"))) m_announced.insert(name->text());
}

// ---- Windows ----

void Client::leave(kxBaseWnd& wnd) {
    auto left = [&] { return !wnd.isShow() || frontWnd() != &wnd; };
    constexpr int kPages = 4;  // that a poster may have
    for (int i = 0; i < kPages; ++i)
        for (std::string_view button : {"close", "touch", "cancel"}) {
            if (!driver->find(button)) continue;
            driver->tapAt(driver->place(button));
            settle();
            if (left()) return;
        }
    driver->tapAt({5, 5});
    settle();
    if (!left()) wnd.hide();
}

// Deals with the windows above this one, and returns whether it is in front again.
bool Client::returnTo(kxBaseWnd& wnd) {
    constexpr int kMostWindows = 20;
    for (int i = 0; i < kMostWindows && wnd.isShow() && frontWnd() != &wnd; ++i) {
        driver->waitFor("a window", [] { return frontWnd() != nullptr; });
        kxBaseWnd& above = *frontWnd();
        if (!std::ranges::count(kDeclined, above.name())) clearDots({});
        if (frontWnd() == &above) leave(above);
    }
    return wnd.isShow() && frontWnd() == &wnd;
}

// Calls `look` for all that the front window shows: as it is, and with each of its lists scrolled page by page.
void Client::eachView(const std::function<void(View)>& look) {
    kxBaseWnd* wnd = frontWnd();
    look({});
    if (isHome(*wnd)) return;
    for (const Ref<ScrollView>& list : lists()) {
        constexpr double kPart = 0.8;
        constexpr int kMostPages = 12;
        const Point start = list->offset();
        Point before = start;
        for (int page = 1; page < kMostPages && frontWnd() == wnd && list->onStage(); ++page) {
            Point step{-kPart * list->size().width, kPart * list->size().height};
            if (list->direction() == Direction::Vertical) step.x = 0;
            if (list->direction() == Direction::Horizontal) step.y = 0;
            list->setOffset(before + step);
            if (list->offset() == before) break;
            before = list->offset();
            driver->frame(2);
            look({list.get(), page});
        }
        if (frontWnd() != wnd) return;
        list->setOffset(start);
        driver->frame(2);
    }
}

// ---- Dots ----

bool Client::isLit(const std::string& place) const {
    return std::ranges::count(markedControls(), place, &Control::place) > 0;
}

std::map<int, std::int64_t> Client::purse() const {
    std::map<int, std::int64_t> held;
    for (const Money& currency : kxMoneyTable) held[currency.id] = m_player->held(EResourceType::Money, currency.id);
    return held;
}

bool Client::touch(const Control& control) {
    std::string before = m_player->role().snapshot(), texts = textsInSight();
    std::map<int, std::int64_t> held = purse();
    driver->tapAt(control.at);
    settle();
    for (auto [currency, left] : purse())
        if (std::int64_t price = held[currency] - left; price > 0 && !names(texts, price)) {
            std::string where =
                str(control.place.substr(0, control.place.find('#')), ' ', kxMoneyTable.getRecord(currency)->name);
            if (m_charges.insert(where).second) m_newCharges.insert(str(where, ' ', price));
        }
    bool changed = m_player->role().snapshot() != before;
    m_changed |= changed;
    return changed;
}

// Touches the marked controls of the front window that are not `known`, or its main actions if there are none.
void Client::clearDots(const Places& known) {
    kxBaseWnd* wnd = frontWnd();
    bool found = false;
    Places done;
    eachView([&](View view) {
        auto key = [view](const Control& control) {
            return control.list && control.list == view.first ? str(control.place, '~', view.second) : control.place;
        };
        for (bool goesOn = true; goesOn && frontWnd() == wnd;) {
            auto marked = markedControls();
            auto next = std::ranges::find_if(marked, [&](const Control& control) {
                return !done.contains(key(control)) && !known.contains(anyRow(control.place));
            });
            goesOn = next != marked.end();
            if (!goesOn) break;
            found = true;
            done.insert(key(*next));
            clear(Control(*next), known);
        }
    });
    if (!found && known.empty() && frontWnd() == wnd && !isHome(*wnd)) actAsAsked();
}

// Does in the front window what the dot that led there asks for, without a mark on any control.
void Client::actAsAsked() {
    kxBaseWnd* wnd = frontWnd();
    std::string before = m_player->role().snapshot();
    auto isToDo = [&] { return frontWnd() == wnd && m_player->role().snapshot() == before; };
    for (const Control& piece : markedGoods()) {
        touch(piece);
        if (driver->find("btnSwap") || driver->find("btnCompose")) break;
    }
    if (isToDo()) act([] { return true; });
    if (isToDo()) actForEach(isToDo);  // The first action may have filled in what the second sends.
}

void Client::clear(const Control& control, const Places& known) {
    kxBaseWnd& wnd = *frontWnd();
    int notedBefore = m_noted;
    auto isChosen = [&](const Control& other) { return chooses(control, other); };
    Places beside = known;
    for (const Control& other : markedControls())
        if (!isChosen(other)) beside.insert(anyRow(other.place));
    // What an arrow's dot is for may lie several pages away.
    bool turnsPage = control.place.ends_with("/btnLeft") || control.place.ends_with("/btnRight");
    for (int i = 0; i < kMostTouches && (touch(control) || turnsPage) && returnTo(wnd) && isLit(control.place);) ++i;
    if (!returnTo(wnd) || !isLit(control.place)) return;
    if (!isHome(wnd) && m_depth < kDeepest) {
        ++m_depth;
        clearDots(beside);  // on the page that the touch has brought up
        --m_depth;
        if (frontWnd() != &wnd) return;
        auto marked = markedControls();
        auto now = std::ranges::find(marked, control.place, &Control::place);
        bool chosen = now != marked.end() && (now->selected || control.place.starts_with("bag/layerMain/pages/"));
        if (chosen) actForEach([&] { return isLit(control.place); });
    }
    // A dot that leads to another one is not named as well.
    bool leadsOn = m_noted != notedBefore || (!known.empty() && std::ranges::any_of(markedControls(), isChosen));
    if (frontWnd() == &wnd && isLit(control.place) && !leadsOn) {
        m_lit[control.place] = reasonToKeep(control.place, *m_player);
        ++m_noted;
    }
}

// Uses the main actions of the front window as long as they change something.
void Client::act(const std::function<bool()>& goesOn) {
    kxBaseWnd& wnd = *frontWnd();
    eachView([&](View view) {
        for (const Control& action : mainActions()) {
            if (view.first && action.list != view.first) continue;  // used already
            for (int i = 0; i < kMostTouches && frontWnd() == &wnd && goesOn(); ++i)
                if (bool changed = touch(action); !returnTo(wnd) || !changed) break;
        }
    });
}

// The same, and then for each entry of a list of goods, since the dot may not be for the selected one.
void Client::actForEach(const std::function<bool()>& goesOn) {
    kxBaseWnd& wnd = *frontWnd();
    act(goesOn);
    for (std::size_t i = 0; frontWnd() == &wnd && goesOn() && i < goods().size(); ++i) {
        touch(goods()[i]);
        act(goesOn);
    }
}

LooseEnds Client::endDay() {
    constexpr int kMostRounds = 6;
    constexpr int kDaysByHand = 7;  // on which the player grows his heroes in the client, whose prices are judged
    // The last session may have earned stamina and opened modes.
    for (auto fight : {spendStamina, playChallenges, playContests, playCampaign, playFriendsAndGuild}) fight(*m_player);
    if (m_player->day() > kDaysByHand) grow(*m_player);
    end();
    comeBack();
    settle();
    kxBaseWnd& city = *kxWndScene::current().found("wndMain");
    m_changed = true;
    for (int i = 0; i < kMostRounds && std::exchange(m_changed, false); ++i) {
        m_lit.clear();
        returnTo(city);
        clearDots({});
    }
    LooseEnds ends;
    ends.charges.assign(m_newCharges.begin(), m_newCharges.end());
    m_newCharges.clear();
    for (const auto& [place, reason] : m_lit)
        reason.empty() ? ends.dots.push_back(place) : ends.kept.push_back(str(place, ": ", reason));
    for (const FunctionUnlock& function : kxFunctionUnlockTable)
        if (function.showTime != EFunShowTime::NoTip && m_player->hasOpened(function.id) &&
            !m_announced.contains(function.name) && m_silent.insert(function.id).second)
            ends.silent.push_back(function.name);
    return ends;
}

}  // namespace kx::month
