/*
 * Runs the page of the VIP draw, from the tap on a buy button to the window that lists the prizes.
 * A tap calls drawVipHero(); the result comes back through play(), which stores it in m_played and
 * runs the lamp to the winning slots. When the lamp is done, refresh() calls endTurn(), which
 * hands the stored prizes to the award window, and then redraws the page from the current plan.
 * While m_played is set, isTurning() reports that a redraw would cut the run short.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/operate/lamp_ring.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"
#include "network/msg_operate.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Starts from the percentage now shown, so the bar moves on from there instead of jumping back to
// zero.
void slide(Bar& bar, double percent) {
    constexpr double kSlide = 0.1;
    play(bar, steps().sweep(bar.percent(), percent, kSlide));
}

// The page of the VIP draw: a featured hero, a ring of prizes with its lamp, and boxes unlocked by the number of draws.
class kxOperateWnd_VipHero : public PlanPageOf<LimitVipHero> {
public:
    kxOperateWnd_VipHero(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_viphero", tab, &OperateInfo::LimitVipHeroList) {
        get<Button>("touchBuy1").onTap([this] { onTouch(1); });
        get<Button>("touchBuy2").onTap([this] { onTouch(kFiveDraws); });
        int number = 0;
        // The number is raised as each handler is made, so the boxes count from 1, as they do in
        // showBoxes().
        for (Button* box : m_panel.getAll<Button>("touchBox")) box->onTap([this, box = ++number] { onTouchBox(box); });
    }

    // A pending result is shown before the plan is looked up, because it was paid for even if the plan has ended.
    void refresh() override {
        endTurn();
        PlanPageOf::refresh();
    }
    // Closing the window during a run still brings up the prizes that were won.
    void onHide() override { endTurn(); }

    bool play(const RingDraw& draw) override {
        // The null test also protects slotOf(), which reads the ring from m_plan.
        if (!m_plan || draw.plan != uuid()) return false;
        if (m_played) {  // A box's preview also offers draws. What they bring shows together.
            std::ranges::copy(draw.prizes, std::back_inserter(m_played->prizes));
            return true;
        }
        // Must be set before the lamp starts, because endTurn() takes the prizes from here and
        // isTurning() depends on it.
        m_played = draw;
        m_buttons.setVisible(false);
        auto end = [this] { refresh(); };
        if (draw.prizes.size() == 1) {
            m_lamp.runTo(slotOf(draw.prizes.front()), end);
            return true;
        }
        std::vector<int> stops;
        for (const Award& prize : draw.prizes) stops.push_back(slotOf(prize));
        // The list grows with the stops: after the first stop one prize shows, after the fifth
        // five. It works on a copy, so prizes merged in during the run first appear in the award
        // window.
        m_lamp.runToEach(
            stops, [this, prizes = draw.prizes](std::size_t i) { showWon(std::span(prizes).first(i + 1)); }, end);
        return true;
    }

    bool isTurning() const override { return m_played.has_value(); }

private:
    void show(const LimitVipHero& plan) override {
        const VipHeroData& data = plan.BaseData;
        get("heroPlate").setVisible(data.HeroTid != 0);
        if (data.HeroTid) showHero(data.HeroTid);
        // endTurn() has made this node visible just before, so an empty ring has to hide it again
        // here.
        m_detail.setVisible(!plan.RandList.empty());
        get("empty").setVisible(plan.RandList.empty());
        get<Label>("lbMoney1").setText(str('X', data.OnceCost));
        get<Label>("lbMoney2").setText(str('X', data.FiveCost));
        get<Label>("luckNumRep").setText(str("当前幸运值：", data.Lucky));
        // A MaxLucky of 0 gives an empty bar and keeps the division away from zero.
        slide(get<Bar>("spriteBar"), data.MaxLucky > 0 ? percentOf(data.Lucky, data.MaxLucky) : 0);
        showRing(plan.RandList);
        showBoxes(plan);
    }

    void showHero(int heroId) {
        constexpr int kNoAvatar = 0;  // Gives the default position, which is the one that the layout is made for.
        // What counts is the difference from the default: a hero at (30, 10) with a default of
        // (20, 10) stands 10 to the right of the layout's place.
        Point shift = kxHeroAvatarTable.getVipHeroPosById(heroId) - kxHeroAvatarTable.getVipHeroPosById(kNoAvatar);
        get("heroPlace").setPosition(m_heroPlace + shift);
        auto& card = get<kxUIAnimation>("heroAvatar");
        // The idle animation starts when the card reports a change, so an ordinary refresh does
        // not restart it.
        if (card.refreshHeroCardTemplateId(heroId)) card.setAnimation("idle", true);
        get<Label>("lbHeroName").setText(describe(EResourceType::Hero, heroId).name);
    }

    void showRing(const std::vector<RingPrize>& prizes) {
        auto cells = m_panel.getAll<kxItem>("item");
        for (std::size_t i = 0; i < cells.size(); ++i) {
            // Also guards the reads of prizes[i] below when the ring has fewer prizes than the
            // layout has cells.
            bool filled = i < prizes.size();
            cells[i]->setVisible(filled);
            get(str("spriteRate", i + 1)).setVisible(filled && prizes[i].Rare == 1);
            if (!filled) continue;
            CellView cell = view(prizes[i].AwardDetail, {.name = false});
            // The light starts on the first cell, which is also the slot that slotOf() falls back
            // to.
            cell.light = i == 0;
            cells[i]->refresh(cell);
        }
    }

    void showBoxes(const LimitVipHero& plan) {
        int draws = plan.BaseData.Count, number = 0;
        std::vector<int> thresholds;
        for (Node* node : m_panel.getAll("nodeBox")) {
            // Boxes are matched by number, not by their place in TargetList. A node without an
            // entry is hidden and adds no threshold.
            const PlanTarget* box = entryAt(plan.TargetList, ++number);
            node->setVisible(box != nullptr);
            if (!box) continue;
            thresholds.push_back(box->Target);
            // A claimed box counts as reached whatever the draw count says. With a Target of 10
            // and 12 draws, an unclaimed box is reached and shows its effect.
            bool claimed = box->State == ECommonState::END, reached = claimed || draws >= box->Target;
            get<Label>(str("lbBoxNum", number)).setText(str(box->Target));
            get(str("effectBox", number)).setVisible(reached && !claimed);
            get<Button>(str("touchBox", number))
                .setPicture(ButtonState::Normal, picture(claimed ? "force/force_box32" : "force/force_box31"));
            setPicture(get<Sprite>(str("spriteBoxPoint", number)),
                       str("operate/viphero/viphero_point", reached ? 1 : 2));
        }
        get<Label>("lbBuyNum").setText(str(draws));
        slide(get<Bar>("spriteBoxProgress"),
              thresholds.empty() ? 0 : ChestBar::percent(draws, thresholds, Spread::Even, 100));
    }

    // Finds the ring slot, counted from 1, whose award has the same type, id and count. If two
    // slots hold the same award, the first one listed is used. No match, or a slot outside 1 to
    // kSlots, gives 1, so the lamp has somewhere to stop. m_plan must not be null.
    int slotOf(const Award& won) const {
        for (const auto& [slot, rare, prize] : m_plan->RandList)
            if (prize.Type == won.Type && prize.Id == won.Id && prize.Count == won.Count)
                return slot >= 1 && slot <= LimitVipHero::kSlots ? slot : 1;
        return 1;
    }

    void showWon(std::span<const Award> prizes) {
        m_detail.setVisible(false);
        m_won.setVisible(true);
        fillAwards(m_won, prizes, {.name = false});
    }

    // Puts the page back into its resting state, and does no harm when no draw is pending.
    // Emptying m_played while reading it ensures that one result opens the award window once, even
    // if the page is refreshed and then closed.
    void endTurn() {
        m_lamp.stop();
        m_won.setVisible(false);
        m_detail.setVisible(true);
        m_buttons.setVisible(true);
        if (auto draw = std::exchange(m_played, std::nullopt)) showVipHeroAwardWnd(*draw);
    }

    void onTouch(int draws) {
        if (!m_plan) return;
        // With a LimitVip of 3, level 2 is refused with a message and level 3 may draw.
        int gate = m_plan->BaseData.LimitVip;
        if (!refuse(g_Self.getVipLevel() < gate, fillText("VIP%d开启限时夺宝", gate))) drawVipHero(*m_plan, draws);
    }

    void onTouchBox(int number) {
        const PlanTarget* box = m_plan ? entryAt(m_plan->TargetList, number) : nullptr;
        // The null test comes first because the claimed test reads the box.
        if (!box || refuse(box->State == ECommonState::END, "已领取")) return;
        // With a Target of 10, a Count of 7 opens the preview and a Count of 10 sends the claim.
        if (m_plan->BaseData.Count < box->Target) showVipHeroBoxWnd(uuid(), number);
        else send(GS_Operate_LimitVipHeroAward_Req{.UUID = uuid(), .Index = number});
    }

    Node &m_detail = get("nodeDetail"), &m_buttons = get("nodeBuy"), &m_won = get("nodeAward");
    // Read once, before showHero() moves the node. Shifts are added to this fixed point, so they
    // do not pile up over refreshes.
    const Point m_heroPlace = get("heroPlace").position();
    LampRing m_lamp{get("nodeItems")};
    std::optional<RingDraw> m_played;  // Its prizes show when the lamp has stopped.
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_VipHero(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_VipHero>(layer, tab);
}

}  // namespace kx
