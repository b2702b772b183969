/*
 * Evaluates the two beginner events by matching the player's records with the task and target
 * tables. Both share the NoviceEvent code, and the constructor gives each its record getter, its
 * tables and its day offset. Claim and notice queries test isOpen first, so they answer false for
 * a closed event.
 */
#include "gamecore/player/novice.h"

#include "gamecore/player/server_time.h"

namespace kx {

// Returning the base type lets one function pointer type serve both events. An empty record has
// start and end at 0, so it is never open.
template<class Info> static std::shared_ptr<const NoviceInfo> infoOf() { return gameDataOrEmpty<Info>(); }

bool NoviceEvent::isOpen() const { return info()->isOpen(kTimeHandler.getServerTime()); }

double NoviceEvent::leftTime() const { return isOpen() ? info()->BaseInfo.EndTm - kTimeHandler.getServerTime() : -1; }

std::optional<TaskEntry> NoviceEvent::task(int id) const {
    // The local pointer keeps the record alive while the iterator into its list is in use.
    auto record = info();
    auto entry = std::ranges::find(record->TaskList, id, &TaskEntry::TaskId);
    return entry == record->TaskList.end() ? std::nullopt : std::optional(*entry);
}

bool NoviceEvent::isDayClaimed(int day) const {
    return isOpen() && std::ranges::none_of(info()->TaskList, [&](const TaskEntry& entry) {
               // One task of the day that is not at END is enough to deny the claim. Tasks without
               // a table row are skipped, and a day without tasks counts as claimed.
               const NoviceTask* row = tasks->getRecord(entry.TaskId);
               return row && row->day == day && entry.State != ECommonState::END;
           });
}

bool NoviceEvent::isTargetGetted(int score) const {
    return isOpen() && std::ranges::count(info()->TaskTarget.ScoreRecord, score);
}

bool NoviceEvent::hasTaskListNotify(std::optional<int> day, std::optional<int> showtype) const {
    return isOpen() && std::ranges::any_of(info()->TaskList, [&](const TaskEntry& entry) {
               const NoviceTask* row = tasks->getRecord(entry.TaskId);
               // Tasks of days not yet reached are held back: on day 3, a day 5 task at YES gives
               // no notice. An omitted filter is replaced by the row's own value, so it matches
               // every row.
               return row && entry.State == ECommonState::YES && row->day <= today() &&
                      row->day == day.value_or(row->day) && row->showtype == showtype.value_or(row->showtype);
           });
}

bool NoviceEvent::hasTaskTargetNotify() const {
    return isOpen() && std::ranges::any_of(*targets, [this](const NoviceTarget& row) {
               return row.score <= info()->TaskTarget.Score && !isTargetGetted(row.score);
           });
}

// The second event subtracts the first one's seven days, so a recorded Day of 9 is its day 2.
kxNoviceTaskHandler::kxNoviceTaskHandler()
    : task7{infoOf<NoviceTask7Info>, &kxNoviceTask7Table, &kxNoviceTask7TargetTable, 0},
      task14{infoOf<NoviceTask14Info>, &kxNoviceTask14Table, &kxNoviceTask14TargetTable, kNoviceDays} {}

bool kxNoviceTaskHandler::isNoviceDiscountBought(int day) const {
    return task7.isOpen() && std::ranges::count(task7.info()->Discount, day);
}

bool kxNoviceTaskHandler::isLoginAwardGetted(int day) const {
    return task7.isOpen() && std::ranges::count(task7.info()->LoginRecord, day);
}

}  // namespace kx
