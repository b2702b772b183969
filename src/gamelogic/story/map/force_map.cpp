#include "gamelogic/story/map/force_map.h"

#include "gamecore/player/destinations.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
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
}

void kxForceMap::doShow() {
    reset();
    earthFog.cover();
    earthFog.open(kxForceFog::Lift::AtOnce);
    heroAvatar.refresh();
    curScale = maxScale;
    gotoPosition(heroAvatar.position(), 0);
    prepare(m_landscape);  // else each new kind of mountain would stall the frame in which it is dragged into sight
}

void kxForceMap::refresh() {
    m_landscape.refresh();
    mapNodeMgr.initNodes();
    if (heroAvatar.isMoveing()) return;  // the camera is with him, and he knows best where he is
    heroAvatar.refresh();
    gotoPosition(heroAvatar.position());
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
    const WorldFog* fog = kxWorldFogTable.getFid(WorldFogTable::getFogIndex(point.place()));
    return !fog || kForceHandler.isForcePass(fog->fid);
}

void kxForceMap::onTap(Point at) {
    if (kxForceMapObject* object = mapNodeMgr.pickObject(at)) object->doClickAction();
    else reset();
}

void kxForceMap::onGlideEnd() { m_wnd.setShowEnd(true); }

void kxForceMap::gotoMapNode(const WorldMapPoint& point) {
    reset();
    heroAvatar.moveToPoint(&point, [this, &point] { arrive(point); });
}

void kxForceMap::arrive(const WorldMapPoint& point) {
    switch (point.type) {
        case WorldMapPoint::Road: break;
        case WorldMapPoint::Boss: kxLinkHelper::execLink("world_boss"); break;
        case WorldMapPoint::Idle:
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
