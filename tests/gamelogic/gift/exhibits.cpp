/*
 * Registers the pictures of the gift window, its pop-ups and the promotion pages. Each opener
 * first stores the records that decide what a window shows and then opens it, since the windows
 * read those records when they are built.
 */
#include "../gallery.h"
#include "gamecore/player/novice.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/ws_msg_handler.h"
#include "offer_state.h"

namespace kx {
namespace {

using namespace offerState;

void giftTab(EGiftTab tab, VipShopInfo info) {
    setState(std::move(info));
    setState(RoleCommonInfo{.NextRefresh = kTimeHandler.getServerTime() + 40000});
    setDirectGifts(kTimeHandler.getServerTime() + 300000);
    showGiftWnd(tab);
    g_WsMsgHandler.start();  // nobody waits for a reply
}

// The plain function pointer lets the same steps serve several openers. The state must be set
// before show() runs.
void popUp(void (*show)(), VipShopInfo info) {
    setState(std::move(info));
    show();
}

// Opens the promotion window for a player who has made the first `purchases` of its offers.
void promotion(int purchases) {
    VipShopInfo info = regular(3);
    info.NoviceShop[0].BoughtCount = 1;
    // The thresholds add up: promotion(2) has only the hero pack bought, promotion(3) has also
    // claimed the bonus for both cards, and promotion(4) has VIP level 15 on top instead of 10.
    if (purchases > 2) info.VipShopBaseInfo->FirstTwoCard = ECommonState::END;
    setVipState(purchases > 3 ? 15 : 10, {.LevelPack = std::vector{15}});
    popUp(showSubjectWnd, info);
}

const Exhibit kExhibits[] = {
    {"gift_first", [] { giftTab(EGiftTab::FirstBuy, untouched()); }},
    {"gift_first_claim", [] { giftTab(EGiftTab::FirstBuy, regular(1)); }},
    {"gift_hero", [] { giftTab(EGiftTab::GuanYu, regular(3)); }},
    {"gift_first_card", [] { giftTab(EGiftTab::FirstCard, regular(3)); }},
    {"gift_two_card", [] { giftTab(EGiftTab::TwoCard, regular(3)); }},
    {"gift_daily", [] { giftTab(EGiftTab::DailyCard, regular(3)); }},
    {"gift_achieve", [] { giftTab(EGiftTab::Growth, regular(3)); }},
    {"gift_direct", [] { giftTab(EGiftTab::DirectBuy, regular(3)); }},
    {"gift_no_record", [] { giftTab(EGiftTab::DailyCard, {}); }},
    {"gift_popup_first", [] { popUp(showFirstChargeWnd, untouched()); }},
    {"gift_popup_first_claim", [] { popUp(showFirstCharge2Wnd, regular(1)); }},
    {"gift_popup_hero", [] { popUp(showGiftGuanYuWnd, regular(3)); }},
    {"gift_popup_growth",
     [] {
         // checkGrowthGift opens its window by this flag, so it must be set first.
         kVipHandler.bnewGrowGift = true;
         popUp(checkGrowthGift, regular(3));
     }},
    {"gift_subject_cards", [] { promotion(2); }},
    {"gift_subject_lvbu", [] { promotion(3); }},
    {"gift_subject_free", [] { promotion(4); }},
    {"gift_subject_login",
     [] {
         NoviceTask7Info week;
         week.BaseInfo = {.Day = 1, .StartTm = -1, .EndTm = kTimeHandler.getServerTime() + 300000};
         setState(week);
         // promotion(4) starts on the page of the free VIP level. Closing that page through the
         // window's onClose moves on to the login page, for which the record of the week was
         // stored above.
         promotion(4);
         kxWndScene::current().found("wndSubject")->onClose();
     }},
};

}  // namespace
}  // namespace kx
