#pragma once
#include "gamecore/ui_animation.h"
#include "gamelogic/campaign/map/event_layer.h"
#include "gamelogic/campaign/map/scenery.h"
#include "gamelogic/shared/panel.h"

namespace kx {

class kxCampaignMapWnd;

// The open campaign's map with the player's figure on it. It walks the figure along the paths that the server sends
// (map_panel.cpp), and plays what an event triggers on arrival (trigger_flow.cpp).
class kxCampaignMapPanel : public Node {
public:
    explicit kxCampaignMapPanel(kxCampaignMapWnd& host);

    void gotoForce();  // rebuilds the view from the model
    void stop();       // ends a walk or a trigger step where it is
    bool isMove() const { return m_isMove; }
    Point heroPoint() const { return m_nodeAvatar.position(); }
    const kxCampaignFog& fog() const { return m_earthFog; }

    enum class Goal { Other, Enemy };
    void moveStep(Goal);          // walks the model's path, unless the view is busy
    void triggerEventName(Goal);  // the figure has arrived at the model's event

private:
    const CampaignMapSet& set() const { return kCampaignHandler.mapSet(); }
    void setBusy(bool);
    bool heroInScene() const;
    void heroRotationY(Point from, Point to);
    void setHeroVisible(int mindex);
    void changeVisible(std::span<const int> cells);
    void addStrike(Steps&);

    void triggerEvent(const CampaignEventRow*, Goal = Goal::Other, std::size_t step = 1);
    bool addTriggerRow(Steps&, const CampaignTrigger&);  // returns whether the camera visits the event
    void triggerEnd(std::size_t step);
    void handOverBox();

    kxCampaignMapWnd& m_host;
    kxCampaignMapManager& m_earthMger = emplace<kxCampaignMapManager>();
    kxCampaignEvent& m_earthEvent = emplace<kxCampaignEvent>();
    kxCampaignFog& m_earthFog = emplace<kxCampaignFog>();
    Panel& m_nodeAvatar = emplace<Panel>("layout/campaign/avatar");
    kxUIAnimation &m_heroAvatar = m_nodeAvatar.get<kxUIAnimation>("heroAvatar"),
                  &m_heroEffect = m_nodeAvatar.get<kxUIAnimation>("heroEffect"),
                  &m_heroHitEffect = m_nodeAvatar.get<kxUIAnimation>("heroHitEffect");
    Node& m_boat = m_nodeAvatar.get("boat");
    bool m_isMove = false;
    Point m_camera;  // the view's offset at the end of the walk's current step
};

}  // namespace kx
