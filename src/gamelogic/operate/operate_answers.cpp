// The answers of the operation plans, their city button, and the request for a draw from the prize ring.
#include "gamecore/player/holdings.h"
#include "gamecore/player/operate.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/operate/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/exchange.h"
#include "network/answer.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// The tap opens the window without waiting for an answer, since the window requests its own data.
const CityEntry kOperate("operate", {.shown = [] { return kOperateHandler.getOperateCount() > 0; },
                                     .due = [] { return kOperateHandler.hasOperateGift(); },
                                     .go = [] { showOperateWnd(); }});

// List is the member of OperateInfo that the answer replaces; the other lists stay untouched.
// Before the full data has arrived there is nothing to put a single list into, so the answer's
// list is skipped.
template<auto List> void takePlans(const Answer& answer) {
    if (gameData<OperateInfo>()) replace<List>(answer);
}

// The prizes show at once if the player has left the ring before the answer came.
void showPrizes(const Answer& answer) {
    // The plan's UUID comes from the request that this answer belongs to, and the prizes come from
    // the answer itself.
    RingDraw draw{answer.asked<GS_Operate_LimitVipHeroDraw_Req>().UUID, answer.get<std::vector<Award>>("AwardList")};
    // The order of the tests matters, because playRingDraw also starts the lamp. A true result
    // means that a page has taken over the prizes, so the award window must not open here too. An
    // empty draw shows nothing.
    if (!draw.prizes.empty() && !playRingDraw(draw)) showVipHeroAwardWnd(draw);
}

using Info = OperateInfo;

}  // namespace

// The cost is looked up for the given count and checked before anything is sent. True means only
// that the request went out; the prizes arrive later through showPrizes.
bool drawVipHero(const LimitVipHero& plan, int count) {
    if (refuse(!kMoneyHandler.enough(EMoneyType::LimitVipHero, plan.BaseData.costOf(count)), "夺宝劵不足"))
        return false;
    send(GS_Operate_LimitVipHeroDraw_Req{.UUID = plan.BaseInfo.UUID, .Count = count});
    return true;
}

// This answer replaces all plan data and applies no delta. The ones below apply their delta and
// replace a single list, which several of them may share: both exchange answers write
// PropsExchangeList. The ring draw applies its delta with quiet and hands its prizes to
// showPrizes.
ANSWER(GS_Operate_Data_Ack, replace<Info>)

ANSWER(GS_Operate_RechargeDaily_Ack, applyDelta, takePlans<&Info::RechargeDailyList>)
ANSWER(GS_Operate_RechargeDailySingle_Ack, applyDelta, takePlans<&Info::RechargeDailySingleList>)
ANSWER(GS_Operate_RechargeDailySum_Ack, applyDelta, takePlans<&Info::RechargeDailySumList>)
ANSWER(GS_Operate_RechargeSingle_Ack, applyDelta, takePlans<&Info::RechargeSingleList>)
ANSWER(GS_Operate_RechargeSum_Ack, applyDelta, takePlans<&Info::RechargeSumList>)
ANSWER(GS_Operate_ConsumDailySum_Ack, applyDelta, takePlans<&Info::ConsumDailySumList>)
ANSWER(GS_Operate_ConsumSum_Ack, applyDelta, takePlans<&Info::ConsumSumList>)
ANSWER(GS_Operate_LoginSum_Ack, applyDelta, takePlans<&Info::LoginSumList>)
ANSWER(GS_Operate_BarDraw_Ack, applyDelta, takePlans<&Info::BarDrawList>)
ANSWER(GS_Operate_DailyActive_Ack, applyDelta, takePlans<&Info::DailyActiveList>)

ANSWER(GS_Operate_LimitTimeShop_Ack, hide<kxItemBatchWnd>, applyDelta, takePlans<&Info::LimitTimeShopList>)
ANSWER(GS_Operate_PropsExchange_Ack, applyDelta, takePlans<&Info::PropsExchangeList>)
ANSWER(GS_Operate_PropsExchangeTarget_Ack, applyDelta, takePlans<&Info::PropsExchangeList>)
ANSWER(GS_Operate_JiZi_Ack, applyDelta, takePlans<&Info::JiZiList>)

ANSWER(GS_Operate_ScratchCard_Ack, applyDelta, takePlans<&Info::ScratchCardList>)
ANSWER(GS_Operate_ScratchCardTarget_Ack, applyDelta, takePlans<&Info::ScratchCardList>)
ANSWER(GS_Operate_ScratchCardReset_Ack, applyDelta, takePlans<&Info::ScratchCardList>)

ANSWER(GS_Operate_LimitTimeHeroDraw_Ack, applyDelta, takePlans<&Info::LimitTimeHeroList>)
ANSWER(GS_Operate_LimitTimeHeroScore_Ack, applyDelta, takePlans<&Info::LimitTimeHeroList>)

ANSWER(GS_Operate_LimitVipHeroDraw_Ack, applyDelta(quiet), takePlans<&Info::LimitVipHeroList>, showPrizes)
ANSWER(GS_Operate_LimitVipHeroAward_Ack, applyDelta, takePlans<&Info::LimitVipHeroList>)

}  // namespace kx
