/*
 * Keeps the queue of unlocked functions that still have to be announced, in memory and as marks in
 * the store. Levels and chapters feed it through wait(), cityShows() opens the announcement for
 * its first entry, and announced() takes the entry out.
 */
#include "gamelogic/city/new_functions.h"

#include "gamecore/player/local_settings.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/city/celebrations.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/shared/window.h"
#include "platform/sys/store.h"

namespace kx {

static constexpr std::string_view kWaits = "1";  // the stored mark of a queued function

void NewFunctions::playerKnown() {
    // Starts from the stored marks alone, so nothing queued earlier in memory remains.
    m_waiting.clear();
    for (int id = 1; id <= static_cast<int>(EFuncType::SmeltGemCompose); ++id)
        if (const FunctionUnlock* function = kxFunctionUnlockTable.getRecord(id))
            if (store().get(kSetHandler.newFunction(function->id).key) == kWaits) wait(*function);
}

void NewFunctions::wait(const FunctionUnlock& function) {
    SeenMark mark = kSetHandler.newFunction(function.id);
    // Keeps out functions that are never announced, those no longer due and those already queued,
    // so callers may repeat themselves.
    if (function.showTime == EFunShowTime::NoTip || !mark.due() || std::ranges::count(m_waiting, &function)) return;
    m_waiting.push_back(&function);
    store().set(mark.key, kWaits);
}

void NewFunctions::announced(const FunctionUnlock& function) {
    kSetHandler.newFunction(function.id).see();
    std::erase(m_waiting, &function);
}

void NewFunctions::levelReached() {
    // The old level is excluded and the new one included: going from 9 to 12 queues unlocks at 10,
    // 11 and 12.
    for (const FunctionUnlock* function : kxFunctionUnlockTable.levelRecords)
        if (function->unlockVal > g_Self.levelBefore() && function->unlockVal <= g_Self.getLevel()) wait(*function);
}

void NewFunctions::chapterPassed() {
    const FunctionUnlock* first = kxFunctionUnlockTable.getMainLevelFunction();
    if (!first) return;
    for (const FunctionUnlock* function : kxFunctionUnlockTable.mainRecords)  // a chapter may open more than one
        if (function->unlockVal == first->unlockVal) wait(*function);
}

bool NewFunctions::announceAtOnce(const FunctionUnlock* function) {
    // The call that may open the window stands last, so it runs only when all other conditions
    // hold.
    return function && function->showTime == EFunShowTime::Imm && kSetHandler.newFunction(function->id).due() &&
           !g_GuideWatch.isGuiding() && checkShowNewFuncWnd(*function);
}

void NewFunctions::cityShows(bool alone) {
    // An announcement would start a second guide, and a new level comes before what it has unlocked.
    alone = alone && !g_GuideWatch.isGuiding() && !g_Self.isNeedShowLevelUp();
    // Acts only on the change from false to true, not on every frame. The entry stays queued until
    // announced() removes it.
    if (std::exchange(m_alone, alone) || !alone) return;
    if (m_waiting.empty()) offerFirstCharge();
    else checkShowNewFuncWnd(*m_waiting.front());
}

}  // namespace kx
