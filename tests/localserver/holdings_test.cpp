/*
 * Plays against a running server as a client does and checks that both keep the same account of
 * what a player holds. A test logs in, sends requests through works() and reads the client's
 * handlers, whose contents change as answers arrive. Expected refusals have to be announced with
 * allow() beforehand. The tests cover composing from fragments, a shop with a limit and the daily
 * sweeps of the arena.
 */
#include "gamecore/player/arena.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/hero_growth.h"
#include "localserver/commands.h"
#include "localserver/game/shop.h"
#include "localserver/world/holdings.h"
#include "network/answer.h"
#include "network/msg_arena.h"
#include "network/msg_comm.h"
#include "network/msg_equip.h"
#include "network/msg_hero.h"
#include "network/msg_operate.h"
#include "server_test.h"

namespace kx {

// Answer handlers in place of those of the client's windows, which this program does not link.
ANSWER(GS_Hero_Compose_Ack, applyDelta)
ANSWER(GS_Equip_Compose_Ack, applyDelta)
ANSWER(GS_Operate_LimitTimeShop_Ack, applyDelta)
ANSWER(GS_Arena_SaoDang_Ack, store<ArenaInfo>, applyDelta)

namespace {

struct HoldingsEndToEnd : ServerTest {
    // Whether the request is granted: `state` changes, and nothing is refused.
    template<class Request> bool works(const Request& request, auto&& state) {
        // Both are read before sending, so that a quick answer cannot be missed. The wait ends
        // with a changed state or a new toast, which is how a refusal shows; if neither comes, the
        // test fails. `state` must therefore return something that a grant is sure to change.
        auto before = state();
        std::size_t toastsBefore = toasts.size();
        send(request);
        EXPECT_TRUE(until([&] { return state() != before || toasts.size() > toastsBefore; })) << recordName<Request>();
        return state() != before;
    }
};

TEST_F(HoldingsEndToEnd, FragmentsMakeAHeroOnceAndEquipmentWhileTheyLast) {
    allow(EErrorCode::ShortOfHeroFrags);
    allow(EErrorCode::ShortOfEquipFrags);
    allow(EErrorCode::AlreadyExists);
    constexpr int kHero = 2008, kSword = 1020101;  // the gift code gives their fragments
    ASSERT_TRUE(enterWithRole("玄德"));
    auto heroes = [] { return kHeroHandler.all().size(); };
    auto pieces = [] { return kEquipHandler.all().size(); };
    EXPECT_FALSE(works(GS_Hero_Compose_Req{kHero}, heroes)) << "without fragments";
    // The code gives fragments of the hero and of the sword, so the sword needs no request of its
    // own.
    ASSERT_TRUE(works(GS_Game_ActCode_Req{"招贤纳士"}, [&] { return kHeroFragHandler.count(kHero); }));
    std::int64_t held = kHeroFragHandler.count(kHero);
    EXPECT_TRUE(works(GS_Hero_Compose_Req{kHero}, heroes));
    EXPECT_EQ(kHeroFragHandler.count(kHero), held - kxHeroStarUpgradeTable.getHeroComposeNeed(kHero).frag);
    EXPECT_FALSE(works(GS_Hero_Compose_Req{kHero}, heroes)) << "already owned";
    // A sword takes 10 fragments: 25 leave 15, then 5, too few for a third.
    for (int left : {15, 5}) {
        EXPECT_TRUE(works(GS_Equip_Compose_Req{kSword}, pieces));
        EXPECT_EQ(kEquipFragHandler.count(kSword), left);
    }
    EXPECT_FALSE(works(GS_Equip_Compose_Req{kSword}, pieces));
    ASSERT_TRUE(answers());  // a fresh snapshot must agree
    EXPECT_EQ(pieces(), 2);
    EXPECT_TRUE(kHeroHandler.find(kHero));
}

TEST_F(HoldingsEndToEnd, AGoodIsSoldAsOftenAsItsLimitAllows) {
    allow(EErrorCode::NotPossible);
    allow(kSoldOut);
    ASSERT_TRUE(enterWithRole("玄德"));
    auto diamonds = [] { return kMoneyHandler.count(EMoneyType::Diamond); };
    // One is the limit and costs 50 diamonds. Two at once are refused outright rather than cut to
    // one, and a count of -1 must not pay anything out. The last attempt fails although the
    // remaining 50 would cover the price.
    for (auto [count, left] : {std::pair(2, 100), {2, 100}, {-1, 100}, {1, 50}, {1, 50}}) {
        works(GS_Operate_LimitTimeShop_Req{.UUID = "fair-1", .Index = 1, .Count = count}, diamonds);
        EXPECT_EQ(diamonds(), left);
    }
    // The goods of a single sale.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::BarSoldier), 3);
}

TEST_F(HoldingsEndToEnd, SweepsEndWithTheDaysLimit) {
    allow(EErrorCode::CombatNumLimit);
    allow("no row for message");  // notices for windows that this program does not hold
    ASSERT_TRUE(enterWithRole("玄德"));
    commands::setLevel(gameData<RoleBaseInfo>()->RoleId, 30);
    commands::setChapter(gameData<RoleBaseInfo>()->RoleId, 10);
    // Leaves time for the effects of both commands to arrive; a late toast would end the wait in
    // works() too early.
    seconds(1);
    auto honour = [] { return kMoneyHandler.count(EMoneyType::Arena); };
    // Five sweeps a day are granted and the sixth is refused. The balance of 100 then shows that
    // it paid nothing.
    for (int i = 0; i < 6; ++i) EXPECT_EQ(works(GS_Arena_SaoDang_Req{}, honour), i < 5) << i;
    EXPECT_EQ(honour(), 100);
}

}  // namespace
}  // namespace kx
