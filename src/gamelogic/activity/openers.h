#pragma once
#include "gamecore/enums.h"

namespace kx {

class kxBaseWnd;

void showActivityWnd(EActivityTab = EActivityTab::Sign);  // a tab that is not offered leaves the selection as it is
void showTurntableRateWnd();
void showBar50Wnd();  // the awards for clearing the first chapters
void showRebateWnd();
kxBaseWnd& showRebateRuleWnd();
kxBaseWnd& showRebateConfirmWnd();

}  // namespace kx
