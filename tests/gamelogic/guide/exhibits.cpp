/*
 * Lists pictures of the guide as names paired with functions that open the windows on show. The
 * two prologue entries open the same window and differ only in name and trailing number.
 */
#include "../gallery.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/city/main_wnd.h"
#include "gamelogic/guide/guide_wnd.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/guide/prologue_wnds.h"
#include "gamelogic/guide/screen.h"
#include "platform/stage.h"

namespace kx {
namespace {

Node& inCity(std::string_view control) { return open<kxMainWnd>().get(control); }

// The tap is a step played on the finger window, so it comes 0.7 after the finger was placed.
void missTheFinger() {
    Node& button = inCity("hero");
    auto& finger = open<kxGuideWnd>();
    finger.setFingerPosition(button);
    play(finger, steps().wait(0.7).call([] { tapScreen({700, 400}); }));
}

const Exhibit kExhibits[] = {
    {"guide_opening", [] { open<kxGuideFirstWnd>(); }},
    {"guide_prologue_dark", [] { open<kxGuideLabelWnd>(); }},
    {"guide_prologue_eyes", [] { open<kxGuideLabelWnd>(); }, 4.5},
    {"guide_talk",
     [] {
         open<kxMainWnd>();
         showGuideTalkWnd(5002);
     }},
    {"guide_spotlight", missTheFinger, 1},
    {"guide_hint", [] { showGuideFingerWnd(inCity("force"), {}); }},
};

}  // namespace
}  // namespace kx
