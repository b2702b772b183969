// The city's pop-ups for the first recharge and the hero pack.
#include "gamecore/event.h"
#include "gamecore/player/gift.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/gift/poster_wnd.h"
#include "gamelogic/vip/openers.h"

namespace kx {
namespace {

// How long the exits play before the windows hide, about 0.33 and 0.37 seconds. The decimal points
// matter: 1 / 3 in integers would be 0.
constexpr double kFirstChargeExitSeconds = 1 / 3., kHeroPackExitSeconds = 11 / 30.;

// Advertises the awards of the first recharge.
class kxFirstChargeWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndFirstCharge"};
    void refresh() {
        // The main button opens the VIP window and then sends this pop-up off through its normal
        // exit.
        presentFirstCharge("layout/gift/first_gift", [this] {
            showVipWnd();
            onClose();
        });
        // offerFirstCharge asks the same setting whether the pop-up is due, so showing it by any
        // route counts as having seen it.
        kSetHandler.firstChargeWnd().see();
    }
    void onClose() override {
        leave(kFirstChargeExitSeconds, [this] { hide(); });
    }
};

// Takes the place of the default bindFirstDays, so that the button's grey state and dot follow
// each update of VipShopInfo along with the days.
void bindClaims(Node& poster) {
    bindFirstDays(poster);
    bindFirstClaim(get(poster, "btnGo"));
}

// Hands out the first recharge's three awards, one a day.
class kxFirstCharge2Wnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndFirstCharge2"};
    kxFirstCharge2Wnd() {
        registerEvent(*this, Event_Update_VipShopInfo, [this] {
            // A claimed award raises Count, so the loop has to move on to its next stage. A hidden
            // window has no poster to animate.
            if (poster()) scene().setAnimation(stageOfDay(), true);
        });
    }
    void refresh() {
        presentFirstCharge("layout/gift/first_gift2", claimFirstRecharge, bindClaims);
        // Must follow presentFirstCharge, which makes the poster and starts "enter" with the plain
        // "loop" after it. This call names the day's own loop instead.
        scene().playAnimationOnce("enter", stageOfDay());
    }
    void onClose() override {
        leave(kFirstChargeExitSeconds, [this] { hide(); });
    }

private:
    // Dereferences the poster, so callers must make sure that there is one.
    kxUIAnimation& scene() { return poster()->get<kxUIAnimation>("poster"); }
    // One more light shines for each award that has been claimed.
    static std::string stageOfDay() {
        // A Count of 0 gives "loop1" and 2 gives "loop3". The clamp holds any larger Count at
        // "loop4" and a negative one at "loop1".
        return str("loop", std::clamp(kGiftHandler.getFirstRechargeData().Count, 0, 3) + 1);
    }
};

// Sells the hero pack.
class kxGiftGuanYuWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndGiftGuanYu"};
    void refresh() {
        presentHeroPack();
        // The gift window's tab reads the same flag, so its "new" mark goes out once this pop-up
        // has been shown.
        kGiftHandler.firstNewGuanYu = false;
    }
    void onClose() override {
        leave(kHeroPackExitSeconds, [this] { hide(); });
    }
};

}  // namespace

void showFirstChargeWnd() { open<kxFirstChargeWnd>(); }
void showFirstCharge2Wnd() { open<kxFirstCharge2Wnd>(); }
void showGiftGuanYuWnd() { open<kxGiftGuanYuWnd>(); }

void offerFirstCharge() {
    // A player who has already recharged is not shown the offer, even if the pop-up is still due.
    if (kSetHandler.firstChargeWnd().due() && !kGiftHandler.isFirstRecharge()) showFirstChargeWnd();
}

}  // namespace kx
