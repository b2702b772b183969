#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/member.h"
#include "gamecore/player/operate_plans.h"

#include <optional>

namespace kx {

// The kinds of plan that have a page, in the order of their tabs.
enum class EPlanKind : std::uint8_t {
    RechargeDaily,
    RechargeDailySingle,
    RechargeDailySum,
    RechargeSingle,
    RechargeSum,
    ConsumDailySum,
    ConsumSum,
    LimitTimeHero,
    LimitTimeShop,
    LimitVipHero,
    LoginSum,
    DailyActive,
    BarDraw,
    DoubleDrop,
    ShopDiscount,
    PropsExchange,
    ScratchCard,
    JiZi
};

// A plan as the windows list it.
struct PlanTab {
    EPlanKind kind{};
    OperatePlan plan;

    bool hasGift() const;  // its red dot; never once the plan is over
    void see() const;      // clears the red dot that some kinds show until first viewed
};

// Whether the player wants to be told when a row of a plan can be exchanged. It is kept on this device, and on at
// first.
struct PlanReminder {
    static PlanReminder ofExchange(const std::string& uuid, int index);
    static PlanReminder ofWords(const std::string& uuid, int row);
    bool on() const;
    void toggle() const;

    std::string key;
};

// The running plans of one window: either the holiday plans or all others.
class PlanGroup {
public:
    std::vector<PlanTab> tabs() const;  // ordered by kind; all limited-time hero plans share one tab
    bool hasLimitTimeHeroGift() const;  // true if any limited-time hero plan of the group has one

protected:
    explicit PlanGroup(bool holiday) : m_holiday(holiday) {}
    int count() const { return static_cast<int>(tabs().size()); }
    bool hasGift() const;  // without the limited-time heroes, who have a button of their own

private:
    bool m_holiday;
};

// Looks up running plans of either group, and lists the ordinary plans for the operation window.
class kxOperateHandler : public PlanGroup {
public:
    kxOperateHandler() : PlanGroup(false) {}
    int getOperateCount() const { return count(); }
    bool hasOperateGift() const { return hasGift(); }

    bool isShowTime(const OperatePlan&) const;
    template<class Plan>
    std::shared_ptr<const Plan> getInfoByActId(PlanList<Plan> list, const std::string& uuid) const {
        if (auto info = gameData<OperateInfo>())
            for (const Plan& plan : (*info).*list)
                if (plan.BaseInfo.UUID == uuid && isShowTime(plan.BaseInfo)) return {info, &plan};
        return nullptr;
    }

    bool isOperateDoubleDrop(EFuncType) const;
    bool isShopDiscount() const;  // only the first plan counts
    int activityPoints() const;   // of today

    std::optional<DirectGift> getDirectGiftInfo() const;  // the first running one
    double getDirectGiftLeftTime() const;                 // negative without one, and for one that has no end

    // ---- Limited-time heroes ----
    std::vector<LimitTimeHero> getTimeHeroList() const;
    int getTimeHeroCount() const { return static_cast<int>(getTimeHeroList().size()); }
    auto getTimeHeroInfoByActId(const std::string& uuid) const {
        return getInfoByActId(&OperateInfo::LimitTimeHeroList, uuid);
    }
    bool hasTimeHeroBarGift(const LimitTimeHero&) const;    // its free draw is due
    bool hasTimeHeroScoreGift(const LimitTimeHero&) const;  // its score pays for an award
};
inline Member<kxOperateHandler> kOperateHandler;

// Lists the plans of the holiday windows.
class kxHolidayHandler : public PlanGroup {
public:
    kxHolidayHandler() : PlanGroup(true) {}
    int getHolidayCount() const { return count(); }
    bool hasHolidayGift() const { return hasGift(); }
};
inline Member<kxHolidayHandler> kHolidayHandler;

bool hasAnyTimeHeroGift();  // in either group

}  // namespace kx
