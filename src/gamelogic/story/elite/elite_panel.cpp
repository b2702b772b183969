/*
 * Draws an elite chapter as a road with five level tags, and plays the opening of a newly reached
 * level. The panel creates its tags once; each refresh moves them to the chapter's places, gives
 * them new records and draws the dashes again.
 */
#include "gamelogic/story/elite/elite_panel.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/story/map/landscape.h"
#include "gamelogic/story/openers.h"

namespace kx {

static constexpr int kLevels = 5;  // of a chapter
static constexpr const char *kLocked = "animation1", *kOpening = "animation2", *kOpen = "animation3";

// ---- A level ----

kxForceEliteTag::kxForceEliteTag(bool last) : Panel("layout/story/tb_forceelite") {
    setAnchor({0.5, 0.5});
    std::string look = last ? "scene_jingyingtuitu1_icon1" : "scene_jingyingtuitu1_icon2";
    m_state.refreshBone(str("scene/scene_ui/jingyingtuitu1/", look, '/', look));
    auto& touch = get<Button>("btnTouch");
    touch.setZoomTarget(this);
    touch.onTap([this] { onTouch(); });
    setTick([this](double) {
        if (!m_opens || g_PlayerWindows.isFighting()) return;
        m_opens = false;
        m_state.playAnimationOnce(kOpening, kOpen);
    });
}

void kxForceEliteTag::refresh(const ForceEliteLevel& level) {
    // Tags are reused between chapters, so a different record drops an opening that is still
    // waiting; the same record keeps it.
    if (std::exchange(m_level, &level) != &level) m_opens = false;
    get<Label>("lbLevel").setText(fillText("第%d关", numberOfLevel(level.id)));
    fillAwards(get("awards"), level.awards(), {.name = false, .number = false});
    int next = kForceEliteHandler.getCurForceEliteLevelId();
    // Reading the flag also clears it, so the opening plays once. The test of the id comes first,
    // or another level's tag would use the flag up.
    if (level.id == next && std::exchange(kForceEliteHandler.resultNewLevel, false)) m_opens = true;
    // A level waiting for its opening still looks locked, although it can already be reached.
    m_state.setAnimation(level.id <= next && !m_opens ? kOpen : kLocked, true);
    get("pointer").setVisible(level.id == next);
}

void kxForceEliteTag::onTouch() {
    if (refuse(!kForceEliteHandler.getForceEliteCanFightSweep(m_level->id).fight, "请先通过前置关卡")) return;
    showForceEliteDetailWnd(*m_level);
}

// ---- The road ----

kxForceElitePanel::kxForceElitePanel() {
    for (int index = 1; index <= kLevels; ++index) {
        m_tags.push_back(&emplace<kxForceEliteTag>(index == kLevels));
        m_tags.back()->setName(str("level", index));
    }
}

void kxForceElitePanel::refresh(const ForceElite& chapter) {
    constexpr double kClear = 84;  // the dashes keep this far from a level
    // Loaded only for its size and the places of its levels; it is never added to the panel.
    auto road = make<Panel>(str("layout/story/forceelite_", chapter.road));
    auto places = road->getAll("level");
    auto levels = kxForceEliteLevelTable.getRecordsByFid(chapter.id);
    m_road.clear();
    for (std::size_t i = 0; i < m_tags.size(); ++i) {
        kxForceEliteTag& tag = *m_tags[i];
        tag.setVisible(i < levels.size() && i < places.size());
        if (!tag.visible()) continue;
        tag.setPosition(places[i]->position());
        // A smaller y gives a higher order: at a height of 600, y 100 gives 500 and y 400 gives
        // 200.
        tag.setOrder(static_cast<int>(road->size().height - tag.position().y));  // nearer ones in front
        tag.refresh(levels[i]);
        if (i == 0) continue;
        auto [fight, sweep] = kForceEliteHandler.getForceEliteCanFightSweep(levels[i].id);
        // The stretch takes its look from the level it leads to; the first level has none before
        // it.
        RoadLook look = sweep ? RoadLook::Passed : fight ? RoadLook::Open : RoadLook::Locked;
        addRoad(m_road, {m_tags[i - 1]->position(), kClear}, {tag.position(), kClear}, look);
    }
}

}  // namespace kx
