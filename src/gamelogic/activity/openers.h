#pragma once
#include "gamecore/enums.h"

#include <optional>

namespace kx {

class kxBaseWnd;

// Without a tab, the window opens with the sign-in and one that is open already stays as it is. So it does for a tab
// that is not offered.
void showActivityWnd(std::optional<EActivityTab> = {});
void showTurntableRateWnd();
void showBar50Wnd();  // the awards for clearing the first chapters
void showRebateWnd();
kxBaseWnd& showRebateRuleWnd();
kxBaseWnd& showRebateConfirmWnd();

}  // namespace kx
