/*
 * Follows one player through a season of levels, with tasks, bought levels, a paid tier, an
 * exchange and a ranking. The fixture gives him level 30 and 20,000 diamonds, enough for the
 * refreshes and levels that the tests buy. Tests act through requests and read the outcome from
 * info(), the season's record in the role. The world starts on a Friday, and the tests of weekly
 * tasks depend on it.
 */
#include "gamecore/player/mail.h"
#include "gamecore/player/overlord.h"
#include "gamecore/tables/overlord.h"
#include "gamecore/tables/task.h"

#include "localserver/game/pay.h"
#include "localserver/game/unlock.h"
#include "localserver/world/deeds.h"
#include "network/msg_overlord.h"
#include "network/msg_pay.h"

#include <gtest/gtest.h>

#include "in_world.h"

namespace kx {
namespace {

constexpr int kRechargeSlot = 1, kTenLevels = 2, kTwentyLevels = 3;

struct Season : InWorld {
    Season() {
        commands::setLevel(role().id(), 30);
        give({money(EMoneyType::Diamond, 20000)});
    }
    const OverlordInfo& info() { return role().read<OverlordInfo>(); }
    // Only records the deed for the task. Nothing is ordered or delivered, so neither the diamonds
    // nor the paid tier change.
    void recharge(int yuan) {
        commands::edit(role().id(), [=](Role& player) { player.did(Deed::Recharge, yuan); });
    }
    // Takes the whole way of a payment: the order is made, confirmed inside a transaction, and
    // delivered by the last request. The goods id comes from the current season's record.
    void buyTier() {
        PayOrder order;
        readJson(granted(PS_Pay_CreateOrder_Req{.GoodsId = info().BaseInfo.GoodsId}).root(), order);
        world().transact([&] { confirmPayment(order.OrderId, order.Verify); });
        granted(GS_Pay_SuccessOrder_Req{});
    }
};

TEST_F(Season, TasksCountFromWhenTheyAreDealtUpToTheWeeklyLimit) {
    for (int claim = 0; claim < 20; ++claim) {
        // The claim before has dealt a new task, and this refusal proves that it starts from zero
        // and ignores earlier recharges.
        EXPECT_EQ(refusal(GS_Overlord_TaskAward_Req{kRechargeSlot}), EErrorCode::AwardConditionNotMet);
        recharge(6);
        granted(GS_Overlord_TaskAward_Req{kRechargeSlot});
    }
    // Twenty claims of 1250 points make 25,000. At 1000 a level that is 25 levels on top of the
    // first, so level 26.
    EXPECT_EQ(info().LevelInfo.Level, 1 + 20 * 1250 / 1000);
    recharge(6);
    EXPECT_EQ(refusal(GS_Overlord_TaskAward_Req{kRechargeSlot}), EErrorCode::DailyLimit);
    world().advanceClock(3 * kDay);  // Monday
    // The code of the refusal is what matters: the limit is lifted, but the recharge made before
    // Monday does not count for the new task.
    EXPECT_EQ(refusal(GS_Overlord_TaskAward_Req{kRechargeSlot}), EErrorCode::AwardConditionNotMet);
}

TEST_F(Season, ARefreshDealsAnotherTaskWhereThereIsOne) {
    // Slots run from 1 to 4, so 0 and 5 do not exist, and the recharge slot has no other task to
    // deal.
    for (int slot : {0, kRechargeSlot, 5})
        EXPECT_EQ(refusal(GS_Overlord_TaskRefresh_Req{slot}), EErrorCode::NotPossible);
    // Slots count from 1 and the list from 0, so slot 2 is at index 1.
    int before = info().TaskInfo.TaskList[1].Task.TaskId;
    std::int64_t diamonds = held(EMoneyType::Diamond);
    granted(GS_Overlord_TaskRefresh_Req{2});
    EXPECT_NE(info().TaskInfo.TaskList[1].Task.TaskId, before);
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds - 50);
}

TEST_F(Season, ANewTaskIsForSaleWhileItCanBeFinished) {
    constexpr int kDaysLeft = 2;  // from Friday to Monday morning
    // One deal could meet the rule by luck, so it is repeated. At 50 diamonds each, the 120
    // refreshes take 6000 of the 20,000.
    for (int i = 0; i < 40; ++i)
        for (int slot : {2, 3, 4}) {
            granted(GS_Overlord_TaskRefresh_Req{slot});
            int task = info().TaskInfo.TaskList[static_cast<std::size_t>(slot - 1)].Task.TaskId;
            EXPECT_LE(kxOverlordTaskTable.getRecord(task)->star, kDaysLeft);
        }
    world().advanceClock(14 * kHour);  // Saturday morning
    EXPECT_EQ(refusal(GS_Overlord_TaskRefresh_Req{2}), EErrorCode{34601});
}

TEST_F(Season, NoTaskNeedsWhatIsLocked) {
    constexpr int kReels = 223;  // of a guild, which he does not have
    // info() only reads the record, and an empty task list would pass the checks below unnoticed,
    // so the season's data is requested first.
    granted(GS_Overlord_Data_Req{});
    for (int i = 0; i < 40; ++i) {
        for (const OverlordTaskSlot& slot : info().TaskInfo.TaskList)
            EXPECT_TRUE(slot.Task.TaskType != kReels &&
                        isUnlocked(role(), kxTaskClientTable.functionOf(slot.Task.TaskType)))
                << slot.Task.TaskId;
        for (int slot : {2, 3, 4}) granted(GS_Overlord_TaskRefresh_Req{slot});
    }
}

TEST_F(Season, EachTierIsClaimedUpToALevelOnce) {
    EXPECT_EQ(refusal(GS_Overlord_LevelAward_Req{2}), EErrorCode::AwardConditionNotMet);
    granted(GS_Overlord_BuyLevel_Req{kTwentyLevels});
    EXPECT_EQ(refusal(GS_Overlord_BuyLevel_Req{kTwentyLevels}), EErrorCode::BuyLimit);
    // Measured after the levels are bought and compared after both claims, so gold that is paid
    // twice would show.
    std::int64_t gold = held(EMoneyType::Gold);
    granted(GS_Overlord_LevelAward_Req{10});
    // Claiming level 10 has taken the levels below it as well, so level 3 counts as collected.
    EXPECT_EQ(refusal(GS_Overlord_LevelAward_Req{3}), EErrorCode::CollectAward);
    EXPECT_EQ(held(EResourceType::HeroFrag, 3008), 0);

    buyTier();
    EXPECT_TRUE(refusal(PS_Pay_CreateOrder_Req{.GoodsId = info().BaseInfo.GoodsId}));
    // The same level can be claimed again because the paid tier has awards of its own, the
    // fragments that were missing before.
    granted(GS_Overlord_LevelAward_Req{10});
    EXPECT_EQ(held(EResourceType::HeroFrag, 3008), 10);
    EXPECT_EQ(held(EMoneyType::Gold), gold + 10000);
}

TEST_F(Season, TheExchangeNeedsTheTierTheLevelAndThePoints) {
    // The levels come first, so that only the tier is missing: the same request is granted as soon
    // as it is bought.
    for (int i = 0; i < 8; ++i) granted(GS_Overlord_BuyLevel_Req{kTenLevels});
    EXPECT_EQ(refusal(GS_Overlord_Exchange_Req{2}), EErrorCode::ActivateLimit);
    buyTier();
    granted(GS_Overlord_Exchange_Req{2});
    EXPECT_EQ(held(EResourceType::HeroFrag, 3008), 40);
    EXPECT_EQ(refusal(GS_Overlord_Exchange_Req{2}), EErrorCode::ShortOfScore);
}

TEST_F(Season, ItsEndMailsThePlaceAndWhatWasNotClaimed) {
    granted(GS_Overlord_BuyLevel_Req{kTwentyLevels});
    EXPECT_EQ(granted(GS_Overlord_RankList_Req{}).root()["SelfRank"]["Rank"].integer(), 1);
    buyTier();
    // Copied now, because info() shows the next season once this one is over.
    double end = info().BaseInfo.EndTm;
    world().advanceClock(end - world().now() + 60);
    granted(GS_Overlord_Data_Req{});
    // The new season starts where the old one ended, not a minute later when the player comes
    // back. The tier and the levels do not carry over.
    EXPECT_EQ(info().BaseInfo.StartTm, end);
    EXPECT_EQ(info().BaseInfo.Active, 0);
    EXPECT_EQ(info().LevelInfo.Level, 1);
    std::string mailJson = toJson(role().read<MailList>());
    EXPECT_NE(mailJson.find("霸王之业排名奖励"), mailJson.npos);
    EXPECT_NE(mailJson.find("霸王之业奖励补发"), mailJson.npos);
}

}  // namespace
}  // namespace kx
