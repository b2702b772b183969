// The two pages of the VIP window that give something away each day.
#include "gamebase/fill_text.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/vip/pages.h"
#include "network/msg_vip.h"
#include "platform/draw/label.h"
#include "platform/ui/bar.h"

namespace kx {
namespace {

// The ladder of daily awards: the one claimed last, the next one in the middle, and the one after it.
class kxVipWnd_DailyAward : public LayoutPage {
public:
    explicit kxVipWnd_DailyAward(Node& layer) : LayoutPage(layer, "layout/vip/vip_dailyaward") {
        // The state is asked at the moment of the tap and not remembered from the last redraw.
        m_get.onTap([] {
            if (kVipHandler.hasDailyAwardNotify()) send(GS_Vip_DailyAward_Req{});
        });
        setDot(m_get, true);
    }

    void refresh() override {
        auto info = gameData<VipActivityInfo>();
        // Without data nothing counts as claimed, and the value is held between 0 and the highest
        // level.
        int top = kxViptequandescTable.MaxVipLevel, claimed = info ? std::clamp(info->DailyAward, 0, top) : 0;
        // The slots begin with the level claimed last: after level 3 they ask for 3, 4 and 5, and
        // only 3 is grey. Once everything is claimed they begin one lower, so if the top were 10
        // they would ask for 9, 10 and 11, with 9 and 10 grey. A level without a pack hides its
        // slot.
        int level = std::min(claimed, top - 1);
        for (Node* slot : m_panel.getAll("slot")) {
            const VipLevelPack* pack = kxVipLevelPackTable.getRecord(level++);
            slot->setVisible(pack);
            if (!pack) continue;
            auto& cell = kx::get<kxItem>(*slot, "award");
            cell.refreshAward(pack->dailyAward, {.name = false});
            cell.setGrey(pack->lvl <= claimed);
            kx::get<Label>(*slot, "name").setText(fillText("贵族%d礼包", pack->lvl));
            kx::get(*slot, "taken").setVisible(pack->lvl <= claimed);
        }
        bool due = kVipHandler.hasDailyAwardNotify();
        get("claimable").setVisible(due);
        // The text stays empty while an award can be claimed. Otherwise it names the next level to
        // reach, for example 4 after 3, unless the top is already claimed.
        get<Label>("takenText")
            .setText(due              ? ""
                     : claimed == top ? "今日礼包已全部领取"
                                      : fillText("达到贵族%d可领取", claimed + 1));
    }

private:
    Button& m_get = get<Button>("btnGet");
};

// Seven days on which the daily tasks earn VIP experience.
class kxVipWnd_FreeVip : public LayoutPage {
public:
    explicit kxVipWnd_FreeVip(Node& layer) : LayoutPage(layer, "layout/vip/vip_free") {
        get<Button>("btnTask").onTap([] { kxLinkHelper::execLink("task"); });
        // The awards come from the table and do not depend on progress, so they are set once here,
        // and refresh changes only the state of each day. Days are numbered from 1 in the order of
        // the nodes.
        for (int number = 1; Node * day : m_days) {
            // Each day has the same handler and the request names no day; refresh leaves only
            // today's button visible.
            kx::get<Button>(*day, "btnGet").onTap([] {
                if (!refuse(kVipHandler.getActivity() < kFreeVipActivity, "活跃度不足")) send(GS_Vip_FreeVip_Req{});
            });
            const FreeVip* row = kxFreeVipTable.getRecord(number++);
            // front() below needs a list that is not empty.
            if (!row || row->awardList.empty()) continue;
            Award exp{EResourceType::Money, static_cast<int>(EMoneyType::VipExp), row->vipExp};
            kx::get<kxItem>(*day, "award").refreshAward(row->awardList.front(), {.name = false});
            kx::get<kxItem>(*day, "exp").refreshAward(exp, {.name = false});
        }
    }

    void refresh() override {
        get<Label>("activity").setText(str("当前活跃度：", kVipHandler.getActivity()));
        get<Bar>("bar").setPercent(percentOf(kVipHandler.getActivity(), kFreeVipActivity));
        auto info = gameData<VipActivityInfo>();
        // Missing data and a missing week both fall back to a default FreeVipWeek.
        FreeVipWeek week = info ? info->FreeVip.value_or(FreeVipWeek()) : FreeVipWeek();
        for (int number = 1; Node * day : m_days) {
            // If Days is 3 and the state is END, days 1 to 3 are taken and the later ones locked.
            // With any other state days 1 and 2 are taken, and day 3 shows its button, grey unless
            // the state is YES.
            bool today = number == week.Days, taken = number < week.Days || (today && week.State == ECommonState::END);
            kx::get(*day, "today").setVisible(today);
            kx::get(*day, "taken").setVisible(taken);
            kx::get(*day, "lock").setVisible(!today && !taken);
            Node& button = kx::get(*day, "btnGet");
            button.setVisible(today && !taken);
            button.setGrey(week.State != ECommonState::YES);
            ++number;
        }
    }

private:
    // Filled before the constructor's body runs, which already loops over it.
    std::vector<Node*> m_days = m_panel.getAll("day");
};

}  // namespace

std::unique_ptr<TabPage> createVipWnd_DailyAward(Node& layer, Button&) {
    return std::make_unique<kxVipWnd_DailyAward>(layer);
}
std::unique_ptr<TabPage> createVipWnd_FreeVip(Node& layer, Button&) {
    return std::make_unique<kxVipWnd_FreeVip>(layer);
}

}  // namespace kx
