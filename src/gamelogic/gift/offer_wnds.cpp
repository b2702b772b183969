// The city's pop-ups for the first recharge and the hero pack.
#include "gamecore/player/gift.h"
#include "gamecore/player/local_settings.h"
#include "gamelogic/gift/offers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/gift/poster_wnd.h"
#include "gamelogic/vip/openers.h"

namespace kx {
namespace {

// What a first recharge would bring.
class kxFirstChargeWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndFirstCharge"};
    void refresh() {
        presentFirstCharge("layout/gift/first_gift", [this] {
            showVipWnd();
            onClose();
        });
        kSetHandler.firstChargeWnd().see();
    }
    void onClose() override {
        leave(1 / 3., [this] { hide(); });
    }
};

// Hands out one of its three awards a day.
class kxFirstCharge2Wnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndFirstCharge2"};
    void refresh() { presentFirstCharge("layout/gift/first_gift2", claimFirstRecharge); }
    void onClose() override {
        leave(1 / 3., [this] { hide(); });
    }
};

// Sells the hero pack.
class kxGiftGuanYuWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndGiftGuanYu"};
    void refresh() { presentHeroPack(); }
    void onClose() override {
        leave(11 / 30., [this] { hide(); });
    }
};

}  // namespace

void showFirstChargeWnd() { open<kxFirstChargeWnd>(); }
void showFirstCharge2Wnd() { open<kxFirstCharge2Wnd>(); }
void showGiftGuanYuWnd() { open<kxGiftGuanYuWnd>(); }

void offerFirstCharge() {
    if (kSetHandler.firstChargeWnd().due() && !kGiftHandler.isFirstRecharge()) showFirstChargeWnd();
}

}  // namespace kx
