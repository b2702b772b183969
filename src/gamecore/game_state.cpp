/*
 * Owns the game states and switches between them, running their callbacks guarded so that one that
 * throws does not stop the machine. m_entered tells whether the state named by m_eState is really
 * running; while it is false, current() is null and updates and background notices reach no state.
 */
#include "gamecore/game_state.h"

#include "gamecore/memory.h"
#include "platform/error.h"
#include "platform/log.h"
#include "platform/stage.h"

namespace kx {

void kxGameStateMachine::RegisterState(GameState id, std::unique_ptr<kxGameState> state) {
    if (id < GameState_Max && state) m_kStates[id] = std::move(state);
}

void kxGameStateMachine::setStateImmediate(GameState id) {
    // A request for the running state is ignored, but a state that is named and not entered can be
    // tried again.
    if ((id == m_eState && m_entered) || id >= GameState_Max || !m_kStates[id]) return;
    kxGameState* old = current();
    if (old) guarded([&] { old->onExit(); });
    // While onEnter runs, current() is therefore null, and getCurrStateId() still gives the old
    // state.
    m_entered = false;
    // If the new state fails, the old one goes through onEnter again. If that fails too, m_eState
    // keeps the old id with nothing entered.
    if (enter(*m_kStates[id])) m_eState = id, m_entered = true;
    else m_entered = old && enter(*old);
    g_MemMgr.freeUnusedMem();
}

bool kxGameStateMachine::enter(kxGameState& state) {
    if (guarded([&] { state.onEnter(); })) return true;
    guarded([&] { state.onExit(); });
    return false;
}

void kxGameStateMachine::leave() {
    if (kxGameState* state = current()) guarded([&] { state->onExit(); });
    m_entered = false;
    m_eState = GameState_Invalid;
}

void kxGameStateMachine::update() {
    double frameTime = stage().frameTime();
    m_accumTime += frameTime;
    m_oneSecondPassed = m_accumTime > 1 - 1e-6;  // 30 frames of 1/30 s are a second
    if (m_oneSecondPassed) m_accumTime = 0;      // the surplus is dropped
    if (kxGameState* state = current()) guarded([&] { state->onUpdate(frameTime); });
}

void kxGameStateMachine::enterBackground() {
    echo("appDidEnterBackground");
    if (kxGameState* state = current()) guarded([&] { state->onEnterBackground(); });
}

void kxGameStateMachine::enterForeground() {
    echo("appWillEnterForeground");
    if (kxGameState* state = current()) guarded([&] { state->onEnterForeground(); });
}

}  // namespace kx
