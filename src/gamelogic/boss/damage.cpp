/*
 * Measures damage against a goal and draws the result in the layouts that fights and sweeps share.
 * BossProgress holds the numbers, showBossProgress draws them as a bar with an optional box, and
 * BossSpoils adds the headline and the awards.
 */
#include "gamelogic/boss/damage.h"

#include "gamebase/text_util.h"
#include "gamecore/tables/challenge.h"
#include "gamelogic/shared/progress.h"
#include "platform/sprite.h"

namespace kx {

BossProgress BossProgress::toNextBox(const HurtAwardTable& boxes, int bossId, std::int64_t hurt) {
    // The number of boxes already earned selects the next one: after two boxes, 2 is passed and
    // the third's threshold and picture are wanted.
    HurtAwardTable::Next next = boxes.getNextHurtAndIcon(bossId, boxes.getBoxCount(bossId, hurt));
    return {hurt, next.hurt, next.icon};
}

std::string BossProgress::text() const {
    return abbreviated ? str(kxUtil::formatBossHurt(hurt), '/', kxUtil::formatBossHurt(goal)) : str(hurt, '/', goal);
}

void showBossProgress(Node& wnd, const std::optional<BossProgress>& progress) {
    get(wnd, "nodeProgress").setVisible(progress.has_value());
    // The nodes below keep their old contents, which stay hidden with the layout.
    if (!progress) return;
    get<Label>(wnd, "lbProgress").setText(progress->text());
    get<Bar>(wnd, "spriteProgressBg")
        .setPercent(
            percentOf(static_cast<double>(progress->hurt), static_cast<double>(progress->goal), kFullestBossBar));
    auto& box = get<Sprite>(wnd, "spriteBox");
    // An empty name is never loaded as a picture; the box is hidden instead, so an earlier picture
    // does not remain in view.
    if (!progress->box.empty()) setPicture(box, progress->box);
    box.setVisible(!progress->box.empty());
}

void BossSpoils::refresh(const std::string& headline, const std::optional<BossProgress>& progress,
                         const std::vector<Award>& awards) {
    get<Label>(m_wnd, "lbHurt").setText(headline);
    showBossProgress(m_wnd, progress);
    m_awards.fill(awards, [](kxItem& cell, const Award& award) {
        cell.setItemTouch(ItemTouch::Tap);
        cell.refreshAward(award, {.name = false});
    });
}

}  // namespace kx
