#pragma once
#include "gamecore/player/operate.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/layout_page.h"
#include "gamelogic/shared/time_label.h"

namespace kx {

inline constexpr std::string_view kTooFewItems = "道具数量不足！";

std::string timesLeft(const auto& entry) { return str(entry.LimitNum - entry.Count, '/', entry.LimitNum); }

// Lets the button "btnTishi" of a row switch a reminder, which its tick "spriteTishi" shows.
void bindReminder(Node& row, const PlanReminder&);

// The page of one plan. It fills those of "bannerPicture", "bannerTitle", "lbDesc" and the countdown that its layout
// has; the countdown is "lbTimeLeft", or else "lbTime".
class PlanPage : public LayoutPage {
public:
    // The prize ring plays a draw, hides its buttons meanwhile, and shows the result early when its window closes.
    virtual void toTurn() {}
    virtual void hideBtn() {}
    virtual void onHide() {}

protected:
    PlanPage(Node& layer, std::string_view layout, const PlanTab&);
    const std::string& uuid() const { return m_tab.plan.UUID; }
    void showHeader(const OperatePlan*);  // null once the plan is over

    const PlanTab m_tab;

private:
    std::optional<kxTimeLabel> m_countdown;
};

// A page that follows its plan in the player's data. When the plan ends, the page keeps what it shows.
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

struct PlanLook {
    EPlanKind kind;
    PageMaker* page;
    std::string_view banner;  // image/operate/operate_bg_...
    std::string_view icon;    // on its holiday card
};
const PlanLook& lookOf(EPlanKind);

}  // namespace kx
