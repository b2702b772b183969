#pragma once
#include "gamecore/award.h"

#include <optional>
#include <string>
#include <vector>

// The openers of the windows of the live events. Tabs count from 1.
namespace kx {

struct LimitVipHero;

void showOperateWnd(std::optional<int> tab = {});  // Without a tab, the last selection is kept.
void showHolidayWnd(int tab);
void hidePlanWnds();  // Hides the operation window and the holiday window.

// What a draw from a ring of prizes has won.
struct RingDraw {
    std::string plan;  // its UUID
    std::vector<Award> prizes;
};
bool drawVipHero(const LimitVipHero&, int count);  // false, with a toast, when he cannot pay
bool playRingDraw(const RingDraw&);                // lets the lamp run to the prizes; false if no page shows the ring
void showVipHeroAwardWnd(const RingDraw&);
void showVipHeroBoxWnd(const std::string& planUuid, int box);

}  // namespace kx
