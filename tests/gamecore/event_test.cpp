/*
 * Handlers that append a letter to one string are registered on two targets, and the string then
 * tells which ran and in what order. A handler belongs to its target and an event, and goes when
 * either it is unregistered or the target is destroyed.
 */
#include "gamecore/event.h"
#include "platform/error.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

class EventTest : public testing::Test {
protected:
    struct Window : Object {};
    auto say(char c) {
        return [this, c] { said += c; };
    }
    // The handlers, the watch and the error handler point into the fixture or a test's locals, so
    // they are dropped here.
    void TearDown() override {
        first = second = nullptr;
        setEventWatch({});
        setErrorHandler({});
    }
    std::string said;
    Ref<Window> first = make<Window>(), second = make<Window>();
};

TEST_F(EventTest, RunsTheHandlersInTheirOrderUntilTheirTargetIsGone) {
    // The second target registers first, so the order seen is that of registration.
    registerEvent(*second, Event_Update_Money, say('a'));
    registerEvent(*first, Event_Update_Money, say('b'));
    registerEvent(*first, Event_Update_Item, say('x'));
    sendEvent(Event_Update_Money);
    EXPECT_EQ(said, "ab");
    unregisterEvent(*first, Event_Update_Money);
    sendEvent(Event_Update_Money);
    EXPECT_EQ(said, "aba");
    second = nullptr;
    sendEvent(Event_Update_Money);
    EXPECT_EQ(said, "aba");
}

TEST_F(EventTest, ChangesMadeByAHandlerCountFromTheNextPost) {
    // The first post still runs b, although a has just removed it, and leaves out the new c. The
    // second post adds "ac".
    registerEvent(*first, Event_Update_Hero, [this] {
        said += 'a';
        unregisterEvent(*second, Event_Update_Hero);
        registerEvent(*first, Event_Update_Hero, say('c'));
    });
    registerEvent(*second, Event_Update_Hero, say('b'));
    sendEvent(Event_Update_Hero);
    EXPECT_EQ(said, "ab");
    sendEvent(Event_Update_Hero);
    EXPECT_EQ(said, "abac");
}

TEST_F(EventTest, AHandlerThatFailsStopsNeitherTheOthersNorTheWatch) {
    std::string reported;
    setErrorHandler([&](std::string_view text) { reported = text; });
    // Called after the handlers, hence "bw".
    setEventWatch([this](GameEvent event) { said += event == Event_Update_Shop ? 'w' : '?'; });
    registerEvent(*first, Event_Update_Shop, [] { throw std::runtime_error("no shop"); });
    registerEvent(*first, Event_Update_Shop, say('b'));
    sendEvent(Event_Update_Shop);
    EXPECT_EQ(said, "bw");
    EXPECT_EQ(reported, "no shop");
}

TEST_F(EventTest, KeepsTheParametersOfTheLatestEvent) {
    sendEvent(Event_GS_Arena_FightPreview_Ack, 10086, 7);
    EXPECT_EQ(g_LastEventParam1, 10086);
    EXPECT_EQ(g_LastEventParam2, 7);
    // An event sent without parameters sets both back to zero.
    sendEvent(Event_Update_Money);
    EXPECT_FALSE(g_LastEventParam1 || g_LastEventParam2);
}

}  // namespace
}  // namespace kx
