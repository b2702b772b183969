#include "offers.h"

#include "gamecore/player/local_settings.h"
#include "gamecore/player/vip.h"
#include "gamelogic/city/main_scene.h"

namespace kx {
namespace {

bool g_wanted = false;

void declineOffers(double) {
    if (g_wanted) return;
    kVipHandler.bnewGrowGift = false;
    if (SeenMark offer = kSetHandler.firstChargeWnd(); offer.due()) offer.see();
    if (kxBaseWnd* promotion = g_MainScene->found("wndSubject"); promotion && promotion->isShow()) promotion->hide();
}

// With the player's model, whose turn in a frame comes before the city's.
const GamePart kDecline({.name = "g_Self", .during = GameState_Main, .update = declineOffers});

}  // namespace

WantsOffers::WantsOffers() { g_wanted = true; }
WantsOffers::~WantsOffers() { g_wanted = false; }

}  // namespace kx
