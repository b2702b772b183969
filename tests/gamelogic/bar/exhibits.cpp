/*
 * Lists the recruitment windows as named exhibits: an entry prepares the player's data, opens a
 * window on it, and may give a time as its third field. openBar stores pools and plans, shows the
 * main window on one tab and then answers with the stored plans. The card windows appear both
 * closed and turned; showTurned opens such a window and touches its cards in code. Data has to be
 * in place before a window opens, because nothing here waits for a server.
 */
#include "../gallery.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/bar/result_wnd.h"
#include "gamelogic/shared/wnd_scene.h"
#include "samples.h"

namespace kx {
namespace {
using namespace bar;

void openBar(EBarTab tab, std::initializer_list<int> featured = {kZhaoyun}) {
    havePools();
    havePlans(featured);
    showBarWnd(tab);
    // The answer is built from the OperateInfo that havePlans has just stored, so havePlans must
    // run first: the record is dereferenced here.
    story::answer(MSG_ID::GS_Operate_Data_Ack, str(R"({"OperateInfo":)", toJson(*gameData<OperateInfo>()), '}'));
}

// Mixes heroes, items, hero fragments and money so that one picture covers these kinds of award.
// The four heroes carry the flag; the other six leave it at its default.
std::vector<DrawnAward> tenCards() {
    return {{hero(kGuanping), true},
            {hero(1005), true},
            {{EResourceType::Item, 4010401, 5}},
            {hero(kZhaoyun), true},
            {tokens(EMoneyType::Gold, 10000)},
            {{EResourceType::HeroFrag, 1011, 2}},
            {hero(kDiaochan), true},
            {tokens(EMoneyType::HeroExp, 2000)},
            {{EResourceType::Item, 4030201, 1}},
            {{EResourceType::HeroFrag, 3014, 2}}};
}

// Turns every card, and puts away the list of duplicates that follows.
template<class Wnd> void showTurned(const std::vector<DrawnAward>& cards) {
    auto& wnd = open<Wnd>(cards);
    // The cast is unchecked: each "place" must hold a kxBarItem as its first child.
    for (Node* place : wnd.getAll("place")) wnd.onTouch(static_cast<kxBarItem&>(*place->children()[0]));
    // The list of duplicates comes a little after the touches, hence the wait. It may not come at
    // all, so the pointer is tested before hiding it.
    alongside(wnd, steps().wait(0.6).call([] {
        if (kxBaseWnd* duplicates = kxWndScene::current().found("wndBarGetNewHero")) duplicates->hide();
    }));
}

const Exhibit kExhibits[] = {
    {"bar_normal", [] { openBar(EBarTab::Normal); }},
    {"bar_normal_newcomer",
     [] {
         // Fills just the normal pool, unlike havePools, and the empty list below stores a record
         // without running plans.
         story::have(BarInfo{.Normal = BarPool{BarTarget{1, 100, {tokens(EMoneyType::BarGeneral, 10)}}}});
         havePlans({});
         showBarWnd();
     }},
    {"bar_friend", [] { openBar(EBarTab::Friend); }},
    {"bar_country", [] { openBar(EBarTab::Country); }},
    {"bar_time", [] { openBar(EBarTab::Time); }},
    {"bar_time_several", [] { openBar(EBarTab::Time, {4001, kZhaoyun, 1001, 3008, kDiaochan, 2009}); }},
    {"bar_drawing",
     [] {
         openBar(EBarTab::Normal);
         // The handler takes the award before the event goes out, so whoever hears the event finds
         // the draw in place.
         kBarHandler.takeDraw({hero(kZhaoyun)});
         sendEvent(Event_BarDraw_Ack);
     },
     2.5},
    {"bar_one_closed", [] { showBarResultWnd({{hero(kZhaoyun), true}}); }},
    {"bar_one", [] { showTurned<kxBarGetItemWnd>({{hero(kZhaoyun), true}}); }},
    {"bar_ten_closed", [] { showBarResultWnd(tenCards()); }},
    {"bar_ten", [] { showTurned<kxBarGetTenWnd>(tenCards()); }},
    {"bar_reveal_shadow", [] { showBarGetHeroCardWnd({hero(kZhaoyun)}); }, 0.85},
    {"bar_reveal_gold", [] { showBarGetHeroCardWnd({hero(kZhaoyun)}); }, 3},
    {"bar_reveal_purple", [] { showBarGetHeroCardWnd({hero(kDiaochan)}); }, 3},
    {"bar_reveal_blue", [] { showBarGetHeroCardWnd({hero(kGuanping)}); }, 3},
    {"bar_duplicates", [] { showBarGetNewHeroWnd({hero(kZhaoyun), hero(kGuanping)}); }},
    {"bar_duplicates_many", [] { showBarGetNewHeroWnd(std::vector(10, hero(kDiaochan))); }},
    {"bar_pool", [] { showBarPoolWnd(EBarType::Normal); }},
    {"bar_odds", [] { showBarRuleWnd(EBarTab::Country); }},
    {"bar_ask_ten", [] { showBarTenNotifyWnd(EBarType::Normal); }},
    {"bar_switch",
     [] {
         havePools();
         showBarCountryWnd();
     }},
    {"bar_score",
     [] {
         havePlans({kZhaoyun});
         // The window is opened by a plan's UUID. havePlans uses the hero's id as that text, so
         // both lines must name the same hero.
         showBarScoreWnd(str(kZhaoyun));
     }},
};

}  // namespace
}  // namespace kx
