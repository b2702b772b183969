/*
 * Finds the window that would take a touch, and closes windows or taps for the tutorial.
 * frontWnd() holds the rule that isInFront() builds on. It leaves out the guide window, so that
 * the finger does not count as the window it points at.
 */
#include "gamelogic/guide/screen.h"

#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/shared/input_block.h"
#include "platform/stage.h"

namespace kx {

static constexpr std::string_view kCity = "wndMain", kMap = "wndForce";

bool isHome(const kxBaseWnd& wnd) { return wnd.desc().name == kCity || wnd.desc().name == kMap; }

kxBaseWnd* frontWnd() {
    kxBaseWnd* front = nullptr;
    for (kxBaseWnd* wnd : kxWndScene::current().shown()) {
        bool takesTouches =
            wnd->isShow() && wnd->visible() && (wnd->desc().modal || wnd->desc().fullScreen || isHome(*wnd));
        if (!takesTouches || wnd == found<kxGuideWnd>()) continue;
        // A later window replaces an earlier one, unless only the earlier is always on top: of
        // normal A, on-top B and normal C, B wins.
        if (!front || wnd->desc().onTop || !front->desc().onTop) front = wnd;
    }
    return front;
}

bool isInFront(std::string_view window) {
    kxBaseWnd* front = frontWnd();
    return front && front->desc().name == window;
}

bool isWndShown(std::string_view window) {
    kxBaseWnd* wnd = kxWndScene::current().found(window);
    return wnd && wnd->isShow();
}

void closeAllBut(std::string_view window) {
    // A copy, so that hide() can change the scene's list during the loop.
    std::vector<kxBaseWnd*> shown = kxWndScene::current().shown();
    for (auto wnd = shown.rbegin(); wnd != shown.rend(); ++wnd) {
        const WndDesc& desc = (*wnd)->desc();
        bool stays = desc.onTop || desc.name == kCity || desc.name == window || *wnd == kx::shown<kxModelWnd>();
        if ((*wnd)->isShow() && !stays) (*wnd)->hide();
    }
}

void tapScreen(Point at) {
    constexpr int kGuideFinger = -23;  // No real touch has this id.
    stage().touches().began(kGuideFinger, at);
    stage().touches().ended(kGuideFinger, at);
}

}  // namespace kx
