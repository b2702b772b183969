// The events of a role's first and second week: tasks and score targets, and in the first week offers and login awards.
#include "gamecore/player/novice.h"

#include "localserver/game/activity/rules.h"
#include "localserver/game/shop.h"
#include "localserver/game/story.h"
#include "localserver/game/task/kinds.h"
#include "localserver/game/unclaimed.h"
#include "network/msg_novice.h"

namespace kx {
namespace {

// The task counters at the start of the second week, whose tasks count from there.
struct SecondWeekBegin : TaskCounts {
    static constexpr bool kServerOnly = true;
};
RECORD(SecondWeekBegin, ByType)

// The rules that both events share.
template<class Info> struct Week {
    const Table<NoviceTask>& tasks;
    const Table<NoviceTarget>& targets;
    // Days of the role that pass before the event begins: 0 for the first week, kNoviceDays for
    // the second.
    int daysBefore;
    MSG_ID dataRequest;
    std::string name;

    // If kNoviceDays is 7 and the role began on day 100, the first week covers days 100 to 106 and
    // the second 107 to 113.
    bool isOpen(const Role& role) const {
        int day = world().day() - role.firstDay() - daysBefore;
        return day >= 0 && day < kNoviceDays;
    }

    // Works on a copy and stores nothing, so watch() can compare it with the record. BaseInfo.Day
    // counts from the role's first day in both events, which is why others subtract daysBefore.
    // Once the event is closed the tasks keep the state stored last.
    Info current(const Role& role) const {
        Info info = role.read<Info>();
        int first = role.firstDay() + daysBefore;
        info.BaseInfo = {world().day() - role.firstDay() + 1, World::startOfDay(first),
                         World::startOfDay(first + kNoviceDays)};
        if (isOpen(role)) judge(role, info);
        return info;
    }

    void judge(const Role& role, Info& info) const {
        TaskCounts since;
        // The first week counts from zero, the second from the counters saved when it opened.
        if (daysBefore > 0) since = role.read<SecondWeekBegin>();
        for (const NoviceTask& row : tasks) {
            TaskEntry& task = entry(info.TaskList, &TaskEntry::TaskId, row.id);
            // A claimed task is never judged again; otherwise its progress would make it claimable
            // once more.
            if (task.State == ECommonState::END) continue;
            task = judgeTask(role, {row.type, row.targetN, row.targetM}, since);
            // judgeTask() has replaced the whole entry, and its id with it.
            task.TaskId = row.id;
        }
    }

    // Follows the event from day to day. Its last day is over when the player comes back after it.
    void beginDay(Role& role) const {
        // The stored day is still that of the last update, so it must be read before update()
        // writes today's. With daysBefore 7, a stored day 12 gives 5; if the player returns on day
        // 15 the event is closed and the mail goes out. The next time 15 gives 8, outside the
        // range, and nothing is mailed twice.
        Info& info = role.record<Info>();
        int lastSeen = info.BaseInfo.Day - daysBefore;
        if (lastSeen >= 1 && lastSeen <= kNoviceDays && !isOpen(role)) mailReached(role, info);
        update(role);
    }

    void mailReached(Role& role, Info& info) const {
        // Called directly because current() does not judge once the event is closed. `info` still
        // has the day seen last, so isClaimable() passes over the tasks of days that the player
        // never reached.
        judge(role, info);
        std::vector<Award> reached;
        auto add = [&](const auto& row) { std::ranges::copy(row.awardList, std::back_inserter(reached)); };
        for (const NoviceTask& row : tasks)
            if (isClaimable(info, row)) {
                entry(info.TaskList, &TaskEntry::TaskId, row.id).State = ECommonState::END;
                info.TaskTarget.Score += row.score;
                add(row);
            }
        // Bound by reference, and only after the tasks have added their points: a score of 40 with
        // a mailed task worth 10 also earns the target at 50.
        auto& [score, claimed] = info.TaskTarget;
        for (const NoviceTarget& row : targets)
            if (row.score <= score && !std::ranges::count(claimed, row.score)) {
                claimed.push_back(row.score);
                add(row);
            }
        mailUnclaimed(role, name, reached);
    }

    // Overwrites the whole record, so a claim must be marked in the record itself before this
    // runs. References to the record remain usable.
    Info& update(Role& role) const { return role.record<Info>() = current(role); }

    // For requests that need the event open. It refreshes the record first, so that a claim is
    // judged by today's progress.
    Info& running(Role& role) const {
        require(isOpen(role), EErrorCode::ActivityExpired);
        return update(role);
    }

    Reply give(Role& role, const std::vector<Award>& awards, int diamonds = 0) const {
        Holdings holdings(role);
        holdings.pay(money(EMoneyType::Diamond, diamonds));
        holdings.give(awards);
        holdings.settle();
        // Judged again after the awards are settled, so the reply shows the tasks that these have
        // advanced.
        return holdings.addTo(Reply().add(update(role)));
    }

    bool isClaimable(const Info& info, const NoviceTask& row) const {
        auto task = std::ranges::find(info.TaskList, row.id, &TaskEntry::TaskId);
        // A row's day counts within its own event: day 3 of the second week opens on the role's
        // day 10 if daysBefore is 7.
        return task != info.TaskList.end() && task->State == ECommonState::YES &&
               row.day <= info.BaseInfo.Day - daysBefore;
    }

    Reply claimTask(Role& role, int id) const {
        Info& info = running(role);
        const NoviceTask& row = existing(tasks.getRecord(id));
        TaskEntry& task = entry(info.TaskList, &TaskEntry::TaskId, id);
        // Tested before isClaimable(), which is false for a claimed task too and would give the
        // wrong reason.
        require(task.State != ECommonState::END, EErrorCode::CollectAward);
        require(isClaimable(info, row), EErrorCode::AwardConditionNotMet);
        // `task` and `info` refer to the role's record, so the mark and the points are in place
        // when give() updates it.
        task.State = ECommonState::END;
        info.TaskTarget.Score += row.score;
        return give(role, row.awardList);
    }

    Reply claimTarget(Role& role, int score) const {
        // A reference into the record. Targets have no other key than their score, and ScoreRecord
        // lists the scores already claimed.
        NoviceScore& reached = running(role).TaskTarget;
        auto row = std::ranges::find(targets, score, &NoviceTarget::score);
        require(row != targets.end());
        claimOnce(reached.ScoreRecord, score, reached.Score >= score);
        return give(role, row->awardList);
    }

    // The window requests progress when it opens, so the client is notified only when the red dot should appear.
    void watch(Role& role) const {
        auto anyClaimable = [this](const Info& info) {
            return std::ranges::any_of(tasks, [&](const NoviceTask& row) { return isClaimable(info, row); });
        };
        // Fires only when the stored record has nothing to claim and the present state has.
        // update() then stores that state, so the next second stays silent, as it does for further
        // tasks while one is waiting.
        if (!isOpen(role) || anyClaimable(role.read<Info>()) || !anyClaimable(current(role))) return;
        update(role);
        role.sync(dataRequest);
    }
};

const Week<NoviceTask7Info> kFirst{kxNoviceTask7Table, kxNoviceTask7TargetTable, 0, MSG_ID::GS_NoviceTask7_Data_Req,
                                   "七日狂欢"};
const Week<NoviceTask14Info> kSecond{kxNoviceTask14Table, kxNoviceTask14TargetTable, kNoviceDays,
                                     MSG_ID::GS_NoviceTask14_Data_Req, "半月庆典"};

// A login award that was left can be bought on later days of the event. After the last one it comes by mail, and so
// does that of a day on which the tutorial kept the player from the city.
void mailLoginAward(Role& role) {
    constexpr int kCityLevel = 3;
    auto& info = role.record<NoviceTask7Info>();
    const NoviceLogin* row = kxNoviceLogin7Table.getRecord(info.BaseInfo.Day);  // the day that he saw last
    // Someone who last came on day 2 and returns on day 4 at level 5 can still buy the award, so
    // nothing is mailed; at level 2 it is mailed. Recording the day keeps it from being given
    // again.
    if (!row || std::ranges::count(info.LoginRecord, row->day) || (kFirst.isOpen(role) && role.level() >= kCityLevel))
        return;
    info.LoginRecord.push_back(row->day);
    mailUnclaimed(role, "登录礼包", row->awardList);
}

}  // namespace

EACH_DAY(novice) {
    // Must come before beginDay(), which replaces the stored day that this reads.
    mailLoginAward(role);
    // Taken once, on the first day that the role is seen in the second week, and before
    // kSecond.beginDay() judges the tasks against it.
    if (kSecond.isOpen(role) && !role.has<SecondWeekBegin>()) role.record<SecondWeekBegin>() = {countedTasks(role)};
    kFirst.beginDay(role);
    kSecond.beginDay(role);
}

// Brings day and task states up to date, so that the snapshot does not show those of the last
// visit.
BEFORE_SNAPSHOT(novice) {
    kFirst.update(role);
    kSecond.update(role);
}

EACH_SECOND(novice) {
    kFirst.watch(role);
    kSecond.watch(role);
}

SERVE(GS_NoviceTask7_Data_Req) { return Reply().add(kFirst.update(caller.player())); }
SERVE(GS_NoviceTask7_Award_Req) { return kFirst.claimTask(caller.player(), request.TaskId); }
SERVE(GS_NoviceTask7_TargetAward_Req) { return kFirst.claimTarget(caller.player(), request.Score); }

SERVE(GS_NoviceTask14_Data_Req) { return Reply().add(kSecond.update(caller.player())); }
SERVE(GS_NoviceTask14_Award_Req) { return kSecond.claimTask(caller.player(), request.TaskId); }
SERVE(GS_NoviceTask14_TargetAward_Req) { return kSecond.claimTarget(caller.player(), request.Score); }

SERVE(GS_NoviceTask7_Discount_Req) {
    NoviceInfo& info = kFirst.running(caller.player());
    const NoviceDiscount& offer = existing(kxNoviceDiscount7Table.getRecord(request.Day));
    // claimOnce() checks for repeats too; this test comes first so that a bought offer is reported
    // as sold out.
    require(!std::ranges::count(info.Discount, offer.day), kSoldOut);
    // Offers of earlier days stay on sale until the week ends; those of later days are not open
    // yet.
    claimOnce(info.Discount, offer.day, offer.day <= info.BaseInfo.Day);
    return kFirst.give(caller.player(), offer.awardList, offer.saleDiamond);
}

SERVE(GS_NoviceTask7_LoginAward_Req) {
    NoviceInfo& info = kFirst.running(caller.player());
    // Needs no condition of its own: running() has made sure that the week is open and that Day is
    // today.
    claimOnce(info.LoginRecord, info.BaseInfo.Day);
    return kFirst.give(caller.player(), existing(kxNoviceLogin7Table.getRecord(info.BaseInfo.Day)).awardList);
}

SERVE(GS_NoviceTask7_LoginAwardRepair_Req) {
    NoviceInfo& info = kFirst.running(caller.player());
    const NoviceLogin& row = existing(kxNoviceLogin7Table.getRecord(request.Day));
    // Only days before today: on day 4, days 1 to 3 can be bought, while today's award is free
    // through GS_NoviceTask7_LoginAward_Req.
    claimOnce(info.LoginRecord, row.day, row.day < info.BaseInfo.Day);
    return kFirst.give(caller.player(), row.awardList, row.cost);
}

}  // namespace kx
