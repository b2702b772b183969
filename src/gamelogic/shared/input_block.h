#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The invisible window of the InputBlocks. What comes up over it takes touches.
class kxModelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.onNewData = OnNewData::Keep};
    void refresh(double seconds);
    int round() const { return m_round; }
    void release(int round);
    void giveWay();  // ends all blocks that there are
    void onFrameUpdate(double frameTime) override;
    static bool isBlocking();
    static bool isCovered();  // by another window, which the player closes first

private:
    int m_blocks = 0, m_round = 0;  // Each giving way ends a round, and the blocks of earlier rounds no longer count.
    double m_left = 0;              // seconds until it gives way
};

// Keeps touches from the windows below while something plays. If that does not end within the time it should take, it
// gives way by itself, so that nothing can lock the player in.
class InputBlock {
public:
    explicit InputBlock(double seconds) : m_wnd(&open<kxModelWnd>(seconds)), m_round(m_wnd->round()) {}
    ~InputBlock() {
        if (m_wnd) m_wnd->release(m_round);
    }
    InputBlock(const InputBlock&) = delete;

private:
    Weak<kxModelWnd> m_wnd;
    int m_round;
};

// While an answer is on its way or an animation such as a walk plays, the last tap may still lead to another window.
bool isTapLeadingOn();

}  // namespace kx
