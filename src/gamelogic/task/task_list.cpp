/*
 * Draws a list of tasks and the row of a single one. TaskRows sorts the tasks it is given, fills
 * its grid with them and hands each row two callbacks that already hold the task type. The row
 * derives its claim state from the entry, takes icon and link from the client table, and passes
 * both callbacks on to its claim button.
 */
#include "gamelogic/task/task_list.h"

#include "gamecore/tables/task.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/text_color.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

kxTaskWnd_Item::kxTaskWnd_Item() : Panel("layout/task/tb_task") { get("content").setCascadeAll(true); }

void kxTaskWnd_Item::refresh(const TaskView& task, std::function<void()> claim, std::function<void()> go) {
    const TaskEntry& entry = task.entry;
    Claim state = claimOf(entry.State);
    const TaskClient* kind = kxTaskClientTable.getRecord(entry.TaskType);
    setPicture(get<Sprite>("icon"), kind ? kind->icon : "icons/tasks");
    get<Label>("name").setText(task.name);
    get<Label>("desc").setText(task.desc);
    get("activity").setVisible(task.points > 0);
    get<Label>("points").setText(str('+', task.points));
    fillAwards(get("awards"), task.awards, {.name = false});

    get<Bar>("progress").setPercent(percentOf(static_cast<double>(entry.Reach), static_cast<double>(entry.Target)));
    auto& count = get<Label>("count");
    count.setText(str('(', entry.Reach, '/', entry.Target, ')'));
    bool done = state == Claim::Claimable && entry.Reach >= entry.Target;
    setTextColor(count, done ? "good" : "body");
    get("lit").setVisible(state == Claim::Claimable);
    get("content").setGrey(state == Claim::Claimed);

    m_claim.onClaim(std::move(claim));
    // A task type without a client row, or without a link in it, gets no go callback.
    m_claim.onGo(kind && !kind->link.empty() ? std::move(go) : nullptr);
    m_claim.refresh(state);
}

void TaskRows::refresh(std::vector<TaskView> tasks) {
    // Among the running tasks, those whose function is unlocked come first.
    std::ranges::stable_sort(tasks, {}, [](const TaskView& task) {
        // False sorts before true, so claimable tasks lead, running ones follow and claimed ones
        // end the list. A running task with a locked function gives (true, false, true) and still
        // precedes a claimed one with (true, true, false).
        return std::tuple(task.entry.State != ECommonState::YES, task.entry.State == ECommonState::END,
                          !kxTaskClientTable.isTaskUnLock(task.entry.TaskType));
    });
    m_grid.fill(tasks, [this](kxTaskWnd_Item& row, const TaskView& task) {
        int type = task.entry.TaskType;
        // bind_front copies the action and the type, so the callbacks stay valid after the task
        // vector is gone.
        row.refresh(task, std::bind_front(m_actions.claim, type), std::bind_front(m_actions.go, type));
    });
}

}  // namespace kx
