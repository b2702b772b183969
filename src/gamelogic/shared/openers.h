#pragma once
#include "gamecore/award.h"

#include <functional>

// Openers of the windows that all features share.
namespace kx {

class kxBaseWnd;
struct HeldHero;

// ---- Questions ----
void showMessageBoxWnd(const std::string& text, std::function<void()> confirm = {}, const std::string& title = {});
void showMessageNewBoxWnd(const std::string& text, const std::string& hint = {}, std::function<void()> confirm = {},
                          const std::string& confirmTitle = {}, std::function<void()> cancel = {},
                          const std::string& cancelTitle = {});
void showUnDiamondBoxWnd();               // too few diamonds; leads to the recharge
void showRuleWnd(std::string_view rule);  // RuleType_...

// ---- Gains, and where to get them ----
void showAwardWnd(const std::vector<Award>&, double delay = 0);  // up to five
void showAwardMuchWnd(const std::vector<Award>&);
void showOnlineAwardWnd(const std::vector<Award>&);  // previews a chest
kxBaseWnd& showGetWayWnd(EResourceType, int id, kxBaseWnd* from = nullptr, std::int64_t need = 0);
kxBaseWnd& showHeroGetWay(int heroId);
void showFragComposeWnd(int id, EEquipSlotType);                   // fragments of a hero, or of equipment
void showGoldenTouch(EMoneyType);                                  // diamonds for another currency
void showItemBatchWnd(EBatchType, std::optional<int> count = {});  // the same for several at once

// ---- People ----
void showTipHeroWnd(const HeldHero&, bool withDetail);
// Requests another player's card, which opens on the answer. `rank` is that player's arena rank.
void askTipPlayer(std::int64_t playerId, int serverId, EFormationTip, int rank = 0);

}  // namespace kx
