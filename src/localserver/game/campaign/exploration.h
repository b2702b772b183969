#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/player/campaign.h"
#include "localserver/serve.h"

namespace kx {

// All that is lost when the player closes his campaign.
struct CampaignRun {
    static constexpr bool kServerOnly = true;
    CampaignMap Map;
    CampaignState State;
    CampaignBag Bag;
    HeroState Wounds;
    std::vector<BattleHero> Helpers;  // those of the bag, as they fight
    CampaignSlots Layout{};
    int ZhanweiId = 0, FormationId = 0;
    std::vector<CampaignLogEntry> Log;
};
RECORD(CampaignRun, Map, State, Bag, Wounds, Helpers, Layout, ZhanweiId, FormationId, Log)

// One request's work on the player's open campaign: where he walks, what he sees, and how events change.
class Exploration {
public:
    explicit Exploration(Role&);  // refuses while no campaign is open
    static Exploration begin(Role&, int campaignId);

    Role& role;
    CampaignEntry& entry;
    const CampaignMapSet& set;
    CampaignRun& run;

    CampaignEventDetail& detail(std::string_view name);
    // An event of this type that the player can see and that still waits; any other is refused.
    const CampaignEventRow& waiting(std::string_view name, ECampaignEventType);
    bool isFinished(std::string_view name) { return detail(name).State != ECampaignEventState::Waiting; }
    bool isBeside(const CampaignEventRow&) const;

    void walkTo(int cell);  // over explored ground and around waiting events; refuses where there is no way
    // Walks to a waiting event: the player stops before it, or steps on a trap or a portal.
    const CampaignEventRow& approach(std::string_view name, ECampaignEventType);
    void stepOn(int cell);

    enum class Remains { Gone, Visible };
    void finish(const CampaignEventRow&, Remains);  // logs it and runs its triggers
    bool raiseProgress();                           // returns whether the progress is a new best

    Reply mapReply() const;  // the map, the player's state and the path walked

private:
    std::vector<int> wayTo(int goal) const;
    std::vector<int> reveal(int centre, int radius);
    void runTriggers(int group);

    std::vector<CampaignStep> m_path;
};

// What the events with a choice offer, drawn anew, as the `Extra` of their records.
JsonDoc drawCards(int pool, bool rerolled);
JsonDoc drawHelpers(int tier);

}  // namespace kx
