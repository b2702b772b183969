#include "gamelogic/story/force_list_wnd.h"

#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

struct Challenge {
    std::string_view link;  // also names its button
    EFuncType function;
    ERedPointType due;
};
constexpr Challenge kChallenges[] = {
    {"bgz", EFuncType::Bgz, ERedPointType::PVE_Bgz}, {"trial", EFuncType::TrialRoundKill, ERedPointType::PVE_Trial}, {"pata", EFuncType::Pata, ERedPointType::PVE_Pata}};

}  // namespace

void showForceListWnd() { open<kxForceListWnd>(); }

kxForceListWnd::kxForceListWnd() {
    closeOutside();
    for (const Challenge& challenge : kChallenges)
        get<Button>(challenge.link).onTap([this, &challenge] {
            hide();
            kxLinkHelper::execLink(challenge.link);
        });
}

void kxForceListWnd::refresh() {
    for (const Challenge& challenge : kChallenges) {
        get(challenge.link).setGrey(kxFunHelper::isLockNoTip(challenge.function));
        setDot(get(challenge.link), kRedPointHandler.hasRedPoint(challenge.due));
    }
}

}  // namespace kx
