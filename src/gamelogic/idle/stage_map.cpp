/*
 * Lays out the stages of an idle chapter on its map and joins them with a dashed road. A full
 * refresh places the stages from the scene's positions and lays the road, then lets each stage in
 * use fill itself through refreshStages(). Stage nodes are reused by index, so the map may own
 * more of them than the chapter has levels. The next level to pass decides which stages are grey,
 * where the player's own head stands and how far the road is open.
 */
#include "gamelogic/idle/stage_map.h"

#include "gamecore/constants.h"
#include "gamecore/tables/force.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/faces.h"
#include "platform/draw/batch.h"
#include "platform/draw/pictures.h"

#include <numbers>

namespace kx {

static constexpr double kRoadStep = 24, kRoadScale = 0.5;  // of the dashes of the road
static constexpr double kOtherHeadScale = 0.75;            // of another player's head
static constexpr double kTipOverHead = 0.75;               // in heights of the head
static constexpr double kTipWithoutHead = -12;

// ---- A stage ----

kxIdleStage::kxIdleStage() : Panel("layout/idle/tb_stagebig") {
    setAnchor({0.5, 0.5});
    get<Button>("btnFight").onTap([this] { onFight(); });
}

void kxIdleStage::refresh(const IdleLevel& level, int nextLevel) {
    m_level = level.id;
    bool big = kxIdleLevelTable.isBigLevel(level.id), current = level.id == nextLevel;
    get("small").setVisible(!big);
    get("big").setVisible(big);
    get("looks").setGrey(level.id < nextLevel);
    get("fxFight").setVisible(current);
    get("mylabelSprite").setVisible(current);
    get<Label>("mylabel").setText(levelLabel(level.id));

    auto own = gameData<RoleBaseInfo>();
    auto others = kIdleHandler.getIdleLevelPlayers(level.id);
    // The player's own head stands at the current level, and elsewhere the first of the other
    // players, if there is one. The pointer may point into `others`, so that list must live until
    // the head is bound.
    const RoleBaseInfo* player = current ? own.get() : others.empty() ? nullptr : &others.front().RoleBaseInfo;
    Node& head = get("player");
    head.setVisible(player);
    if (player) bindPlayer(head, *player);
    head.setPosition(get(big ? "overBig" : "overSmall").position());
    head.setScale(current ? 1 : kOtherHeadScale);

    Node& tip = get("nodeTip");
    tip.setVisible(!level.tip.empty());
    get<Label>("lbTip").setText(level.tip);
    // Must follow the placing of the head, whose position it starts from. With a head 80 high the
    // tip sits 60 above that position; without a head, 12 below it.
    tip.setPosition(head.position() + Point(0, player ? head.box().height * kTipOverHead : kTipWithoutHead));
}

void kxIdleStage::onFight() {
    // Looks the players up at the tap, so the list can be newer than the head on show. With nobody
    // there, a tap does nothing.
    auto players = kIdleHandler.getIdleLevelPlayers(m_level);
    if (!players.empty()) showIdleFriend(players);
}

// ---- The map ----

IdleStageMap::IdleStageMap(Node& area)
    : m_area(area), m_road(area.emplace<Batch>()), m_coordinates(area.emplace<Node>()) {
    m_coordinates.setVisible(false);
    m_coordinates.setOrder(ZORDER_TOP);
}

void IdleStageMap::refresh(const IdleChapter& chapter, int nextLevel) {
    m_nextLevel = nextLevel;
    m_levels.clear();
    m_road.clear();
    // Hides the stages of the chapter before, as the new one may need fewer. The loop below shows
    // those in use again, and m_levels[i] then belongs to m_stages[i].
    for (kxIdleStage* stage : m_stages) stage->setVisible(false);
    const IdleScene* scene = kxIdleSceneTable.getRecord(chapter.sceneId);
    for (std::size_t i = 0; scene && i < scene->position.size(); ++i) {
        const IdleLevel* level = kxIdleLevelTable.getRecordByChapterAndIndex(chapter.id, static_cast<int>(i) + 1);
        // A scene may have more positions than the chapter has levels. Positions count from 0 and
        // levels from 1, so position 0 takes level 1.
        if (!level) break;
        m_levels.push_back(level);
        if (i == m_stages.size()) m_stages.push_back(&m_area.emplace<kxIdleStage>());
        Point place(scene->position[i][0], scene->position[i][1]);
        m_stages[i]->setVisible(true);
        m_stages[i]->setPosition(place);
        m_stages[i]->setOrder(static_cast<int>(m_area.size().height - place.y));  // lower ones are nearer
        // The piece leads to this stage from the one placed just before. It is open up to and
        // including the current level.
        if (i > 0) layRoad(m_stages[i - 1]->position(), place, level->id <= nextLevel);
    }
    refreshStages();
}

// Works with the levels and the next level of the last full refresh, so heads and tips can be
// renewed without laying the road again.
void IdleStageMap::refreshStages() {
    for (std::size_t i = 0; i < m_levels.size(); ++i) m_stages[i]->refresh(*m_levels[i], m_nextLevel);
}

void IdleStageMap::layRoad(Point from, Point to, bool passed) {
    Point way = to - from;
    // A way of 100 gives count 4, and so dashes at 25, 50 and 75, leaving both ends free for the
    // stages. Below 48 the count is at most 1 and no dash is laid, so a count of 0 is not divided
    // by.
    int count = static_cast<int>(std::hypot(way.x, way.y) / kRoadStep);
    for (int step = 1; step < count; ++step)
        m_road.add({.position = from + way * (static_cast<double>(step) / count),
                    .scale = {kRoadScale, kRoadScale},
                    .rotation = -std::atan2(way.y, way.x) * 180 / std::numbers::pi,
                    .own = picture(passed ? "map/road_open" : "map/road_locked")});
}

Point IdleStageMap::screenPlace(int index) const {
    // `index` counts from 1. Before the first refresh no level is known, which gives the middle.
    bool known = index >= 1 && index <= std::ssize(m_levels);
    return m_area.screenPoint(known ? m_stages[static_cast<std::size_t>(index) - 1]->position()
                                    : Point(m_area.size().width / 2, m_area.size().height / 2));
}

void IdleStageMap::showTestPos() {
    m_coordinates.setVisible(!m_coordinates.visible());
    // The notes are rebuilt at each switch from the stages' places at that moment. They don't
    // follow a later refresh.
    m_coordinates.removeChildren();
    for (std::size_t i = 0; i < m_levels.size(); ++i) {
        Point place = m_stages[i]->position();
        auto& note = m_coordinates.emplace<Panel>("layout/idle/test_pos");
        note.get<Label>("text").setText(str(static_cast<int>(place.x), ',', static_cast<int>(place.y)));
        note.setPosition(place);
    }
}

}  // namespace kx
