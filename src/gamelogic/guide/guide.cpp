#include "gamelogic/guide/guide.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/guide/screen.h"
#include "platform/unique.h"

namespace kx {
namespace {

constexpr int kMostTries = 3;    // An essential lesson is tried this often.
constexpr int kMostLosses = 10;  // Lost connections are no tries, but must not hold the player for ever.

// A function, so that the map exists before other files register their plans.
auto& plans() {
    static std::map<GuideStep, GuidePlanSpec> plans;
    return plans;
}

bool holds(const GuideScript::Test& test) { return !test || test(); }

void createGuide() {
    g_Guide = make<kxGuide>();
    g_GuideWatch.isGuiding = [] { return g_Guide->isGuiding(); };
    g_GuideWatch.teachAutoFight = [] { g_Guide->autoFight = true; };
    setEventWatch([](GameEvent event) { g_Guide->checkEvent(event); });
}

void freeGuide() {
    setEventWatch({});
    g_GuideWatch = {};
    g_Guide = nullptr;
}

const GamePart kGuide({.name = "g_Guide",
                       .during = GameState_Main,
                       .start = createGuide,
                       .end = freeGuide,
                       .update = [](double frameTime) { g_Guide->update(frameTime); }});

}  // namespace

GuidePlan::GuidePlan(GuideStep step, GuidePlanSpec spec) {
    claimName("guide step", str(static_cast<int>(step)), std::string("gamelogic/guide/steps"));
    plans().emplace(step, std::move(spec));
}

kxGuide::kxGuide() : steps(plans()) {}

bool kxGuide::execGuide(GuideStep step) {
    stopCurGuideStep();
    auto plan = steps.find(step);
    if (plan == steps.end() || !holds(plan->second.wanted)) return false;
    curGuideStep = step;
    m_started.insert(step);
    m_lesson = 0;
    m_tries = m_losses = 0;
    open<kxGuideWnd>().park();  // Touches are blocked until the next update begins the first lesson.
    return true;
}

void kxGuide::stopCurGuideStep() {
    curGuideStep.reset();
    if (m_runner) std::exchange(m_runner, nullptr)->stop();
    hide<kxGuideWnd>();
}

void kxGuide::repeatLesson() {
    std::exchange(m_runner, nullptr)->stop();
    m_tries = m_losses = 0;
}

void kxGuide::checkEvent(GameEvent event) {
    m_reconnected |= event == Event_Update_GameData;
    if (m_runner) m_runner->heard(event);
}

// One lesson follows another within the frame, so that no touch slips in between.
void kxGuide::update(double frameTime) {
    while (isGuiding()) {
        if (!m_runner) {
            beginLesson();
            continue;
        }
        Ref<GuideRunner> runner = m_runner;  // A beat may start another step, which drops m_runner.
        GuideRunner::State state = runner->update(frameTime);
        if (state == GuideRunner::State::Playing) return;
        if (state == GuideRunner::State::BrokenOff && isInFront("wndCombat")) g_CombatSystem->resume();
        if (runner.get() != m_runner.get()) continue;
        if (state == GuideRunner::State::BrokenOff && m_reconnected) {
            m_runner = nullptr;  // It begins anew.
            ++m_losses;
        } else {
            endLesson();
        }
    }
}

void kxGuide::beginLesson() {
    const GuidePlanSpec& plan = steps.at(*curGuideStep);
    for (; m_lesson < plan.lessons.size() && !holds(plan.lessons[m_lesson].due); ++m_lesson) m_tries = m_losses = 0;
    if (m_lesson == plan.lessons.size()) plan.next ? void(execGuide(*plan.next)) : stopCurGuideStep();
    else if (m_tries == kMostTries || m_losses == kMostLosses) stopCurGuideStep();
    else m_runner = make<GuideRunner>(plan.lessons[m_lesson].write);
    m_reconnected = false;
}

void kxGuide::endLesson() {
    m_runner = nullptr;
    if (steps.at(*curGuideStep).lessons[m_lesson].essential) return void(++m_tries);
    ++m_lesson;
    m_tries = m_losses = 0;
}

bool execGuide(GuideStep step) { return g_Guide->execGuide(step); }

bool execFunctionGuide(EFuncType function) {
    if (g_Guide->isGuiding()) return false;
    for (const auto& [step, plan] : g_Guide->steps)
        if (plan.announced == function) return g_Guide->execGuide(step);
    return false;
}

}  // namespace kx
