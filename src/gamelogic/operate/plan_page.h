#pragma once
#include "gamebase/time_units.h"
#include "gamecore/player/operate.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/time_label.h"

namespace kx {

inline constexpr std::string_view kTooFewItems = "道具数量不足！";
inline constexpr std::string_view kNotReached = "未达成";

// A time on the last day of the plan, which goes on until 05:00 of the next date.
inline double lastDay(const OperatePlan& plan) { return plan.EndTm - 5 * kHour; }

std::string timesLeft(const auto& entry) { return str(entry.LimitNum - entry.Count, '/', entry.LimitNum); }

// Makes the row's button "btnTishi" toggle the reminder, and its tick "spriteTishi" show the reminder's state.
void bindReminder(Node& row, const PlanReminder&);

// The base of every plan's page. It fills "bannerPicture" and "bannerTitle" and, if the layout has them, the
// description "lbDesc" and the countdown ("lbTimeLeft", or else "lbTime").
class PlanPage : public LayoutPage {
public:
    // Only the prize ring overrides these.
    virtual bool play(const RingDraw&) { return false; }  // false if the draw is not from this page's ring
    virtual bool isTurning() const { return false; }      // A redraw would cut the animation short.
    virtual void onHide() {}                              // The window is closing.

protected:
    PlanPage(Node& layer, std::string_view layout, const PlanTab&);
    const std::string& uuid() const { return m_tab.plan.UUID; }
    void showHeader(const OperatePlan*);  // null once the plan is over

    const PlanTab m_tab;

private:
    std::optional<kxTimeLabel> m_countdown;
};

// A page that looks its plan up again at every refresh. After the plan has ended, the page keeps its last content.
template<class Plan> class PlanPageOf : public PlanPage {
public:
    void refresh() override {
        m_tab.see();
        m_plan = kOperateHandler.getInfoByActId(m_list, uuid());
        showHeader(m_plan ? &m_plan->BaseInfo : nullptr);
        if (m_plan) show(*m_plan);
    }

protected:
    PlanPageOf(Node& layer, std::string_view layout, const PlanTab& tab, PlanList<Plan> list)
        : PlanPage(layer, layout, tab), m_list(list) {}
    virtual void show(const Plan&) = 0;

    std::shared_ptr<const Plan> m_plan;  // as of the last refresh; null once it is over

private:
    PlanList<Plan> m_list;
};

// ---- The kinds ----

using PageMaker = std::unique_ptr<PlanPage>(Node& layer, const PlanTab&);
PageMaker createOperateWnd_Targets, createOperateWnd_BarDraw, createOperateWnd_DailyActive, createOperateWnd_Double,
    createOperateWnd_ShopDiscount, createOperateWnd_TimeHero, createOperateWnd_TimeShop, createOperateWnd_VipHero,
    createOperateWnd_Exchange, createOperateWnd_Scratch, createOperateWnd_JiZi;

// The page factory and the pictures of one kind of plan.
struct PlanLook {
    EPlanKind kind;
    PageMaker* page;
    std::string_view banner;  // image/operate/operate_bg_...
    std::string_view icon;    // on its holiday card
};
const PlanLook& lookOf(EPlanKind);

}  // namespace kx
