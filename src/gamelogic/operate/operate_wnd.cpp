/*
 * Presents the running plans of a group as tabs in one of two windows and gives access to the page
 * on display. The constructor fixes the tabs, and makePage creates a page when the strip asks for
 * it. Changes to plans or items refresh the page on display unless it is turning. A draw is
 * offered to the shown page of each window until one accepts it.
 */
#include "gamecore/event.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_operate.h"

#include <array>

namespace kx {
namespace {

constexpr std::size_t kTabsAboveHostess = 4;  // More tabs leave no room for the figure below them.

// A window with one tab for each running plan of a group. The tabs do not change while it is open; it is rebuilt when
// it opens with a different set of plans.
class PlanWnd : public kxTabWnd {
public:
    // Without a number, the key of the current tab is selected again.
    void refresh(std::optional<int> tab) { selectTab(tab ? tabName(*tab) : std::string(m_strip.currTab())); }

    // The cast holds because the tabs get their pages from makePage, which creates nothing but
    // PlanPage objects. A hidden window gives null.
    PlanPage* shownPage() { return isShow() ? static_cast<PlanPage*>(m_strip.page()) : nullptr; }

protected:
    explicit PlanWnd(const PlanGroup& group) {
        std::vector<Tab> tabs;
        for (const PlanTab& tab : group.tabs()) {
            // The size before the insertion gives the number: the first tab becomes "tab1", the
            // key that refresh builds from 1. The handlers keep copies of the tab, so they do not
            // depend on the list being looped over.
            tabs.push_back({.key = tabName(static_cast<int>(tabs.size()) + 1),
                            .page = [this, tab](Node& layer, Button&) { return makePage(layer, tab); },
                            .dot = [tab] { return tab.hasGift(); },
                            .title = tab.plan.Title});
        }
        get("hostess").setVisible(tabs.size() <= kTabsAboveHostess);
        initTab(std::move(tabs));
        createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::LimitVipHero});

        for (GameEvent event : {Event_Update_Operate, Event_Update_Item})
            registerEvent(*this, event, [this] {
                // A page that is turning gets no refresh, so a redraw cannot cut into its display.
                if (PlanPage* page = shownPage(); page && !page->isTurning()) onData();
            });
    }

    static std::vector<std::string> keysOf(const PlanGroup& group) {
        std::vector<std::string> keys;
        // Kind and UUID stand for a plan, in tab order. A new title or new progress leaves the
        // keys equal, while an added or removed plan changes them.
        for (const PlanTab& tab : group.tabs()) keys.push_back(str(static_cast<int>(tab.kind), ' ', tab.plan.UUID));
        return keys;
    }

private:
    static std::string tabName(int number) { return str("tab", number); }

    std::unique_ptr<TabPage> makePage(Node& layer, const PlanTab& tab) {
        auto page = lookOf(tab.kind).page(layer, tab);
        // These pointers do not own the pages; the returned pointer passes ownership to the
        // caller. They are usable only while the pages exist.
        m_pages.push_back(page.get());
        return page;
    }

    void fetch() override { send(GS_Operate_Data_Req{}); }
    void onHide() override {
        // Every page created so far is told, including those behind other tabs, because a page can
        // still have something running after a change of tab.
        for (PlanPage* page : m_pages) page->onHide();
    }

    std::vector<PlanPage*> m_pages;
};

// The window of the ordinary plans.
struct kxOperateWnd : PlanWnd {
    static constexpr WndDesc desc{.layout = "layout/operate/operate",
                                  .kind = EWinType::Pop_HideAll,
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndOperate"};
    kxOperateWnd() : PlanWnd(kOperateHandler) {}
    static std::vector<std::string> tabKeys() { return keysOf(kOperateHandler); }
};

// The window of the holiday plans.
struct kxHolidayWnd : PlanWnd {
    static constexpr WndDesc desc{.layout = "layout/holiday/holiday_plans",
                                  .kind = EWinType::Pop_HideAll,
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndHoliday"};
    kxHolidayWnd() : PlanWnd(kHolidayHandler) {}
    static std::vector<std::string> tabKeys() { return keysOf(kHolidayHandler); }
};

}  // namespace

void showOperateWnd(std::optional<int> tab) { open<kxOperateWnd>(tab); }
void showHolidayWnd(int tab) { open<kxHolidayWnd>(tab); }

// An entry is null when its window is not found, so callers must test it.
static std::array<PlanWnd*, 2> planWnds() { return {found<kxOperateWnd>(), found<kxHolidayWnd>()}; }

void hidePlanWnds() {
    for (PlanWnd* wnd : planWnds())
        if (wnd && wnd->isShow()) wnd->hide();
}

bool playRingDraw(const RingDraw& draw) {
    // The search stops at the first page that accepts the draw, so it is played at most once. A
    // missing or hidden window counts as a refusal.
    return std::ranges::any_of(planWnds(), [&](PlanWnd* wnd) {
        PlanPage* page = wnd ? wnd->shownPage() : nullptr;
        return page && page->play(draw);
    });
}

}  // namespace kx
