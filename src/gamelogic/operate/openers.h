#pragma once
#include <optional>
#include <string>

// The windows of the live events, opened by one line. Tabs count from 1.
namespace kx {

struct LimitVipHero;

void showOperateWnd(std::optional<int> tab = {});  // without one it stays on the tab that it showed last
void showHolidayWnd(int tab);
void hidePlanWnds();  // both

bool drawVipHero(const LimitVipHero&, int count);       // false, with a toast, when the tickets are too few
void showVipHeroAwardWnd(const std::string& planUuid);  // the prizes of the last draw
void showVipHeroBoxWnd(const std::string& planUuid, int box);

}  // namespace kx
