#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

// The tasks. A task's type says what is counted; its description is a template for the targets.

struct DailyTask {
    int type = 0;
    std::string name, desc;
    int targetN = 0, targetM = 0;
    int active1 = 0, active2 = 0;  // activity points up to player level 20, and above
    std::vector<Award> awardList;
};
RECORD(DailyTask, type, name, desc, targetN, targetM, active1, active2, awardList)
int activityPoints(const DailyTask&, int roleLevel);

struct WeekTask {
    int type = 0;
    std::string name, desc;
    int targetN = 0, targetM = 0;
    int active = 0;
    std::vector<Award> awardList;
};
RECORD(WeekTask, type, name, desc, targetN, targetM, active, awardList)
inline int activityPoints(const WeekTask& task, int /*roleLevel*/) { return task.active; }

// A chest for a number of activity points.
struct TaskTarget {
    int active = 0;
    std::vector<Award> awardList;
};
RECORD(TaskTarget, active, awardList)

// A step of a main task or an achievement; steps of one type follow each other.
struct StepTask {
    int type = 0, id = 0;
    std::string name, desc;
    int targetN = 0, targetM = 0;
    std::vector<Award> awardList;
};
RECORD(StepTask, type, id, name, desc, targetN, targetM, awardList)

// Where a type of task is done.
struct TaskClient {
    int type = 0;
    std::string funcType;  // that has to be open: one of the names listed in task.cpp; "" for none
    std::string link;      // link key; "" for none
    std::string name, icon;
};
RECORD(TaskClient, type, funcType, link, name, icon)

// A type without a row has no name and no link, and is never locked.
struct TaskClientTable : Table<TaskClient> {
    using Table::Table;
    std::string getTaskLink(int type) const;
    EFuncType functionOf(int type) const;  // that has to be open; 0: none
    bool isTaskUnLock(int type) const;
};

extern Table<DailyTask> kxDailyTaskTable;
extern Table<WeekTask> kxWeekTaskTable;
extern Table<TaskTarget> kxDailyTaskTargetTable, kxWeekTaskTargetTable;
extern Table<StepTask> kxMainTaskTable, kxAchieveTaskTable;
extern TaskClientTable kxTaskClientTable;

// ---- The first seven days, and the seven after them ----

struct NoviceTask {
    int id = 0, day = 0;
    int showtype = 0;  // tab of the day
    int type = 0;
    std::string desc;
    int targetN = 0, targetM = 0;
    int score = 0;
    std::vector<Award> awardList;
};
RECORD(NoviceTask, id, day, showtype, type, desc, targetN, targetM, score, awardList)

struct NoviceTarget {
    int score = 0;
    std::vector<Award> awardList;
};
RECORD(NoviceTarget, score, awardList)

struct NoviceDiscount {
    int day = 0, saleDiamond = 0, showDiamond = 0;
    std::vector<Award> awardList;
};
RECORD(NoviceDiscount, day, saleDiamond, showDiamond, awardList)

struct NoviceLogin {
    int day = 0;
    int cost = 0;  // diamonds to make up for a missed day
    std::vector<Award> awardList;
};
RECORD(NoviceLogin, day, cost, awardList)

extern Table<NoviceTask> kxNoviceTask7Table, kxNoviceTask14Table;
extern Table<NoviceTarget> kxNoviceTask7TargetTable, kxNoviceTask14TargetTable;
extern Table<NoviceDiscount> kxNoviceDiscount7Table;
extern Table<NoviceLogin> kxNoviceLogin7Table;

}  // namespace kx
