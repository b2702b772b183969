#pragma once
#include <optional>
#include <string>

// The openers of the windows of the live events. Tabs count from 1.
namespace kx {

struct LimitVipHero;

void showOperateWnd(std::optional<int> tab = {});  // Without a tab, the last selection is kept.
void showHolidayWnd(int tab);
void hidePlanWnds();  // Hides the operation window and the holiday window.

bool drawVipHero(const LimitVipHero&, int count);       // false, with a toast, when the tickets are too few
void showVipHeroAwardWnd(const std::string& planUuid);  // the prizes of the last draw
void showVipHeroBoxWnd(const std::string& planUuid, int box);

}  // namespace kx
