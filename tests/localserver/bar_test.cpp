/*
 * Checks the odds, free draws, guarantees and awards of the recruiting pools, and the limited-time
 * hero that is drawn for score. The odds are sampled straight from rollRarity(); the other tests
 * go through requests or give() and then read the role's records. A refusal() that returns nothing
 * has carried the request out, so a check that a draw is possible also uses that draw up. Time is
 * moved through the world's clock or the fixture's now, and later checks build on it.
 */
#include "gamecore/player/bar.h"
#include "gamecore/player/operate.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "in_world.h"
#include "localserver/game/bar/draw.h"
#include "network/msg_bar.h"
#include "network/msg_operate.h"

namespace kx {
namespace {
using enum EBarType;

struct Recruiting : InWorld {
    Recruiting() : InWorld(0) {}
    std::vector<Award> draw(EBarType pool, int count) {
        std::vector<Award> cards;
        readJson(granted(GS_Bar_Draw_Req{pool, count}).root()["AwardList"], cards);
        return cards;
    }
    const BarInfo& pools() { return role().read<BarInfo>(); }
    // Returns a copy, unlike pools(), so a plan kept from one week can still be compared with the
    // next one.
    LimitTimeHero plan() { return role().read<OperateInfo>().LimitTimeHeroList.at(0); }
};

TEST_F(Recruiting, DrawsFollowTheOddsThatAreShown) {
    constexpr int kDraws = 100'000;
    const std::pair<EBarTab, std::array<double, 4>> cases[] = {{EBarTab::Normal, {0.87, 0.05, 0.06, 0.02}},
                                                               {EBarTab::Country, {0.79, 0.095, 0.095, 0.02}},
                                                               {EBarTab::Time, {0.738, 0.087, 0.075, 0.1}}};
    for (auto [pool, odds] : cases) {
        std::array<double, 4> seen{};
        for (int i = 0; i < kDraws; ++i) seen.at(static_cast<std::size_t>(rollRarity(pool))) += 1.0 / kDraws;
        // With 100,000 rolls the standard deviation of a share is at most about 0.0014, so 0.006
        // leaves more than four of them and a chance failure is rare.
        for (std::size_t rarity = 0; rarity < odds.size(); ++rarity) EXPECT_NEAR(seen[rarity], odds[rarity], 0.006);
    }
}

TEST_F(Recruiting, TheFreeDrawGivesTheTutorialsHeroAndComesBackEachDay) {
    // Nothing was given to pay with, so this draw can only be the free one. The restart after it
    // shows that its use is saved.
    EXPECT_EQ(draw(Normal, 1).at(0).Id, 2010);
    restart();
    EXPECT_TRUE(refusal(GS_Bar_Draw_Req{Normal, 1}));
    world().advanceClock(kDay);
    EXPECT_FALSE(refusal(GS_Bar_Draw_Req{Normal, 1}));
}

TEST_F(Recruiting, ADayComesEveryDayAlsoAfterTheSystemsClockRanAhead) {
    now += 10 * kDay;
    draw(Normal, 1);
    // The first draw happens ten days ahead. Set right, the clock is back at the start, and one
    // day later the draw must be free although that is still nine days before the recorded one.
    // The half hour back repeats this on a small scale, and the zeros check ordinary days in
    // between.
    for (double setRight : {-10. * kDay, 0., -kHour / 2., 0.}) {
        now += setRight;
        EXPECT_TRUE(refusal(GS_Bar_Draw_Req{Normal, 1}));
        now += kDay;
        EXPECT_FALSE(refusal(GS_Bar_Draw_Req{Normal, 1}));
    }
}

TEST_F(Recruiting, ADuplicateBecomesTheFragmentsThatItsWindowShows) {
    for (int hero : {2018, 2010, 2014}) {
        give({{EResourceType::Hero, hero, 2}});
        // Two copies are given but one conversion is expected: the first copy stays a hero.
        EXPECT_EQ(held(EResourceType::HeroFrag, hero), kxHeroStarUpgradeTable.getHeroComposeNeed(hero).frag);
    }
}

TEST_F(Recruiting, TheCountryPoolDrawsOneCountryGuaranteesEachTenthAndPaysItsTargetOnce) {
    give({money(EMoneyType::BarSoldier, 10), money(EMoneyType::BarGeneral, 100)});
    EXPECT_TRUE(refusal(GS_Bar_Draw_Req{Country, 1}));
    draw(Normal, 10);
    granted(GS_Bar_SetCountry_Req{ECountryType::Qun});
    for (int round = 0; round < 10; ++round) {
        // Asked after 0, 10, and so on up to 90 draws; only the hundredth draw meets the target.
        EXPECT_EQ(refusal(GS_Bar_TargetAward_Req{Country}), EErrorCode::AwardConditionNotMet);
        std::vector<Award> cards = draw(Country, 10);
        ASSERT_EQ(cards.size(), 10u);
        // The pool is drawn in tens only, so the last card of a round is the tenth that carries
        // the guarantee.
        EXPECT_TRUE(cards.back().Type == EResourceType::Hero && kxHeroTable.getHeroRarity(cards.back().Id) >= 2);
        for (const Award& card : cards) {
            if (card.Type != EResourceType::Hero && card.Type != EResourceType::HeroFrag) continue;
            EXPECT_EQ(kxHeroTable.getRecord(card.Id)->country, ECountryType::Qun);
        }
    }
    EXPECT_EQ(held(EMoneyType::BarGeneral), 0);
    granted(GS_Bar_TargetAward_Req{Country});
    // A new day renews the free Normal draw but not the target award, which stays paid.
    world().advanceClock(kDay);
    EXPECT_TRUE(refusal(GS_Bar_TargetAward_Req{Country}));
    EXPECT_FALSE(refusal(GS_Bar_Draw_Req{Normal, 1}));
    EXPECT_EQ(pools().Country->Country, ECountryType::Wei);
}

TEST_F(Recruiting, AbsurdOrUnpaidDrawsChangeNothing) {
    give({money(EMoneyType::Friendly, 99)});
    for (GS_Bar_Draw_Req request :
         {GS_Bar_Draw_Req{Friend, 10}, {Friend, 0}, {Friend, -1}, {Friend, 5}, {EBarType{4}, 1}})
        EXPECT_TRUE(refusal(request)) << toJson(request);
    EXPECT_EQ(held(EMoneyType::Friendly), 99);
    EXPECT_EQ(pools().Friend->TargetAward->Count, 0);
}

TEST_F(Recruiting, LimitedDrawsEarnScoreUntilTheWeekEnds) {
    give({money(EMoneyType::LimitTimeHero, 29)});
    // The data request comes before each plan(), whose at(0) would throw on an empty list.
    granted(GS_Operate_Data_Req{});
    LimitTimeHero first = plan();
    GS_Operate_LimitTimeHeroDraw_Req once{first.BaseInfo.UUID};
    GS_Operate_LimitTimeHeroScore_Req buyHero{first.BaseInfo.UUID, 1};
    // Thirty draws on 29 tokens: one is free. The hero is asked for before each draw, so the score
    // of 29 draws is shown to be too little and that of 30 enough.
    for (int i = 0; i < 30; ++i) {
        EXPECT_EQ(refusal(buyHero), EErrorCode::ShortOfScore);
        granted(once);
    }
    EXPECT_TRUE(refusal(once));
    granted(buyHero);
    EXPECT_TRUE(heldHero(role(), first.BaseData.HeroTid));
    EXPECT_EQ(refusal(buyHero), EErrorCode::ExchangeLimit);

    world().advanceClock(7 * kDay);
    EXPECT_EQ(refusal(once), EErrorCode::ActivityExpired);
    granted(GS_Operate_Data_Req{});
    EXPECT_NE(plan().BaseData.HeroTid, first.BaseData.HeroTid);
}

}  // namespace
}  // namespace kx
