#pragma once
#include "gamecore/award.h"

#include <functional>
#include <string>
#include <vector>

// The windows of recruitment.
namespace kx {

class kxBaseWnd;
struct DrawnAward;

kxBaseWnd& showBarWnd(EBarTab = EBarTab::Normal);  // stays on its last tab if this one is closed
void drawFromBar(EBarType, int count);             // sends the request, without the checks of the buttons

void showBarPoolWnd(EBarType);
void showBarRuleWnd(EBarTab);  // the odds
void showBarTenNotifyWnd(EBarType);
void showBarCountryWnd();
void showBarScoreWnd(const std::string& planUuid);

// ---- What was drawn ----
void showBarResultWnd(const std::vector<DrawnAward>&);  // one card or ten; nothing for none
bool isBarResultShown();
// The first reveals new heroes, the second lists duplicates as fragments. `next` is called when the window has closed.
void showBarGetHeroCardWnd(const std::vector<Award>& heroes, std::function<void()> next = {});
void showBarGetNewHeroWnd(const std::vector<Award>& heroes, std::function<void()> next = {});

}  // namespace kx
