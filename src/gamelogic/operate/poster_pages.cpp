// The pages that consist of one large picture and one button.
#include "gamecore/player/destinations.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "network/msg_operate.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// The page of the pack that a day's activity points earn.
class kxOperateWnd_DailyActive : public PlanPageOf<DailyActivePlan> {
public:
    // The base class looks the plan up in DailyActiveList, and m_plan stays null until a refresh
    // has found it there.
    kxOperateWnd_DailyActive(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_active", tab, &OperateInfo::DailyActiveList) {
        // show() runs when a refresh finds the plan, so a plan that is already over would
        // otherwise leave the layout's own content in this node.
        fillAwards(get("nodeAward"), {});
        m_get.onTap([this] { onGet(); });
    }

private:
    // The button's look follows State alone. Too few activity points do not grey it; onGet()
    // explains that case when it is tapped.
    void show(const DailyActivePlan& plan) override {
        bool claimed = plan.State == EPackState::Claimed;
        m_get.setGrey(claimed);
        m_get.setTitle(claimed ? "已领取" : "领取");
        fillAwards(get("nodeAward"), plan.AwardList, {.name = false});
    }

    void onGet() {
        // The order matters: a null m_plan is refused first, so the State check after it can
        // dereference the plan.
        if (refuse(!m_plan || !kOperateHandler.isShowTime(m_plan->BaseInfo), "活动不在有效时间内!") ||
            refuse(m_plan->State == EPackState::Claimed, "奖励已领取") ||
            refuse(kOperateHandler.activityPoints() < DailyActivePlan::kPointsNeeded, "活跃度不足"))
            return;
        // Nothing is marked as claimed here. The title changes once a later refresh reads the new
        // State.
        send(GS_Operate_DailyActive_Req{.UUID = uuid()});
    }

    Button& m_get = get<Button>("btnGet");
};

// A page that announces an event on another screen and leads there. It never looks its plan up again.
class AnnouncementPage : public PlanPage {
public:
    AnnouncementPage(Node& layer, std::string_view layout, const PlanTab& tab) : PlanPage(layer, layout, tab) {}
    // Uses the copy of the plan held in the tab, so the header can be filled without a lookup in
    // the plan lists.
    void refresh() override { showHeader(&m_tab.plan); }

    // The action is moved into the button's handler because it has to outlive this call. It runs
    // before the plan windows are hidden.
    void leadTo(std::function<void()> go) {
        get<Button>("btnGoto").onTap([go = std::move(go)] {
            go();
            hidePlanWnds();
        });
    }
};

// Announces the mode whose drops are doubled, and the dates of the event.
class kxOperateWnd_Double : public AnnouncementPage {
public:
    kxOperateWnd_Double(Node& layer, const PlanTab& tab)
        : AnnouncementPage(layer, "layout/operate/operate_double", tab) {
        // This lookup happens once, during construction. If the plan is not found, the dates, the
        // picture and the button's action are left unset.
        auto plan = kOperateHandler.getInfoByActId(&OperateInfo::DoubleDropList, uuid());
        if (!plan) return;
        auto day = [](double time) { return kxUtil::SprintfMMDD(time + kTimeHandler.getTimeZoneDelt()); };
        // Taking five hours off the end keeps the early morning out of the range: a displayed end
        // of 04:00 on the 8th becomes 23:00 on the 7th, so the 7th is printed.
        get<Label>("lbTime").setText(str("活动时间：", day(tab.plan.StartTm), " - ", day(lastDay(tab.plan))));
        setPicture(get<Sprite>("spriteDouble"), str("operate/double/double_", static_cast<int>(plan->FuncType)));
        // Without a record for the mode, the button gets no action. The handler holds the link
        // itself, not the pointer to the record.
        if (const FunctionUnlock* mode = kxFunctionUnlockTable.getRecord(plan->FuncType))
            leadTo([link = mode->linkUrl] { kxLinkHelper::execLink(link); });
    }
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_DailyActive(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_DailyActive>(layer, tab);
}

std::unique_ptr<PlanPage> createOperateWnd_Double(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_Double>(layer, tab);
}

// Nothing on this page depends on the plan's own record, so the layout and a fixed link are enough
// and no subclass is needed.
std::unique_ptr<PlanPage> createOperateWnd_ShopDiscount(Node& layer, const PlanTab& tab) {
    auto page = std::make_unique<AnnouncementPage>(layer, "layout/operate/operate_shopdiscount", tab);
    page->leadTo([] { kxLinkHelper::execLink("shop"); });
    return page;
}

std::unique_ptr<PlanPage> createOperateWnd_TimeHero(Node& layer, const PlanTab& tab) {
    auto page = std::make_unique<AnnouncementPage>(layer, "layout/operate/operate_timehero", tab);
    page->leadTo([] { showBarWnd(EBarTab::Time); });
    return page;
}

}  // namespace kx
