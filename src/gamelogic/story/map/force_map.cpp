/*
 * Joins the landscape, fog, figure and points into one map and links them to the window around it.
 * A tap goes to the object under it, or else closes the city tip; gotoMapNode() starts a walk
 * whose end calls arrive(), which opens what the point leads to. doShow() sets up the view from
 * the stored state, while refresh() updates it and leaves a running walk alone. The city tip and
 * the window's bars take turns: arrive() swaps one for the other and reset() swaps them back.
 */
#include "gamelogic/story/map/force_map.h"

#include "gamecore/player/destinations.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/story/force_wnd.h"
#include "gamelogic/story/map/city_tip.h"
#include "gamelogic/story/map/landscape.h"
#include "platform/draw/painter.h"

namespace kx {

static constexpr double kFocusSeconds = 1.6;

kxForceMap::kxForceMap(kxForceWnd& wnd)
    : mapNodeMgr(*this), heroAvatar(content().emplace<kxForceMapAvatar>(*this)),
      earthFog(content().emplace<kxForceFog>()), m_wnd(wnd), m_landscape(content().emplace<Landscape>()),
      m_focus(content().emplace<kxUIAnimation>()) {
    m_landscape.setOrder(MapOrder::Ground);
    m_focus.setOrder(MapOrder::Focus);
    heroAvatar.setOrder(MapOrder::Figure);
    earthFog.setOrder(MapOrder::Fog);
    m_focus.refreshBone("effect/focus_ring@gold");
    m_focus.setVisible(false);
    // The zoom is polled each frame, so the markers also follow a camera glide that changes the
    // scale.
    setTick([this](double) { mapNodeMgr.follow(zoom()); });
    earthFog.onChange = [this] {
        for (auto& [id, city] : mapNodeMgr.citylist) city->showPlate();
    };
}

void kxForceMap::doShow() {
    reset();
    // Covering comes first because open() skips squares that are clear. The figure is placed
    // before the camera moves, since gotoFigure() reads its position, and curScale is set before
    // because the jump applies it.
    earthFog.cover();
    earthFog.open(kxForceFog::Lift::AtOnce);
    heroAvatar.refresh();
    curScale = maxScale;
    gotoFigure(0);
    // Pictures are prepared now, or each new one would stall the frame in which it is dragged into sight.
    prepare(m_landscape);
    prepare(earthFog);
}

void kxForceMap::refresh() {
    m_landscape.refresh();
    mapNodeMgr.initNodes();
    if (heroAvatar.isMoveing()) return;       // a running walk controls the figure and the camera
    earthFog.open(kxForceFog::Lift::Slowly);  // The answer to a walk may have been lost.
    heroAvatar.refresh();
    gotoFigure();
}

void kxForceMap::gotoFigure(double seconds) { gotoPosition(heroAvatar.position(), seconds, figureInView()); }

void kxForceMap::uncoverGoal() {
    // The middle as answer means that no shift is needed, so the camera stays where the player has
    // dragged it.
    if (figureInView() != kMiddle) gotoFigure();
}

Rect kxForceMap::inView(const Node& mark) const {
    Point low = ownPoint(mark.screenPoint({})),
          high = ownPoint(mark.screenPoint({mark.size().width, mark.size().height}));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// The figure stands in the middle of the view, unless the current chapter's city would then be under one of the bars.
// While a city tip is open the bars are hidden, and the tip needs the figure in the middle.
Point kxForceMap::figureInView() const {
    if (mapNodeMgr.cityTip.visible()) return kMiddle;
    Point figure = heroAvatar.position();
    std::optional<Point> best;
    const WorldMapPoint* goal = kxForceTable.getMapRecord(kForceHandler.getCurForceId());
    const Rect sight = inView(m_wnd.get("inSight"));
    for (const Node* clear : m_wnd.getAll("clearOfBars")) {
        if (!goal || curScale <= minScale) break;  // the zoomed-out story tab has other bars
        const Rect room = inView(*clear);
        // The city's distance from the figure is scaled to the view, and the city is then clamped
        // into the room. If it lies 300 to the right at scale 0.5, it would be seen at x 990. In a
        // room that ends at 900 it is moved there, and the figure goes to 750 instead of 840.
        Point apart = (goal->place() - figure) * curScale, seen = kMiddle + apart;
        Point place =
            Point{std::clamp(seen.x, room.x, room.x + room.width), std::clamp(seen.y, room.y, room.y + room.height)} -
            apart;
        // A place counts only if the figure itself stays in sight. Among several rooms, the one
        // that moves the figure least from the middle wins.
        if (sight.contains(place) && (!best || distSq(place, kMiddle) < distSq(*best, kMiddle))) best = place;
    }
    return best.value_or(kMiddle);
}

void kxForceMap::reset() {
    mapNodeMgr.cityTip.setVisible(false);
    m_wnd.setUIVisible(true);
}

void kxForceMap::playEffectFoucs(Point at) {
    m_focus.setPosition(at);
    m_focus.setAnimation("animation", false);
    play(m_focus, steps().show().wait(kFocusSeconds).hide());
}

bool kxForceMap::isCanTouch(Point at) const { return !earthFog.covers(WorldFogTable::getFogIndex(at)); }

bool kxForceMap::isCanGoto(const WorldMapPoint& point) {
    // A point on a square without a fog record can always be reached.
    const WorldFog* fog = kxWorldFogTable.getFid(WorldFogTable::getFogIndex(point.place()));
    return !fog || kForceHandler.isForcePass(fog->fid);
}

void kxForceMap::onTap(Point at) {
    if (kxForceMapObject* object = mapNodeMgr.pickObject(at)) return object->doClickAction();
    // Read before reset(), which hides the tip and would make this false.
    bool barsReturn = mapNodeMgr.cityTip.visible();
    reset();
    if (barsReturn) uncoverGoal();
}

void kxForceMap::onGlideEnd() { m_wnd.setShowEnd(true); }

void kxForceMap::gotoMapNode(const WorldMapPoint& point) {
    reset();
    // The callback holds a reference to the point, so the point must outlive the walk.
    heroAvatar.moveToPoint(&point, [this, &point] { arrive(point); });
}

void kxForceMap::arrive(const WorldMapPoint& point) {
    switch (point.type) {
        case WorldMapPoint::Road: break;
        case WorldMapPoint::Boss: kxLinkHelper::execLink("world_boss"); break;
        case WorldMapPoint::Idle:
            // Compares addresses, so the point has to be the table's own record and not a copy.
            // Idle points of other chapters open nothing.
            if (&point == kxIdleChapterTable.getMapRecord(kIdleHandler.getCurLevelId().chapter))
                kxLinkHelper::execLink("idle");
            break;
        default:
            mapNodeMgr.cityTip.refresh(point);
            mapNodeMgr.cityTip.setVisible(true);
            m_wnd.setUIVisible(false);
    }
}

}  // namespace kx
