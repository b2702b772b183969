// Whole courses with each of their answers lost in turn: the tutorial, and a fight of each mode. KX_LOST_SHARE tries
// one of so many requests.
#include "../../gamelogic/boss/challenge_end_to_end.h"
#include "../../gamelogic/guide/follower.h"
#include "../careers.h"
#include "course.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/story.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "localserver/game/fights.h"
#include "platform/net/inner_net.h"
#include "walker.h"

namespace kx {
namespace {

// The variable goes before the share that a test asks for.
int share(int otherwise) {
    const char* asked = std::getenv("KX_LOST_SHARE");
    return asked ? std::atoi(asked) : otherwise;
}

// The order of the bases matters: `InnerNet` is constructed before the follower and destroyed
// after it.
class LostInTheTutorial : InnerNet, public Follower {};

// The original and each copy run the same lambda, so each judges by itself whether its tutorial
// has ended at the last level.
TEST_F(LostInTheTutorial, TheCourseReachesItsEnd) {
    constexpr int kLastLevel = 3002;
    becomeNewcomer();
    Course course(*servers, share(10));
    for (const std::string& fault : course.run([this]() -> std::string {
             try {
                 followToTheEnd();
             } catch (const DriverError&) {  // a role whose answer is lost is created without its window
                 followToTheEnd();
             }
             // Coming back without an exception is not enough; the level reached decides.
             int level = kForceHandler.getCurForceLevelId();
             return level == kLastLevel ? "" : str("it ended at level ", level);
         }))
        ADD_FAILURE() << fault;
    std::printf("%d requests.\n", course.requests());
}

// A mode, with the controls that lead from its window to a fight.
struct FightCourse {
    // Opens the window of the mode, and also names the test.
    const char* link;
    // In the order in which they lead to the fight; `pressOn` looks for them from the last to the
    // first.
    std::vector<const char*> controls;
};

class LostInAFight : InnerNet, public ChallengeEndToEnd, public testing::WithParamInterface<FightCourse> {
protected:
    // Presses whatever leads on, until the server has taken a result and the player is back.
    std::string fight(const FightCourse& mode) {
        // Seconds on the clock of the stage. Eight pauses of 0.5 s make 4 s of patience.
        constexpr double kLongest = 900, kPause = 0.5;
        constexpr int kPatience = 8;  // pauses without anything to press
        std::int64_t id = g_Self.getPlayerId();
        bool begun = false;
        int idle = 0;
        // The pause stands in the loop's step, so that `continue` passes through it too and time
        // goes on in each round.
        for (double end = stage().now() + kLongest; stage().now() < end; driver->run(kPause)) {
            bool runs = runningFightTarget(world().role(id)) != 0;
            // Stays true once the server has known of a fight. Without it, the time before the
            // fight would look like the time after it, as there is no target in either.
            begun |= runs;
            // The server's side and the client's side must both be over; then the way home is
            // tried as well, since a player stuck in a window is a fault too.
            if (begun && !runs && !g_PlayerWindows.isFighting())
                return WindowWalker(*driver).findHome() ? "" : "no way leads back to the city";
            // A fight that runs by itself offers nothing to press but is no standstill, so it sets
            // the count back to 0.
            idle = pressOn(mode) || g_PlayerWindows.isFighting() ? 0 : idle + 1;
            if (idle < kPatience) continue;
            // Begins again from the city. Nothing before the loop opens the mode, so this is also
            // how its window first comes up.
            closeAllBut("wndMain");
            kxLinkHelper::execLink(mode.link);
            idle = 0;
        }
        // The time is up: tells how far it came and which windows are in the way.
        std::string open;
        for (kxBaseWnd* wnd : kxWndScene::current().shown()) open += str(' ', wnd->name());
        return str(begun ? "the result does not count" : "no fight begins", "; open:", open);
    }

private:
    // Taps at most one thing a call. False means that nothing could be done, which `fight` counts
    // towards its patience.
    bool pressOn(const FightCourse& mode) {
        if (!stage().touches().enabled()) return false;
        // This window is tapped at a fixed point instead of at a control of its own.
        if (driver->find("worldboss_balance")) return driver->tapAt({60, 360}), true;
        constexpr const char* kAnywhere[] = {
            "wsconnectwait/retry",   "messagebox/confirm",       "talk/btnSkip",
            "talk/btnTouch",         "show_newboss/touch",       "show_celebrate/touch",
            "balance_win/btnReturn", "balance_lose/btnReturn",   "grade_win/btnReturn",
            "grade_lose/btnReturn",  "legion_bossbuff/btnFight", "embattle/btnFight"};
        std::vector<const char*> all(std::begin(kAnywhere), std::end(kAnywhere));
        // Backwards, so that the control nearest to the fight wins: "forceelite_detail/btnFight"
        // goes before "level1/btnTouch", which may still show beneath it.
        all.insert(all.end(), mode.controls.rbegin(), mode.controls.rend());
        // Where two controls show, such as that for a quick line-up and that for the fight, they take turns.
        std::erase_if(all, [this](const char* control) { return !driver->find(control); });
        if (all.empty()) return exploreCampaign();
        // The condition serves as index 0 or 1. If A and B show and A was pressed last, it takes
        // B; then A is no longer the last one, and its turn comes again. A control that shows
        // alone is pressed each time.
        const char* next = all[all.size() > 1 && all[0] == m_pressed];
        driver->tapAt(driver->place(m_pressed = next));
        return true;
    }

    // The first enemy stands behind a chest.
    bool exploreCampaign() {
        // Taps only while the map is in front and the force stands still, so that a new target
        // does not cut a walk short.
        auto* map = found<kxCampaignMapWnd>();
        if (!map || frontWnd() != map || map->pnlForce.isMove()) return false;
        constexpr std::array kEvents{"xiaobao1", "diren1"};
        const CampaignMapSet& set = kCampaignHandler.mapSet();
        // The counter goes on from call to call, so the taps change between the two events: 0 is
        // the chest, 1 the enemy, 2 the chest again.
        Point event = set.calX_Y(set.getObjectMindex(kEvents[m_explored++ % kEvents.size()])).point();
        map->lookAt(event);
        driver->tapAt(map->pnlForce.screenPoint(event));
        return m_explored % 10 != 0;
    }

    // Views a string literal of the lists above, so it stays valid between calls.
    std::string_view m_pressed;
    std::size_t m_explored = 0;
};

// The level and the functions are set before the course begins, so the requests of this
// preparation are not among those tried.
TEST_P(LostInAFight, ItsResultCounts) {
    constexpr int kAllModes = 55;
    beginAsVeteran();
    knowAllFunctions();
    commands::setLevel(g_Self.getPlayerId(), kAllModes);
    driver->run(2);
    Course course(*servers, share(1));
    for (const std::string& fault : course.run([this] { return fight(GetParam()); })) ADD_FAILURE() << fault;
    std::printf("%d requests.\n", course.requests());
}

// The link becomes part of the test's name, so each must be unique here and have only letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Modes, LostInAFight,
                         testing::Values(FightCourse{"forceelite", {"level1/btnTouch", "forceelite_detail/btnFight"}},
                                         FightCourse{"idle", {"btnBoss"}},
                                         FightCourse{"arena", {"podium1/touch", "arenaFight"}},
                                         FightCourse{"trial", {"trial/btnFight2"}},
                                         FightCourse{"pata", {"pata/btnFight"}}, FightCourse{"bgz", {"btnRoad"}},
                                         FightCourse{"world_boss", {"worldboss/btnFight"}},
                                         FightCourse{"grade", {"btnRandomFight"}},
                                         FightCourse{"campaign",
                                                     {"btnFight", "btnContinue", "campaign_level/btnFight",
                                                      "btnAutoFormation", "campaign_embattle/btnFight"}}),
                         [](const auto& info) { return std::string(info.param.link); });

}  // namespace
}  // namespace kx
