#include "gamelogic/city/new_functions.h"

#include "gamecore/player/local_settings.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/city/main_scene.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/guide/screen.h"
#include "platform/sys/store.h"

namespace kx {

static constexpr std::string_view kWaits = "1";  // the stored mark of a queued function

void NewFunctions::playerKnown() {
    m_waiting.clear();
    for (int id = 1; id <= static_cast<int>(EFuncType::SmeltGemCompose); ++id)
        if (const FunctionUnlock* function = kxFunctionUnlockTable.getRecord(id))
            if (store().get(kSetHandler.newFunction(function->id).key) == kWaits) m_waiting.push_back(function);
}

void NewFunctions::wait(const FunctionUnlock& function) {
    SeenMark mark = kSetHandler.newFunction(function.id);
    if (!mark.due() || std::ranges::count(m_waiting, &function)) return;
    m_waiting.push_back(&function);
    store().set(mark.key, kWaits);
}

void NewFunctions::announced(const FunctionUnlock& function) {
    kSetHandler.newFunction(function.id).see();
    std::erase(m_waiting, &function);
}

bool NewFunctions::levelReached() {
    for (const FunctionUnlock* function : kxFunctionUnlockTable.levelRecords)
        if (function->unlockVal > g_Self.levelBefore() && function->unlockVal < g_Self.getLevel() &&
            function->showTime != EFunShowTime::NoTip)
            wait(*function);
    const FunctionUnlock* function = kxFunctionUnlockTable.getCurNewFunction(true);
    if (!function || !kSetHandler.newFunction(function->id).due()) return false;
    bool busy = function->showTime == EFunShowTime::Imm ? shown<kxShowLevelUpWnd>() != nullptr
                                                        : m_taught || !g_MainScene->isOnlyMainVisible();
    if (busy || g_GuideWatch.isGuiding()) {
        wait(*function);
        return false;
    }
    return checkShowNewFuncWnd(*function);
}

void NewFunctions::chapterPassed() {
    const FunctionUnlock* first = kxFunctionUnlockTable.getMainLevelFunction();
    if (!first) return;
    for (const FunctionUnlock* function : kxFunctionUnlockTable.mainRecords)  // a chapter may open more than one
        if (function->unlockVal == first->unlockVal && function->showTime != EFunShowTime::NoTip) wait(*function);
    m_alone = false;
}

// Who has found a function by himself needs no announcement.
void NewFunctions::forgetUsed() {
    for (const FunctionUnlock* function : std::vector(m_waiting))
        if (!kSetHandler.newFunction(function->id).due() || !kSetHandler.mainMenuNewTag(function->id).due())
            announced(*function);
}

void NewFunctions::cityShows(bool alone) {
    alone = alone && !g_GuideWatch.isGuiding();  // an announcement would start a second guide
    if (std::exchange(m_alone, alone) || !alone) return;
    forgetUsed();
    if (m_waiting.empty()) offerFirstCharge();
    else if (!m_taught) checkShowNewFuncWnd(*m_waiting.front());
}

void NewFunctions::mapOpens() {
    if (!g_GuideWatch.isGuiding()) m_taught = false;
}

bool NewFunctions::mapShows() {
    if (m_taught || g_GuideWatch.isGuiding() || !isInFront("wndForce")) return false;
    forgetUsed();
    auto next = std::ranges::find_if(m_waiting, [](const FunctionUnlock* function) {
        return function->unlockType == EUnlockType::MainLevel && function->showTime == EFunShowTime::Imm;
    });
    return next != m_waiting.end() && checkShowNewFuncWnd(**next);
}

bool NewFunctions::teach(const FunctionUnlock& function) {
    bool teaches = execFunctionGuide(function.id);
    m_taught = m_taught || teaches;
    return teaches;
}

}  // namespace kx
