#pragma once
#include "gamelogic/guide/openers.h"
#include "gamelogic/guide/runner.h"

#include <map>
#include <optional>
#include <vector>

namespace kx {

// A part of a step. It can begin on any screen, and the player's records say whether he still needs it, so that a
// step finds its place after a restart.
struct Lesson {
    GuideScript::Test due;  // unset: always
    GuideScript::Part write;
    // Nothing can follow without it. It is repeated while it is due; if that does not help, the tutorial ends.
    bool essential = false;
};

// A step of the tutorial, which registers itself from the file of its lessons:
//
//     const GuidePlan kTasks(GUIDE_STEP_DAILYTASK, {.announced = EFuncType::DailyTask, .lessons = {{{}, openTasks}}});
struct GuidePlanSpec {
    std::optional<EFuncType> announced;  // the function whose announcement starts it
    GuideScript::Test wanted;            // unset: always; otherwise it does not start
    std::vector<Lesson> lessons;
    std::optional<GuideStep> next;
};
struct GuidePlan {
    GuidePlan(GuideStep, GuidePlanSpec);
};

// Runs the tutorial: at most one step at a time, lesson by lesson. Nothing of it is stored.
class kxGuide : public Object {
public:
    kxGuide();

    bool execGuide(GuideStep);
    void stopCurGuideStep();
    bool isGuiding() const { return curGuideStep.has_value(); }
    bool hasStarted(GuideStep step) const { return m_started.contains(step); }  // since the login
    void update(double frameTime);
    void checkEvent(GameEvent);

    std::map<GuideStep, GuidePlanSpec> steps;  // all that have registered
    std::optional<GuideStep> curGuideStep;
    bool autoFight = false;  // a battle has begun whose speed the player may switch, and has not
    bool godTaught = false;

private:
    void beginLesson();
    void endLesson();

    std::set<GuideStep> m_started;
    std::size_t m_lesson = 0;
    int m_tries = 0;
    Ref<GuideRunner> m_runner;
};
inline Ref<kxGuide> g_Guide;  // while the Main state is current

}  // namespace kx
