/*
 * Fills the sample windows with fixed data and adds them to the gallery. Opening a window leads to
 * its refresh, which hands arrays of awards, gains or tasks to the shared widgets; the task window
 * does so through a page for each tab. The roster alone takes its data from the player, through
 * kHeroHandler.
 */
#include "samples.h"

#include "../gallery.h"
#include "gamecore/tables/resources.h"

namespace kx {

void SampleTaskPage::refresh() {
    // The rows cover four states of a claim, with Running at two different stages.
    const std::vector<SampleTask> tasks{{"完成 3 次竞技场挑战", 3, 3, Claim::Claimable},
                                        {"通关主线关卡 5 次", 2, 5, Claim::Running},
                                        {"招募武将 1 次", 1, 1, Claim::Claimed},
                                        {"参与军团捐献", 0, 1, Claim::Locked},
                                        {"强化装备 10 次", 4, 10, Claim::Running}};
    m_list.fill(tasks, [](Row& row, const SampleTask& task) {
        row.get<Label>("name").setText(task.name);
        row.get<Label>("count").setText(str(task.done, "/", task.wanted));
        row.get<Bar>("progress").setPercent(percentOf(task.done, task.wanted));
        const Award awards[] = {{EResourceType::Money, 1, 5000}, {EResourceType::Money, 2, 20}};
        fillAwards(row.get("awards"), awards, {.name = false});
        // The button needs something to call, and in a sample it leads nowhere.
        row.claim.onGo([] {});
        row.claim.refresh(task.claim, "12级开启");
    });
    m_view->get<Label>("score").setText("80");
    // With 80 points and chests at 20, 40, 60, 80 and 100, the first condition holds for four
    // chests and the second for three. The two differ at index 3, the chest just reached.
    m_chests.refresh(80, [](int i) { return claimOf(i < 4, i < 3); });
}

SampleTaskWnd::SampleTaskWnd() {
    createMoneyPanel({EMoneyType::Tili, EMoneyType::Gold, EMoneyType::Diamond});
    // The three tabs share this maker, but each call builds a page of its own in the layer it is
    // given.
    auto page = [](Node& layer, Button&) { return std::make_unique<SampleTaskPage>(layer); };
    initTab({{.key = "daily", .page = page, .dot = [] { return true; }},
             {.key = "week", .page = page},
             {.key = "growth", .page = page, .bopen = [] { return false; }}});
}

void SampleUpgradeWnd::refresh() {
    get<kxItem>("item").refreshAward({EResourceType::Equip, 1040201, 1}, {.name = false, .number = false});
    get<Label>("name").setText("赤兔");
    const UpgradePane::Gain gains[] = {
        {"等级", "Lv.45", "Lv.46"}, {"物攻", "2860", "2945"}, {"暴击", "12%", "12.4%"}, {"增伤", "320", "332"}};
    const Award costs[] = {
        {EResourceType::Item, 4012401, 12}, {EResourceType::Money, 12, 4000}, {EResourceType::Money, 1, 52000}};
    pane.refresh(gains, costs);
}

void SampleRosterWnd::refresh() {
    m_heroes.fill(kHeroHandler.getSortedHeros(),
                  [](Card& card, const auto& hero) { bindHero(card, hero->HeroBaseInfo); });
}

void SampleSuccessWnd::refresh() {
    const Award awards[] = {{EResourceType::Money, 1, 5000},
                            {EResourceType::Money, 2, 20},
                            {EResourceType::Money, 4, 60},
                            {EResourceType::Money, 11, 8}};
    fillAwards(*this, awards, {.name = false});
    auto cells = getAll("award");
    // The cells are captured by copy, because the callback may run after refresh has returned.
    m_success.enter([cells] { reveal(cells); });
}

// These objects are built at program start, so the windows are opened in lambdas that run later.
// Two of them open the same task window and differ in their last value, 2 against 0.45.
const Exhibit kSampleSuccess("sample_success", [] { open<SampleSuccessWnd>(); }, 2);
const Exhibit kSampleTasks("sample_tasks", [] { open<SampleTaskWnd>(); }, 2);
const Exhibit kSampleEntrance("sample_entrance", [] { open<SampleTaskWnd>(); }, 0.45);
const Exhibit kSampleUpgrade("sample_upgrade", [] { open<SampleUpgradeWnd>(); });
const Exhibit kSampleRoster("sample_roster", [] { open<SampleRosterWnd>(); }, 2);

}  // namespace kx
