// The task window, its link keys and its city button.
#include "gamebase/fill_text.h"
#include "gamecore/backdrop.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/task.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/task/openers.h"
#include "gamelogic/task/task_list.h"
#include "network/msg_task.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

// The hero figure and the backdrop of a tab.
struct TabLook {
    // Names the tab in selectTab; the achievements' key also names the node that the window's
    // constructor shows or hides.
    const char* key;
    int hero, scene;
};
// The window keeps a pointer to one of these and compares addresses to learn which tab is
// selected. Each tab therefore needs exactly one such object, and it must outlive the window; a
// copy would not compare equal.
constexpr TabLook kDaily{"daily", 4003, 1}, kWeekly{"week", 4007, 2}, kMain{"main", 4020, 13},
    kAchieve{"achieve", 2014, 6001};

// A plain function for each request type, so it fits both the std::function in TaskRows::Actions
// and the bare function pointer that PeriodPage takes for its chests.
template<class Request> void sendWith(int value) { send(Request{value}); }

// An entry without a table row shows only its progress.
template<class Row> TaskView viewOf(const TaskEntry& entry, const Row* row) {
    if (!row) return {entry, "", "", {}};
    // The points stay 0 here, which hides the activity mark of the row; PeriodPage sets them
    // afterwards for its own tasks.
    return {entry, row->name, fillText(row->desc, row->targetN, row->targetM), row->awardList};
}

// The page of one list, which it requests.
template<class Request> class TaskPage : public LayoutPage {
public:
    TaskPage(Node& layer, std::string_view layout) : LayoutPage(layer, layout) {}
    // Set by kxTaskWnd::tab as soon as the page is made. It has to be there before the first
    // refresh, because calling an empty std::function throws.
    std::function<void()> onSelected;

    // The look of the window is switched first, then the page is drawn from the data already
    // stored. With nothing stored yet, onData returns early and the list waits for the answer to
    // fetch.
    void refresh() override {
        onSelected();
        onData();
    }
    void fetch() override { send(Request{}); }
    void onData() override = 0;
};

// The tasks of the day or the week, below the chests that their activity points open.
template<class Info, class Row, class Request> class PeriodPage : public TaskPage<Request> {
public:
    PeriodPage(Node& layer, const char* title, const Table<Row>& table, const Table<TaskTarget>& chests,
               TaskRows::Actions actions, void (*claimChest)(int))
        : TaskPage<Request>(layer, "layout/task/period"), m_table(table), m_chestTable(chests),
          m_rows(this->get("list"), std::move(actions)),
          m_chests(this->m_panel, thresholds(chests), Spread::Linear, kMaxPercent), m_claimChest(claimChest) {
        // The base class depends on a template parameter, so its members are found only through
        // this->, and the word template is needed for the < after get to open an argument list.
        this->template get<Label>("activeTitle").setText(title);
        m_chests.onChest = [this](int i) { onActive(i); };
    }

    void onData() override {
        auto info = gameData<Info>();
        if (!info) return;
        std::vector<TaskView> tasks;
        for (const TaskEntry& entry : info->TaskList) {
            const Row* row = m_table.getRecord(entry.TaskType);
            tasks.push_back(viewOf(entry, row));
            // The points of a task depend on the player's level as well as on its row, so they are
            // worked out anew at each redraw.
            if (row) tasks.back().points = activityPoints(*row, g_Self.getLevel());
        }
        m_rows.refresh(std::move(tasks));
        refreshTarget(info->TaskTarget);
    }

private:
    static constexpr double kMaxPercent = 99;

    // The order of the table fixes the chest indexes: threshold i, chest(i) and the node named
    // "chest" plus i + 1 all have to mean the same row.
    static std::vector<int> thresholds(const Table<TaskTarget>& chests) {
        std::vector<int> all;
        for (const TaskTarget& chest : chests) all.push_back(chest.active);
        return all;
    }
    const TaskTarget& chest(int i) const { return m_chestTable.records()[static_cast<std::size_t>(i)]; }

    void refreshTarget(const TaskTargetInfo& points) {
        this->template get<Label>("active").setText(str(points.Active));
        m_chests.refresh(points.Active, [&](int i) { return claimOf(taskChestState(points, chest(i).active)); });
        // The opening animation waits for the server. onActive only notes the chest, and the pop
        // to 1.35 and back plays here once the stored points say that it has been claimed. Until
        // then m_opening stays set through any number of redraws, and the reset keeps the
        // animation from playing twice. Index 0 belongs to the node "chest1".
        if (m_opening && taskChestState(points, chest(*m_opening).active) == ECommonState::END) {
            play(this->get(str("chest", *m_opening + 1)), steps().scaleTo(1.35, 0.12).scaleTo(1, 0.25));
            m_opening.reset();
        }
    }

    // What a tap does depends on the chest's state: a claimed chest is refused with a notice, one
    // not yet reached shows its awards, and otherwise the claim is sent. The request carries the
    // chest's activity threshold and not its index.
    void onActive(int i) {
        auto info = gameData<Info>();
        if (!info) return;
        ECommonState state = taskChestState(info->TaskTarget, chest(i).active);
        if (refuse(state == ECommonState::END, "奖励已领取")) return;
        if (state == ECommonState::NO) return showOnlineAwardWnd(chest(i).awardList);
        m_opening = i;
        m_claimChest(chest(i).active);
    }

    // Both tables are held by reference and must outlive the page.
    const Table<Row>& m_table;
    const Table<TaskTarget>& m_chestTable;
    TaskRows m_rows;
    ChestBar m_chests;
    void (*m_claimChest)(int threshold);
    std::optional<int> m_opening;  // the chest whose claim has been sent
};

// The current step of each chain of main tasks or achievements.
template<class List, class Request> class StepPage : public TaskPage<Request> {
public:
    StepPage(Node& layer, const Table<StepTask>& table, TaskRows::Actions actions)
        : TaskPage<Request>(layer, "layout/task/steps"), m_table(table),
          m_rows(this->get("list"), std::move(actions), &this->get("allDone")) {}

    void onData() override {
        auto list = gameData<List>();
        if (!list) return;
        std::vector<TaskView> tasks;
        // Finished steps are left out, so a list of nothing but finished steps leaves the grid
        // empty; the "allDone" node was given to the rows for that case. The table row is found by
        // type and id together, since every step of a chain has its own.
        for (const TaskEntry& entry : *list)
            if (entry.State != ECommonState::END)
                tasks.push_back(viewOf(entry, m_table.getRecord(entry.TaskType, entry.TaskId)));
        m_rows.refresh(std::move(tasks));
    }

private:
    const Table<StepTask>& m_table;
    TaskRows m_rows;
};

// The daily, weekly and main tasks and the achievements, each on its tab.
class kxTaskWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/task/task",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .fillFirst = true,  // so that only the selected tab's tasks are requested
                                  .name = "wndTask"};

    kxTaskWnd() {
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        get(kAchieve.key).setVisible(!g_TESTCheck);
        get("paperTall").setVisible(g_TESTCheck);
        get("paperShort").setVisible(!g_TESTCheck);
        if (!g_TESTCheck) m_figure.setScale(Point{-kSmallFigure, kSmallFigure});
        // m_look is read at the moment of the tap, so the voice belongs to the hero of the tab
        // selected then.
        get<Button>("btnAvatar").onTap([this] {
            m_figure.playAnimationOnce("show", "idle");
            playHeroVoice(m_look->hero);
        });

        // The look, the dot, the data type, the tables and the requests of a tab must all belong
        // to the same list. The compiler does not catch every mix-up: the daily and weekly chest
        // tables have the same type, and so do the main and achievement task tables.
        initTab({
            tab(kDaily, &kxTaskHandler::hasDailyTaskNotify,
                [this](Node& layer) {
                    return std::make_unique<PeriodPage<DailyTaskInfo, DailyTask, GS_DailyTask_Data_Req>>(
                        layer, "今日活跃", kxDailyTaskTable, kxDailyTaskTargetTable, actions<GS_DailyTask_Award_Req>(),
                        sendWith<GS_DailyTask_TargetAward_Req>);
                }),
            tab(kWeekly, &kxTaskHandler::hasWeekTaskNotify,
                [this](Node& layer) {
                    return std::make_unique<PeriodPage<WeekTaskInfo, WeekTask, GS_WeekTask_Data_Req>>(
                        layer, "本周活跃", kxWeekTaskTable, kxWeekTaskTargetTable, actions<GS_WeekTask_Award_Req>(),
                        sendWith<GS_WeekTask_TargetAward_Req>);
                }),
            tab(kMain, &kxTaskHandler::hasMainTaskNotify,
                [this](Node& layer) {
                    return std::make_unique<StepPage<MainTaskList, GS_MainTask_Data_Req>>(
                        layer, kxMainTaskTable, actions<GS_MainTask_Award_Req>());
                }),
            tab(kAchieve, &kxTaskHandler::hasAchieveTaskNotify,
                [this](Node& layer) {
                    return std::make_unique<StepPage<AchieveTaskList, GS_AchieveTask_Data_Req>>(
                        layer, kxAchieveTaskTable, actions<GS_AchieveTask_Award_Req>());
                }),
        });
        // The event brings no data along; the page reads the stored list again.
        registerEvent(*this, Event_TaskAck, [this] { onData(); });
        eachSecond(*this, [this] { refreshCountdown(); });
    }

    // Any value not named here selects the daily tab.
    void refresh(ETaskTab tab) {
        selectTab((tab == ETaskTab::Week      ? kWeekly
                   : tab == ETaskTab::Main    ? kMain
                   : tab == ETaskTab::Achieve ? kAchieve
                                              : kDaily)
                      .key);
    }

private:
    static constexpr double kSmallFigure = 1.1;  // mirrored, to face the list

    // Builds the description of one tab. The lambdas refer to the look itself and not to a copy,
    // so only the constants above may be passed. makePage returns the concrete page type because
    // onSelected belongs to TaskPage; it is set before the page is handed over as a plain TabPage.
    Tab tab(const TabLook& look, bool (kxTaskHandler::*hasDot)() const, auto makePage) {
        return {.key = look.key,
                .page = [this, &look, makePage](Node& layer, Button&) -> std::unique_ptr<TabPage> {
                    auto page = makePage(layer);
                    page->onSelected = [this, &look] { doSelectTab(look); };
                    return page;
                },
                .dot = [hasDot] { return (kTaskHandler.*hasDot)(); }};
    }

    // Claiming sends the award request of the tab's own list with the task type as its value,
    // while the go action is shared by all tabs. The order follows the fields of Actions: claim,
    // then go.
    template<class Request> TaskRows::Actions actions() {
        return {sendWith<Request>, [this](int type) { onGoto(type); }};
    }

    void doSelectTab(const TabLook& look) {
        // Has to come before refreshCountdown, which chooses the strip and the timer by m_look.
        m_look = &look;
        setBackdrop(get("bgSprite"), look.scene);
        m_figure.refresh(look.hero);
        refreshCountdown();
    }

    // Runs every second and at each change of tab. Only the weekly tab uses the weekly timer; main
    // tasks and achievements would get the daily text, but their strip is hidden.
    void refreshCountdown() {
        get("countdownStrip").setVisible(m_look == &kDaily || m_look == &kWeekly);
        m_countdown.setText(str("刷新：", m_look == &kWeekly ? kTimeHandler.getWeekRefreshLeftTime()
                                                             : kTimeHandler.getRefreshLeftTime().text));
    }

    // Follows the link of a task. The window closes first, unless the link belongs to one of the
    // two exchange tasks on the daily tab, whose target opens over it. If the function of the task
    // is still locked, the window also stays, though the link is followed all the same.
    void onGoto(int type) {
        auto kind = static_cast<ETaskType>(type);
        bool opensOverIt =
            m_look == &kDaily && (kind == ETaskType::ExchangeGoldCount || kind == ETaskType::ExchangeTiliCount);
        if (!opensOverIt && kxTaskClientTable.isTaskUnLock(type)) hide();
        kxLinkHelper::execLink(kxTaskClientTable.getTaskLink(type));
    }

    kxHeroAvatar& m_figure = get<kxHeroAvatar>("figure");
    Label& m_countdown = get<Label>("countdown");
    // Starts on a real look, so the countdown and the tap on the figure can use it before any tab
    // has been selected.
    const TabLook* m_look = &kDaily;
};

// The key "task" is also what the button on the free VIP page follows.
const Destination kToDaily({"task", "task_daily"}, [] { showTaskWnd(); });
const Destination kToWeek({"task_week"}, [] { showTaskWnd(ETaskTab::Week); });
// The button appears in the city only once the daily task function is unlocked.
const CityEntry kEntry("task", {.shown = [] { return !kxFunHelper::isLockNoTip(EFuncType::DailyTask); },
                                .due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Task); },
                                .fresh = EFuncType::DailyTask});

}  // namespace

void showTaskWnd(ETaskTab tab) { open<kxTaskWnd>(tab); }

}  // namespace kx
