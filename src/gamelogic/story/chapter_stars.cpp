#include "gamelogic/story/chapter_stars.h"

#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/story/openers.h"

namespace kx {

Claim claimOfBox(int chapter, int index) {
    ECommonState state = boxState(kForceHandler.getForceAwardByLevelId(chapter), index);
    return claimOf(state == ECommonState::YES, state == ECommonState::END);
}

void ChapterStars::refresh(int chapter) {
    const Force* row = kxForceTable.getRecord(chapter);
    if (!row) return;
    if (std::exchange(m_chapter, chapter) != chapter) {
        m_boxes.emplace(m_controls, std::vector(row->levelNum.begin(), row->levelNum.end()), Spread::Even, 99);
        m_boxes->onChest = [this](int) { showForceAwardWnd(m_chapter); };
    }
    int stars = kForceHandler.getStarsByForceId(chapter);
    get<Label>(m_controls, "stars").setText(str(stars, "/", row->levelNum.back()));
    m_boxes->refresh(stars, [chapter](int i) { return claimOfBox(chapter, i + 1); });
}

}  // namespace kx
