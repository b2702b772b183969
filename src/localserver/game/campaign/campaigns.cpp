// Opening, resuming and closing a campaign, and walking on its map.
#include "localserver/game/campaign/exploration.h"
#include "localserver/game/unlock.h"
#include "network/msg_campaign.h"

namespace kx {

static Reply fullMapReply(const Exploration& here) {
    return here.mapReply().add(here.role.read<CampaignInfo>()).add(here.run.Bag).add(here.run.Wounds);
}

ON_NEW_ROLE(campaign) { role.record<CampaignInfo>(); }

SERVE(GS_Campaign_Data_Req) { return Reply().add(caller.player().read<CampaignInfo>()); }

SERVE(GS_Campaign_Open_Req) {
    Role& role = playerOf(caller, EFuncType::Campaign);
    const Campaign& campaign = existing(kxCampaignTable.getRecord(request.CampaignId), EErrorCode::CampaignNotOpen);
    require(campaign.isOpen, EErrorCode::CampaignNotOpen);
    require(role.read<CampaignInfo>().isUnlocked(campaign, role.info().PeerageId),
            EErrorCode::CampaignPreProgressLimit);
    return fullMapReply(Exploration::begin(role, campaign.id));
}

SERVE(GS_Campaign_Keep_Req) { return fullMapReply(Exploration(caller.player())); }

SERVE(GS_Campaign_Close_Req) {
    Role& role = caller.player();
    auto& info = role.record<CampaignInfo>();
    require(info.OpenInfo.OpenId != 0, EErrorCode::CampaignNotOpen);
    info.OpenInfo.OpenId = 0;
    role.record<CampaignRun>() = {};
    return Reply().add(info);
}

// The walk starts at the server's cell, even if an answer was lost and the client names another.
SERVE(GS_Campaign_Move_Req) {
    Exploration here(caller.player());
    here.walkTo(request.To);
    return here.mapReply();
}

SERVE(GS_Campaign_Log_Req) { return Reply().add("LogList", caller.player().read<CampaignRun>().Log); }

}  // namespace kx
