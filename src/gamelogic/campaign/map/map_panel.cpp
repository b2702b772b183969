/*
 * Builds the map view from the campaign model and walks the player's figure over it. A walk is
 * queued in advance as one sequence on the avatar node, where trigger steps play too, so stopping
 * that node ends either. While one runs, the busy flag holds back new walks. On arrival control
 * passes to triggerEventName, and a trigger step that follows ends by coming back to gotoForce.
 */
#include "gamelogic/campaign/map/map_panel.h"

#include "gamecore/player/role_info.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "platform/stage.h"

namespace kx {
namespace {

constexpr double kStepTime = 0.2, kTransitionTime = 0.3;  // seconds
constexpr double kScreenMargin = 100;  // nearer to the screen's edge, the figure counts as out of view
constexpr std::string_view kAppear =
    "effect/rig/scene_jueseshuxing/scene_jueseshuxing_jueseshengji/scene_jueseshuxing_jueseshengji";

}  // namespace

kxCampaignMapPanel::kxCampaignMapPanel(kxCampaignMapWnd& host) : m_host(host) {}

void kxCampaignMapPanel::gotoForce() {
    const int campaignId = kCampaignHandler.getOpenId(), site = kCampaignHandler.state().RoleSite;
    const CampaignLook& look = campaignLook(campaignId);
    // Must come first, or a queued step could move the figure again after it was placed. It also
    // lifts the busy flag that a trigger step has left raised.
    stop();
    m_earthMger.load(set(), look);
    m_earthEvent.refresh();

    m_earthFog.cover(set(), look);
    m_earthFog.setVisible(kCampaignHandler.getProgress(campaignId) < kCampaignFinished);
    const CampaignMap& map = kCampaignHandler.map();
    for (int mindex = 1; mindex <= set().cells(); ++mindex)
        if (map.isExplored(mindex)) m_earthFog.open(mindex, kxCampaignFog::Lift::AtOnce);

    m_nodeAvatar.setPosition(set().calX_Y(site).point());
    m_boat.setVisible(set().isCanMove(site, ECampaignRoleState::Boat));
    auto player = gameData<RoleBaseInfo>();
    if (player && m_heroAvatar.refreshHeroTemplateId(player->HeadId)) m_heroAvatar.setAnimation("idle", true);
    // A walk stopped inside a portal has left the figure hidden.
    m_heroAvatar.setVisible(true);

    // The flag is cleared as it is read, because this method runs again after each trigger step
    // and would start the beaten event over.
    if (std::exchange(kCampaignHandler.fightResultAck, false))
        if (const CampaignEventRow* beaten = set().getEventRecord(kCampaignHandler.EventName)) triggerEvent(beaten);
}

void kxCampaignMapPanel::stop() {
    stopSteps(m_nodeAvatar);
    if (m_isMove) m_heroAvatar.setAnimation("idle", true);
    setBusy(false);
}

void kxCampaignMapPanel::setBusy(bool busy) {
    m_isMove = busy;
    m_host.sv.setScrollEnable(!busy);
}

// ---- The walk ----

void kxCampaignMapPanel::moveStep(Goal goal) {
    if (m_isMove) return;
    setBusy(true);
    Steps walk;
    m_camera = m_host.sv.offset();
    if (!heroInScene()) {
        m_camera = m_host.getMiddlePoint(heroPoint());
        m_host.sv.glideTo(m_camera, kStepTime);
        walk.wait(kStepTime);
    }

    walk.call([this] { m_heroAvatar.setAnimation("run", true); });
    Point from = heroPoint();
    for (const CampaignStep& step : kCampaignHandler.PathList) {
        Point to = set().calX_Y(step.Cell).point();
        // The callbacks run after this loop has ended, so they hold copies. At 0.2 seconds a cell,
        // a path of five takes one second.
        walk.call([this, from, to] { heroRotationY(from, to); }).moveTo(to, kStepTime).call([this, step] {
            changeVisible(step.Revealed);
            setHeroVisible(step.Cell);
        });
        from = to;
    }

    if (const CampaignEventRow* event = set().getEventRecord(kCampaignHandler.EventName)) {
        if (!event->hitEffect.empty())
            walk.call([this, event] {
                m_heroHitEffect.refreshBone(event->hitEffect);
                m_heroHitEffect.setAnimation("animation", false);
            });
        Point foe = set().calX_Y(set().getObjectMindex(event->eventName)).point();
        if (goal == Goal::Enemy) walk.call([this, faces = foe.x > from.x] { m_heroAvatar.setMirrored(faces); });
    }
    if (goal == Goal::Enemy) addStrike(walk);

    // The busy flag falls before the event is triggered, since a trigger step raises it again for
    // itself.
    play(m_nodeAvatar, walk.call([this, goal] {
        setBusy(false);
        m_heroAvatar.setAnimation("idle", true);
        triggerEventName(goal);
        m_host.sv.setScrollEnable(true);
    }));
}

// The transition starts halfway through the blow: a clip of 1.2 seconds gives a wait of 0.6, then
// 0.3 more before the walk ends. Without a skeleton the first wait is 0.
void kxCampaignMapPanel::addStrike(Steps& walk) {
    const Skeleton* figure = m_heroAvatar.skeleton();
    walk.call([this] { m_heroAvatar.setAnimation("skillx", false); })
        .wait(figure ? figure->clipLength("skillx") / 2 : 0)
        .call([this] { m_host.playTransition(); })
        .wait(kTransitionTime);
}

bool kxCampaignMapPanel::heroInScene() const {
    // The gap between the offset that centres the figure and the present one tells how far it is
    // from the middle. On a screen 1000 wide, anything under 400 to either side is in view.
    Point off = m_host.getMiddlePoint(heroPoint()) - m_host.sv.offset();
    Size screen = stage().size();
    return std::abs(off.x) < screen.width / 2 - kScreenMargin && std::abs(off.y) < screen.height / 2 - kScreenMargin;
}

// Turns the figure towards its next cell, and moves the camera along.
void kxCampaignMapPanel::heroRotationY(Point from, Point to) {
    if (to.x != from.x) m_heroAvatar.setMirrored(to.x > from.x);
    // The view moves against the figure, scaled by the zoom: 100 to the right at zoom 0.8 shifts
    // the offset by -80. The sum is kept in m_camera, as the previous glide may not have ended
    // yet.
    m_camera = m_host.sv.clamped(m_camera - (to - from) * m_host.sv.zoom());
    m_host.sv.glideTo(m_camera, kStepTime);
}

// The figure vanishes in the portal that is being used, and appears again at the next step.
void kxCampaignMapPanel::setHeroVisible(int mindex) {
    const CampaignEventRow* event = set().getEventRecord(kCampaignHandler.EventName);
    if (!m_heroAvatar.visible()) {
        m_heroAvatar.setVisible(true);
        m_heroEffect.refreshBone(kAppear);
        m_heroEffect.setAnimation("animation", false);
        changeVisible(set().getAroundId(mindex));
    } else if (event && event->eventType == ECampaignEventType::Portal) {
        // Reaching the portal's own cell hides the figure, and the next step then takes the branch
        // above.
        m_heroAvatar.setVisible(set().getObjectMindex(event->eventName) != mindex);
    }
    m_boat.setVisible(m_heroAvatar.visible() && set().isCanMove(mindex, ECampaignRoleState::Boat));
}

void kxCampaignMapPanel::changeVisible(std::span<const int> cells) {
    for (int mindex : cells) m_earthFog.open(mindex, kxCampaignFog::Lift::Slowly);
}

}  // namespace kx
