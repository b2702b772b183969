// What the events of a campaign's map do, except those that concern the team.
#include "localserver/game/campaign/exploration.h"
#include "localserver/game/story.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

using enum ECampaignEventType;
using Remains = Exploration::Remains;

// An event is a barrier if its ground cannot be passed on foot. Without a row for the ground it is
// none.
bool isBarrier(const CampaignEventRow& row) {
    const Earth* earth = kxEarthTable.getRecord(row.earthType);
    return earth && !earth->passFoot;
}

}  // namespace

// Three different cards of the pool.
JsonDoc drawCards(int pool, bool rerolled) {
    std::vector<EventBuffCard> left;
    std::ranges::copy_if(kxEventBuffCardTable, std::back_inserter(left), [pool](auto& row) { return row.id == pool; });
    CampaignCardOffer offer;
    for (int& card : offer.Cards) {
        card = world().pick(left, &EventBuffCard::weight).cid;
        // Removes every row with the drawn card, not just the row that was picked, so a card
        // listed twice cannot appear twice in the offer.
        std::erase_if(left, [card](const EventBuffCard& row) { return row.cid == card; });
    }
    // The offer is an array of the cards and the reroll mark, such as [[11,12,15],0].
    return *JsonDoc::parse(str('[', toJson(offer.Cards), ',', static_cast<int>(rerolled), ']'));
}

// The client has begun to play the birth by itself, so the answer names no event and no trigger.
SERVE(GS_CampaignEvent_Born_Req) {
    Exploration here(caller.player());
    require(request.EventName == kCampaignBirth, EErrorCode::CampaignEventTypeError);
    require(!here.isFinished(kCampaignBirth), EErrorCode::CampaignEventTriggerError);
    // Finishing writes the event and its triggers into the run's state. The second Exploration
    // clears both before the answer is built, while the changes to the map remain.
    here.finish(*here.set.getEventRecord(kCampaignBirth), Remains::Gone);
    return Exploration(here.role).mapReply();
}

SERVE(GS_CampaignEvent_Box_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& row = here.approach(request.EventName, Box);
    const EventBox& box = existing(kxEventBoxTable.getRecord(row.eventTid), EErrorCode::ConfigAbnormal);
    // The box must be finished before raiseProgress, which counts finished events. BoxList
    // outlasts the run, and a later exploration starts with the boxes named there finished, so the
    // first award is not given again.
    here.finish(row, Remains::Visible);
    here.entry.BoxList.push_back(row.eventName);
    ++entry(here.entry.BoxCount, &CampaignBoxCount::BoxType, box.type).Count;
    here.raiseProgress();

    Holdings holdings(here.role);
    auto [type, id, count] = box.firstAward;
    holdings.give(Award{static_cast<EResourceType>(type), id, count});
    return holdings.addTo(here.mapReply().add(here.role.read<CampaignInfo>()));
}

SERVE(GS_CampaignEvent_Switch_Req) {
    Exploration here(caller.player());
    // Finishing the switch runs its trigger groups, which is how it changes other events on the
    // map.
    here.finish(here.approach(request.EventName, Switch), Remains::Visible);
    return here.mapReply();
}

// Portals work both ways and any number of times. One that ends on water puts the player in a boat.
SERVE(GS_CampaignEvent_Portal_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& entrance = here.approach(request.EventName, Portal);
    // The exit is the first other portal with the same eventTid. The player is put there directly,
    // so no walkable way between the two is needed.
    auto exit = std::ranges::find_if(here.set.events(), [&](const CampaignEventRow& row) {
        return &row != &entrance && row.eventType == Portal && row.eventTid == entrance.eventTid;
    });
    require(exit != here.set.events().end(), EErrorCode::CampaignMapException);
    here.stepOn(here.set.getObjectMindex(exit->eventName));
    return here.mapReply();
}

// A barrier can be looked at, but only a trigger removes it.
SERVE(GS_CampaignEvent_Npc_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& row = here.approach(request.EventName, Npc);
    // An unfinished barrier runs no triggers and goes on blocking the way.
    if (!isBarrier(row)) here.finish(row, Remains::Visible);
    return here.mapReply();
}

SERVE(GS_CampaignEvent_Rescue_Req) {
    Exploration here(caller.player());
    // The event becomes invisible, unlike a box or a switch, which stays on the map.
    here.finish(here.approach(request.EventName, Rescue), Remains::Gone);
    return here.mapReply();
}

SERVE(GS_CampaignEvent_BuffCard_Req) {
    Exploration here(caller.player());
    const CampaignEventRow& row = here.approach(request.EventName, BuffCard);
    // The cards are copied out first because finish discards the event's extra data. Index 2 takes
    // the second card, cards[1].
    auto cards = here.detail(row.eventName).extra<CampaignCardOffer>().Cards;
    require(request.Index >= 1 && request.Index <= std::ssize(cards));
    int card = cards[static_cast<std::size_t>(request.Index) - 1];
    here.run.Bag.CardList.push_back(card);
    here.finish(row, Remains::Gone);
    return here.mapReply().add(here.run.Bag).add("CardId", card);
}

SERVE(GS_CampaignEvent_BuffCardReflush_Req) {
    Exploration here(caller.player());
    // The player need not walk to the event for a reroll, so it is only checked, not approached.
    // The new offer carries the mark that refuses another reroll.
    const CampaignEventRow& row = here.waiting(request.EventName, BuffCard);
    CampaignEventDetail& event = here.detail(row.eventName);
    require(!event.extra<CampaignCardOffer>().Rerolled);
    event.Extra = drawCards(row.eventTid, true);
    return here.mapReply();
}

}  // namespace kx
