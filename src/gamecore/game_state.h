#pragma once
#include <memory>

namespace kx {

enum GameState { GameState_Invalid, GameState_Logo, GameState_Login, GameState_Main, GameState_Max };

// One phase of the game.
class kxGameState {
public:
    virtual ~kxGameState() = default;
    virtual void onEnter() {}
    virtual void onExit() {}
    virtual void onUpdate(double /*frameTime*/) {}
    virtual void onEnterBackground() {}
    virtual void onEnterForeground() {}
};

// The top of the running game: one state is current and hears of every frame. The states register themselves.
class kxGameStateMachine {
public:
    void RegisterState(GameState id, std::unique_ptr<kxGameState> state);
    // Leaves the current state and enters this one at once. A state that could not be entered is current no
    // more than the one before: nobody hears of frames until the next switch, which may lead anywhere.
    void setStateImmediate(GameState id);
    void leave();  // for no other state: the game ends
    GameState getCurrStateId() const { return m_eState; }

    void update();                                                // the state's part of a frame
    double getCurTime() const;                                    // at the start of this frame
    bool isOneSecondPassed() const { return m_oneSecondPassed; }  // up on one frame a second, for what is not urgent

    void enterBackground();
    void enterForeground();

private:
    kxGameState* current() const { return m_entered ? m_kStates[m_eState].get() : nullptr; }

    std::unique_ptr<kxGameState> m_kStates[GameState_Max];
    GameState m_eState = GameState_Invalid;
    bool m_entered = false;
    double m_accumTime = 0;
    bool m_oneSecondPassed = false;
};
inline kxGameStateMachine g_GameStateMachine;

}  // namespace kx
