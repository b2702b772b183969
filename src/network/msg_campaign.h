/*
 * Defines the requests of a campaign: opening, keeping and closing one, moving, arranging the
 * line-up, and dealing with the events on its map. Map events are addressed by EventName, a
 * string, not by a number. Where an event needs more than its name, the extra field follows it:
 * the choice from an offer or the result of a battle.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Campaign_Data_Req {};
REQUEST(GS_Campaign_Data_Req)
struct GS_Campaign_Keep_Req {};
REQUEST(GS_Campaign_Keep_Req)
struct GS_Campaign_Close_Req {};
REQUEST(GS_Campaign_Close_Req)
struct GS_Campaign_Log_Req {};
REQUEST(GS_Campaign_Log_Req)
struct GS_Campaign_Open_Req {
    int CampaignId = 0;
};
REQUEST(GS_Campaign_Open_Req, CampaignId)
struct GS_Campaign_Move_Req {
    int From = 0, To = 0;
};
REQUEST(GS_Campaign_Move_Req, From, To)
struct GS_Campaign_SetFormation_Req {
    int FormationId = 0;
};
REQUEST(GS_Campaign_SetFormation_Req, FormationId)
struct GS_Campaign_SetLayout_Req {
    int ZhanweiId = 0;
    // Nine 64-bit ids, whereas GS_Formation_SetLayout_Req in msg_fight.h holds twelve ints; the
    // two arrays cannot stand in for each other. The braces set each cell to 0, so a cell that is
    // not filled counts as empty.
    std::array<std::int64_t, 9> Layout{};  // by cell, the heroes' own ids; 0: nobody
};
REQUEST(GS_Campaign_SetLayout_Req, ZhanweiId, Layout)

// ---- The events of the map ----

struct GS_CampaignEvent_Born_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Born_Req, EventName)
struct GS_CampaignEvent_Box_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Box_Req, EventName)
struct GS_CampaignEvent_Trap_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Trap_Req, EventName)
struct GS_CampaignEvent_Switch_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Switch_Req, EventName)
struct GS_CampaignEvent_Portal_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Portal_Req, EventName)
struct GS_CampaignEvent_Npc_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Npc_Req, EventName)
struct GS_CampaignEvent_Enemy_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Enemy_Req, EventName)
struct GS_CampaignEvent_Recover_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Recover_Req, EventName)
struct GS_CampaignEvent_Rescue_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Rescue_Req, EventName)
struct GS_CampaignEvent_BuffCardReflush_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_BuffCardReflush_Req, EventName)
struct GS_CampaignEvent_FightStart_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_FightStart_Req, EventName)
struct GS_CampaignEvent_Helper_Req {
    std::string EventName;
    // Counting from 1 means that a zero-based list position i is sent as i + 1: the first helper
    // is 1, the third is 3. The default 0 is therefore no entry of the offer.
    int Index = 0;  // in the offer, from 1
};
REQUEST(GS_CampaignEvent_Helper_Req, EventName, Index)
struct GS_CampaignEvent_BuffCard_Req {
    std::string EventName;
    int Index = 0;  // in the offer, from 1
};
REQUEST(GS_CampaignEvent_BuffCard_Req, EventName, Index)
struct GS_CampaignEvent_FightResult_Req {
    // The same kind of key as in GS_CampaignEvent_FightStart_Req, so the result can be matched to
    // the event whose fight was started.
    std::string EventName;
    kx::BattleResult BattleResult;
};
REQUEST(GS_CampaignEvent_FightResult_Req, EventName, BattleResult)

}  // namespace kx
