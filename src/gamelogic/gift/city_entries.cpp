// The city's buttons for gifts and VIP.
#include "gamebase/text_util.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/player/vip.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/vip/openers.h"

namespace kx {
namespace {

// Paid offers are hidden from beginners.
std::function<bool()> fromChapter3(bool (*shown)()) {
    // Chapter 2 still hides the offer. From 3 on, the entry's own condition decides.
    constexpr int kFirstChapter = 3;
    // The chapter is tested first, so shown is not even called for a beginner. shown is a plain
    // function pointer, which means that the lambdas passed in cannot capture anything.
    return [shown] { return kForceHandler.getCurForceId() >= kFirstChapter && shown(); };
}

// This entry sets no shown condition and is not tied to the chapter. It only reports when
// something is due and when there is news.
const CityEntry kGiftEntry("gift", {.due = [] { return kGiftHandler.hasGiftNotify(); },
                                    .hasNews = [] { return kGiftHandler.hasGiftNew(); }});

constexpr int kFirstChargeLevel = 5;
// The window is chosen at the tap, not when the entry is made, so it follows the state of the
// first recharge at that moment.
const CityEntry kFirstCharge(
    "firstCharge", {
                       .shown = fromChapter3([] {
                           // Level and chapter must both be reached: a player at level 4 does not
                           // see the entry in chapter 3 either.
                           return g_Self.getLevel() >= kFirstChargeLevel && !kGiftHandler.isFirstRechargeOver();
                       }),
                       .due = [] { return kGiftHandler.hasFirstBuyGift(); },
                       .go = [] { kGiftHandler.isFirstRecharge() ? showFirstCharge2Wnd() : showFirstChargeWnd(); },
                   });

const CityEntry kHeroPack("heroPack", {
                                          .shown = fromChapter3([] {
                                              // Offered only after the first recharge, and gone
                                              // once the pack has been bought.
                                              return kGiftHandler.isFirstRecharge() && kGiftHandler.isGuanYuNotBuy();
                                          }),
                                          .due = [] { return kGiftHandler.firstNewGuanYu; },
                                          .go = showGiftGuanYuWnd,
                                      });

const CityEntry kFirstCard("firstCard", {
                                            .shown = fromChapter3([] {
                                                // firstCharge requires the opposite of
                                                // isFirstRechargeOver, so this entry can take its
                                                // place but the two do not show together.
                                                return kGiftHandler.isFirstRechargeOver() &&
                                                       kGiftHandler.isFirstCardOpen();
                                            }),
                                            .due = [] { return kGiftHandler.hasFirstCardGift(); },
                                            .go = [] { showGiftWnd(EGiftTab::FirstCard); },
                                        });

bool showsLvBuPack() {
    // Any state but NO will do, so the pack stays on offer both before and after the bonus for the
    // two cards has been claimed.
    return kGiftHandler.baseInfo().FirstTwoCard != ECommonState::NO && kVipHandler.isLevelPackAhead(kLvBuPackLevel);
}
// This pack asks for a VIP level instead of the cards: the player must have reached the level of
// the pack before it.
bool showsLastPack() { return g_Self.getVipLevel() >= kLvBuPackLevel && kVipHandler.isLevelPackAhead(kLastPackLevel); }
const CityEntry kLvBuPack("levelPack10",
                          {.shown = fromChapter3(showsLvBuPack), .go = [] { showVipLevelPack(kLvBuPackLevel); }});
const CityEntry kLastPack("levelPack15",
                          {.shown = fromChapter3(showsLastPack), .go = [] { showVipLevelPack(kLastPackLevel); }});

// Not wrapped in fromChapter3, because this one is free. Beginners can see it as soon as there is
// a notice for it.
const CityEntry kFreeVip("freeVip", {.shown = [] { return kVipHandler.hasFreeVipNotify(); },
                                     .go = [] { showVipWnd(EVipTab::FreeVip); }});

std::string growthGiftTime() {
    auto gifts = kVipHandler.getGrowthGiftList(EGiftGoodsType::Growth);
    // The test protects front(), which must not be called on an empty list. The caption cannot
    // rely on shown for this, since the two read the list separately.
    return gifts.empty()
               ? ""
               : "倒计时:\n" + kxUtil::SprintfHHMMSSNo24(gifts.front().ExpireTm - kTimeHandler.getServerTime());
}
// The entry lives as long as the list has a gift, but the countdown follows only the first one in
// it.
const CityEntry kGrowthGift("growthGift",
                            {
                                .shown = [] { return !kVipHandler.getGrowthGiftList(EGiftGoodsType::Growth).empty(); },
                                .caption = growthGiftTime,
                                .go = [] { showGiftGrowthMainWnd(); },
                            });

}  // namespace
}  // namespace kx
