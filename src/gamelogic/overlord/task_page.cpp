/*
 * Shows the season's weekly tasks and lets the player replace, pursue or claim them. refresh pairs
 * the layout's cards with the task slots by number, and draw fills one card and binds its three
 * buttons anew to the data just drawn. The taps send requests or lead elsewhere and do not change
 * the card themselves. The countdown runs apart from this, on its own timer.
 */
#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamebase/time_units.h"
#include "gamecore/player/destinations.h"
#include "gamecore/tables/task.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "network/msg_overlord.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// From one day upward the expiry format is used, below that a clock. At zero or less the text is
// empty, which clears the label.
std::string weekCountdown() {
    double left = kOverlordHandler.getOverlordWeekLeftTime();
    if (left <= 0) return "";
    return str("周任务倒计时：", left < kDay ? kxUtil::SprintfHHMMSSNo24(left) : kxUtil::getExpireTime(left));
}

// The season's weekly tasks, in four slots.
class kxOverlordWnd_Task : public LayoutPage {
public:
    kxOverlordWnd_Task(Node& layer, kxBaseWnd& parentWnd)
        : LayoutPage(layer, "layout/overlord/tasks"), m_parentWnd(parentWnd) {
        eachSecond(m_panel, [&time = get<Label>("time")] { time.setText(weekCountdown()); });
    }

    void refresh() override {
        m_header.refresh();
        OverlordTaskInfo tasks = kOverlordHandler.info()->TaskInfo;
        get<Label>("weekCount").setText(str(tasks.TaskCount, '/', tasks.TaskTotal));
        for (int index = 1; Node * card : m_panel.getAll("task")) {
            // Card 2 takes the slot whose Index is 2, wherever it stands in the list. The number
            // rises on each pass, also for cards that end up hidden.
            auto slot = std::ranges::find(tasks.TaskList, index++, &OverlordTaskSlot::Index);
            // Tests for the end before the slot is read. A card is hidden both without a slot and
            // when its task has no table row.
            auto* row = slot == tasks.TaskList.end() ? nullptr : kxOverlordTaskTable.getRecord(slot->Task.TaskId);
            card->setVisible(row);
            if (row) draw(*card, *slot, *row, tasks);
        }
    }

private:
    void draw(Node& card, const OverlordTaskSlot& slot, const OverlordTask& row, const OverlordTaskInfo& tasks) {
        const TaskEntry& task = slot.Task;
        // Without a row for the task type the icon stays as it was.
        if (const TaskClient* kind = kxTaskClientTable.getRecord(task.TaskType))
            setPicture(kx::get<Sprite>(card, "icon"), kind->icon);
        kx::get<Label>(card, "name").setText(row.name);
        kx::get<Label>(card, "gain").setText(str('+', row.exp));
        kx::get<Label>(card, "desc")
            .setText(str(fillText(row.desc, row.targetN, row.targetM), '(', task.Reach, '/', task.Target, ')'));
        // With a value of 3 the first three stars are shown and the rest hidden.
        for (int i = 1; Node * star : kx::getAll(card, "star")) star->setVisible(i++ <= row.star);
        arrange(kx::get(card, "stars"));
        kx::get(card, "limit").setVisible(tasks.atLimit());

        // Shows and binds one button. At the limit all three are hidden, whatever their own
        // condition says.
        auto offer = [&](std::string_view name, bool shown, std::function<void()> tap) {
            auto& button = kx::get<Button>(card, name);
            button.setVisible(shown && !tasks.atLimit());
            button.onTap(std::move(tap));
        };
        int index = slot.Index;
        // Counts the table's tasks for this slot; a single one would leave nothing to change to.
        bool hasOthers = std::ranges::count(kxOverlordTaskTable, index, &OverlordTask::grid) > 1;
        // The price is copied from the data drawn, so the question names the price of that moment.
        offer("btnRefresh", hasOthers, [this, index, cost = tasks.RefreshCost] {
            ask(m_panel, fillText("是否花费%d钻石进行一次任务刷新?", cost),
                [index] { send(GS_Overlord_TaskRefresh_Req{index}); });
        });
        // The link runs even for a locked task, but the window closes only if the task is
        // unlocked, so otherwise the player stays here.
        offer("btnGo", !slot.reached(), [this, type = task.TaskType] {
            kxLinkHelper::execLink(kxTaskClientTable.getTaskLink(type));
            if (kxTaskClientTable.isTaskUnLock(type)) m_parentWnd.hide();
        });
        // Takes the place of "btnGo": the two depend on opposite conditions and are not shown
        // together.
        offer("btnAward", slot.reached(), [index] { send(GS_Overlord_TaskAward_Req{index}); });
    }

    kxBaseWnd& m_parentWnd;
    SeasonLevelHeader m_header{m_panel};
};

}  // namespace

std::unique_ptr<TabPage> createOverlordTask(Node& layer, kxBaseWnd& parentWnd) {
    return std::make_unique<kxOverlordWnd_Task>(layer, parentWnd);
}

}  // namespace kx
