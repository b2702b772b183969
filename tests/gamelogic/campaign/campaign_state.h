/*
 * Builds campaign states directly in the game data, so that windows can be shown and tested
 * without a server. setState comes first, since it chooses the campaign whose map set and events
 * the other helpers look up. setTeamState then adds a team to it, and showMap opens the window on
 * what was stored.
 */
#pragma once
#include "../story/story_state.h"
#include "gamecore/player/campaign.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/formation/placing.h"

// States of the campaign for tests without a server.
namespace kx::campaign {
using story::answer;
using story::have;

inline const CampaignMapSet& set() { return kCampaignHandler.mapSet(); }
inline const CampaignEventRow& event(std::string_view name) { return *set().getEventRecord(name); }

// Opens a campaign with the player standing at the event `at`, and the cells within `sight` of it explored.
inline void setState(int id, int progress = 40, std::string_view at = kCampaignBirth, double sight = 430) {
    have(CampaignInfo{{id}, {{id, progress, {{1, 1}}, {"xiaobao1"}}}});
    // set() takes no id, so the CampaignInfo above must be stored before the map is asked for a
    // cell.
    int site = set().getObjectMindex(at);
    // One bit per cell; the extra word holds the remainder when the cells do not fill whole words.
    CampaignMap map{.VisibleMap = std::vector<std::uint32_t>(static_cast<std::size_t>(set().cells()) / 32 + 1)};
    // Cells count from 1 and bits from 0, so cell 33 is bit 0 of word 1.
    for (int bit = 0; bit < set().cells(); ++bit)
        if (distSq(set().calX_Y(bit + 1).point(), set().calX_Y(site).point()) < sight * sight)
            map.VisibleMap[static_cast<std::size_t>(bit) / 32] |= 1u << bit % 32;
    for (const CampaignEventRow& row : set().events())
        map.EventList.push_back({row.eventName, {}, ECampaignEventVisible(!row.hidden && row.eventName != at)});
    have(map);
    have(CampaignState{site});
}

inline kxCampaignMapWnd& showMap() {
    showCampaignMapWnd(false);
    g_WsMsgHandler.start();
    return *found<kxCampaignMapWnd>();
}

// A team of the five strongest heroes, wounded; the sixth has fallen.
inline void setTeamState(std::vector<int> cards = {1011, 2052, 1012, 4033}) {
    have(CampaignBag{{{.HeroId = 77001, .TemplateId = 3008, .Level = 30, .Quality = 5, .Star = 5, .FV = 9}},
                     std::move(cards)});
    std::vector<HeroBaseInfo> heroes = kCampaignHandler.getHeroList();
    HeroState wounds;
    // Health runs 100, 80, 60, 40, 20, 0. The list is indexed unchecked and must hold at least six
    // heroes.
    for (std::size_t i = 0; i < 6; ++i) wounds.HeroList.push_back({heroes[i].HeroId, 100. - 20. * i, 15. * i});
    have(wounds);
    SelfTeam team{{1}, {2}, {48200}};
    // The wounds are stored before the heroes are placed. Cells of the team count from 1.
    for (int cell = 0; std::int64_t hero : placedForCampaign(*kxZhanweiCsvTable.getRecord(1)))
        team.HeroList.push_back({++cell, hero});
    have(team);
    kCampaignHandler.switchSlots();
}

inline CampaignEventDetail offering(std::string name, std::string_view extra) {
    return {std::move(name), {}, ECampaignEventVisible::True, JsonDoc::parse(extra)};
}

}  // namespace kx::campaign
