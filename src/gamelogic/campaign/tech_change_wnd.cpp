#include "gamelogic/formation/tech_change_wnd.h"

#include "gamecore/event.h"
#include "gamecore/player/campaign.h"
#include "gamelogic/campaign/openers.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

// The carousel of formations for the campaign's team, whose formation is chosen apart from the usual one.
class kxCampaignTechChangeWnd : public kxTechChangeWnd {
public:
    static constexpr WndDesc desc{
        .layout = kxTechChangeWnd::desc.layout, .kind = EWinType::Pop_OnlyDark, .name = "wndCampaignTechChange"};
    kxCampaignTechChangeWnd() {
        registerEvent(*this, Event_GS_Campaign_FightLayout_Ack, [this] { refreCurItem(); });
    }

private:
    int formationInUse() const override { return kCampaignHandler.getFormationId(); }
    void use(int formationId) override { send(GS_Campaign_SetFormation_Req{formationId}); }
};

}  // namespace

void showCampaignTechChangeWnd() { open<kxCampaignTechChangeWnd>().refreCurItem(); }

}  // namespace kx
