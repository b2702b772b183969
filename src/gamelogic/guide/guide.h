#pragma once
#include "gamelogic/guide/openers.h"
#include "gamelogic/guide/runner.h"

#include <map>
#include <optional>
#include <vector>

namespace kx {

// One part of a step. A lesson can begin on any screen, and `due` reads from the player's records whether it is still
// needed, so a step resumes at the right lesson after a restart.
struct Lesson {
    GuideScript::Test due;  // Unset means always.
    GuideScript::Part write;
    // An essential lesson is repeated while it is due. If it is still due after three tries, the tutorial ends.
    bool essential = false;
};

// A step of the tutorial, which registers itself from the file of its lessons:
//
//     const GuidePlan kTasks(GUIDE_STEP_DAILYTASK, {.announced = EFuncType::DailyTask, .lessons = {{{}, openTasks}}});
struct GuidePlanSpec {
    std::optional<EFuncType> announced;  // The announcement of this function starts the step.
    GuideScript::Test wanted;            // If this is set and false, the step does not start.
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
    void repeatLesson();  // Begins the running lesson anew, which does not count as a try.
    bool isGuiding() const { return curGuideStep.has_value(); }
    bool hasStarted(GuideStep step) const { return m_started.contains(step); }  // Counts from the login.
    void update(double frameTime);
    void checkEvent(GameEvent);

    std::map<GuideStep, GuidePlanSpec> steps;  // All registered steps.
    std::optional<GuideStep> curGuideStep;
    bool autoFight = false;  // The battle window sets this when the speed and auto buttons are to be taught.
    bool godTaught = false;

private:
    void beginLesson();
    void endLesson();

    std::set<GuideStep> m_started;
    std::size_t m_lesson = 0;
    int m_tries = 0, m_losses = 0;  // of this lesson
    bool m_reconnected = false;     // during this lesson, which may have missed the answer that it waits for
    Ref<GuideRunner> m_runner;
};
inline Ref<kxGuide> g_Guide;  // Exists during the Main state.

}  // namespace kx
