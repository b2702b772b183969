#include "gamebase/fill_text.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_bgz.h"
#include "network/msg_friends.h"
#include "network/msg_legion.h"
#include "network/msg_pata.h"
#include "network/msg_story.h"
#include "network/msg_trial.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

// How a mode sells its attempts. The window prices every attempt at the first price.
struct Sale {
    EBuyType kind;
    int (*price)(int bought);  // of the next attempt, in diamonds
    void (*buy)(int count, std::int64_t param);
};
constexpr Sale kSales[] = {
    {EBuyType::E_Pata, [](int bought) { return priceOfNext(kPataBaseTable->combat.buyCost, bought); },
     [](int count, std::int64_t) { send(GS_Pata_BuyCombat_Req{.Count = count}); }},
    {EBuyType::E_Trial, [](int bought) { return priceOfNext(kTrialBaseTable->combat.buyCost, bought); },
     [](int count, std::int64_t type) {
         send(GS_Trial_BuyCombat_Req{.TrialType = static_cast<int>(type), .Count = count});
     }},
    {EBuyType::E_Bgz, [](int bought) { return priceOfNext(kBgzBaseTable->combat.buyCost, bought); },
     [](int count, std::int64_t) { send(GS_Bgz_BuyCombat_Req{.Count = count}); }},
    {EBuyType::E_LegionBoss, [](int) { return kLegionBaseTable->boss.buyDiamond; },
     [](int count, std::int64_t) { send(GS_LegionBoss_BuyCombat_Req{.Count = count}); }},
    {EBuyType::E_FriendsBoss, [](int bought) { return priceOfNext(kFriendsBaseTable->boss.buyCost, bought); },
     [](int count, std::int64_t boss) { send(GS_FriendsBoss_BuyCombat_Req{.Bid = boss, .Count = count}); }},
    {EBuyType::E_WorldBoss, [](int bought) { return priceOfNext(kWorldBossBaseTable->buyCost, bought); },
     [](int count, std::int64_t) { send(GS_WorldBoss_BuyCombat_Req{.Count = count}); }},
    {EBuyType::E_ForceElite, [](int) { return kForceEliteBaseTable->buyCost; },
     [](int count, std::int64_t level) {
         send(GS_ForceElite_BuyCombat_Req{.LevelId = static_cast<int>(level), .Count = count});
     }},
};

// Sells more attempts at the modes that allow only so many a day.
class kxBuyCombatWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/buycombat",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBuyCombat"};
    kxBuyCombatWnd() {
        get<Button>("btnSure").onTap([this] { onConfirm(); });
    }

    void refresh(const Sale& sale, int leftToday, std::int64_t param) {
        m_sale = &sale;
        m_param = param;
        std::int64_t affordable = kMoneyHandler.count(EMoneyType::Diamond) / sale.price(0);
        auto most = static_cast<int>(std::min<std::int64_t>(leftToday, affordable));
        get<Label>("lbSingleMoney").setText(str(sale.price(0)));
        get<Label>("lbLessBuyNum").setText(fillText("（今日还可以购买%d次）", leftToday));
        m_count.set({.min = 1, .max = most, .jump = Jump::WholeTens}, std::min(most, 1));
    }

private:
    void onConfirm() {
        auto count = m_count.chosen();
        if (refuse(!count, "输入的购买次数不合法")) return;
        m_sale->buy(*count, m_param);
        hide();
    }

    const Sale* m_sale = nullptr;
    std::int64_t m_param = 0;
    Stepper m_count{*this, [] {}};
};

}  // namespace

void showBuyCombatWnd(EBuyType kind, int boughtToday, int dailyMax, std::int64_t param) {
    auto sale = std::ranges::find(kSales, kind, &Sale::kind);
    if (sale == std::end(kSales) || sale->price(0) <= 0) return;
    open<kxBuyCombatWnd>(*sale, std::max(dailyMax - boughtToday, 0), param);
}

void offerAttempts(EBuyType kind, int boughtToday, int dailyMax, std::int64_t param) {
    auto sale = std::ranges::find(kSales, kind, &Sale::kind);
    if (sale == std::end(kSales) || shortOfDiamonds(sale->price(boughtToday), Shortage::Go)) return;
    showBuyCombatWnd(kind, boughtToday, dailyMax, param);
}

}  // namespace kx
