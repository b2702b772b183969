/*
 * Shows the daily dispatch tasks and the count of completed ones above them. The panel refills its
 * rows from kPeerageHandler, and each row keeps a copy of its task for its buttons and its clock.
 * Rows and count are also updated every second against server time, so a task that runs out turns
 * claimable without a new answer from the server.
 */
#include "gamelogic/peerage/dispatch_panel.h"

#include "gamebase/colors.h"
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/peerage.h"
#include "gamelogic/peerage/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_peerage.h"

#include <cmath>

namespace kx {

kxPeerageTaskItem::kxPeerageTaskItem() : Panel("layout/peerage/tb_peeragetaskitem") {
    get<Button>("btnRefresh").onTap([this] { onRefresh(); });
    get<Button>("btnDo").onTap([this] { showPeerageTaskSetWnd(m_task); });
    get<Button>("btnAward").onTap([this] { send(GS_Peerage_TaskEnd_Req{m_task.Index, m_task.TaskId}); });
    setDot(get("btnAward"), true);
    eachSecond(*this, [this] { update(); });
}

void kxPeerageTaskItem::refresh(const PeerageDispatch& task) {
    m_task = task;
    const PeerageDailyTask* row = kxPeerageDailyTaskTable.getRecord(task.TaskId);
    get("content").setVisible(row);
    if (!row) return;
    auto& name = get<Label>("name");
    name.setText(row->name);
    kxUtil::setColorName(name, row->star);
    get<Label>("prestigeGain").setText(str("威望 +", row->prestige));
    // The stars up to the task's own number stay in colour: with row->star 3, the fourth and fifth
    // turn grey.
    for (int i = 1; Node * star : getAll("star")) star->setGrey(i++ > row->star);
    get<kxItem>("award").refreshAward(row->award, {.name = false});

    get("notStarted").setVisible(task.EndTm == 0);
    get("running").setVisible(task.EndTm != 0);
    get<Label>("duration").setText(row->hour ? fillText("任务所需时间:%d小时", row->hour) : "任务所需时间:3秒");
    setDot(get("btnDo"), kPeerageHandler.taskCanDo(task));
    // Draws the clock at once instead of up to a second later.
    update();
}

void kxPeerageTaskItem::update() {
    constexpr double kMaxPercent = 99.9;
    const PeerageDailyTask* row = kxPeerageDailyTaskTable.getRecord(m_task.TaskId);
    if (!row || m_task.EndTm == 0) return;
    // Held at 0 once the end has passed, which is what makes the exact comparisons with 0 below
    // work.
    double left = std::max(m_task.EndTm - kTimeHandler.getServerTime(), 0.0), needed = dispatchSeconds(*row);
    bool collected = m_task.State == ECommonState::YES;
    get<Label>("time").setText(left > 0 ? kxUtil::SprintfHHMMSSNo24(left) : "完成");
    // With 3600 seconds needed and 900 left the bar stands at 75. It stops at 99.9, even for a
    // finished task.
    get<Bar>("timeBar").setPercent(std::min(std::ceil(percentOf(needed - left, needed)), kMaxPercent));
    get("underWay").setVisible(left > 0 && !collected);
    get("collected").setVisible(left == 0 && collected);
    get("btnAward").setVisible(left == 0 && !collected);
}

void kxPeerageTaskItem::onRefresh() {
    // The request is fixed when the question opens, so a row refilled meanwhile does not change
    // which task is paid for.
    ask(*this, fillText("是否花费%d钻石刷新当前任务？", kPeerageBaseTable->dailyTask.refreshDiamond),
        [request = GS_Peerage_TaskRefresh_Req{m_task.Index, m_task.TaskId}] { send(request); });
}

// m_strip is the space above the head: controls 600 high with the head at 500 and 60 high leave
// 40.
kxPeerageTaskPanel::kxPeerageTaskPanel(Node& controls)
    : m_head(get(controls, "taskHead")), m_list(get(controls, "items")), m_items(m_list),
      m_strip(controls.size().height - m_head.box().y - m_head.box().height) {
    eachSecond(controls, [this] { showCount(); });
}

void kxPeerageTaskPanel::refresh(bool shortArea) {
    // Moves things only when the mode changes; otherwise each refresh would shift them further. A
    // short area lowers the head by the strip and takes as much from the list's height.
    if (std::exchange(m_short, shortArea) != shortArea) {
        double more = shortArea ? -m_strip : m_strip, bottom = m_list.box().y;
        m_head.setPosition(m_head.position() + Point{0, more});
        m_list.setSize({m_list.size().width, m_list.size().height + more});
        // Resizing can move the lower edge, so the list is put back on the bottom noted before.
        m_list.setPosition(m_list.position() + Point{0, bottom - m_list.box().y});
    }
    showCount();
    // A copy, so sorting for the guide leaves the handler's own order alone. During a guide the
    // rows follow their Index, which gives it a fixed order to point at.
    std::vector tasks = kPeerageHandler.info()->DailyTask;
    if (g_GuideWatch.isGuiding()) std::ranges::stable_sort(tasks, {}, &PeerageDispatch::Index);
    m_items.fill(tasks, [](kxPeerageTaskItem& row, const PeerageDispatch& task) { row.refresh(task); });
}

void kxPeerageTaskPanel::showCount() {
    auto info = kPeerageHandler.info();
    get<Label>(m_head, "taskCount")
        .setText(str("（", kPeerageHandler.getCompleteTask(info->DailyTask), '/', info->DailyTask.size(), "）"));
}

}  // namespace kx
