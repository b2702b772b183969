// The answers of recruitment, and its entries and tips in the city.
#include "gamecore/player/bar.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/city/building.h"
#include "gamelogic/city/entries.h"
#include "network/answer.h"
#include "network/msg_bar.h"

namespace kx {
namespace {

const Destination kBar({"bar"}, [] { showBarWnd(); });

const CityEntry kTimeHero("timeHero", {.shown = [] { return kOperateHandler.getTimeHeroCount() > 0; },
                                       .due = [] { return hasAnyTimeHeroGift(); },
                                       .go = [] { showBarWnd(EBarTab::Time); }});

// A free draw takes precedence over ten draws that the player can pay for. An empty text means no
// tip.
const BuildingTip kTavern(EBuildingType::Bar, []() -> std::string_view {
    using enum EBarType;
    if (kBarHandler.hasFreeDraw(Normal)) return "免费";
    for (EBarType type : {Normal, Friend})
        if (kBarHandler.paysForTen(type)) return "十连";
    // The country pool may be absent, so it is tested before its price is.
    return kBarHandler.pool(Country) && kBarHandler.paysForTen(Country) ? "十连" : "";
});

// The windows are handed over as functions, so code in the player layer can open them without
// including this one.
const GamePart kHeroCards({.name = "hero cards", .during = GameState_Main, .start = [] {
                               g_PlayerWindows.showBarGetHeroCardWnd = showBarGetHeroCardWnd;
                               g_PlayerWindows.showBarGetNewHeroWnd = showBarGetNewHeroWnd;
                           }});

void takeDraw(const Answer& answer) { kBarHandler.takeDraw(answer.get<std::vector<Award>>("AwardList")); }

}  // namespace

void drawFromBar(EBarType type, int count) {
    // The tab is remembered when the request goes out, whatever the answer will be.
    kBarHandler.lastbarTab = type;
    send(GS_Bar_Draw_Req{.BarType = type, .Count = count});
}

// The event comes last, so that its listeners find the drawn awards and the new BarInfo already
// stored.
ANSWER(GS_Bar_Draw_Ack, takeDraw, applyDelta(quiet), store<BarInfo>, post(Event_BarDraw_Ack))
ANSWER(GS_Bar_TargetAward_Ack, applyDelta, store<BarInfo>)
ANSWER(GS_Bar_SetCountry_Ack, applyDelta, store<BarInfo>)

}  // namespace kx
