/*
 * Shows the result of story sweeps as an animated list and offers to sweep again. Each refresh
 * rebuilds the rows hidden, then queues one sequence that reveals them in turn and scrolls the
 * list along. The buttons are away until that sequence ends. The timing rests on revealSeconds()
 * matching what reveal() plays, so the two must be changed together.
 */
#include "gamelogic/story/sweep_wnd.h"

#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/story/openers.h"

namespace kx {

static constexpr double kStep = 0.05;  // seconds
// Serves both as the count behind the second button and as the limit of rows shown.
static constexpr int kMostSweeps = 10;

// ---- A row ----

kxLevelSweepAward::kxLevelSweepAward(int sweepIndex) : Panel("layout/story/tb_levelsweep") {
    m_title.setText(sweepIndex ? fillText("第%d次扫荡", sweepIndex) : "本次扫荡");
}

void kxLevelSweepAward::refresh(const std::vector<Award>& awards) {
    fillAwards(get("layerAwardContainer"), awards);
    // Awards beyond the row's places are not animated: with eight awards and six places, six are
    // revealed.
    m_filled = std::min(awards.size(), m_items.size());
}

void kxLevelSweepAward::reveal() {
    auto pop = [](Node& node, double delay, double by) {
        // The node's own scale is read first so that the pop ends there. An item scaled to 0.7
        // grows by 9/7 to 0.9 and returns.
        double scale = node.scale().x;
        node.setVisible(false);
        play(node, steps().wait(delay).show().scaleTo(by * scale, kStep / 2).scaleTo(scale, kStep / 2));
    };
    setVisible(true);
    pop(m_title, 0, 1.2);
    for (std::size_t i = 0; i < m_filled; ++i) pop(*m_items[i], kStep * (i + 1.), 9 / 7.);
}

// The title takes the first step and each award one more. With four awards the last one starts at
// 0.2 and ends at 0.25 seconds, which is 0.05 * 5.
double kxLevelSweepAward::revealSeconds() const { return kStep * (m_filled + 1.); }

// ---- The window ----

kxLevelSweepWnd::kxLevelSweepWnd() {
    get<Button>("once").onTap([this] { sweepStory(m_level, 1); });
    get<Button>("ten").onTap([this] { sweepStory(m_level, kMostSweeps); });
    registerEvent(*this, Event_Update_Money, [this] { refreshTili(); });
}

void kxLevelSweepWnd::refresh(int level, const std::vector<std::vector<Award>>& sweeps) {
    m_level = level;
    int count = std::min(static_cast<int>(sweeps.size()), kMostSweeps);
    // A sequence still running from an earlier refresh would go on acting on the list while its
    // rows are replaced.
    stopSteps(m_list);
    m_list.removeAll();
    std::vector<Ref<kxLevelSweepAward>> rows;
    for (int i = 0; i < count; ++i) {
        rows.push_back(make<kxLevelSweepAward>(i + 1));
        rows[i]->refresh(sweeps[i]);
        rows[i]->setVisible(false);
        m_list.add(rows[i]);
    }
    m_list.layout();
    m_list.showStart();

    Steps sequence;
    Point place = m_list.offset();
    for (int i = 0; i < count; ++i) {
        // The step holds its own reference to the row, so the row outlives the local list.
        sequence.call([row = rows[i]] { row->reveal(); }).wait(rows[i]->revealSeconds());
        if (i + 1 == count) break;
        // The first two rows appear without scrolling. From the second on, the list moves by the
        // height of the row just revealed before the next one comes, and the longer wait below
        // covers that move plus a pause.
        if (i > 0) {
            place.y += rows[i]->size().height;
            // The place is captured by value, so that each step keeps the offset reached at its
            // turn.
            sequence.call([this, place] { m_list.setOffset(place, kStep); });
        }
        sequence.wait(i > 0 ? 2 * kStep : kStep);
    }
    refreshTili();
    setRevealing(true);
    playScene(m_list, std::move(sequence), [this] { setRevealing(false); });
}

void kxLevelSweepWnd::setRevealing(bool on) {
    get("buttons").setVisible(!on);
    get("close").setVisible(!on);
}

void kxLevelSweepWnd::refreshTili() {
    std::int64_t held = kMoneyHandler.count(EMoneyType::Tili);
    get<Label>("lbTiliOnce").setText(str(getNeedTili(1), '/', held));
    get<Label>("lbTiliTen").setText(str(getNeedTili(kMostSweeps), '/', held));
}

}  // namespace kx
