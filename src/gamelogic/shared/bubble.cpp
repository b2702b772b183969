// The toast: a line of text over whatever screen shows. A new toast replaces the current one; an empty text only ends
// it.
#include "gamecore/bubble.h"

#include "gamecore/game_part.h"
#include "gamelogic/shared/overlay.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

Ref<Panel> g_toast;

// Reuses the one bar for every toast. `delay` and `hold` are in seconds, and `code` goes to a
// label of its own at the right end.
void show(const std::string& text, const std::string& code, double delay, double hold) {
    constexpr double kEdge = 80, kLongestDelay = 2;
    auto& bar = g_toast->get("layerInfo");
    if (text.empty()) {
        stopSteps(bar);
        return g_toast->setVisible(false);
    }
    auto &content = g_toast->get<Label>("lbContent"), &number = g_toast->get<Label>("lbErrorCode");
    content.setText(text);
    number.setText(code);
    // The bar grows with the text: 300 wide gives 300 + 2 * 80 = 460. It must be resized before
    // the labels are placed, because the number's position is measured from the new width.
    bar.setSize({content.textSize().width + 2 * kEdge, bar.size().height});
    content.setPosition({kEdge, bar.size().height / 2});
    number.setPosition({bar.size().width - 5, bar.size().height / 2});

    Steps sequence;
    // A delay of 2 seconds or more is ignored, not shortened, so such a toast appears at once.
    if (delay > 0 && delay < kLongestDelay) sequence.wait(delay);
    // Transparent before it becomes visible, so that nothing shows during the delay.
    bar.setOpacity(0);
    g_toast->setVisible(true);
    play(bar, sequence.fadeIn(0.2).wait(hold).fadeOut(0.3).call([] { g_toast->setVisible(false); }));
}

const GamePart kToast({.name = "g_Bubble",
                       .start =
                           [] {
                               g_toast = overlayPanel("layout/shared/bubble", Overlay::Toast);
                               g_toast->get("layerInfo").setCascade(true);
                               g_Bubble.show = show;
                           },
                       .end =
                           [] {
                               // Callers may still ask for a toast after the end; the empty
                               // function keeps them from reaching the null g_toast.
                               g_Bubble.show = [](auto&&...) {};
                               std::exchange(g_toast, nullptr)->remove();
                           }});

}  // namespace
}  // namespace kx
