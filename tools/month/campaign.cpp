/*
 * Sends a player through the first campaign that he has not finished. An Expedition opens the map,
 * does what it can on foot, and then takes one portal after another, exploring after each, until
 * the map is finished, a fight is not won or no portal accepts him. Moves and events are requests
 * to the server, and what they change is read back from the player's role through state(), so
 * decisions rest on the current map.
 */
#include "habits.h"
#include "localserver/game/campaign/exploration.h"
#include "network/msg_campaign.h"

namespace kx::month {

namespace {

// One attempt at a campaign's map. It ends with the first lost fight.
class Expedition {
public:
    Expedition(Player& player, int id) : m_player(player), m_id(id), m_map(kxCampaignTable.getMapSet(id)) {}

    void run() {
        constexpr int kMostPortalTrips = 60;
        if (!m_player.ask(GS_Campaign_Open_Req{m_id})) return;
        m_player.ask(GS_CampaignEvent_Born_Req{std::string(kCampaignBirth)});
        exploreAround();
        // takePortal() stands last because it acts: the trip is made only if the other conditions
        // still hold. The limit ends a journey in circles between portals that open up nothing
        // new.
        for (int trip = 0; trip < kMostPortalTrips && !m_beaten && !isFinished(m_player, m_id) && takePortal(); ++trip)
            exploreAround();
        m_player.ask(GS_Campaign_Close_Req{});
    }

    // A campaign without an entry has not been started and counts as unfinished.
    static bool isFinished(const Player& player, int id) {
        const CampaignEntry* entry = player.role().read<CampaignInfo>().find(id);
        return entry && entry->Progress == kCampaignFinished;
    }

private:
    const CampaignRun& state() const { return m_player.role().read<CampaignRun>(); }

    void fight(const std::string& name) {
        // A refused enemy leaves m_beaten alone, so the expedition goes on elsewhere.
        if (!m_player.ask(GS_CampaignEvent_Enemy_Req{name})) return;
        BattleSetup setup;
        // Wounds last from fight to fight, so each recorded hero starts with the health and energy
        // he has left.
        for (auto [hero, health, energy] : state().Wounds.HeroList) setup.campaign[hero] = {health, energy};
        // Any result but a win ends the expedition, a refused fight included.
        m_beaten = m_player.fight(str("campaign ", m_id), COMBAT_TYPE_CAMPAIGN, GS_CampaignEvent_FightStart_Req{name},
                                  GS_CampaignEvent_FightResult_Req{name}, setup) != Won;
    }

    void dealWith(const CampaignEventRow& event) {
        using enum ECampaignEventType;
        const std::string& name = event.eventName;
        switch (event.eventType) {
            case Box: m_player.ask(GS_CampaignEvent_Box_Req{name}); break;
            case Trap: m_player.ask(GS_CampaignEvent_Trap_Req{name}); break;
            case Switch: m_player.ask(GS_CampaignEvent_Switch_Req{name}); break;
            case Npc: m_player.ask(GS_CampaignEvent_Npc_Req{name}); break;
            case Recover: m_player.ask(GS_CampaignEvent_Recover_Req{name}); break;
            case Rescue: m_player.ask(GS_CampaignEvent_Rescue_Req{name}); break;
            case Helper: m_player.ask(GS_CampaignEvent_Helper_Req{name, 1}); break;
            case BuffCard: m_player.ask(GS_CampaignEvent_BuffCard_Req{name, 1}); break;
            case Enemy: fight(name); break;
            // Left to takePortal(), which run() calls once nothing more can be done on this side.
            case Portal: break;
        }
    }

    void walkToTheFog() {
        auto explored = [&](int cell) { return state().Map.isExplored(cell); };
        // Goes to explored cells that can be entered and have an unexplored neighbour. The state
        // is read anew for each cell, since a move can uncover others and changes where the player
        // stands. Refused moves are passed over.
        for (int cell = 1; cell <= m_map.cells(); ++cell)
            if (explored(cell) && m_map.isCanMove(cell, state().State.RoleState) &&
                !std::ranges::all_of(m_map.getAroundId(cell), explored))
                m_player.ask(GS_Campaign_Move_Req{state().State.RoleSite, cell});
    }

    // Does all that can be done without a portal.
    void exploreAround() {
        // Repeats until a whole pass leaves the map as it was, for a switch or a step may make
        // other events reachable. exchange() stores the current map and hands back the one from
        // before the last pass.
        for (std::string before; !m_beaten && std::exchange(before, toJson(state().Map)) != toJson(state().Map);) {
            // Works on a copy, because dealing with an event can change the list in the role.
            for (const CampaignEventDetail& event : std::vector(state().Map.EventList))
                if (!m_beaten && event.isWaiting() && state().Map.isExplored(m_map.getObjectMindex(event.EventName)))
                    dealWith(*m_map.getEventRecord(event.EventName));
            walkToTheFog();
        }
    }

    // Takes the least used of the reachable portals.
    bool takePortal() {
        std::vector<std::string> portals;
        for (const CampaignEventRow& event : m_map.events())
            if (event.eventType == ECampaignEventType::Portal) portals.push_back(event.eventName);
        // Portals used equally often keep the order of the map: with uses of 2, 0 and 1, the
        // second is tried first, then the third, then the first. A refused portal is not counted,
        // and the next one is tried.
        std::ranges::stable_sort(portals, {}, [&](const std::string& name) { return m_portalUses[name]; });
        return std::ranges::any_of(portals, [&](const std::string& name) {
            return m_player.ask(GS_CampaignEvent_Portal_Req{name}) && ++m_portalUses[name];
        });
    }

    Player& m_player;
    int m_id;
    const CampaignMapSet& m_map;
    std::map<std::string, int> m_portalUses;
    bool m_beaten = false;
};

}  // namespace

void playCampaign(Player& player) {
    if (!player.hasOpened(EFuncType::Campaign)) return;
    // One attempt at one campaign for each call; later campaigns wait until this one is finished.
    for (const Campaign& campaign : kxCampaignTable)
        if (!Expedition::isFinished(player, campaign.id)) return Expedition(player, campaign.id).run();
}

}  // namespace kx::month
