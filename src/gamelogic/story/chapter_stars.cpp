/*
 * Draws a chapter's chests on a progress bar, and the stars of a single level. ChapterStars looks
 * up a story chapter's stars and passes them on; ChapterChests takes all its numbers from the
 * caller, so it serves elite chapters as well.
 */
#include "gamelogic/story/chapter_stars.h"

#include "gamecore/tables/force.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/story/openers.h"

namespace kx {

ChapterChests::ChapterChests(Node& controls, std::function<void(int)> onBox)
    : m_controls(controls), m_onBox(std::move(onBox)) {}

void ChapterChests::refresh(int value, const std::array<int, 3>& needs, const std::vector<ForceBox>& boxes) {
    // The bar is built again only when the needs change, as between chapters; otherwise it just
    // gets the new value.
    if (!m_bar || m_needs != needs) {
        m_needs = needs;
        m_bar.emplace(m_controls, std::vector(needs.begin(), needs.end()), Spread::Even, 99);
        m_bar->onChest = [this](int i) { m_onBox(i + 1); };
    }
    m_bar->refresh(value, [&](int i) { return claimOf(boxState(boxes, i + 1)); });
    get<Label>(m_controls, "lbProgress").setText(str(value, '/', needs.back()));
}

ChapterStars::ChapterStars(Node& controls)
    : m_controls(controls), m_chests(controls, [this](int) { showForceAwardWnd(m_chapter); }) {}

void ChapterStars::refresh(int chapter) {
    const Force* row = kxForceTable.getRecord(chapter);
    if (!row) return;
    m_chapter = chapter;
    int stars = kForceHandler.getStarsByForceId(chapter);
    m_chests.refresh(stars, row->levelNum, kForceHandler.getForceAwardByLevelId(chapter));
    for (std::size_t i = 0; i < row->levelNum.size(); ++i)
        get<Label>(get(m_controls, str("chest", i + 1)), "value").setText(str(stars, '/', row->levelNum[i]));
}

void showLevelStars(StarRow& row, int level) {
    int stars = kForceHandler.getStarsByLevelId(level);
    row.setVisible(kxForceLevelTable.isBigLevel(level));
    // Each flag says that the star is missing: 2 stars give false, false, true, so the third stays
    // unlit.
    row.refresh({{"frames/star", stars < 1}, {"frames/star", stars < 2}, {"frames/star", stars < 3}});
}

}  // namespace kx
