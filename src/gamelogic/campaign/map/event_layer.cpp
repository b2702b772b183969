/*
 * Draws the events of the campaign map as figures and answers taps on them. A full refresh goes
 * through the map's events, while a trigger updates a single one and may play a clip first; both
 * end in show, which creates a figure when it is first needed and then keeps it hidden or visible.
 * Figures belong to the map set they were made for and are discarded when the set changes. A tap
 * either sends a request or opens a window for the event.
 */
#include "gamelogic/campaign/map/event_layer.h"

#include "gamecore/ui_animation.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/panel.h"
#include "network/msg_campaign.h"
#include "platform/sprite.h"

namespace kx {

static constexpr std::string_view kOpenedBox = "effect/rig/campaign/shijian_kongbaoxiang/shijian_kongbaoxiang";

// The figure of one event. A person is a skeleton, with a clip for each state or only "idle". An object is a picture,
// whose name gets the ending "_done" once the object has been used.
class kxCampaignEvent::Figure : public Panel {
public:
    Figure() : Panel("layout/campaign/event_figure") {}

    void refresh(const CampaignEventRow& row, ECampaignEventState state, std::string_view firstClip) {
        bool waits = state == ECampaignEventState::Waiting, isEnemy = row.eventType == ECampaignEventType::Enemy;
        // An event whose reward has been taken is drawn as the opened box, whatever its own art
        // is.
        std::string_view art = kCampaignHandler.isEventNameGetted(row.eventName) ? kOpenedBox : row.animation;
        bool isPicture = art.starts_with("image/");
        get("glow").setVisible(waits && !isEnemy);
        get("danger").setVisible(waits && isEnemy);
        m_picture.setVisible(isPicture);
        m_picture.setMirrored(row.reverse);
        m_person.setMirrored(row.reverse);
        if (isPicture) {
            // The node may have shown a skeleton before, which would otherwise stay on the screen
            // with the picture.
            m_person.free();
            return setPicture(m_picture, str(art, waits ? "" : "_done"));
        }
        bool isNew = m_person.refreshBone(art);
        if (!m_person.skeleton()) return;
        // The state's number picks the clip: state 2 looks for "animation2". A skeleton without
        // that clip has a length of 0 for it and falls back to "idle".
        std::string loop = str("animation", static_cast<int>(state));
        if (m_person.skeleton()->clipLength(loop) <= 0) loop = "idle";
        // A first clip plays once and leads into the loop. Without one, the loop is set just for a
        // new skeleton or a changed clip, so that repeated refreshes do not restart a running
        // animation.
        if (!firstClip.empty()) m_person.playAnimationOnce(firstClip, loop);
        else if (isNew || loop != m_loop) m_person.setAnimation(loop, true);
        m_loop = loop;
    }

private:
    Sprite& m_picture = get<Sprite>("picture");
    kxUIAnimation& m_person = get<kxUIAnimation>("person");
    std::string m_loop;
};

void kxCampaignEvent::refresh() {
    const CampaignMapSet& set = kCampaignHandler.mapSet();
    // exchange stores the new set and returns the old one for the comparison. On a change the
    // children go, and m_figures must be cleared with them, since it holds plain pointers to those
    // children.
    if (std::exchange(m_set, &set) != &set) {
        removeChildren();
        m_figures.clear();
    }
    for (const CampaignEventRow& row : set.events()) {
        // An event without detail is passed on as invisible, which hides a figure left from
        // before.
        const CampaignEventDetail* event = kCampaignHandler.getEventDetail(row.eventName);
        show(row, event && event->isVisible(), event ? event->State : ECampaignEventState{});
    }
}

void kxCampaignEvent::triggerEvent(const CampaignTrigger& change) {
    // Needs an earlier refresh, which is what sets m_set. A name that is not on this map is
    // ignored.
    if (const CampaignEventRow* row = m_set->getEventRecord(change.eventName))
        show(*row, change.visible == ECampaignEventVisible::True, change.state, change.animation);
}

void kxCampaignEvent::show(const CampaignEventRow& row, bool visible, ECampaignEventState state,
                           std::string_view firstClip) {
    int mindex = m_set->getObjectMindex(row.eventName);
    // An event is drawn just if it has art and its tile exists on the map.
    visible = visible && !row.animation.empty() && m_set->getTile(mindex);
    // A reference into the map: operator[] adds a null entry for a new row, and the assignment
    // below fills that entry. Events that have not been visible yet cost no figure.
    Figure*& figure = m_figures[&row];
    if (!figure && visible) {
        HexCell cell = m_set->calX_Y(mindex);
        figure = &emplace<Figure>();
        figure->setName(row.eventName);
        figure->setPosition(cell.point());
        figure->setOrder(cell.row);
    }
    if (figure) figure->setVisible(visible);
    // The figure cannot be null here, because a visible event without one has just been given it.
    if (visible) figure->refresh(row, state, firstClip);
}

void kxCampaignEvent::touchEnd(const CampaignEventRow& row, const CampaignEventDetail& event) {
    using enum ECampaignEventType;
    // Boxes, traps, switches and portals act at once, without a question. The other types open a
    // window first, and helpers and buff cards also need the event's detail for what they offer.
    switch (row.eventType) {
        case Box: return send(GS_CampaignEvent_Box_Req{row.eventName});
        case Trap: return send(GS_CampaignEvent_Trap_Req{row.eventName});
        case Switch: return send(GS_CampaignEvent_Switch_Req{row.eventName});
        case Portal: return send(GS_CampaignEvent_Portal_Req{row.eventName});
        case Npc:
        case Recover:
        case Rescue: return showCampaignNormalWnd(row);
        case Enemy: return showCampaignLevelWnd(row);
        case Helper: return showCampaignHelpWnd(row, event);
        case BuffCard: return showCampaignBuffCardWnd(event);
    }
}

}  // namespace kx
