/*
 * Draws a novice event and sends its claims, with the differences between the events supplied by a
 * spec and virtual methods. Opening the window, tapping a day or receiving the update event leads
 * to doSelectTab, which restarts the countdown and redraws only while the event is open. The
 * redraw reads the selected day from m_day and everything else from the event. Claim taps only
 * send requests, so the display changes when the update event comes.
 */
#include "gamelogic/novice/novice_wnd.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/destinations.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/activity/featured_hero.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {

static std::vector<int> scoresOf(const Table<NoviceTarget>& targets) {
    std::vector<int> scores;
    for (const NoviceTarget& row : targets) scores.push_back(row.score);
    return scores;
}

NoviceWnd::NoviceWnd(const NoviceWndSpec& spec)
    : AnimatedWnd(spec.animation), m_event(spec.event), m_spec(spec),
      m_targets(get("targets"), scoresOf(*spec.event.targets)) {
    if (const Hero* hero = kxHeroTable.getRecord(spec.hero)) {
        bindFeaturedHero(get("hero"), *hero);
        get<kxItem>("heroTip").refreshAward({EResourceType::Hero, hero->id, 1}, {.name = false, .light = true});
    }
    int box = 0;
    for (const NoviceTarget& row : *m_event.targets) {
        // The box number advances even for a row without awards, so later awards stay with their
        // own boxes.
        if (!row.awardList.empty()) m_targets.showAward(box, row.awardList[0]);
        ++box;
    }
    // Boxes count from 0 and target records from 1: box 0 claims the score of record 1. The record
    // ids must therefore run from 1 without gaps, in table order.
    m_targets.onChest = [this](int i) { m_spec.claimTarget(m_event.targets->getRecord(i + 1)->score); };
    int day = 0;
    // Each handler captures its own copy of the incremented counter, so the first tab keeps 1 and
    // the second 2.
    for (Button* tab : m_dayTabs)
        tab->onTap([this, day = ++day] {
            // With today at 2 and one day of preview, tabs 1 to 3 respond; a tap on tab 4 leaves
            // the selection as it was.
            if (!bopen(day)) return;
            m_day = day;
            doSelectTab();
        });
    registerEvent(*this, spec.updated, [this] {
        if (isShow()) doSelectTab();
    });
}

void NoviceWnd::onShow() {
    constexpr double kSlideDistance = 300, kSlideTime = 0.05;
    AnimatedWnd::onShow();
    // The layer starts 300 to the left of m_place at scale 0. m_place was read at construction, so
    // an interrupted slide cannot shift the final position.
    m_layer.setPosition(m_place - Point{kSlideDistance, 0});
    m_layer.setScale(0);
    play(m_layer, steps().together({steps().moveTo(m_place, kSlideTime), steps().scaleTo(1, kSlideTime)}));
    m_day = 1;
    doSelectTab();
}

void NoviceWnd::doSelectTab() {
    m_leftTime.start(m_event.leftTime());
    // After the end of the event the toast takes the place of the redraw, and the old contents
    // stay.
    if (!refuse(!m_event.isOpen(), "活动已结束")) redraw();
}

void NoviceWnd::redraw() {
    refreshTargets();
    refreshDays();
    refreshTasks();
    m_event.seen = true;
}

void NoviceWnd::refreshTargets() {
    int score = m_event.info()->TaskTarget.Score;
    get<Label>("lbScore").setText(str(score));
    m_targets.refresh(score, [&](int i) {
        int target = m_event.targets->getRecord(i + 1)->score;
        return claimOf(score >= target, m_event.isTargetGetted(target));
    });
}

void NoviceWnd::refreshDays() {
    int day = 0;
    for (Button* tab : m_dayTabs) {
        // An empty result equals neither false nor true, so both marks below stay hidden for that
        // day.
        std::optional<bool> complete = isCompleteByDay(++day);
        tab->setSelected(day == m_day);
        kx::get(*tab, "lock").setVisible(!bopen(day));
        kx::get(*tab, "goOn").setVisible(complete == false);
        kx::get(*tab, "allDone").setVisible(complete == true);
        setDot(*tab, m_event.hasTaskListNotify(day));
    }
}

void NoviceWnd::refreshTasks() {
    std::vector<NoviceTask> rows;
    std::ranges::copy_if(*m_event.tasks, std::back_inserter(rows),
                         [this](const NoviceTask& row) { return lists(row); });
    // Claimable tasks come first and claimed ones last.
    std::ranges::stable_sort(rows, {}, [this](const NoviceTask& row) {
        ECommonState state = m_event.task(row.id).value_or(TaskEntry()).State;
        // YES gives (false, false), END gives (true, true) and other states (false, true), which
        // sorts them YES, others, END. The stable sort keeps the table order within each group.
        return std::pair(state == ECommonState::END, state != ECommonState::YES);
    });
    m_tasks.fill(rows, [this](Row& item, const NoviceTask& row) { refreshRow(item, row); });
}

void NoviceWnd::refreshRow(Row& item, const NoviceTask& row) {
    constexpr double kMaxPercent = 99;
    // A task without an entry gets a default one with the target from the table, so its progress
    // still has the right goal.
    TaskEntry task = m_event.task(row.id).value_or(TaskEntry{.Target = row.targetN});
    item.refresh(fillText(row.desc, row.targetN, row.targetM), row.awardList);
    item.setProgress(task.Reach, task.Target, kMaxPercent);
    item.get<Label>("lbPoints").setText(str(row.score));

    // A previewed day is locked whatever its state: with today at 2, the tasks of day 3 are listed
    // but cannot be claimed.
    Claim claim = row.day > m_event.today() ? Claim::Locked : claimOf(task.State);
    item.claim.onClaim([this, id = row.id] { m_spec.claimTask(id); });
    // A task type without a link passes an empty function instead of a handler.
    bool leads = !kxTaskClientTable.getTaskLink(task.TaskType).empty();
    item.claim.onGo(leads ? [this, type = task.TaskType] { onGoto(type); } : std::function<void()>());
    item.claim.refresh(claim, claim == Claim::Locked ? "明日开启" : "");
}

void NoviceWnd::onGoto(int taskType) {
    kxLinkHelper::execLink(kxTaskClientTable.getTaskLink(taskType));
    // The window stays open when the task type is still locked.
    if (kxTaskClientTable.isTaskUnLock(taskType)) hide();
}

}  // namespace kx
