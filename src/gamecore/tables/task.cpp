/*
 * Declares the tables of daily, weekly, main, achievement and novice tasks, and works out which
 * game function a task type depends on. A client row names its function as text; functionNamed()
 * turns that into an EFuncType, first as a check while the table loads and again at each
 * functionOf() call. isTaskUnLock() passes the result on to kxFunHelper, which decides whether the
 * function is locked.
 */
#include "gamecore/tables/task.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/tables/get_way_items.h"

#include <map>
#include <stdexcept>

namespace kx {

// The function that a row names. Recruiting and the strengthening of equipment are open from the beginning.
static EFuncType functionNamed(const std::string& name) {
    using enum EFuncType;
    // The map can hold string_view keys because they point to literals, which live as long as the
    // program. EFuncType() means that no function has to be open, as for "Bar"; two names may
    // share a function, as "Legion" and "LegionBoss" do.
    static const std::map<std::string_view, EFuncType> functions = {{"", EFuncType()},
                                                                    {"Arena", Arena},
                                                                    {"Bar", EFuncType()},
                                                                    {"Bgz", Bgz},
                                                                    {"Campaign", Campaign},
                                                                    {"DailyTask", DailyTask},
                                                                    {"EquipGem", EquipGem},
                                                                    {"EquipLevel", EFuncType()},
                                                                    {"EquipQuality", EquipQuality},
                                                                    {"Force", Force},
                                                                    {"ForceElite", ForceElite},
                                                                    {"Formation", Formation},
                                                                    {"Friends", Friends},
                                                                    {"HeroLevel", HeroLevel},
                                                                    {"HeroQuality", HeroQuality},
                                                                    {"HeroSkill", HeroSkill},
                                                                    {"HeroSoul", HeroSoul},
                                                                    {"HeroStar", HeroStar},
                                                                    {"HeroXiulian", HeroXiulian},
                                                                    {"Idle", Idle},
                                                                    {"Legion", Legion},
                                                                    {"LegionBoss", Legion},
                                                                    {"Pata", Pata},
                                                                    {"Peerage", Peerage},
                                                                    {"Shop1", Shop1},
                                                                    {"SmeltEquipMelt", SmeltEquipMelt},
                                                                    {"SmeltHeroFrag", SmeltHeroFrag},
                                                                    {"Trial", TrialRoundKill},
                                                                    {"Visit", Visit},
                                                                    {"WorldBoss", WorldBoss},
                                                                    {"Zhanhun", Zhanhun}};
    auto function = functions.find(name);
    // Names must match exactly, case included. During loading, TableBase::prepare() catches this
    // exception and rethrows it as a TableError that adds the file and the row.
    if (function == functions.end()) throw std::runtime_error("column funcType: task.cpp lists no function " + name);
    return function->second;
}

Table<DailyTask> kxDailyTaskTable{{.file = "config/task/dailyTaskCsv", .key = by(&DailyTask::type)}};
// load() hands each row to sources after the index is built, so the awards registered here come
// from rows that have already been read and checked for duplicate types.
Table<WeekTask> kxWeekTaskTable{{.file = "config/task/weekTaskCsv",
                                 .key = by(&WeekTask::type),
                                 .sources = gives(EItemGetWayType::GetWay_WeekTask, &WeekTask::awardList)}};
Table<TaskTarget> kxDailyTaskTargetTable{{.file = "config/task/dailyTaskTargetCsv", .key = by(&TaskTarget::active)}};
Table<TaskTarget> kxWeekTaskTargetTable{{.file = "config/task/weekTaskTargetCsv",
                                         .key = by(&TaskTarget::active),
                                         .sources = gives(EItemGetWayType::GetWay_WeekTask, &TaskTarget::awardList)}};
// Type and id form the key together, so ids may start again within each type: type 1, id 1 and
// type 2, id 1 are different rows, while a repeated pair stops the load.
Table<StepTask> kxMainTaskTable{{.file = "config/task/mainTaskCsv", .key = by(&StepTask::type, &StepTask::id)}};
Table<StepTask> kxAchieveTaskTable{{.file = "config/task/achieveTaskCsv", .key = by(&StepTask::type, &StepTask::id)}};
// Here prepare only checks: the function it finds is dropped, but an unknown funcType throws and
// stops the load, rather than surfacing later when a task of that type is looked up.
TaskClientTable kxTaskClientTable{{.file = "config/task/taskClientCsv",
                                   .key = by(&TaskClient::type),
                                   .prepare = [](TaskClient& row) { functionNamed(row.funcType); }}};

// The novice tables are looked up by place, so getRecord(3) gives the third row of the file
// whatever its id or day says. Moving rows in the file changes what a position finds.
Table<NoviceTask> kxNoviceTask7Table{{.file = "config/task/noviceTask7Csv", .key = position()}};
Table<NoviceTask> kxNoviceTask14Table{{.file = "config/task/noviceTask14Csv", .key = position()}};
Table<NoviceTarget> kxNoviceTask7TargetTable{{.file = "config/task/noviceTask7TargetCsv", .key = position()}};
Table<NoviceTarget> kxNoviceTask14TargetTable{{.file = "config/task/noviceTask14TargetCsv", .key = position()}};
Table<NoviceDiscount> kxNoviceDiscount7Table{{.file = "config/task/noviceDiscount7Csv", .key = position()}};
Table<NoviceLogin> kxNoviceLogin7Table{{.file = "config/task/noviceLogin7Csv", .key = position()}};

int activityPoints(const DailyTask& task, int roleLevel) {
    constexpr int kLastBeginnerLevel = 20;
    // The limit belongs to the lower band: level 20 still earns active1, and level 21 is the first
    // to earn active2.
    return roleLevel <= kLastBeginnerLevel ? task.active1 : task.active2;
}

std::string TaskClientTable::getTaskLink(int type) const {
    const TaskClient* row = getRecord(type);
    return row ? row->link : "";
}

EFuncType TaskClientTable::functionOf(int type) const {
    const TaskClient* row = getRecord(type);
    // The name was checked when the row was loaded, so a row found here does not make
    // functionNamed() throw. A type without a row gives the same value as a row with an empty
    // funcType.
    return row ? functionNamed(row->funcType) : EFuncType{};
}

bool TaskClientTable::isTaskUnLock(int type) const { return !kxFunHelper::isLockNoTip(functionOf(type)); }

}  // namespace kx
