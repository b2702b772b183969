// The kinds of plan as one table: where each is listed, and when it shows a red dot.
#include "gamecore/player/holdings.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/operate.h"

namespace kx {
namespace {

using std::ranges::any_of;

// ---- Whether a plan has something to claim ----

constexpr auto nothing = [](const auto&) { return false; };

// Only YES counts, the claimable state of a target, so targets not yet reached and targets already
// claimed both give false, as does an empty list.
constexpr auto reachedTarget = [](const auto& plan) {
    return any_of(plan.TargetList, [](const auto& target) { return target.State == ECommonState::YES; });
};

// The plan only chooses the handler by its holiday flag. The handler is asked without the plan, so
// its answer is not specific to this one.
bool heroGift(const LimitTimeHero& plan) {
    return plan.BaseInfo.isHoliday() ? kHolidayHandler.hasLimitTimeHeroGift() : kOperateHandler.hasLimitTimeHeroGift();
}

// The points must reach kPointsNeeded: 99 give no dot, 100 do, and a claimed pack ends it.
bool earnedPack(const DailyActivePlan& plan) {
    return plan.State == EPackState::Unclaimed && kOperateHandler.activityPoints() >= DailyActivePlan::kPointsNeeded;
}

// A claimable box is enough by itself. Otherwise one offer must pass all three tests: with
// PropsNum 5, LimitNum 2 and Count 1, holding 5 tokens passes the first two, and the player's
// reminder for that offer decides.
bool openExchange(const PropsExchange& plan) {
    return reachedTarget(plan) || any_of(plan.ExchangeList, [&](const TokenOffer& offer) {
               return !isUsedUp(offer) && kItemHandler.count(plan.PropsId) >= offer.PropsNum &&
                      PlanReminder::ofExchange(plan.BaseInfo.UUID, offer.Index).on();
           });
}

// Tickets are props; a server may also hand them out as materials of that sub-type.
bool unusedTicket(const ScratchCard& plan) {
    return reachedTarget(plan) || kPropsHandler.enough(plan.PropsId, 1) ||
           kItemHandler.getItemCount(EItemType::Material, plan.PropsId) > 0;
}

bool completeWords(const JiZiPlan& plan) {
    return any_of(plan.ExchangeList, [](const WordOffer& offer) {
        return std::ranges::all_of(offer.Props, [](int word) { return kItemHandler.enough(word, 1); });
    });
}

// ---- The table ----

struct KindRow {
    EPlanKind kind;
    EOperateType firstLook;  // 0: the kind shows no dot before it is first viewed
    // The pointers lead into the record passed in, so the caller must keep it alive while using
    // them.
    std::vector<const OperatePlan*> (*headers)(const OperateInfo&);
    // Takes its own row as an argument because a plain function pointer cannot carry one.
    bool (*hasGift)(const KindRow&, const std::string& uuid);

    SeenMark mark(const std::string& uuid) const { return kSetHandler.gmFirstRed(firstLook, uuid); }
};

// The list and the test are template arguments, so neither lambda captures anything and both
// convert to function pointers. That lets plans of different types share one row type in a
// constexpr table.
template<auto List, auto isClaimable> constexpr KindRow row(EPlanKind kind, EOperateType firstLook = {}) {
    return {kind, firstLook,
            [](const OperateInfo& info) {
                std::vector<const OperatePlan*> headers;
                // The loop variable must stay a reference; the address of a copy would dangle
                // after each pass.
                for (const auto& plan : info.*List) headers.push_back(&plan.BaseInfo);
                return headers;
            },
            [](const KindRow& self, const std::string& uuid) {
                auto plan = kOperateHandler.getInfoByActId(List, uuid);
                // A plan no longer in the record gives false. For a kind with `nothing`, the
                // first-look mark is the only source of a dot.
                return plan && (self.mark(uuid).due() || isClaimable(*plan));
            }};
}

using Info = OperateInfo;
using Kind = EPlanKind;
using Mark = EOperateType;
// tabs() walks the rows from top to bottom, so their order is the order of the tabs.
constexpr KindRow kKinds[] = {
    row<&Info::RechargeDailyList, reachedTarget>(Kind::RechargeDaily, Mark::RechargeDaily),
    row<&Info::RechargeDailySingleList, reachedTarget>(Kind::RechargeDailySingle, Mark::RechargeDailySingle),
    row<&Info::RechargeDailySumList, reachedTarget>(Kind::RechargeDailySum, Mark::RechargeDailySum),
    row<&Info::RechargeSingleList, reachedTarget>(Kind::RechargeSingle, Mark::RechargeSingle),
    row<&Info::RechargeSumList, reachedTarget>(Kind::RechargeSum, Mark::RechargeSum),
    row<&Info::ConsumDailySumList, reachedTarget>(Kind::ConsumDailySum, Mark::ConsumDailySum),
    row<&Info::ConsumSumList, reachedTarget>(Kind::ConsumSum, Mark::ConsumSum),
    row<&Info::LimitTimeHeroList, heroGift>(Kind::LimitTimeHero),
    row<&Info::LimitTimeShopList, nothing>(Kind::LimitTimeShop, Mark::LimitTimeShop),
    row<&Info::LimitVipHeroList, reachedTarget>(Kind::LimitVipHero),
    row<&Info::LoginSumList, reachedTarget>(Kind::LoginSum),
    row<&Info::DailyActiveList, earnedPack>(Kind::DailyActive),
    row<&Info::BarDrawList, reachedTarget>(Kind::BarDraw),
    row<&Info::DoubleDropList, nothing>(Kind::DoubleDrop),
    row<&Info::ShopDiscountList, nothing>(Kind::ShopDiscount),
    row<&Info::PropsExchangeList, openExchange>(Kind::PropsExchange),
    row<&Info::ScratchCardList, unusedTicket>(Kind::ScratchCard),
    row<&Info::JiZiList, completeWords>(Kind::JiZi),
};

// Each kind passed in must have a row, since the result of the search is dereferenced without a
// test for the end.
const KindRow& rowOf(EPlanKind kind) { return *std::ranges::find(kKinds, kind, &KindRow::kind); }

}  // namespace

bool PlanTab::hasGift() const { return rowOf(kind).hasGift(rowOf(kind), plan.UUID); }
void PlanTab::see() const {
    if (SeenMark mark = rowOf(kind).mark(plan.UUID); mark.due()) mark.see();
}

std::vector<PlanTab> PlanGroup::tabs() const {
    std::vector<PlanTab> tabs;
    auto info = gameData<OperateInfo>();
    if (!info) return tabs;
    for (const KindRow& kind : kKinds) {
        for (const OperatePlan* plan : kind.headers(*info)) {
            if (plan->isHoliday() != m_holiday || !kOperateHandler.isShowTime(*plan)) continue;
            tabs.push_back({kind.kind, *plan});
            // Leaves the inner loop only, after a push, so at most one such plan gets a tab and
            // one filtered out above does not use up the place.
            if (kind.kind == Kind::LimitTimeHero) break;
        }
    }
    return tabs;
}

// LimitTimeHero is left out of the group's dot, though its own tab still answers hasGift.
bool PlanGroup::hasGift() const {
    return any_of(tabs(), [](const PlanTab& tab) { return tab.kind != Kind::LimitTimeHero && tab.hasGift(); });
}

}  // namespace kx
