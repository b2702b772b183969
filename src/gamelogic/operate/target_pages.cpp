// The pages that list targets: recharge, consumption, login days and recruitment draws.
#include "gamebase/fill_text.h"
#include "gamecore/player/bar.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim_row.h"
#include "gamelogic/shared/grid.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// The list, claim request and texts of one kind of target plan.
struct TargetKind {
    EPlanKind kind;
    PlanList<TargetPlan> list;
    void (*claim)(const std::string& uuid, int index);
    std::string_view target;
    std::string_view caption = {}, total = {};  // empty if the kind has no running total
    bool scrolls = true;                        // to the first target that can be claimed
};

template<class Request> void claim(const std::string& uuid, int index) { send(Request{uuid, index}); }

using Info = OperateInfo;
using Kind = EPlanKind;
constexpr TargetKind kTargetKinds[] = {
    {Kind::RechargeDaily, &Info::RechargeDailyList, claim<GS_Operate_RechargeDaily_Req>, "累计充值%d天（超过%d钻）"},
    {Kind::RechargeDailySingle, &Info::RechargeDailySingleList, claim<GS_Operate_RechargeDailySingle_Req>,
     "今日单笔充值%d钻"},
    {Kind::RechargeDailySum, &Info::RechargeDailySumList, claim<GS_Operate_RechargeDailySum_Req>, "今日累计充值%d钻",
     "今日累计充值", "%d钻石"},
    {Kind::RechargeSingle, &Info::RechargeSingleList, claim<GS_Operate_RechargeSingle_Req>, "单笔充值%d钻"},
    {Kind::RechargeSum, &Info::RechargeSumList, claim<GS_Operate_RechargeSum_Req>, "累计充值%d钻", "累计充值",
     "%d钻石"},
    {Kind::ConsumDailySum, &Info::ConsumDailySumList, claim<GS_Operate_ConsumDailySum_Req>, "今日累计消耗%d钻",
     "今日累计消耗", "%d钻石", false},
    {Kind::ConsumSum, &Info::ConsumSumList, claim<GS_Operate_ConsumSum_Req>, "累计消耗%d钻", "累计消耗", "%d钻石"},
    {Kind::LoginSum, &Info::LoginSumList, claim<GS_Operate_LoginSum_Req>, "累计第%d天", "累计登录天数", "%d天"},
};
constexpr TargetKind kDraws{Kind::BarDraw, nullptr, claim<GS_Operate_BarDraw_Req>, "累计抽卡%d次", {}, "%d次", false};

// A page with a plan's running total and a row for each of its targets.
template<class Plan> class TargetPage : public PlanPageOf<Plan> {
public:
    TargetPage(Node& layer, const PlanTab& tab, PlanList<Plan> list, const TargetKind& kind)
        : PlanPageOf<Plan>(layer, "layout/operate/operate_consum", tab, list), m_kind(kind) {
        setCaption(kind.caption);
        kx::get(m_page, "nodeTotal").setVisible(!kind.total.empty());
    }

    void refresh() override {
        PlanPageOf<Plan>::refresh();
        if (!this->m_plan || !m_kind.scrolls) return;
        const auto& targets = this->m_plan->TargetList;
        auto first = std::ranges::find(targets, ECommonState::YES, &PlanTarget::State);
        if (first != targets.end()) m_rows.show(static_cast<int>(first - targets.begin()));
    }
    // The list keeps its place, but moves on to the next target when one has been claimed.
    void onData() override {
        auto claimed = [this] {
            return this->m_plan ? std::ranges::count(this->m_plan->TargetList, ECommonState::END, &PlanTarget::State)
                                : 0;
        };
        auto before = claimed();
        PlanPageOf<Plan>::refresh();
        if (claimed() > before) refresh();
    }

protected:
    void setCaption(std::string_view caption) { kx::get<Label>(m_page, "lbTitle").setText(std::string(caption)); }

    void show(const Plan& plan) override {
        if (!m_kind.total.empty()) kx::get<Label>(m_page, "lbCount").setText(fillText(m_kind.total, plan.Count));
        std::optional<std::int64_t> total = plan.Count;
        if (m_kind.kind == Kind::RechargeDaily) total = rechargedDays(plan.TargetList);
        m_rows.fill(plan.TargetList,
                    [this, total](ClaimRow& row, const PlanTarget& target) { showRow(row, target, total); });
    }

    std::function<void()> m_go;  // The go button of unreached targets; empty if they have none.

private:
    // The record does not count the days. They are known only if the day after the last target reached has a target.
    static std::optional<std::int64_t> rechargedDays(const std::vector<PlanTarget>& targets) {
        int days = 0;
        for (const PlanTarget& target : targets)
            if (target.State != ECommonState::NO) days = std::max(days, target.Index);
        return entryAt(targets, days + 1) ? std::optional(days) : std::nullopt;
    }

    void showRow(ClaimRow& row, const PlanTarget& target, std::optional<std::int64_t> total) {
        bool countsDays = m_kind.kind == Kind::RechargeDaily, single = !countsDays && m_kind.total.empty();
        row.refresh(
            countsDays ? fillText(m_kind.target, target.Index, target.Target) : fillText(m_kind.target, target.Target),
            target.AwardList);
        std::int64_t goal = countsDays ? target.Index : target.Target;
        bool reached = target.State != ECommonState::NO;
        for (auto name : {"bar", "progress"}) row.get(name).setVisible(reached || total);
        if (single) row.setProgress(reached ? 1 : 0, 1);
        else row.setProgress(countsDays && reached ? goal : std::min(total.value_or(0), goal), goal);
        if (m_go) row.claim.onGo(m_go);
        row.claim.onClaim([this, index = target.Index] { m_kind.claim(this->uuid(), index); });
        bool locked = !m_go && !reached;
        row.claim.refresh(locked ? Claim::Locked : claimOf(target.State), kNotReached);
    }

    static constexpr int kRowsInSight = 3;
    const TargetKind& m_kind;
    Node& m_page = this->m_panel;
    Grid<ClaimRow> m_rows{kx::get(m_page, "layerContent"),
                          {.empty = &kx::get(m_page, "empty"), .scrollFrom = kRowsInSight}};
};

// The page of a plan that counts draws in one recruitment pool. Its unreached rows lead to that pool.
class kxOperateWnd_BarDraw : public TargetPage<BarDrawPlan> {
public:
    kxOperateWnd_BarDraw(Node& layer, const PlanTab& tab) : TargetPage(layer, tab, &Info::BarDrawList, kDraws) {
        m_go = [this] { onGoto(); };
    }

private:
    void show(const BarDrawPlan& plan) override {
        m_pool = plan.BarType;
        if (m_pool == EBarType::Normal) setCaption("常规招募次数");
        if (m_pool == EBarType::Friend) setCaption("友情招募次数");
        if (m_pool == EBarType::Country) setCaption("阵营招募次数");
        TargetPage::show(plan);
    }

    void onGoto() {
        bool closed = m_pool == EBarType::Country && !kBarHandler.pool(m_pool);
        if (!refuse(closed, "阵营招募暂未开放，请先进行常规招募")) showBarWnd(static_cast<EBarTab>(m_pool));
    }

    EBarType m_pool{};
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_Targets(Node& layer, const PlanTab& tab) {
    const TargetKind& kind = *std::ranges::find(kTargetKinds, tab.kind, &TargetKind::kind);
    return std::make_unique<TargetPage<TargetPlan>>(layer, tab, kind.list, kind);
}

std::unique_ptr<PlanPage> createOperateWnd_BarDraw(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_BarDraw>(layer, tab);
}

}  // namespace kx
