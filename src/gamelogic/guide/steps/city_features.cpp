// The guides that lead to a feature of the city when it is announced.
#include "gamecore/player/destinations.h"
#include "gamecore/player/peerage.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/guide/steps/ways.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/shared/window.h"
#include "network/msg_campaign.h"
#include "platform/stage.h"

namespace kx::guide {
namespace {

void leaderboards(GuideScript& script) {
    startInCity(script);
    pointAtBuilding(script, EBuildingType::Rank);
}

void dailyTasks(GuideScript& script) {
    startInCity(script);
    script.point("task");
}

// ---- The peerage, which leads on to the campaign ----

bool hasFirstDispatch() {
    constexpr int kQuickDispatch = 2;  // This task takes three seconds.
    return std::ranges::any_of(kPeerageHandler.info()->DailyTask, [](const PeerageDispatch& task) {
        return task.TaskId == kQuickDispatch && task.State == ECommonState::NO && task.EndTm == 0;
    });
}

bool shows(const char* control) { return frontWnd() && GuideTarget(control).find(*frontWnd()); }

// While a guide runs, the quick dispatch is the first of the list.
void dispatch(GuideScript& script) {
    script.talk(8503).point("btnDo").in("wndPeerageTaskSet").point("btnFast").point("btnExplore");
    script.in("wndPeerage").then([](GuideScript& script) {
        constexpr double kReportSeconds = 4;
        auto isBack = [sent = stage().now()] { return stage().now() - sent > kReportSeconds; };
        script.talk(8504, isBack).waitFor(isBack).talk(8505).point("btnAward");
    });
}

void promotion(GuideScript& script) {
    script.point("btnUp", showPeerageUpTaskWnd).in("wndPeerageUpTask").talk(8506).milestone("peerage_first_end");
    script.then([](GuideScript& script) {
        script.point(shows("btnGo") ? "btnGo" : "close", [] { execGuide(GUIDE_STEP_CAMPAIGN); });
    });
}

void peerage(GuideScript& script) {
    constexpr int kRankEntry = 3;
    startInCity(script);
    pointAtBuilding(script.milestone("peerage_first_start").talk(8501), EBuildingType::CityLord);
    script.in("wndPeerageMain").talk(8502).then([](GuideScript& script) {
        if (Node* entry = frontWnd()->control("btnTouch", kRankEntry)) script.point(*entry);
    });
    script.in("wndPeerage").then(dispatch).then(promotion);
}

void campaign(GuideScript& script) {
    constexpr int kFirstCampaign = 100;
    startInCity(script);
    script.call([] { kxLinkHelper::execLink("campaign"); }).milestone("campaign_first_start");
    script.in("wndCampaign").talk(8507).milestone("campaign_first_end");
    script.then([](GuideScript& script) {
        if (!shows("btnFight")) return;  // A campaign is open already.
        script.point("btnFight", [] {
            // The guide stops first, because a map that opens during a guide has no close buttons.
            g_Guide->stopCurGuideStep();
            send(GS_Campaign_Open_Req{kFirstCampaign});
        });
    });
}

const GuidePlan kCityPlans[] = {
    {GUIDE_STEP_PEERAGE, {.announced = EFuncType::Peerage, .wanted = hasFirstDispatch, .lessons = {{{}, peerage}}}},
    {GUIDE_STEP_CAMPAIGN, {.lessons = {{{}, campaign}}}},
    {GUIDE_STEP_RANK, {.announced = EFuncType::Rank, .lessons = {{{}, leaderboards}}}},
    {GUIDE_STEP_DAILYTASK, {.announced = EFuncType::DailyTask, .lessons = {{{}, dailyTasks}}}},
};

}  // namespace
}  // namespace kx::guide
