/*
 * Shows the log of the open campaign as rows with a text, an age and sometimes a picture. The
 * window requests the log in fetch, and the answer's event calls refresh, which reads the stored
 * log and fills the grid. The log holds just event names and times; the texts come from the table
 * of the current map.
 */
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/campaign.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_campaign.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// A row of the log: what happened, and how long ago.
struct kxCampaignLog : Panel {
    kxCampaignLog() : Panel("layout/campaign/tb_campaignlog") {}

    void refresh(const CampaignLogEntry& entry) {
        // The name is looked up in the current map's events. An unknown one keeps its row and its
        // time, but has no text or picture.
        const CampaignEventRow* event = kCampaignHandler.mapSet().getEventRecord(entry.EventName);
        get<Label>("text").setText(event ? event->log : "");
        // An entry stamped slightly ahead of the local idea of server time would give a negative
        // age: 105 against 100 is -5, which is raised to 0.
        get<Label>("time").setText(kxUtil::getPassTime(std::max(kTimeHandler.getServerTime() - entry.LogTm, 0.)));
        // A logType of 0 means no picture; 3 would load log_3.png.
        bool hasKind = event && event->logType;
        get("kind").setVisible(hasKind);
        if (hasKind) setPicture(get<Sprite>("kind"), str("image/campaign/log_", event->logType, ".png"));
    }
};

// What has happened in the open campaign, the newest first.
class kxCampaignLogWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/campaign_log",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndCampaignLog"};
    kxCampaignLogWnd() {
        registerEvent(*this, Event_GS_Campaign_Log_Ack, [this] { refresh(); });
    }

    void refresh() {
        // This is a copy, so reversing it leaves the stored log in its own order. Reversing the
        // stored one would flip the rows at each refresh.
        std::vector<CampaignLogEntry> entries = *gameDataOrEmpty<CampaignLog>();
        std::ranges::reverse(entries);
        m_items.fill(entries, [](kxCampaignLog& row, const CampaignLogEntry& entry) { row.refresh(entry); });
    }

private:
    void fetch() override { send(GS_Campaign_Log_Req{}); }

    Grid<kxCampaignLog> m_items{get("list"), {.empty = &get("empty")}};
};

}  // namespace

void showCampaignLogWnd() { open<kxCampaignLogWnd>(); }

}  // namespace kx
