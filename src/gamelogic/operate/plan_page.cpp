/*
 * Provides what the plan pages share: the look and page maker of each kind, the reminder tick, and
 * a header with banner, title, countdown and description. The constructor sets the parts that stay
 * fixed and finds the countdown label. showHeader fills in the rest and accepts a null plan.
 */
#include "gamelogic/operate/plan_page.h"

#include "gamecore/player/server_time.h"
#include "gamelogic/shared/event_countdown.h"
#include "platform/sprite.h"

namespace kx {

// Breaks a text that needs two lines at the punctuation mark that leaves them most even, because plain wrapping often
// leaves one character on the second line. A text without such a mark is returned as it is.
static std::string breakAtClause(const std::string& text, const Label& label) {
    auto widthOf = [&](std::string_view part) { return measureText(part, label.style()).width; };
    // A text that fits on one line, or that has its own line break, is left alone.
    if (text.find('\n') != text.npos || widthOf(text) <= label.box().width) return text;
    std::string best = text;
    // Starting from the box width rejects any break that leaves a line too wide. If none fits, the
    // text stays unbroken.
    double narrowest = label.box().width;
    for (std::string_view mark : {"，", "。", "；", "！"}) {
        for (std::size_t end = text.find(mark); end != text.npos; end = text.find(mark, end)) {
            // The position moves past the whole mark, which takes several bytes. The break then
            // falls behind the punctuation, and the next search does not find the same mark again.
            end += mark.size();
            std::string broken = std::string(text).insert(end, "\n");
            // In a box of 200, a break into lines of 120 and 180 measures 180 and is kept until
            // one into 160 and 140 measures 160.
            if (double width = widthOf(broken); width <= narrowest) best = broken, narrowest = width;
        }
    }
    return best;
}

const PlanLook& lookOf(EPlanKind kind) {
    using Kind = EPlanKind;
    static constexpr PlanLook kLooks[] = {
        {Kind::RechargeDaily, createOperateWnd_Targets, "rechargedaily", "sign_in"},
        {Kind::RechargeDailySingle, createOperateWnd_Targets, "dailysingle", "bag"},
        {Kind::RechargeDailySum, createOperateWnd_Targets, "dailysum", "chest_red"},
        {Kind::RechargeSingle, createOperateWnd_Targets, "single", "purple_diamond"},
        {Kind::RechargeSum, createOperateWnd_Targets, "rechargesum", "chest_gold"},
        {Kind::ConsumDailySum, createOperateWnd_Targets, "consumdaily", "wine"},
        {Kind::ConsumSum, createOperateWnd_Targets, "consum", "diamond"},
        {Kind::LimitTimeHero, createOperateWnd_TimeHero, "timehero", "heroes"},
        {Kind::LimitTimeShop, createOperateWnd_TimeShop, "timeshop", "shop"},
        {Kind::LimitVipHero, createOperateWnd_VipHero, "viphero", "treasure"},
        {Kind::LoginSum, createOperateWnd_Targets, "login", "gifts"},
        {Kind::DailyActive, createOperateWnd_DailyActive, "active", "tasks"},
        {Kind::BarDraw, createOperateWnd_BarDraw, "herodraw", "recruit"},
        {Kind::DoubleDrop, createOperateWnd_Double, "double", "chest_gold_open"},
        {Kind::ShopDiscount, createOperateWnd_ShopDiscount, "discount", "gold"},
        {Kind::PropsExchange, createOperateWnd_Exchange, "exchange", "buns"},
        {Kind::ScratchCard, createOperateWnd_Scratch, "scratch", "dice"},
        {Kind::JiZi, createOperateWnd_JiZi, "jizi", "scroll_open"},
    };
    // The result is dereferenced without a test, so each kind in use needs a row in the table. The
    // table is static, which keeps the returned reference valid.
    return *std::ranges::find(kLooks, kind, &PlanLook::kind);
}

void bindReminder(Node& row, const PlanReminder& reminder) {
    Node& tick = get(row, "spriteTishi");
    tick.setVisible(reminder.on());
    // The handler refers to the tick but copies the reminder, so the tick must live as long as the
    // button. After the toggle the tick is set from the reminder's state, which keeps the two in
    // step.
    get<Button>(row, "btnTishi").onTap([&tick, reminder] {
        reminder.toggle();
        tick.setVisible(reminder.on());
    });
}

PlanPage::PlanPage(Node& layer, std::string_view layout, const PlanTab& tab) : LayoutPage(layer, layout), m_tab(tab) {
    setPicture(get<Sprite>("bannerPicture"), str("operate/operate_bg_", lookOf(tab.kind).banner));
    get<Label>("bannerTitle").setText(tab.plan.Title);
    // The first name found wins, so lbTimeLeft goes before lbTime. A layout with neither gets no
    // countdown.
    for (const char* name : {"lbTimeLeft", "lbTime"})
        if (!m_countdown && m_panel.find(name)) m_countdown.emplace(get<Label>(name), eventCountdown());
}

void PlanPage::showHeader(const OperatePlan* plan) {
    // The time left is measured on the server's clock: an end at 1000 and a server time of 940
    // leave 60. Without a plan the countdown starts at 0 and the description keeps its text.
    if (m_countdown) m_countdown->start(plan ? plan->EndTm - kTimeHandler.getServerTime() : 0);
    if (!plan || !m_panel.find("lbDesc")) return;
    auto& description = get<Label>("lbDesc");
    description.setText(breakAtClause(plan->Content, description));
}

}  // namespace kx
