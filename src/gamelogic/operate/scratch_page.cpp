/*
 * Shows a board of scratch cards with the prizes that its patterns win, and sends the player's
 * requests to turn a card, reset the board or claim a prize. A refresh passes the current plan to
 * show(), which redraws the cards, the costs and the prize rows and remembers the ticket's id for
 * later taps. Taps change nothing on the page themselves: they send a request with the plan's
 * UUID, and the result appears when show() next runs.
 */
#include "gamebase/fill_text.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/operate/plan_page.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim_row.h"
#include "gamelogic/shared/grid.h"
#include "network/msg_operate.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Shows these pictures on "spriteCard1" and so on, and hides the remaining cards.
void showCards(Node& cards, const std::vector<int>& pictures) {
    // Serves both the board and the small pattern in a prize row. With three pictures, sprites 1
    // to 3 show and the others are hidden; pictures beyond the last sprite are ignored.
    auto sprites = getAll<Sprite>(cards, "spriteCard");
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        sprites[i]->setVisible(i < pictures.size());
        // The number is part of the picture's name, and a face-down card is drawn the same way,
        // with kFaceDown as its number.
        if (i < pictures.size()) setPicture(*sprites[i], str("operate/scratch/scratch_card", pictures[i]));
    }
}

const char* gradeOf(const ScratchPrize& prize) {
    constexpr const char* kGrades[] = {"特等奖:", "一等奖:", "二等奖:"};
    // Prize counts from 0, so 0 gives the top grade and 2 the last one in the array. Values
    // outside it, such as 3 or -1, get the lowest grade.
    return prize.Prize >= 0 && prize.Prize < std::ssize(kGrades) ? kGrades[prize.Prize] : "三等奖:";
}

// The row of one prize: its grade, the pattern that wins it, and its award.
struct kxOperateScratchItem : ClaimRow {
    kxOperateScratchItem() : ClaimRow("layout/operate/tb_operate_scratch") {}
};

// The scratch-card page: nine cards that cost a ticket each to turn over, and the patterns that win a prize.
class kxOperateWnd_Scratch : public PlanPageOf<ScratchCard> {
public:
    kxOperateWnd_Scratch(Node& layer, const PlanTab& tab)
        : PlanPageOf(layer, "layout/operate/operate_scratch", tab, &OperateInfo::ScratchCardList) {
        // Requests number the cards from 1, while m_cards and ScratchList are indexed from 0.
        for (std::size_t i = 0; i < m_cards.size(); ++i)
            m_cards[i]->onTap([this, i] { onCard(static_cast<int>(i) + 1); });
        // The request is sent from the confirmation's callback, so the first tap alone resets
        // nothing.
        get<Button>("btnReset").onTap([this] {
            ask(m_panel, "确定重置卡片和奖励状态吗？",
                [this] { send(GS_Operate_ScratchCardReset_Req{.UUID = uuid()}); });
        });
    }

private:
    void show(const ScratchCard& plan) override {
        // Kept for onCard(), which runs between refreshes and has to test the same item that is
        // pictured here.
        m_ticket = plan.PropsId;
        setPicture(get<Sprite>("spriteCost"), describe(EResourceType::Props, m_ticket).icon);
        get<Label>("lbHave").setText(str(kPropsHandler.count(m_ticket)));
        get<Label>("lbCost").setText(plan.ResetDiamond ? str(plan.ResetDiamond) : "免费");
        // With ResetMax 5 and ResetCount 2 this reads 3/5. A fully turned board shows instead that
        // its reset does not use up the allowance.
        get<Label>("lbReset").setText(
            plan.allTurned() ? "全部翻开不消耗重置次数。"
                             : fillText("可重置次数:%d/%d", plan.ResetMax - plan.ResetCount, plan.ResetMax));

        showCards(get("cards"), plan.ScratchList);
        // A card can be tapped while it is face down. Buttons beyond the end of ScratchList are
        // disabled, and the size test also guards the index.
        for (std::size_t i = 0; i < m_cards.size(); ++i)
            m_cards[i]->setEnabled(i < plan.ScratchList.size() && plan.ScratchList[i] == ScratchCard::kFaceDown);

        m_prizes.fill(plan.TargetList, [this](kxOperateScratchItem& row, const ScratchPrize& prize) {
            row.refresh(gradeOf(prize), prize.AwardList);
            showCards(row, prize.CardList);
            // NO is mapped to Locked before claimOf() sees it, because these rows have no go
            // button to offer for an unreached prize.
            row.claim.refresh(prize.State == ECommonState::NO ? Claim::Locked : claimOf(prize.State), kNotReached);
            // The prize's own Index is copied into the handler, so the claim does not depend on
            // the row's position or on the lifetime of the record.
            row.claim.onClaim([this, index = prize.Index] {
                send(GS_Operate_ScratchCardTarget_Req{.UUID = uuid(), .Index = index});
            });
        });
    }

    void onCard(int number) {
        if (refuse(!kPropsHandler.enough(m_ticket, 1), "没有足够的" + describe(EResourceType::Props, m_ticket).name))
            return;
        send(GS_Operate_ScratchCard_Req{.UUID = uuid(), .Index = number});
    }

    // The order of these buttons decides the number that onCard() sends, so it has to match the
    // order of ScratchList.
    std::vector<Button*> m_cards = m_panel.getAll<Button>("btnCard");
    Grid<kxOperateScratchItem> m_prizes{get("layerContent"), {.empty = &get("empty")}};
    int m_ticket = 0;
};

}  // namespace

std::unique_ptr<PlanPage> createOperateWnd_Scratch(Node& layer, const PlanTab& tab) {
    return std::make_unique<kxOperateWnd_Scratch>(layer, tab);
}

}  // namespace kx
