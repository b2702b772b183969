/*
 * Opens shared windows for callers that know only the header. A function here names the window
 * class, passes its arguments to `open` and, for the two that lead to a source of something, hands
 * back the opened window as a plain `kxBaseWnd`. The window classes thus stay out of the callers'
 * includes.
 */
#include "gamelogic/shared/openers.h"

#include "gamecore/player/destinations.h"
#include "gamelogic/shared/award_wnds.h"
#include "gamelogic/shared/exchange.h"
#include "gamelogic/shared/get_way.h"
#include "gamelogic/shared/message_box.h"

namespace kx {

void showMessageBoxWnd(const std::string& text, std::function<void()> confirm, const std::string& title) {
    open<kxMessageBoxWnd>(text, confirm, title);
}
void showMessageNewBoxWnd(const std::string& text, const std::string& hint, std::function<void()> confirm,
                          const std::string& confirmTitle, std::function<void()> cancel,
                          const std::string& cancelTitle) {
    open<kxMessageNewBoxWnd>(text, hint, confirm, confirmTitle, cancel, cancelTitle);
}
void showUnDiamondBoxWnd() {
    // The window opens with an empty text, and `refreshUnDiamond` then gets the action that
    // follows the link "vip".
    open<kxMessageNewBoxWnd>(std::string()).refreshUnDiamond([] { kxLinkHelper::execLink("vip"); });
}

void showAwardWnd(const std::vector<Award>& awards, double delay) { open<kxAwardWnd>(awards, delay); }
void showAwardMuchWnd(const std::vector<Award>& awards) { open<kxAwardMuchWnd>(awards); }
kxBaseWnd& showGetWayWnd(EResourceType type, int id, kxBaseWnd* from, std::int64_t need) {
    return open<kxGetWayWnd>(type, id, from, need);
}
kxBaseWnd& showHeroGetWay(int heroId) { return open<kxGetWayNewHeroWnd>(heroId); }
void showGoldenTouch(EMoneyType type) { open<kxGoldenTouchWnd>(type); }
void showItemBatchWnd(EBatchType type, std::optional<int> count) { open<kxItemBatchWnd>(type, count); }

}  // namespace kx
