// More attempts at the modes that allow only so many a day.
#include "gamecore/combat/mode.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/legion.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/stepper.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/request.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

struct Sale {
    EBuyType kind;
    std::string_view name;            // GS_<name>_BuyCombat_Req
    std::string_view param;           // its field besides the count
    int (*price)();
};
int first(const std::vector<int>& prices) { return prices.empty() ? 0 : prices.front(); }
constexpr Sale kSales[] = {
    {EBuyType::E_Pata, "Pata", "", [] { return first(kPataBaseTable->combat.buyCost); }},
    {EBuyType::E_Trial, "Trial", "TrialType", [] { return first(kTrialBaseTable->combat.buyCost); }},
    {EBuyType::E_Bgz, "Bgz", "", [] { return first(kBgzBaseTable->combat.buyCost); }},
    {EBuyType::E_LegionBoss, "LegionBoss", "", [] { return kLegionBaseTable->boss.buyDiamond; }},
    {EBuyType::E_FriendsBoss, "FriendsBoss", "Bid", [] { return first(kFriendsBaseTable->boss.buyCost); }},
    {EBuyType::E_WorldBoss, "WorldBoss", "", [] { return first(kWorldBossBaseTable->buyCost); }},
    {EBuyType::E_ForceElite, "ForceElite", "LevelId", [] { return kForceEliteBaseTable->buyCost; }},
};

class kxBuyCombatWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/buycombat", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxBuyCombatWnd() {
        get<Button>("btnSure").onTap([this] { onConfirm(); });
    }

    void refresh(const Sale& sale, int left, int param) {
        m_sale = &sale;
        m_param = param;
        m_price = sale.price();
        auto affordable = static_cast<int>(kMoneyHandler.count(EMoneyType::Diamond) / m_price);
        get<Label>("price").setText(str(m_price));
        get<Label>("left").setText(str("今日还可以购买", left, "次"));
        m_count.set({.min = 1, .max = std::min(left, affordable), .jump = Jump::WholeTens});
    }

private:
    void onConfirm() {
        auto count = m_count.chosen();
        if (refuse(!count, "输入的购买次数不合法")) return;
        std::string record = str("{\"Count\":", *count);
        if (!m_sale->param.empty()) record += str(",\"", m_sale->param, "\":", m_param);
        sendMessage(messageNamed(str("GS_", m_sale->name, "_BuyCombat_Req")), record + '}');
        hide();
    }

    const Sale* m_sale = nullptr;
    int m_param = 0, m_price = 1;
    Stepper m_count{*this, [this] { get<Label>("total").setText(str(m_count.count() * m_price)); }};
};

}  // namespace

void showBuyCombatWnd(EBuyType kind, int boughtToday, int dailyMax, int param) {
    auto sale = std::ranges::find(kSales, kind, &Sale::kind);
    if (sale != std::end(kSales) && sale->price() > 0) open<kxBuyCombatWnd>(*sale, std::max(dailyMax - boughtToday, 0), param);
}

}  // namespace kx
