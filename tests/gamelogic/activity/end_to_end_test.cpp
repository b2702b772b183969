/*
 * Plays the activity windows by touches against the local server and checks what the pages pay or
 * cost. The fixture's constructor prepares a new player with server commands and then calls
 * comeBack, so the tests start from that prepared account. Most payments go through expectGain,
 * which reads the diamond balance, taps its controls in order and waits for the exact difference.
 * The last two tests are about time: a page left open over midnight, and prizes whose animation is
 * still running.
 */
#include "../end_to_end.h"
#include "gamecore/player/activity.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/novice.h"
#include "localserver/world/holdings.h"
#include "localserver/world/world.h"
#include "network/msg_activity.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

struct ActivityEndToEnd : EndToEnd {
    ActivityEndToEnd() {
        beginAnew();
        std::int64_t player = g_Self.getPlayerId();
        commands::setLevel(player, 12);
        commands::setChapter(player, 4);
        commands::give(player, {money(EMoneyType::Diamond, 2000)});
        comeBack();
    }

    static std::int64_t diamonds() { return kMoneyHandler.count(EMoneyType::Diamond); }

    // The balance is read before the first tap, so the whole chain of controls counts. The
    // difference must match exactly, and a price is a negative gain: from 2000 diamonds, a gain of
    // -50 waits for 1950.
    void expectGain(std::int64_t gain, std::initializer_list<std::string_view> controls) {
        std::int64_t before = diamonds();
        for (std::string_view control : controls) tapLater(control);
        driver->waitFor(str(gain, " diamonds"), [=] { return diamonds() == before + gain; });
    }
};

TEST_F(ActivityEndToEnd, EveryPagePays) {
    tapLater("main/activity");
    tapLater("calendar/btnTouch#15");
    driver->waitFor("the sign-in", [] { return activityInfo()->DailySign->SignDays == 1; });
    expectGain(-50, {"calendar/btnTouch#1", "messagebox/confirm"});

    tapLater("activity/tili");
    expectGain(-20, {"meal1/btnEatOutdate"});
    tapLater("activity/loginAward");
    expectGain(300, {"activity_loginaward/btnGet"});

    tapLater("activity/zhanlingLevel");
    expectGain(50, {"columns/btnTouch#1"});
    tapLater("activity_zhanling/btnBuy");
    tapLater("desktop_pay/confirm");
    // The same column is claimed before and after the purchase, for 50 and then for 600 diamonds,
    // so the pass must be active before the second tap.
    driver->waitFor("the pass", [] { return kActivityHandler.getZhanlingData(EFuncType::RoleLevel)->Active; });
    expectGain(600, {"columns/btnTouch#1"});
    expectGain(100, {"btnWelfare", "zhanling_welfare/take#1"});
    tapLater("zhanling_welfare/close");
    tapLater("activity/close");

    tapLater("main/bar50");
    tapLater("box1/btnAward");
    driver->waitFor("the chapter's award", [] { return kActivityHandler.isBar50Getted(3); });
    tapLater("bar50/close");

    tapLater("main/novice7");
    tapLater("novicetask7/take#1");
    driver->waitFor("the score", [] { return kNoviceTaskHandler.task7.info()->TaskTarget.Score == 10; });
    expectGain(-980, {"subTab3", "novicetask7/btnBuy"});
    tapLater("day2");
    picture("novice_offer");
    EXPECT_FALSE(static_cast<Button*>(driver->find("novicetask7/btnBuy"))->enabled())
        << "tomorrow's offer cannot be bought yet";
}

TEST_F(ActivityEndToEnd, AnOpenPageShowsTheNewDay) {
    tapLater("main/loginAward");
    expectGain(300, {"activity_loginaward/btnGet"});
    // The reference is kept across the change of day, so the open page has to enable this same
    // button instead of building a new one.
    auto& claim = static_cast<Button&>(*driver->find("activity_loginaward/btnGet"));
    EXPECT_FALSE(claim.enabled());
    world().advanceClock(kDay);
    driver->waitFor("the second day's award", [&] { return claim.enabled(); });
}

TEST_F(ActivityEndToEnd, DrawsPayWhenTheyHaveStopped) {
    tapLater("main/activity");
    tapLater("activity/turntable");
    tapLater("btnBegin");
    driver->waitFor("the spin", [] { return activityInfo()->Turntable->RunCount == 1; });
    // These taps land while the wheel is turning. Neither may change the page or close the window,
    // and the award must not show yet.
    driver->tap("activity/sign");
    driver->tap("activity/close");
    driver->run(1);
    EXPECT_FALSE(driver->find("awardshow"));
    ASSERT_TRUE(driver->find("spritePoint")) << "the window stays on the turning wheel";
    driver->waitFor("awardshow");
    // Turns the pointer's angle into a slot number, with 45 degrees to a slot: 100 / 45 is cut to
    // 2, plus 1 gives slot 3.
    int sector = static_cast<int>(driver->find("spritePoint")->rotation() / 45) + 1;
    EXPECT_TRUE(driver->find(str("slot", sector, "/taken")));

    tapLater("activity/luckyDiamond");
    std::int64_t before = diamonds();
    expectGain(-88, {"activity_luckydiamond/btnGet"});
    tapLater("activity/close");
    // The balance was read before the price of 88 was paid, so this needs a win of more than 88.
    // It is credited although the window closed during the animation; the award itself is shown
    // when the page is opened again.
    driver->waitFor("the win, although its digits have not stopped", [=] { return diamonds() > before; }, 1);
    tapLater("main/activity");
    tapLater("activity/luckyDiamond");
    driver->waitFor("awardshow");
    picture("lucky_diamond");

    // A spin that is answered after the window has closed pays at once.
    commands::give(g_Self.getPlayerId(), {money(EMoneyType::Turntable, 1)});
    tapLater("activity/close");
    driver->waitFor("the token", [] { return kMoneyHandler.count(EMoneyType::Turntable) == 1; });
    // Sent directly because the window with the button is already closed. The token must be gone
    // without a wheel to wait for.
    send(GS_Activity_Turntable_Req{});
    driver->waitFor("its payment", [] { return kMoneyHandler.count(EMoneyType::Turntable) == 0; }, 1);
}

}  // namespace
}  // namespace kx
