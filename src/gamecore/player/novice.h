#pragma once
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"
#include "gamecore/player/task.h"
#include "gamecore/tables/task.h"

// The two events for new players: the tasks of the first seven days, and those of the next seven.
namespace kx {

inline constexpr int kNoviceDays = 7;  // of each event

struct NoviceBaseInfo {
    int Day = 0;  // counted from the start of the first event
    double StartTm = 0, EndTm = 0;
};
RECORD(NoviceBaseInfo, Day, StartTm, EndTm)

struct NoviceScore {
    int Score = 0;
    std::vector<int> ScoreRecord{};  // the targets that are claimed
};
RECORD(NoviceScore, Score, ScoreRecord)

struct NoviceInfo {
    NoviceBaseInfo BaseInfo{};
    std::vector<TaskEntry> TaskList{};
    NoviceScore TaskTarget{};
    std::vector<int> Discount{}, LoginRecord{};  // the days whose offer is bought, and whose login award is claimed

    bool isOpen(double now) const { return BaseInfo.StartTm < now && now < BaseInfo.EndTm; }
};
struct NoviceTask7Info : NoviceInfo {
    static constexpr GameEvent event = Event_Update_NoviceTask7Info;
};
RECORD(NoviceTask7Info, BaseInfo, TaskList, TaskTarget, Discount, LoginRecord)
struct NoviceTask14Info : NoviceInfo {
    static constexpr GameEvent event = Event_Update_NoviceTask14Info;
};
RECORD(NoviceTask14Info, BaseInfo, TaskList, TaskTarget)

// One of the two events. While it is closed, nothing counts as claimed or claimable.
struct NoviceEvent {
    std::shared_ptr<const NoviceInfo> (*info)();  // never null
    const Table<NoviceTask>* tasks;
    const Table<NoviceTarget>* targets;
    int daysBefore;     // days of the earlier event, which BaseInfo.Day includes
    bool seen = false;  // its window has been drawn since the login

    bool isOpen() const;
    double leftTime() const;  // -1 while it is closed
    int today() const { return info()->BaseInfo.Day - daysBefore; }
    std::optional<TaskEntry> task(int id) const;
    bool isDayClaimed(int day) const;
    bool isTargetGetted(int score) const;

    bool hasTaskListNotify(std::optional<int> day = {}, std::optional<int> showtype = {}) const;
    bool hasTaskTargetNotify() const;
    bool hasNotify() const { return !seen || hasTaskListNotify() || hasTaskTargetNotify(); }
};

// Both events, and what only the first one has: discount offers and login awards.
struct kxNoviceTaskHandler {
    kxNoviceTaskHandler();
    bool isNoviceTask7Open() const { return task7.isOpen(); }
    bool isNoviceDiscountBought(int day) const;
    bool isLoginAwardGetted(int day) const;

    NoviceEvent task7, task14;
};
inline Member<kxNoviceTaskHandler> kNoviceTaskHandler;

}  // namespace kx
