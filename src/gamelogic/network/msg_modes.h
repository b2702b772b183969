/*
 * Declares plain structs, each followed by REQUEST, which makes the named fields a record and ties
 * the type to the MSG_ID of the same name; a struct whose name has no such id does not compile. A
 * caller fills the struct and hands it to send. Numbers start at 0 and texts empty, so a key that
 * is forgotten still goes out, as 0 or "".
 */
#pragma once
#include "network/request.h"

// What the windows around a fight ask of the modes beside the story.
namespace kx {

// ---- To begin a fight ----

struct GS_Idle_FightStart_Req {};
REQUEST(GS_Idle_FightStart_Req)
struct GS_Arena_FightStart_Req { std::int64_t PlayerId = 0; int Rank = 0; };
REQUEST(GS_Arena_FightStart_Req, PlayerId, Rank)
struct GS_Friends_FightStart_Req { std::int64_t PlayerId = 0; };
REQUEST(GS_Friends_FightStart_Req, PlayerId)
struct GS_Trial_FightStart_Req { int TrialType = 0; };
REQUEST(GS_Trial_FightStart_Req, TrialType)
struct GS_Pata_FightStart_Req {};
REQUEST(GS_Pata_FightStart_Req)
struct GS_Bgz_FightStart_Req { int Road = 0; };
REQUEST(GS_Bgz_FightStart_Req, Road)
struct GS_FriendsBoss_FightStart_Req { std::int64_t Bid = 0; };
REQUEST(GS_FriendsBoss_FightStart_Req, Bid)
struct GS_WorldBoss_FightStart_Req { std::int64_t Bid = 0; };
REQUEST(GS_WorldBoss_FightStart_Req, Bid)
struct GS_Visit_FightStart_Req { int VisitId = 0, NpcId = 0; };
REQUEST(GS_Visit_FightStart_Req, VisitId, NpcId)

// ---- More attempts ----

struct GS_Pata_BuyCombat_Req { int Count = 0; };
REQUEST(GS_Pata_BuyCombat_Req, Count)
struct GS_Trial_BuyCombat_Req { int TrialType = 0, Count = 0; };
// This purchase must name the TrialType as well, since the count alone would not say which trial
// it is for.
REQUEST(GS_Trial_BuyCombat_Req, TrialType, Count)
struct GS_Bgz_BuyCombat_Req { int Count = 0; };
REQUEST(GS_Bgz_BuyCombat_Req, Count)
struct GS_LegionBoss_BuyCombat_Req { int Count = 0; };
REQUEST(GS_LegionBoss_BuyCombat_Req, Count)
struct GS_FriendsBoss_BuyCombat_Req { std::int64_t Bid = 0; int Count = 0; };
REQUEST(GS_FriendsBoss_BuyCombat_Req, Bid, Count)
struct GS_WorldBoss_BuyCombat_Req { int Count = 0; };
// Carries no Bid, unlike the purchase for a friends' boss above.
REQUEST(GS_WorldBoss_BuyCombat_Req, Count)

// ---- The tower ----

struct GS_Pata_Forward_Req {};
REQUEST(GS_Pata_Forward_Req)

// ---- The campaign ----

struct GS_CampaignEvent_Enemy_Req { std::string EventName; };
REQUEST(GS_CampaignEvent_Enemy_Req, EventName)
struct GS_Campaign_SetLayout_Req {
    int ZhanweiId = 0;
    // The array has nine entries whatever the number of heroes, because the position is the cell:
    // with heroes in cells 0 and 4 only, the other seven entries stay 0.
    std::array<std::int64_t, 9> Layout{};  // by cell, the heroes' own ids; 0: nobody
};
REQUEST(GS_Campaign_SetLayout_Req, ZhanweiId, Layout)

}  // namespace kx
