/*
 * Checks that awards which a player leaves unclaimed come by mail once their source ends. One test
 * runs for each row of a table: it edits the role as the row says, lets the days pass one at a
 * time with a request on each, and looks through the mail list before every step and after the
 * last.
 */
#include "gamecore/player/activity_info.h"
#include "gamecore/player/bgz.h"
#include "gamecore/player/gift.h"
#include "gamecore/player/mail.h"
#include "gamecore/player/operate_plans.h"
#include "gamecore/player/overlord.h"
#include "gamecore/player/vip.h"
#include "in_world.h"
#include "localserver/world/deeds.h"
#include "network/msg_comm.h"

namespace kx {
namespace {

// Something that a player earns and never claims. The mail must name its source and contain the award.
struct Earned {
    // The mail's title must be exactly this text followed by 奖励补发.
    const char* source;
    // With 7, the mail must be absent on days 0 to 6 and present after the seventh step of the
    // clock.
    int days;  // until it ends
    // A plain function pointer, so the lambdas in the table can't capture anything. An empty one
    // means that logging in, or the level and chapter set by the test, is enough.
    void (*earn)(Role&);
    Award award;
};

// GoogleTest finds this by argument-dependent lookup and names a failing row by its source.
void PrintTo(const Earned& earned, std::ostream* out) { *out << earned.source; }

const Award kHeroOfJanuary{EResourceType::Hero, 1016, 1};

const Earned kAll[] = {
    {"每日签到", 17, [](Role& role) { role.record<ActivityInfo>().DailySign->SignDays = 14; }, kHeroOfJanuary},
    {"七日狂欢", 7, [](Role&) {}, {EResourceType::Money, 21, 7}},  // for logging in
    {"登录礼包", 7, [](Role&) {}, {EResourceType::Item, 2000401, 1}},
    {"登录礼包", 1, [](Role& role) { role.record<RoleBaseInfo>().Level = 2; }, money(EMoneyType::Diamond, 300)},
    {"半月庆典", 14, [](Role&) {}, {EResourceType::Item, 3000501, 7}},
    {"日常任务", 1, [](Role& role) { role.did(Deed::StoryWin, 5); }, money(EMoneyType::Diamond, 20)},
    {"周常任务", 3, [](Role& role) { role.did(Deed::LoginDay, 5); }, money(EMoneyType::Diamond, 50)},
    {"累计登录", 7, [](Role&) {}, money(EMoneyType::Diamond, 150)},
    {"限时神将",
     7,
     [](Role& role) { role.record<OperateInfo>().LimitTimeHeroList.at(0).BaseData.LeftScore = 320; },
     {EResourceType::Hero, 2014, 1}},
    {"霸王之业",
     52,
     [](Role& role) {
         auto& season = role.record<OverlordInfo>();
         season.BaseInfo.Active = 1;
         season.LevelInfo = {.Level = 80, .LowAward = 80, .HighAward = 80};
         season.ScoreInfo.Score = 150;
     },
     {EResourceType::HeroFrag, 3008, 80}},
    {"每日礼遇", 1, [](Role& role) { role.record<RoleBaseInfo>().VipLevel = 2; }, {EResourceType::Item, 1000450, 1}},
    {"普通月卡", 1, [](Role& role) { role.record<VipShopInfo>().VipCard.at(0).DailyAward = ECommonState::YES; },
     money(EMoneyType::Diamond, 200)},
    {"每日俸禄", 1, [](Role&) {}, money(EMoneyType::Gold, 10000)},
    {"镜花水月",
     1,
     [](Role& role) {
         auto& floors = role.record<BgzInfo>();
         floors.MapStep = kBgzStages - 1;
         floors.MapBox = ECommonState::YES;
     },
     {EResourceType::Item, 1000406, 10}},
};

struct Unclaimed : InWorld, testing::WithParamInterface<Earned> {
    std::vector<Award> mailed() {
        std::vector<Award> awards;
        // Other sources end during the same days and send mails of their own, so only those with
        // this row's title count.
        for (const Mail& mail : role().read<MailList>())
            if (mail.Title == str(GetParam().source, "奖励补发"))
                for (const Award& award : mail.AwardList) addAward(awards, award);
        return awards;
    }
};

TEST_P(Unclaimed, ComesByMailWhenItEnds) {
    const auto& [source, days, earn, award] = GetParam();
    commands::setChapter(role().id(), 12);
    commands::setLevel(role().id(), 40);
    // The edit comes after the level is set, because one row writes a level of its own, which
    // setLevel would overwrite.
    commands::edit(role().id(), earn);
    for (int day = 0; day < days; ++day) {
        EXPECT_TRUE(mailed().empty()) << "on day " << day;
        world().advanceClock(kDay);
        granted(GS_Game_Data_Req{});
    }
    auto same = [&](const Award& one) { return toJson(one) == toJson(award); };
    // Awards are compared by their JSON text. The mails may contain more than the expected award.
    EXPECT_TRUE(std::ranges::any_of(mailed(), same)) << toJson(mailed());
}

// Test names may hold only ASCII letters, digits and underscores, and must differ. The sources are
// Chinese and one occurs twice, so the index serves as the name.
INSTANTIATE_TEST_SUITE_P(EachSource, Unclaimed, testing::ValuesIn(kAll),
                         [](const auto& info) { return std::to_string(info.index); });

}  // namespace
}  // namespace kx
