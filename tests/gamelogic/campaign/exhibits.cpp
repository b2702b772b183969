/*
 * Poses the campaign's list, maps, event windows and editor for the gallery. Exhibits are
 * functions that run later, so each builds its whole state itself and relies on no other. Those on
 * the map go through onMap, which lays down campaign, team and map before it opens the window in
 * question; the landscapes need no team and call setState themselves.
 */
#include "../gallery.h"
#include "campaign_state.h"
#include "gamecore/tables/buffs.h"
#include "localserver/game/making.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

using namespace campaign;

// Ages are halved before use, so the entries lie 100000, 50000, 25000 and so on in the past: the
// oldest comes first and the times shown range widely.
void setSampleLog() {
    CampaignLog log;
    double age = 200000;
    for (const CampaignEventRow& row : set().events())
        if (row.logType) log.push_back({row.eventName, kTimeHandler.getServerTime() - (age /= 2)});
    have(log);
}

// A sight of 900 in place of the usual 430 uncovers more of the land. The lambda copies its
// arguments because it runs long after this call has returned.
Exhibit landscape(int id, std::string_view at) {
    return {str("campaign_map_", id), [=] {
                setState(id, 60, at, 900);
                setSampleLog();
                showMap();
            }};
}

// The third box count is index % 2, so finished campaigns alternate between one and none. With
// `open` at 0 there is no campaign in progress, and none is added to the list.
void list(int finished, int open) {
    CampaignInfo info{{open}};
    for (int index = 1; index <= finished; ++index)
        info.CampaignList.push_back({kxCampaignTable.getRecordIndex(index)->id, 100, {{1, 9}, {2, 3}, {3, index % 2}}});
    if (open) info.CampaignList.push_back({open, 35, {{2, 1}}});
    have(info);
    showCampaignWnd();
}

// Takes a plain function pointer, so a lambda passed here cannot capture anything.
void onMap(void (*show)()) {
    setState(100);
    setTeamState();
    showMap();
    show();
    g_WsMsgHandler.start();
}

void lineUp() {
    // The window is given only the event, so the enemy's team has to be stored beforehand.
    have(EnemyTeam{team(*kxEventEnemyTable.getRecord(event("diren9").eventTid))});
    showCampaignEmbattleWnd(event("diren9"));
}

void offerHelpers() {
    showCampaignHelpWnd(event("yuanjun1"),
                        offering("yuanjun1", "[[1,1,1001,1001,10,3,3,0,2400],[1,2,2002,2002,10,3,3,0,2510],"
                                             "[1,3,3014,3014,10,4,4,0,2380],[1,4,4009,4009,10,5,5,0,12200],"
                                             "[1,5,2009,2009,10,3,3,1,2600]]"));
}

void allCards() {
    // Replaces the four default cards that onMap has stored with one of every kind in the table.
    std::vector<int> cards;
    for (const HeroBuffCard& card : kxHeroBuffCardTable) cards.push_back(card.id);
    setTeamState(cards);
    showCampaignBuffWnd();
}

const Exhibit kExhibits[] = {
    {"campaign_list_first", [] { list(0, 0); }},
    {"campaign_list_full", [] { list(8, 110); }},
    {"campaign_map_fresh", [] { onMap([] {}); }},
    landscape(100, "diren2"),
    landscape(101, "dukou1"),
    landscape(104, "diren3"),
    landscape(105, "diren4"),
    landscape(106, "diren4"),
    landscape(107, "diren3"),
    landscape(108, "diren4"),
    landscape(109, "jiuyuan1"),
    landscape(110, "diren3"),
    {"campaign_event_normal", [] { onMap([] { showCampaignNormalWnd(event("quanshui1")); }); }},
    {"campaign_event_enemy", [] { onMap([] { showCampaignLevelWnd(event("diren9")); }); }},
    {"campaign_event_helpers", [] { onMap(offerHelpers); }},
    {"campaign_event_cards",
     [] { onMap([] { showCampaignBuffCardWnd(offering("jinnang1", "[[1011,2072,4033],0]")); }); }},
    {"campaign_heroes", [] { onMap(showCampaignHeroWnd); }},
    {"campaign_cards", [] { onMap(allCards); }},
    {"campaign_cards_empty", [] { onMap([] { setTeamState({}), showCampaignBuffWnd(); }); }},
    {"campaign_log", [] { onMap([] { setSampleLog(), showCampaignLogWnd(); }); }},
    {"campaign_log_empty", [] { onMap([] { have(CampaignLog()), showCampaignLogWnd(); }); }},
    {"campaign_embattle", [] { onMap(lineUp); }},
    {"campaign_formations", [] { onMap([] { lineUp(), showCampaignTechChangeWnd(); }); }},
    {"campaign_editor", showMapDesignWnd},
    {"campaign_editor_tiles",
     [] {
         showMapDesignWnd();
         // The view has no name to find it by, so it is taken as the first child of nodeForce. The
         // cast is unchecked: another first child would break it. Its tap handler is called
         // directly, at the centre, to bring up the tiles.
         auto* view = static_cast<ZoomView*>(
             kxWndScene::current().found("wndMapDesign")->control("nodeForce")->children()[0].get());
         view->onTap({view->contentSize().width / 2, view->contentSize().height / 2});
     }},
};

}  // namespace
}  // namespace kx
