/*
 * Shows two windows for claiming story awards: the star boxes of one chapter, and a page of
 * targets for chapters passed. The first is given a function instead of data and calls it at each
 * redraw, so its numbers are current whenever an event arrives. The second reads ForceInfo itself.
 * A tap sends a request, and the windows redraw on the events that follow.
 */
#include "gamelogic/story/award_wnds.h"

#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/story/chapter_stars.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"

namespace kx {

void showForceAwardWnd(int chapter) {
    const Force* row = kxForceTable.getRecord(chapter);
    if (!row) return;
    open<kxForceAwardWnd>(std::function([row] {
        // The window counts boxes from 0, the claims and the request from 1: box 0 is claimed with
        // Index 1.
        return ChapterBoxes{kForceHandler.getStarsByForceId(row->id), row->levelNum, row->awardList, [row](int i) { return claimOfBox(row->id, i + 1); },
                            [row](int i) { send(GS_Force_LevelAward_Req{.ForceId = row->id, .Index = i + 1}); }};
    }));
}
void showForceTargetWnd() { open<kxForceTargetWnd>(); }

// ---- For stars ----

kxForceAwardWnd::kxForceAwardWnd() {
    closeOutside();
    for (std::size_t i = 0; i < m_rows.size(); ++i)
        kx::get<ClaimButton>(*m_rows[i], "claim").onClaim([this, i] { m_boxes().take(static_cast<int>(i)); });
    // The boxes can belong to an elite chapter, whose progress is announced by the second event.
    for (GameEvent event : {Event_LevelAward_Ack, Event_Update_ForceElite}) registerEvent(*this, event, [this] { redraw(); });
}

void kxForceAwardWnd::refresh(const std::function<ChapterBoxes()>& boxes) {
    m_boxes = boxes;
    redraw();
}

void kxForceAwardWnd::redraw() {
    ChapterBoxes boxes = m_boxes();
    for (std::size_t i = 0; i < std::min(m_rows.size(), boxes.awards.size()); ++i) {
        kx::get<Label>(*m_rows[i], "stars").setText(str(boxes.value, "/", boxes.needs[i]));
        fillAwards(kx::get(*m_rows[i], "awards"), boxes.awards[i], {.name = false});
        kx::get<ClaimButton>(*m_rows[i], "claim").refresh(boxes.claim(static_cast<int>(i)));
    }
}

// ---- For chapters ----

kxForceTargetWnd::kxForceTargetWnd() {
    closeOutside();
    registerEvent(*this, Event_Update_TargetAward, [this] { refresh(); });
}

void kxForceTargetWnd::refresh() {
    auto info = gameData<ForceInfo>();
    if (!info) return;
    const ForceTargetAward& next = info->ForceCount.TargetAward;
    // Finds the row by its target, not by its id. If no row has it, the window stays as it was.
    auto due = std::ranges::find(kxForceTargetTable, next.Target, &ForceTarget::target);
    if (due == kxForceTargetTable.end()) return;
    // The page that holds the due row: with four slots and id 6, 5 / 4 * 4 gives 4, so rows 5 to 8
    // are shown.
    auto first = static_cast<std::size_t>(due->id - 1) / m_slots.size() * m_slots.size();
    std::vector<int> targets;
    for (std::size_t i = 0; i < m_slots.size(); ++i) {
        const ForceTarget* row = kxForceTargetTable.getRecord(first + i + 1);
        m_slots[i]->setVisible(row);
        if (!row) continue;
        targets.push_back(row->target);
        Node& slot = *m_slots[i];
        kx::get<Label>(slot, "name").setText(row->name);
        fillAwards(kx::get(slot, "awards"), row->awardList);
        // Targets below the next one are already claimed. END adds the last one, which the
        // comparison alone would leave open.
        bool all = next.AwardState == ECommonState::END, claimed = row->target < next.Target || all;
        auto& claim = kx::get<ClaimButton>(slot, "claim");
        claim.refresh(claimOf(next.Reach >= row->target, claimed));
        // The request carries no target, so slots beyond the next one are refused here.
        claim.onClaim([row, target = next.Target] {
            if (!refuse(row->target > target, "请先领取前置章节奖励")) send(GS_Force_TargetAward_Req{});
        });
        bool ahead = next.Reach < row->target;
        kx::get<Label>(slot, "condition").setText(ahead ? fillText("通关%d-%d", row->id, g_DataConfig.getMaxForceLevelId(row->id) % 1000) : std::string());
    }
    get<Bar>("bar").setPercent(ChestBar::percent(next.Reach, targets, Spread::Even, 99.9));
}

}  // namespace kx
