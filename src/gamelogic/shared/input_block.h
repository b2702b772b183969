#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The invisible window of the InputBlocks. What comes up over it takes touches.
class kxModelWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.onNewData = OnNewData::Keep};
    void refresh(double longest);
    void release();
    void onFrameUpdate(double frameTime) override;
    static bool isBlocking();
    static bool isCovered();  // by another window, which the player closes first

private:
    int m_blocks = 0;
    double m_left = 0;  // seconds until it gives way
};

// Keeps touches from the windows below while something plays. If that does not end within the time it should take, it
// gives way by itself, so that nothing can lock the player in.
class InputBlock {
public:
    explicit InputBlock(double seconds) : m_wnd(&open<kxModelWnd>(seconds)) {}
    ~InputBlock() {
        if (m_wnd) m_wnd->release();
    }
    InputBlock(const InputBlock&) = delete;

private:
    Weak<kxModelWnd> m_wnd;
};

}  // namespace kx
