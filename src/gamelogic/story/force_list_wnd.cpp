/*
 * Shows a pop-up menu of challenge modes, driven by one table that gives each button its link, the
 * function that may lock it and the red point that marks it. The constructor wires taps and dots
 * once, and refresh sets the grey buttons and the double drop sign.
 */
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

struct Challenge {
    std::string_view button, link;
    EFuncType function;
    ERedPointType due;
};
// A new mode needs a row here and a button of that name in the layout.
constexpr Challenge kChallenges[] = {
    {"btnBgz", "bgz", EFuncType::Bgz, ERedPointType::PVE_Bgz},
    {"btnTrial", "trial", EFuncType::TrialRoundKill, ERedPointType::PVE_Trial},
    {"btnPata", "pata", EFuncType::Pata, ERedPointType::PVE_Pata},
};

}  // namespace

// A menu of three challenge modes: the floors, the trials and the tower.
class kxForceListWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/story/force_list", .kind = EWinType::Pop_OnlyDark_NoHide};
    kxForceListWnd();
    void refresh();
};

void showForceListWnd() { open<kxForceListWnd>(); }

kxForceListWnd::kxForceListWnd() {
    closeOutside();
    for (const Challenge& challenge : kChallenges) {
        auto& button = get<Button>(challenge.button);
        // The reference outlives the window because kChallenges is static. The menu hides before
        // the link opens its target.
        button.onTap([this, &challenge] {
            hide();
            kxLinkHelper::execLink(challenge.link);
        });
        dot(button, [due = challenge.due] { return kRedPointHandler.hasRedPoint(due); });
    }
}

void kxForceListWnd::refresh() {
    for (const Challenge& challenge : kChallenges)
        get(challenge.button).setGrey(kxFunHelper::isLockNoTip(challenge.function));
    get("doubleDrop").setVisible(kOperateHandler.isOperateDoubleDrop(EFuncType::TrialRoundKill));
}

}  // namespace kx
