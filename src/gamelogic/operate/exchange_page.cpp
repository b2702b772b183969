/*
 * Lets the player trade tokens for awards and claim boxes for the number collected. Each call of
 * show works out the tokens held and collected, rebuilds the bar of boxes and refills the offer
 * rows from the plan. Taps on offers and boxes only send requests; the new state appears when show
 * runs again with the updated plan.
 */
#include "gamecore/player/holdings.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/progress.h"
#include "network/msg_operate.h"
#include "platform/sprite.h"

namespace kx {
namespace {

void showToken(kxItem& cell, int token) {
    // The amount of 1 only completes the award, since the number is hidden.
    cell.refreshAward({EResourceType::Item, token, 1}, {.name = false, .number = false});
}

void lightPoint(Sprite& point, bool on) {
    setPicture(point, on ? "activity/sign/sign_point2" : "activity/sign/sign_point1");
}

// The row of one offer: its price in tokens, its awards and how often it can still be taken.
struct kxOperateExchangeItem : Panel {
    kxOperateExchangeItem() : Panel("layout/operate/tb_operate_exchange") {}

    void refresh(const TokenOffer& offer, int token, const std::string& uuid) {
        showToken(get<kxItem>("token"), token);
        // A price of 0 is shown as free, and the check in the tap handler then passes with no
        // tokens at all.
        get<Label>("lbNeed").setText(offer.PropsNum ? str("×", offer.PropsNum) : "免费");
        fillAwards(get("awards"), offer.AwardList, {.name = false});
        auto& times = get<Label>("lbExchange");
        times.setText("次数：" + timesLeft(offer));
        // The count is hidden for an offer whose LimitNum is 0, and for a used-up offer, where
        // spriteExchanged appears instead.
        times.setVisible(offer.LimitNum != 0 && !isUsedUp(offer));
        get("spriteExchanged").setVisible(isUsedUp(offer));
        bindReminder(*this, PlanReminder::ofExchange(uuid, offer.Index));

        auto& buy = get<Button>("btnBuy");
        buy.setVisible(!isUsedUp(offer));
        // The handler holds copies of the offer, token and UUID, so it does not depend on the plan
        // that filled the row. The number of tokens is read at the tap.
        buy.onTap([=] {
            if (refuse(kItemHandler.count(token) < offer.PropsNum, kTooFewItems)) return;
            send(GS_Operate_PropsExchange_Req{.UUID = uuid, .Index = offer.Index});
        });
    }
};

// The page on which tokens are traded for awards. The total number of tokens collected unlocks up to three boxes.
class kxOperateWnd_Exchange : public PlanPageOf<PropsExchange> {
public:
    kxOperateWnd_Exchange(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_exchange", tab, &OperateInfo::PropsExchangeList) {}

private:
    void show(const PropsExchange& plan) override {
        // Spent tokens are added back so that trading does not lower the progress towards the
        // boxes: 30 held and 20 spent make 50, and after 10 more are spent, 20 and 30 still make
        // 50.
        std::int64_t held = kItemHandler.count(plan.PropsId), collected = held + plan.tokensSpent();
        for (kxItem* icon : m_panel.getAll<kxItem>("exItem")) showToken(*icon, plan.PropsId);
        get<Label>("lbLess").setText(str(held));
        get<Label>("lbCount").setText(str(collected));
        showBoxes(plan, collected);
        m_rows.fill(plan.ExchangeList,
                    [this, token = plan.PropsId](kxOperateExchangeItem& row, const TokenOffer& offer) {
                        row.refresh(offer, token, uuid());
                    });
    }

    void showBoxes(const PropsExchange& plan, std::int64_t collected) {
        std::vector<int> thresholds;
        for (const PlanTarget& box : plan.TargetList) thresholds.push_back(box.Target);
        get("nodeTarget").setVisible(!thresholds.empty());
        // The bar takes its thresholds at construction, so each call builds a new one. Its onChest
        // handler is lost with the old bar and must be set again.
        m_boxes.emplace(get("nodeTarget"), thresholds, Spread::Linear);
        m_boxes->onChest = [this](int i) { onBox(static_cast<std::size_t>(i)); };
        m_boxes->refresh(static_cast<double>(collected),
                         [&](int i) { return claimOf(plan.TargetList[static_cast<std::size_t>(i)].State); });

        lightPoint(get<Sprite>("spriteLocate"), plan.Count > 0);
        auto points = m_panel.getAll<Sprite>("spritePoint");
        // The smaller size limits the loop, as the layout and the plan may differ in number. With
        // a Count of 50 and thresholds of 20, 50 and 100, the first two points light up.
        for (std::size_t i = 0; i < std::min(points.size(), thresholds.size()); ++i)
            lightPoint(*points[i], plan.Count >= thresholds[i]);
    }

    void onBox(std::size_t i) {
        // The tap looks at the current plan, which may be absent, and sends nothing unless the box
        // is claimable. The request carries the box's own Index, not its position in the list.
        if (m_plan && m_plan->TargetList[i].State == ECommonState::YES)
            send(GS_Operate_PropsExchangeTarget_Req{.UUID = uuid(), .Index = m_plan->TargetList[i].Index});
    }

    // Empty until the first show, because the thresholds come with the plan.
    std::optional<ChestBar> m_boxes;
    Grid<kxOperateExchangeItem> m_rows{get("layerContent"), {.empty = &get("empty")}};
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_Exchange(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_Exchange>(layer, tab);
}

}  // namespace kx
