// What follows when the figure has reached an event: its dialogue, and then one trigger group after the other.
#include "gamecore/bubble.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "gamelogic/campaign/openers.h"

namespace kx {

// The timing, in seconds, of a trigger row whose event the camera visits.
static constexpr double kTravel = 0.5, kBeforeChange = 0.8, kAfterChange = 0.5, kAfterTalk = 0.2;
static constexpr double kHintTime = 5;
static constexpr double kAwardsShow = 2.4;  // until the toast with a box's awards has faded

void kxCampaignMapPanel::triggerEventName(Goal goal) {
    const CampaignEventRow* event = set().getEventRecord(kCampaignHandler.EventName);
    if (!event) return handOverBox();
    if (!event->startDialog) return triggerEvent(event, goal);
    showCampaignTalkWnd(
        event->startDialog,
        [panel = Weak<kxCampaignMapPanel>(this), event, goal] {
            if (panel && panel->m_host.isShow()) panel->triggerEvent(event, goal);
        },
        nullptr);
}

void kxCampaignMapPanel::triggerEvent(const CampaignEventRow* event, Goal goal, std::size_t step) {
    if (goal == Goal::Enemy) {
        kCampaignHandler.EventName.clear();  // The enemy has spoken, whether the player fights now or walks away.
        return showCampaignEmbattleWnd(*event);
    }
    m_host.effectBuffCard();
    m_heroAvatar.setAnimation("idle", true);  // the step may interrupt a walk
    setBusy(true);

    Steps sequence;
    bool travelled = false;
    for (const CampaignTrigger& row : std::exchange(kCampaignHandler.diffEvent, {}))
        travelled |= addTriggerRow(sequence, row);
    if (travelled) sequence.call([this] { m_host.lookAt(heroPoint(), kTravel); }).wait(kTravel);
    if (event && !event->massage.empty()) sequence.call([event] { g_Bubble.bubbleInfo(event->massage, 0, kHintTime); });
    sequence.call([this, step] { triggerEnd(step); });

    handOverBox();
    kCampaignHandler.EventName.clear();
    play(m_nodeAvatar, std::move(sequence));
}

bool kxCampaignMapPanel::addTriggerRow(Steps& sequence, const CampaignTrigger& row) {
    const int mindex = set().getObjectMindex(row.eventName);
    const bool travels = mindex && row.move;
    if (travels)
        sequence.call([this, mindex] { m_host.lookAt(set().calX_Y(mindex).point(), kTravel); }).wait(kBeforeChange);
    if (mindex)
        sequence.call([this, &row, mindex] {
            m_earthEvent.triggerEvent(row);
            changeVisible({&mindex, 1});
            if (row.visible == ECampaignEventVisible::True) changeVisible(set().getAroundId(mindex));
        });
    if (travels) sequence.wait(kAfterChange);
    if (row.dialog) sequence.call([this, &row] { showCampaignTalkWnd(row.dialog, {}, &m_nodeAvatar); });
    if (travels) sequence.wait(kAfterTalk);
    return travels;
}

void kxCampaignMapPanel::triggerEnd(std::size_t step) {
    m_host.refreshDetail();
    handOverBox();  // a box answer that came during the step gets no walk
    if (int next = kCampaignHandler.state().trigger(step + 1)) {
        kCampaignHandler.getEventDiffList(next);
        triggerEvent(nullptr, Goal::Other, step + 1);
    }
}

void kxCampaignMapPanel::handOverBox() {
    const int campaignId = kCampaignHandler.getOpenId();
    g_CampaignBoxData.finish();
    if (!std::exchange(kCampaignHandler.boxHasAwards, false) ||
        kCampaignHandler.getProgress(campaignId) != kCampaignFinished || !kCampaignHandler.hasAllSecrets(campaignId))
        return;
    play(m_earthEvent, steps().wait(kAwardsShow).call([this] {
        if (m_host.isShow()) askToCloseCampaign("当前副本探索已达100%，是否结束本次探索？");
    }));
}

}  // namespace kx
