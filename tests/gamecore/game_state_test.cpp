/*
 * The fixture drives a private state machine with a hand-set clock: frame adds to the time, runs
 * the stage and then updates the machine, and the states log what is called on them. Tests of game
 * parts and music use the global g_GameStateMachine as well, because those read it, and reset it
 * at their end. The audio fixture builds on the first one and records the names of the sound files
 * played. Log lines serve as evidence where a purge or a preload has no other visible result.
 */
#include "gamecore/audio.h"
#include "gamecore/game_part.h"
#include "gamecore/game_state.h"
#include "gamecore/memory.h"
#include "gamecore/music_state.h"
#include "platform/error.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/store.h"
#include "platform/ui/button.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// A separate state machine, in frames that the test steps. The states log their calls: "+2" is entering the second one,
// "u2" its update, "-2" leaving it.
class GameStateTest : public testing::Test {
protected:
    struct State : kxGameState {
        State(std::string& said, char id) : said(said), id(id) {}
        void say(char what) { said += what, said += id, said += ' '; }
        void onEnter() override {
            // Logged before the throw, so a failed entry still shows as "+3".
            say('+');
            if (fails) throw std::runtime_error("no scene");
        }
        void onExit() override { say('-'); }
        void onUpdate(double) override { say('u'); }
        std::string& said;
        char id;
        bool fails = false;
    };

    void SetUp() override {
        setErrorHandler([](std::string_view) {});
        stage().setClock([this] { return time; });
        for (GameState id : {GameState_Logo, GameState_Login, GameState_Main}) {
            auto state = std::make_unique<State>(said, static_cast<char>('0' + id));
            // Taken before the move below. The machine owns the state, and this pointer just lets
            // a test make its entry fail.
            states[id] = state.get();
            machine.RegisterState(id, std::move(state));
        }
    }
    void TearDown() override {
        // The clock reads a member of the fixture and must not be called once the fixture is gone.
        stage().setClock({});
        setErrorHandler({});
        setLogListener({});
    }
    // The stage has to run before the machine, so that the update sees the time of this frame.
    void frame(double dt) {
        time += dt;
        stage().frame();
        machine.update();
    }

    double time = 1000;
    std::string said;
    State* states[GameState_Max] = {};
    kxGameStateMachine machine;
};

TEST_F(GameStateTest, SwitchesAtOnceAndOnlyToAnotherState) {
    machine.setStateImmediate(GameState_Logo);
    // Asking for the current state again, or for GameState_Max, which has no state, leaves no mark
    // in the log.
    machine.setStateImmediate(GameState_Logo);
    machine.setStateImmediate(GameState_Max);
    frame(0);
    machine.setStateImmediate(GameState_Login);
    EXPECT_EQ(said, "+1 u1 -1 +2 ");
    EXPECT_EQ(machine.getCurrStateId(), GameState_Login);
}

TEST_F(GameStateTest, AFailedEntryIsUndoneAndLeadsBack) {
    machine.setStateImmediate(GameState_Login);
    states[GameState_Main]->fails = true;
    machine.setStateImmediate(GameState_Main);
    frame(0);
    EXPECT_EQ(machine.getCurrStateId(), GameState_Login);
    // The state whose entry threw is still left, with "-3", before the former one is entered anew.
    // The caller sees no exception.
    EXPECT_EQ(said, "+2 -2 +3 -3 +2 u2 ");
}

TEST_F(GameStateTest, TheFlagIsUpOnOneFrameASecond) {
    std::string flags;
    // The first frame has no time, and a very long one counts as a quarter of a second.
    for (double dt : {5.0, 0.2, 0.2, 0.2, 0.2, 0.22, 60.0, 0.25, 0.25, 0.25}) {
        frame(dt);
        flags += machine.isOneSecondPassed() ? '1' : '0';
    }
    EXPECT_EQ(flags, "0000010001");
    int raised = 0;
    for (int i = 0; i < 90; ++i) frame(1.0 / 30), raised += machine.isOneSecondPassed();
    EXPECT_EQ(raised, 3);
}

TEST_F(GameStateTest, PartsStartAndRunInTheirStatedOrder) {
    // Builds a part whose start, end and update each log a sign and the part's letter.
    auto part = [this](std::string_view name, char id) {
        auto say = [this, id](char what) { return [this, id, what] { said += what, said += id, said += ' '; }; };
        return GamePartSpec{
            .name = name, .during = GameState_Main, .start = say('+'), .end = say('-'), .update = [say](double) {
                say('u')();
            }};
    };
    // Built in another order than they run in, since the place of a part follows from its name. A
    // name without a stated place, g_Other, comes last. Starting and updating have different
    // orders: the guide starts before the scene but is updated after it. Ending is the start order
    // reversed.
    GamePart other(part("g_Other", 'o')), scene(part("g_MainScene", 's')), guide(part("g_Guide", 'g')),
        self(part("g_Self", 'm'));
    // Its update throws, and the parts behind it still get theirs.
    GamePart broken({.name = "g_CombatSystem", .during = GameState_Main, .update = [](double) { throw 1; }});
    g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxGameState>());
    g_GameStateMachine.setStateImmediate(GameState_Main);
    startParts(GameState_Main);
    updateParts(GameState_Main, 0);
    endParts(GameState_Main);
    EXPECT_EQ(std::exchange(said, ""), "+m +g +s +o um us ug uo -o -s -g -m ");
    // Creating the part is enough to have it run. It leaves the state during its update, so the
    // guide and g_Other are not updated any more in that frame.
    GamePart leaves(
        {.name = "g_MainScene", .during = GameState_Main, .update = [](double) { g_GameStateMachine.leave(); }});
    updateParts(GameState_Main, 0);
    EXPECT_EQ(said, "um us ");
    g_GameStateMachine = {};
}

TEST_F(GameStateTest, OnlyPartsThatHaveStartedEnd) {
    auto part = [this](std::string_view name, std::function<void()> start) {
        return GamePartSpec{.name = name, .during = GameState_Main, .start = std::move(start), .end = [this, name] {
                                said += str("-", name, " ");
                            }};
    };
    // The guide's start throws, so the scene behind it is not started at all. Neither of them is
    // ended afterwards.
    GamePart first(part("g_Self", {})), broken(part("g_Guide", [] { throw std::runtime_error("no lessons"); })),
        later(part("g_MainScene", {}));
    EXPECT_THROW(startParts(GameState_Main), std::runtime_error);
    endParts(GameState_Main);
    // The second call finds nothing left to end, which is why "-g_Self" appears once.
    endParts(GameState_Main);
    EXPECT_EQ(said, "-g_Self ");
}

TEST_F(GameStateTest, AllRequestsOfAFrameGiveOnePurge) {
    int purges = 0;
    setLogListener([&](LogLevel, std::string_view line) { purges += line.starts_with("clear start"); });
    kxMemMgr memory;
    // Makes the given number of requests and then a single update, and returns how many purges
    // that caused.
    auto ends = [&](int battles) {
        for (int i = 0; i < battles; ++i) memory.testUnusedMem();
        memory.update();
        return std::exchange(purges, 0);
    };
    // Ten requests are let pass and the eleventh brings the purge. The count starts again with a
    // purge, also a forced one: the last ten cause none, although five were made just before.
    EXPECT_EQ(ends(10), 0);
    EXPECT_EQ(ends(1), 1);
    memory.freeUnusedMem();
    EXPECT_EQ(ends(5), 1);
    EXPECT_EQ(ends(10), 0);
}

// ---- Sound ----

class AudioTest : public GameStateTest {
protected:
    void SetUp() override {
        // Goes first because the audio system needs the clock and the stage set up here.
        GameStateTest::SetUp();
        g_Audio.start();
        // Keeps the part behind the last slash. Without a slash rfind gives npos, npos + 1 wraps
        // to 0 and the whole path is kept.
        sound().setListener([this](const std::string& path) { heard += path.substr(path.rfind('/') + 1) + " "; });
        frame(1);
    }
    void TearDown() override {
        sound().setListener({});
        // The setting is stored outside the audio object, so a fresh object alone would still come
        // up muted in the next test.
        g_Audio.setSoundMute(false);
        g_Audio = {};
        g_MusicState = {};
        GameStateTest::TearDown();
    }
    std::string take() { return std::exchange(heard, ""); }
    std::string heard;
};

TEST_F(AudioTest, TheSoundTagChoosesTheClick) {
    auto scene = make<Node>();
    stage().replaceScene(scene);
    auto& button = scene->emplace<Button>(Size{100, 100});
    // The touch at 50, 50 falls inside the button of 100 by 100, and began and ended at the same
    // point make a tap.
    auto tap = [&](int tag) {
        frame(1);
        button.soundTag = tag;
        stage().touches().began(-1, {50, 50});
        stage().touches().ended(-1, {50, 50});
        return take();
    };
    EXPECT_EQ(tap(0), "ui_click.mp3 ");
    EXPECT_EQ(tap(SOUNDTAG_STARTFIGHT), "ui_fight.mp3 ");
    EXPECT_EQ(tap(SOUNDTAG_NOSOUND), "");
    g_Audio.setSoundMute(true);
    EXPECT_EQ(tap(0), "");
    stage().replaceScene(nullptr);
}

TEST_F(AudioTest, MutingIsRemembered) {
    g_Audio.setMusicMute(true);
    g_Audio.setSoundMute(true);
    // A second audio system stands for the next run of the game. It learns the settings from the
    // store when it starts.
    kxAudioSystem next;
    next.start();
    EXPECT_TRUE(next.isMusicMute() && next.isSoundMute());
    store().set("setting_musicmute", "");
    next.start();
    EXPECT_FALSE(next.isMusicMute());
}

TEST_F(AudioTest, PreloadsOneSoundAtATimeForFiveSeconds) {
    std::string loaded;
    setLogListener([&](LogLevel, std::string_view line) {
        // The paths in this test are one letter long, so the last character of the line is the
        // path.
        if (line.starts_with("preload task ok: ")) loaded += line.back();
    });
    kxAudioPreLoad queue;
    auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) frame(0.1), queue.update();
        return std::exchange(loaded, "");
    };
    // The second "a" and the empty path are dropped, so a and b are loaded once each.
    for (auto path : {"a", "b", "a", ""}) queue.addTask(path);
    EXPECT_EQ(run(2), "");
    EXPECT_EQ(run(1), "a");
    EXPECT_EQ(run(60), "b");
    queue.addTask("c");
    run(1);
    // Stopping keeps the queue. The waiting c is loaded after all when the new task d sets it
    // going again.
    queue.stop();
    EXPECT_EQ(run(10), "");
    queue.addTask("d");
    EXPECT_EQ(run(10), "cd");
}

TEST_F(AudioTest, TheWindowsOnTheScreenChooseTheMusic) {
    std::string shown;
    // The spaces on both sides make the name match as a whole word, so that wndBar is not found
    // inside a longer window name.
    g_MusicState.isWndVisible = [&](std::string_view wnd) { return shown.find(str(' ', wnd, ' ')) != shown.npos; };
    auto decide = [&](std::string_view windows) {
        shown = str(' ', windows, ' ');
        g_MusicState.update(0.5);
        return take();
    };
    g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxGameState>());
    // No state has been entered yet, so the windows decide nothing.
    EXPECT_EQ(decide(""), "");
    g_GameStateMachine.setStateImmediate(GameState_Main);
    EXPECT_EQ(decide(""), "bgm_city.mp3 ");
    // The city music plays on and is not started a second time.
    EXPECT_EQ(decide("wndFormation"), "");
    // The bar outranks the window of a won battle.
    EXPECT_EQ(decide("wndBalanceWin wndBar"), "bgm_bar.mp3 ");
    EXPECT_EQ(decide("wndCombat"), "bgm_warpath.mp3 ");
    g_Audio.playMusic(AudioDefine::BGM_FIGHT_CHEER_WIN);  // as a battle does when it ends
    take();
    // The combat window leaves the cheering alone, although it would otherwise choose bgm_warpath.
    // The balance window does replace it.
    EXPECT_EQ(decide("wndCombat"), "");
    EXPECT_EQ(decide("wndCombat wndBalanceWin"), "bgm_balance_win.mp3 ");
    g_GameStateMachine = {};
}

}  // namespace
}  // namespace kx
