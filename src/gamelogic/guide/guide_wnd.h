#pragma once
#include "gamelogic/shared/wnd_scene.h"
#include "platform/ui/button.h"

namespace kx {

class ColorLayer;

Point getGuidePos(const Node& control);  // The control's centre in screen coordinates.

// Covers the screen and shows a finger on a control of another window. The finger follows the control.
class FingerWnd : public kxBaseWnd {
public:
    void setFingerPosition(Node& control);
    void setTouchFunction(std::function<void()> onTouch) { m_touchFunction = std::move(onTouch); }
    void park();  // Hides the finger but still blocks touches.
    void onFrameUpdate(double) override { aim(); }

protected:
    FingerWnd();
    virtual void onFinger();
    ColorLayer& addDarkness(double opacity);

    Weak<Node> m_watchNode;

private:
    void aim();

    Node &m_finger = get("layerFinger"), &m_hand = get("hand");
    Button& m_touch = get<Button>("btnFunc");
    std::function<void()> m_touchFunction;
};

// The tutorial's finger. A touch beside it only flashes a spotlight that closes in on the control.
class kxGuideWnd : public FingerWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/guide/guide", .onTop = true, .onNewData = OnNewData::Keep, .name = "wndGuide"};
    kxGuideWnd();
    void onFrameUpdate(double) override;

private:
    ColorLayer& m_shadow;
    double m_shadowAge = 0;  // seconds
};

}  // namespace kx
