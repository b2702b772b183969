/*
 * Opens one VIP or payment window per gallery exhibit, with vipWnd building a function that fills
 * the player's state when the exhibit is shown and then calls show.
 */
#include "../gallery.h"
#include "../gift/offer_state.h"
#include "gamecore/player/task.h"
#include "gamelogic/pay/desktop_channel.h"
#include "gamelogic/vip/openers.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

using namespace offerState;

// Between exhibits the state differs in level and claimed alone; [=] copies them and show, because
// the returned function outlives this call.
std::function<void()> vipWnd(int level, int claimed, std::function<void()> show) {
    return [=] {
        setState(regular(1));
        DailyTaskInfo tasks;
        tasks.TaskTarget.Active = kFreeVipActivity;
        setState(tasks);
        setVipState(level, {std::vector{1}, FreeVipWeek{3, ECommonState::YES}, claimed});
        show();
        g_WsMsgHandler.start();  // nobody waits for a reply
    };
}

// Runs as show, after vipWnd's own setup, so the empty VipShopInfo is what the window finds when
// it opens.
void withoutGoods() {
    setState(VipShopInfo());
    showVipWnd();
}

const Exhibit kExhibits[] = {
    {"vip_buy", vipWnd(3, 1, [] { showVipWnd(); })},
    {"vip_buy_empty", vipWnd(0, 0, withoutGoods)},
    {"vip_pack", vipWnd(3, 1, [] { showVipLevelPack(3); })},
    {"vip_pack_12", vipWnd(3, 1, [] { showVipLevelPack(12); })},
    {"vip_pack_15", vipWnd(15, 1, [] { showVipLevelPack(15); })},
    {"vip_daily", vipWnd(3, 1, [] { showVipWnd(EVipTab::DailyAward); })},
    {"vip_daily_all", vipWnd(15, 15, [] { showVipWnd(EVipTab::DailyAward); })},
    {"vip_free", vipWnd(3, 1, [] { showVipWnd(EVipTab::FreeVip); })},
    {"vip_pay", [] { showDesktopPayWnd({.GoodsId = 11098, .Price = 98}); }},
};

}  // namespace
}  // namespace kx
