/*
 * Puts together the season's main window from the hero, four tabs and the events that keep them
 * current. Each tab comes with a function that builds its page, and all but the ranking with one
 * that decides its reminder dot. The task page receives the window itself so that it can close it,
 * and the score page a callback that runs onData after a reminder is switched. Season and ranking
 * data lead to onData as well.
 */
#include "gamecore/event.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {
namespace {

// The season's window: the season hero beside four pages.
class kxOverlordWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/overlord/overlord",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndOverlord"};

    kxOverlordWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        initTab({{.key = "tabLevel",
                  .page = [](Node& layer, Button&) { return createOverlordLevel(layer); },
                  .dot = [] { return kOverlordHandler.hasOverlordLevelGift(); }},
                 {.key = "tabTask",
                  .page = [this](Node& layer, Button&) { return createOverlordTask(layer, *this); },
                  .dot = [] { return kOverlordHandler.hasOverlordTaskGift(); }},
                 {.key = "tabScore",
                  .page = [this](Node& layer, Button&) { return createOverlordScore(layer, [this] { onData(); }); },
                  .dot = [] { return kOverlordHandler.hasOverlordExchangeGift(); }},
                 {.key = "tabRank", .page = [](Node& layer, Button&) { return createOverlordRank(layer); }}});
        for (GameEvent event : {Event_Update_Overlord, Event_Update_Overlord_RankList})
            registerEvent(*this, event, [this] { onData(); });
        // Updates just the count, so the figure is not loaded again whenever fragments change.
        registerEvent(*this, Event_Update_FragHero, [this] { m_hero.refreshAvatarCount(); });
    }

    void refresh() {
        kOverlordHandler.firstOverlord = true;
        m_hero.refreshAvatar();
        m_hero.showOff();
    }

private:
    // Initialised before the constructor's body, so the event handlers registered there can rely
    // on it.
    SeasonHero m_hero{get("seasonHero")};
};

}  // namespace

void showOverlordWnd() { open<kxOverlordWnd>(); }

}  // namespace kx
