// A monkey plays against servers that are slow, refuse, double, damage and drop their answers. Nothing may crash,
// throw, loop without end or lock the input. KX_MONKEY_SEED chooses the run, KX_MONKEY_ACTIONS is the length of each
// of its tests, and KX_MONKEY_LOG shows every action and message.
#include "monkey.h"

#include "../gamelogic/end_to_end.h"
#include "../gamelogic/full_player.h"
#include "../gamelogic/gallery.h"
#include "careers.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/guide/screen.h"
#include "localserver/accounts.h"
#include "network/ws_msg_handler.h"
#include "platform/sys/random.h"

#include <csignal>
#include <sys/time.h>

namespace kx {
namespace {

int setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}
const int kSeed = setting("KX_MONKEY_SEED", 1), kActions = setting("KX_MONKEY_ACTIONS", 250);

// Aborts the program once it has computed for so long, which makes the sanitizers print where it is. 0: never.
void abortAfter(int seconds) {
    std::signal(SIGVTALRM, [](int) { std::abort(); });
    itimerval timer{.it_value = {.tv_sec = seconds}};
    ::setitimer(ITIMER_VIRTUAL, &timer, nullptr);
}

// The samples are no windows of the game, and the staged fights count on nobody touching them.
bool suitsTheCity(const Exhibit& exhibit) {
    return exhibit.feature != "login" && exhibit.feature != "guide" && !exhibit.name.starts_with("sample_") &&
           !exhibit.name.starts_with("fight_");
}

// Lets the monkey loose on the whole client, makes the servers' trouble, and watches for faults.
class MonkeyRun : public EndToEnd {
public:
    static void TearDownTestSuite() {
        std::vector<const WndType*> all = WndType::all();
        std::erase_if(all, [](const WndType* type) { return type->name.starts_with("Sample"); });
        std::string byExhibit, missed;
        for (const WndType* type : all)
            if (!s_played.contains(type)) (s_exhibited.contains(type) ? byExhibit : missed) += str(' ', type->name);
        std::printf("Play reached %zu of %zu windows.\nReached only from exhibits:%s\nMissed:%s\n", s_played.size(),
                    all.size(), byExhibit.c_str(), missed.c_str());
    }

protected:
    MonkeyRun() {
        // Printed first, since a crash leaves no time for it. It names the whole filter, because a test's course also
        // depends on the tests that ran before it in this process.
        std::printf("To repeat: KX_MONKEY_SEED=%d KX_MONKEY_ACTIONS=%d test_monkey --gtest_filter='%s'\n", kSeed,
                    kActions, GTEST_FLAG_GET(filter).c_str());
        std::fflush(stdout);
        setLogging(setting("KX_MONKEY_LOG", 0));
        setLogListener([this](LogLevel, std::string_view line) {
            if (line.find("\nCall stack:\n") != line.npos) ADD_FAILURE() << where() << line;
        });
        screen = {740, 360};      // most of the time goes into making pictures
        ::setenv("PATH", "", 1);  // so that no link opens a browser
        setRandomSource([this](int low, int high) { return m_dice.between(low, high); });
    }
    ~MonkeyRun() override {
        abortAfter(0);
        setRandomSource({});
        std::printf("%d actions, with the checksum %zx.\n", m_action, m_checksum);
    }

    void playAsNewcomer() {
        constexpr int kActionsOfAPromotion = 700, kLevelsOfAPromotion = 4;
        WantsTutorial tutorial;
        enterAsNewcomer();
        m_settings = store().all();
        m_account = *accounts::byId(g_Login.session.guid);
        while (goesOn()) {
            // The monkey is a poor fighter, and would otherwise never see a new function announced and taught.
            if (Role* role = world().findRole(g_Self.getPlayerId()); role && m_dice.oneIn(kActionsOfAPromotion)) {
                commands::setLevel(role->id(), role->level() + kLevelsOfAPromotion);
                commands::setChapter(role->id(), role->level() / kLevelsOfAPromotion);
            }
            playOn();
        }
    }

    void playAs(const Career& career) {
        constexpr int kActionsOfAnIncome = 500;
        Caller caller = begin(career);
        while (goesOn()) {
            if (m_action % kActionsOfAnIncome == 0) replenish(career, caller);
            playOn();
        }
    }

    // For the windows that play seldom reaches. The client holds the exhibit's data, of which the server knows nothing.
    void playFromExhibits(const Career& career) {
        constexpr int kActionsOfAnExhibit = 10, kExhibitsOfACelebration = 4;
        begin(career);
        JsonDoc snapshot = fullPlayer();
        for (std::size_t next = m_dice.between(0, static_cast<int>(exhibits().size())); goesOn(); ++next) {
            const Exhibit& exhibit = exhibits()[next % exhibits().size()];
            if (!suitsTheCity(exhibit)) continue;
            calmServers();
            if (!isInGame() || g_PlayerWindows.isFighting()) logInAgain();
            awaitInput();
            closeAllBut("wndMain");
            resetGameData(snapshot, snapshot.root());
            echo("monkey: opens the exhibit ", exhibit.name);
            if (m_dice.oneIn(kExhibitsOfACelebration)) open<kxShowLevelUpWnd>();  // which then lies below
            exhibit.open();
            m_monkey.stayFor(kActionsOfAnExhibit);
            for (int i = 0; i < kActionsOfAnExhibit && goesOn() && isInGame(); ++i) step(s_exhibited);
        }
    }

private:
    using Windows = std::set<const WndType*>;

    static std::string testName() { return testing::UnitTest::GetInstance()->current_test_info()->name(); }
    static bool isInGame() { return g_GameStateMachine.getCurrStateId() == GameState_Main; }
    bool goesOn() const { return m_action < kActions && !HasFailure(); }
    std::string where() const { return str("seed ", kSeed, ", action ", m_action, ", ", m_monkey.lastAction(), ": "); }

    Caller begin(const Career& career) {
        constexpr int kDaysOfTheCalendar = 28;
        world().advanceClock(m_dice.between(0, kDaysOfTheCalendar) * kDay);
        beginAnew();
        m_settings = store().all();
        m_account = *accounts::byId(g_Login.session.guid);
        Caller caller{.account = g_Login.session.guid, .server = world().role(g_Self.getPlayerId()).info().ServerId};
        end();
        pursue(career, caller, m_dice);
        comeBack();
        return caller;
    }

    // With the first account as it was. The monkey may have changed its password, or signed in with another.
    void logInAgain() {
        calmServers();
        end();
        world().transact([this] { accounts::save(m_account); });
        store().set(m_settings);
        start();
        closeNotices();
        enter();
        driver->waitFor("the game", [this] { return !driver->find("loading"); });
    }

    void playOn() {
        constexpr int kActionsOfAWait = 150, kActionsOfASitting = 2000, kMostActionsAtTheLogin = 60;
        if (m_dice.oneIn(kActionsOfAWait)) world().advanceClock(m_dice.between(1, 12 * kHour));
        if (m_dice.oneIn(kActionsOfASitting)) start();
        m_actionsAtTheLogin = isInGame() ? 0 : m_actionsAtTheLogin + 1;
        if (m_actionsAtTheLogin > kMostActionsAtTheLogin) logInAgain();
        step(s_played);
    }

    void step(Windows& reached) {
        constexpr int kActionsOfATrouble = 12, kMostSecondsOfAnAction = 60;
        abortAfter(kMostSecondsOfAnAction);
        if (m_dice.oneIn(kActionsOfATrouble)) changeTrouble();
        awaitInput();
        look(reached);
        m_monkey.act(*driver);
        driver->frame(m_dice.between(1, 14));
        m_checksum = std::hash<std::string>()(str(m_checksum, m_monkey.lastAction()));
        ++m_action;
    }

    void calmServers() { servers->game.trouble = servers->login.trouble = servers->account.trouble = {}; }

    void changeTrouble() {
        const Trouble troubles[] = {{},
                                    {.nonsense = "mangled"},
                                    {.delay = 2.5},
                                    {.refusal = static_cast<int>(EErrorCode::NotPossible)},
                                    {.nonsense = "twice"},
                                    {.nonsense = "half"},
                                    {.silent = true},
                                    {.closing = true}};
        servers->game.trouble = servers->login.trouble = servers->account.trouble =
            troubles[m_dice.weighted({24, 10, 2, 1, 2, 1, 1, 1})];
    }

    void awaitInput() {
        constexpr int kLongestLock = 90 * 30;  // frames
        for (int waited = 0; !Monkey::canAct(); ++waited) {
            // Some exhibits have let go of the connection, which then does not renew itself.
            bool isAlone = isInGame() && g_WsMsgHandler.link() == Link::None && !g_WsMsgHandler.isConnected();
            if (isAlone) return logInAgain();
            if (waited == kLongestLock) return failAsLocked("no control takes a touch");
            driver->frame();
        }
    }

    // Draws the screen, notes its windows, and checks that the monkey is not caught in them.
    void look(Windows& reached) {
        constexpr int kLongestStay = 1000, kLongestWayHome = 400;  // actions
        stage().draw(m_drawn);
        Windows shown;
        for (const WndType* type : WndType::all())
            if (kxBaseWnd* wnd = foundWnd(*type); wnd && wnd->isShow()) shown.insert(type);
        reached.insert(shown.begin(), shown.end());
        m_stay = std::exchange(m_shown, shown) == shown ? m_stay + 1 : 0;
        if (m_stay == kLongestStay) failAsLocked("no control leads out of these windows");
        if (m_monkey.actionsOnTheWayHome() == kLongestWayHome) failAsLocked("no way leads back to the city");
    }

    void failAsLocked(std::string_view why) {
        std::string name = str("monkey_", testName(), '_', kSeed);
        picture(name);
        std::string shown;
        for (kxBaseWnd* wnd : kxWndScene::current().shown())
            shown += str(' ', wnd->name(), wnd->visible() ? "" : " (invisible)");
        ADD_FAILURE() << where() << why << "; shown:" << shown << "; see gallery/played/" << name << ".png";
    }

    inline static Windows s_played, s_exhibited;  // by all tests of the run
    MonkeyDice m_dice{static_cast<unsigned>(std::hash<std::string>()(str(kSeed, testName())))};
    Monkey m_monkey{m_dice};
    Store::Entries m_settings;
    Account m_account;
    DrawList m_drawn;
    Windows m_shown;
    int m_action = 0, m_stay = 0, m_actionsAtTheLogin = 0;
    std::size_t m_checksum = 0;  // of all actions: equal in two runs of one seed
};

using enum Career::Guild;

TEST_F(MonkeyRun, Newcomer) { playAsNewcomer(); }
TEST_F(MonkeyRun, Pauper) { playAs({.level = 22, .chapter = 3}); }
TEST_F(MonkeyRun, Loner) { playAs({.level = 45, .chapter = 5, .wealth = 200'000}); }
TEST_F(MonkeyRun, GuildMember) { playAs({.level = 70, .chapter = 9, .wealth = 3'000'000, .guild = Member}); }
TEST_F(MonkeyRun, GuildLeader) {
    playAs({.level = 90, .chapter = 14, .wealth = 20'000'000, .vip = true, .guild = Leader});
}
TEST_F(MonkeyRun, Exhibits) { playFromExhibits({.level = 60, .chapter = 6, .wealth = 100'000, .guild = Leader}); }

}  // namespace
}  // namespace kx
