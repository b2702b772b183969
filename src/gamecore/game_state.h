#pragma once
#include <memory>

namespace kx {

enum GameState { GameState_Invalid, GameState_Logo, GameState_Login, GameState_Main, GameState_Max };

// One phase of the game.
class kxGameState {
public:
    virtual ~kxGameState() = default;
    virtual void onEnter() {}
    virtual void onExit() {}  // also after an `onEnter` that threw
    virtual void onUpdate(double /*frameTime*/) {}
    virtual void onEnterBackground() {}
    virtual void onEnterForeground() {}
};

// Holds the game states and updates the current one every frame. The states register themselves.
class kxGameStateMachine {
public:
    void RegisterState(GameState id, std::unique_ptr<kxGameState> state);
    // Leaves the current state and enters this one at once. If entering throws, what had begun is ended, and the player
    // is back in the previous state.
    void setStateImmediate(GameState id);
    void leave();  // leaves the current state at shutdown
    GameState getCurrStateId() const { return m_eState; }

    void update();                                                // updates the current state
    bool isOneSecondPassed() const { return m_oneSecondPassed; }  // true on one frame a second, for periodic work

    void enterBackground();
    void enterForeground();

private:
    static bool enter(kxGameState&);
    kxGameState* current() const { return m_entered ? m_kStates[m_eState].get() : nullptr; }

    std::unique_ptr<kxGameState> m_kStates[GameState_Max];
    GameState m_eState = GameState_Invalid;
    bool m_entered = false;
    double m_accumTime = 0;
    bool m_oneSecondPassed = false;
};
inline kxGameStateMachine g_GameStateMachine;

}  // namespace kx
