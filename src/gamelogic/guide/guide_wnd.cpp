#include "gamelogic/guide/guide_wnd.h"

#include "gamebase/layout.h"
#include "gamelogic/guide/openers.h"
#include "platform/color_layer.h"

#include <cmath>

namespace kx {
namespace {

constexpr double kHandReach = 110;  // The hand extends this far to the right of its fingertip and below it.
// The fingertip keeps off the middle of its control, where the text is, but stays on the control.
constexpr double kMostAside = 40, kMostBelow = 20;
constexpr double kLeastTouch = 130, kAround = 20;  // The whole control can be touched, and where the hand swings.

// The spotlight shrinks evenly, then stays for a moment.
constexpr double kWidest = 400, kNarrowest = 40, kShrinksFor = 12 / 30., kShowsFor = 23 / 30.;
constexpr double kShadowOpacity = 170, kDimOpacity = 90;

// A hint that is no part of the tutorial: the screen is dimmed, and any touch dismisses it.
class kxGuideFingerWnd : public FingerWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/guide/guide", .onNewData = OnNewData::Keep, .name = "wndGuideFinger"};
    kxGuideFingerWnd() {
        addDarkness(kDimOpacity);
        get<Button>("btnTouchTest").onTap([this] { hide(); });
    }

private:
    void onFinger() override {
        hide();
        FingerWnd::onFinger();
    }
};

}  // namespace

Point getGuidePos(const Node& control) {
    return control.screenPoint({control.size().width / 2, control.size().height / 2});
}

FingerWnd::FingerWnd() {
    m_touch.setAnchor({0.5, 0.5});
    m_touch.setPosition({m_finger.size().width / 2, m_finger.size().height / 2});
    m_touch.onTap([this] { onFinger(); });
}

ColorLayer& FingerWnd::addDarkness(double opacity) {
    auto dark = make<ColorLayer>(Size(), Color{0, 0, 0});
    dark->setOpacity(opacity);
    g_Layout.whenMeasured(*dark, [&dark = *dark] { dark.setSize({g_Layout.FRAME_WIDTH, g_Layout.FRAME_HEIGHT}); });
    add(dark, -1);
    return *dark;
}

void FingerWnd::setFingerPosition(Node& control) {
    m_watchNode = &control;
    aim();
}

void FingerWnd::park() {
    m_watchNode = {};
    aim();
}

void FingerWnd::aim() {
    m_finger.setVisible(m_watchNode.get() != nullptr);
    if (!m_watchNode) return;
    Point at = getGuidePos(*m_watchNode);
    m_finger.setPosition(panel().ownPoint(at));
    // Near an edge the hand comes from the other side, so that it stays on the screen. Only a wide button at the lower
    // edge is touched from below, at its end: above it lies what its window shows, such as the awards of a fight.
    Size size = m_watchNode->size();
    Rect area = m_watchNode->toScreen().box({0, 0, size.width, size.height});
    double scale = g_Layout.SCALE_X;
    m_touch.setSize({std::max(area.width / scale + 2 * kAround, kLeastTouch),
                     std::max(area.height / scale + 2 * kAround, kLeastTouch)});
    double right = std::min(area.width / scale / 3, kMostAside), down = std::min(area.height / scale / 6, kMostBelow);
    bool isLow = at.y < (kHandReach + down) * scale, isWide = area.width > 2 * area.height;
    if (isLow && isWide) {
        right *= 1.5;
        down *= -2;
    }
    bool fromLeft = at.x + (kHandReach + right) * scale > g_Layout.FRAME_WIDTH;
    m_finger.setScale(Point(fromLeft ? -1 : 1, isLow && !isWide ? -1 : 1));
    m_hand.setPosition({m_finger.size().width / 2 + right, m_finger.size().height / 2 - down});
}

void FingerWnd::onFinger() {
    if (auto onTouch = m_touchFunction) onTouch();  // A copy, because the function may replace itself.
}

kxGuideWnd::kxGuideWnd() : m_shadow(addDarkness(kShadowOpacity)) {
    m_shadow.setName("layerShadow");
    m_shadow.setVisible(false);
    get<Button>("btnTouchTest").on(ButtonEvent::Down, [this](Point) {
        if (m_shadow.visible() || !m_watchNode) return;
        m_shadow.setVisible(true);
        m_shadowAge = 0;
    });
}

void kxGuideWnd::onFrameUpdate(double frameTime) {
    FingerWnd::onFrameUpdate(frameTime);
    m_shadowAge += frameTime;
    if (!m_watchNode || m_shadowAge > kShowsFor) return m_shadow.setVisible(false);
    double radius = std::lerp(kWidest, kNarrowest, std::min(m_shadowAge / kShrinksFor, 1.0));
    m_shadow.setHole(getGuidePos(*m_watchNode), radius * g_Layout.SCALE_X);
}

void showGuideFingerWnd(Node& control, std::function<void()> onTouch) {
    auto& wnd = open<kxGuideFingerWnd>();
    wnd.setFingerPosition(control);
    wnd.setTouchFunction(std::move(onTouch));
}

}  // namespace kx
