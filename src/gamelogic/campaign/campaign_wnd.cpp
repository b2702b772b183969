/*
 * Lists the campaigns beside the details of the selected one, and sends the requests to open,
 * resume or close a campaign. The selection, m_record, drives the whole window: refresh moves it
 * to the open campaign if there is one, redraw fills the rows and then the details, and a tap on
 * an unlocked row changes it. The server's state is read from kCampaignHandler at each redraw, so
 * nothing about progress is kept here.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/peerage/peerage_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_campaign.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// A campaign in the list, with how far it is explored.
struct kxCampaignItem : Panel {
    kxCampaignItem() : Panel("layout/campaign/tb_campaign") {}

    void refresh(const Campaign& campaign, bool selected) {
        bool locked = !kCampaignHandler.campaignUnLock(campaign);
        int progress = kCampaignHandler.getProgress(campaign.id);
        // A finished campaign shows its mark in place of the percentage; a locked one shows
        // neither the percentage nor the ordinary state, just the lock.
        bool finished = progress >= kCampaignFinished;
        get<Label>("name").setText(campaign.name);
        get<Label>("progress").setText(str(progress, '%'));
        get("progress").setVisible(!locked && !finished);
        get("finished").setVisible(finished);
        get("lock").setVisible(locked);
        get("select").setVisible(selected);
        get("star").setVisible(kCampaignHandler.hasAllSecrets(campaign.id));
        setDot(get("row"), kCampaignHandler.campaignRed(campaign));
    }
};

// The unlocked campaigns and the first locked one.
std::vector<const Campaign*> listed() {
    std::vector<const Campaign*> rows;
    // The table counts its records from 1. Campaigns that are not open to players are skipped and
    // do not end the list.
    for (int index = 1; index <= kxCampaignTable.size(); ++index) {
        const Campaign* campaign = kxCampaignTable.getRecordIndex(index);
        if (!campaign || !campaign->isOpen) continue;
        rows.push_back(campaign);
        // The check comes after push_back, so the first locked campaign still gets a row as a
        // preview of what is next. With 1 and 2 unlocked and 3 and 4 locked, the rows are 1, 2 and
        // 3.
        if (!kCampaignHandler.campaignUnLock(*campaign)) break;
    }
    return rows;
}

void resumeCampaign() { send(GS_Campaign_Keep_Req{}, Wish::Window); }

// The list of campaigns, where one of them is opened, resumed or closed.
class kxCampaignWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/campaign",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndCampaign"};
    kxCampaignWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Tili});
        get<Button>("btnFight").onTap([this] { onFight(); });
        get<Button>("btnContinue").onTap(resumeCampaign);
        // Both buttons of the prompt do something here: "go on" resumes the campaign, the other
        // closes it.
        get<Button>("btnSweep").onTap([] { askToCloseCampaign(kCloseCampaignQuestion, resumeCampaign); });
        setDot(get("btnContinue"), true);
    }

    void refresh() {
        // An open campaign takes over the selection at each refresh. With none open, the earlier
        // selection stays.
        if (const Campaign* open = kxCampaignTable.getRecord(kCampaignHandler.getOpenId())) m_record = open;
        redraw();
        // The selection may be missing from the rows; find then returns the end, and the list is
        // not scrolled.
        if (auto row = std::ranges::find(m_rows, m_record); row != m_rows.end())
            m_items.show(static_cast<int>(row - m_rows.begin()));
    }

private:
    void onHide() override { m_background.free(); }

    void redraw() {
        m_rows = listed();
        // The first row is the default. After this, m_record is null just when there has been no
        // row to select, which is why the details are guarded below.
        if (!m_record && !m_rows.empty()) m_record = m_rows.front();
        m_items.fill(m_rows, [this](kxCampaignItem& item, const Campaign* campaign) {
            item.refresh(*campaign, campaign == m_record);
            // The campaign pointer is captured by value, so the handler does not depend on m_rows,
            // which the next redraw replaces.
            item.get<Button>("row").onTap([this, campaign] { onRow(*campaign); });
        });
        if (m_record) refreshDetail();
    }

    void refreshDetail() {
        get<Label>("lbName").setText(m_record->name);
        get<Label>("lbDesc").setText(m_record->descLong);
        setPicture(get<Sprite>("banner"), m_record->picture);
        // The animation is started only if refreshBone returns true, so the call can be repeated
        // for the same campaign on each redraw.
        if (m_background.refreshBone(m_record->bgrig)) m_background.setAnimation("animation", true);
        get<kxHeroAvatar>("lord").refresh(g_Self.getAvatarId());
        bindCampaignBoxes(*this, m_record->id);

        // Resume and close belong to the open campaign, and the fight button to the others, so the
        // two sets of buttons are never visible together.
        bool isOpen = m_record->id == kCampaignHandler.getOpenId();
        get("btnSweep").setVisible(isOpen);
        get("btnContinue").setVisible(isOpen);
        get("btnFight").setVisible(!isOpen);
        setDot(get("btnFight"), kCampaignHandler.campaignRed(*m_record));
    }

    void onRow(const Campaign& campaign) {
        // A tap on a locked row explains what is required and leaves the selection as it was. The
        // text is put together before refuse is called, so peerageId is looked up for unlocked
        // campaigns too.
        if (refuse(!kCampaignHandler.campaignUnLock(campaign),
                   fillText("需爵位%s", getPeerageName(campaign.peerageId)) + "且前置战役100%通关"))
            return;
        m_record = &campaign;
        m_items.redraw();
        refreshDetail();
    }

    void onFight() {
        if (!m_record) return;
        // The id is copied now, so the request names the campaign that was selected at the tap,
        // even if m_record changes while the question is on the screen.
        auto start = [id = m_record->id] { send(GS_Campaign_Open_Req{id}); };
        const Campaign* other = kxCampaignTable.getRecord(kCampaignHandler.getOpenId());
        // Without an open campaign there is nothing to lose, so the request goes out unasked.
        // Otherwise the question names the campaign that would be closed, and the request waits
        // for the confirm button.
        if (!other) return start();
        showMessageNewBoxWnd(
            str("当前正在探索:【", other->name, "】，同一时间仅能探索一个战役，继续开启会关闭当前战役，确定要继续吗？"),
            {}, start, "开启战役", {}, "取消");
    }

    Grid<kxCampaignItem> m_items{get("list")};
    std::vector<const Campaign*> m_rows;
    kxUIAnimation& m_background = get<kxUIAnimation>("background");
    const Campaign* m_record = nullptr;  // the selected one
};

const Destination kCampaign({"campaign"}, showCampaignWnd);
const CityEntry kEntry("campaign", {.shown = [] { return !kxFunHelper::isLockNoTip(EFuncType::Campaign); },
                                    .due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::PVE_Campaign); },
                                    .fresh = EFuncType::Campaign});

}  // namespace

void showCampaignWnd() { open<kxCampaignWnd>(); }

}  // namespace kx
