/*
 * Moves the player's figure over the world map and lifts the fog around it. moveToPoint() finds
 * the path, reports the goal and the fog to open to the server, and then plays a walk along the
 * path, or a jump if there is none. The camera follows each part of the way, and checkFog() runs
 * at each point reached for. m_moving keeps a second move from starting before the first has
 * ended.
 */
#include "gamelogic/story/map/avatar.h"

#include "gamecore/player/self_role.h"
#include "gamecore/player/story.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/story/map/force_map.h"
#include "gamelogic/story/map/land_award.h"
#include "network/msg_story.h"

namespace kx {

static constexpr double kSpeed = 300;  // units a second
static constexpr double kAppearSeconds = 0.5;
static constexpr Point kFeet{0, -52};  // puts the figure in front of a city's gate

kxForceMapAvatar::kxForceMapAvatar(kxForceMap& map) : m_map(map) {
    for (kxUIAnimation* part : {&m_hero, &m_effect}) {
        part->setScale(0.5);
        part->setPosition(kFeet);
    }
    m_hero.addShadow();
    m_effect.refreshBone("effect/appear");
    m_effect.setVisible(false);
    // A short walk checks the fog before the answer arrives, which would leave the figure under the fog.
    registerEvent(*this, Event_MapMove_Ack, [this] {
        if (onStage()) checkFog(m_checked);
    });
}

void kxForceMapAvatar::refresh() {
    auto info = gameData<ForceInfo>();
    m_hero.refreshHeroTemplateId(g_Self.getHeadId());
    m_hero.setAnimation("idle", true);
    setPosition(kxWorldMapTable.getPointPos(info ? info->ForceMap.MapId : 0));
}

bool kxForceMapAvatar::moveToPoint(const WorldMapPoint* goal, std::function<void()> arrived, Arrival arrival) {
    // The figure has to stand on a known point, as the path starts from the record found at its
    // position. On false nothing is sent and arrived is not called.
    const WorldMapPoint* start = kxWorldMapTable.getPosRecord(position());
    if (m_moving || !goal || !start || !kxForceMap::isCanGoto(*goal)) return false;
    std::vector<int> path = kxWorldMapTable.getPassPointIds(start, goal);
    // Without a path, the fog is opened around the goal alone.
    auto fog = kxWorldFogTable.getAroundIndexList(path.empty() ? std::vector{goal->id} : path);
    send(GS_Force_MapMove_Req{.MapId = goal->id, .OpenList = std::move(fog)});

    Point to = goal->place();
    // There is nothing to play, so arrived runs before this function returns.
    if (goal == start) {
        m_map.gotoPosition(to);
        checkFog(to);
        if (arrived) arrived();
        m_map.uncoverGoal();
        return true;
    }
    m_moving = true;
    Steps sequence = path.empty() ? jump(to) : walk(path, arrival);
    if (arrived) sequence.call(std::move(arrived));
    sequence.call([this] { m_map.uncoverGoal(); });
    // This also runs if the window is closed during the walk.
    playScene(*this, std::move(sequence), [this, to] {
        // Puts the figure on the goal even after a walk cut short; left between two points, it
        // would have no start for the next move.
        setPosition(to);
        m_hero.setAnimation("idle", true);
        m_moving = false;
    });
    return true;
}

Steps kxForceMapAvatar::walk(const std::vector<int>& path, Arrival arrival) {
    m_hero.setAnimation("run", true);
    Steps sequence;
    Point from = position();
    for (int id : path) {
        Point to = kxWorldMapTable.getPointPos(id);
        // A stretch of 600 units takes 2 seconds, and the camera is given the same time to stay
        // with the figure.
        double seconds = std::sqrt(distSq(from, to)) / kSpeed;
        // Copies from and to, because both have moved on to later points by the time the step
        // runs.
        sequence.call([=, this] {
            setAvatarY(from.x, to.x);
            checkFog(to);
            m_map.gotoPosition(to, seconds);
        });
        sequence.moveTo(to, seconds);
        from = to;
    }
    if (arrival == Arrival::WithEffect) sequence.then(appear());
    return sequence;
}

Steps kxForceMapAvatar::jump(Point to) {
    setAvatarY(position().x, to.x);
    // Happens while the sequence is still being built, so the figure is already there when the
    // effect plays; the fog is checked after it.
    setPosition(to);
    m_map.gotoPosition(to);
    return appear().call([this, to] { checkFog(to); });
}

Steps kxForceMapAvatar::appear() {
    auto shine = [this] {
        m_hero.setAnimation("idle", true);
        m_effect.setVisible(true);
        m_effect.setAnimation("animation", false);
    };
    return steps().call(shine).wait(kAppearSeconds);
}

// Figures are drawn facing left.
void kxForceMapAvatar::setAvatarY(double fromX, double toX) {
    // On a straight way up or down the figure keeps the side it faces.
    if (toX != fromX) m_hero.setMirrored(toX > fromX);
}

void kxForceMapAvatar::checkFog(Point at) {
    // Stored before the early return, so that the server's answer can repeat the check at this
    // very point.
    m_checked = at;
    if (kxWorldFogTable.getAroundIndex(WorldFogTable::getFogIndex(at)).empty()) return;
    g_LandAward.finish();
    m_map.earthFog.open(kxForceFog::Lift::Slowly);
}

}  // namespace kx
