/*
 * Builds a full set of sample plans and feeds them to the client as if a server had sent them.
 * `everyKind` makes the state, `show` puts it in place and opens a tab, and `setState`,
 * `haveItems` and `draw` deliver later changes as JSON through the client's own handlers. The
 * plans depend on one another's numbers: states, prices and counts are set so that taken,
 * claimable and unreached entries occur side by side, and tests rely on the exact values.
 */
#pragma once
#include "../story/story_state.h"
#include "gamecore/player/operate.h"
#include "gamelogic/operate/openers.h"
#include "network/msg_operate.h"

// Plans for tests without a server.
namespace kx::plans {

inline constexpr int kToken = 4070501, kFirstWord = 4070401, kTicket = 1000001, kDiaochan = 4009;

inline Award coins(EMoneyType type, int count) { return {EResourceType::Money, static_cast<int>(type), count}; }
// The first `size` of four fixed awards. Sizes run from 1 to 4: a larger one would pad the list
// with empty awards, and callers that take `back()` need at least one.
inline std::vector<Award> pack(int size) {
    std::vector<Award> all{coins(EMoneyType::Diamond, 100),
                           coins(EMoneyType::BarSoldier, 2),
                           {EResourceType::Item, 4010401, 30},
                           coins(EMoneyType::Gold, 50000)};
    all.resize(static_cast<std::size_t>(size));
    return all;
}

// One plan of each kind, so that a kind's tab is its number. Its title is its UUID.
inline OperateInfo everyKind(EOpeartePlanType type = {}) {
    using enum ECommonState;
    double now = kTimeHandler.getServerTime();
    // Runs from an hour ago to three days ahead. The title comes twice, as the requests compared
    // in the tests carry it as their UUID.
    auto header = [&](const char* title,
                      const char* content = "活动期间达成指定目标，即可领取丰厚奖励，每天5点重置。") {
        return OperatePlan{title, content, now - 3600, now + 3 * 86400, title, type};
    };
    // Five targets at multiples of `step`: the first already claimed, the second ready to claim,
    // the rest not reached. With a step of 20 they stand at 20, 40, 60, 80 and 100.
    auto targets = [](int step) {
        std::vector<PlanTarget> list;
        for (int i = 1; i <= 5; ++i)
            list.push_back({i, i * step, i == 1 ? END : i == 2 ? YES : NO, pack(std::min(i + 1, 4))});
        return list;
    };
    // The progress is two and a half steps, between the second and third targets, to agree with
    // their states. A step of 50 gives 125, past 100 and short of 150; a step of 1 gives 2 by
    // integer division.
    auto counting = [&](const char* title, int step) { return TargetPlan{header(title), step * 5 / 2, targets(step)}; };

    OperateInfo info;
    info.RechargeDailyList = {counting("天天充值", 50)};
    info.RechargeDailySingleList = {counting("每日单充", 60)};
    info.RechargeDailySumList = {counting("每日累充", 300)};
    info.RechargeSingleList = {counting("单笔充值", 980)};
    info.RechargeSumList = {counting("累计充值", 1280)};
    info.ConsumDailySumList = {counting("每日消耗", 200)};
    info.ConsumSumList = {counting("累计消耗", 2000)};
    info.LoginSumList = {counting("累计登录", 1)};
    info.BarDrawList = {{counting("招贤纳士", 10), EBarType::Country}};
    info.LimitTimeHeroList = {{header("限时神将"), {.HeroTid = kDiaochan}}};
    info.DailyActiveList = {{header("活跃有礼"), EPackState::Unclaimed, pack(4)}};
    info.DoubleDropList = {{header("精英双倍", "活动期间，「精英副本」的挑战与扫荡掉落翻倍。"), EFuncType::ForceElite}};
    info.ShopDiscountList = {{header("商店折扣", "活动期间，各商店的全部商品八折出售。")}};

    auto& shop = info.LimitTimeShopList.emplace_back(LimitTimeShop{header("限时特卖")});
    // `pack(i % 4 + 1).back()` walks through the four awards in turn, so item 1 offers the second
    // award and item 4 the first.
    for (int i = 1; i <= 7; ++i)
        shop.ItemList.push_back({i, 50 * i, i % 2 ? 100 * i : 60 * i, i % 4, 1, pack(i % 4 + 1).back()});

    auto& ring =
        info.LimitVipHeroList.emplace_back(LimitVipHero{header("限时夺宝", "每抽幸运值加1，满值必得稀有奖励。"),
                                                        {kDiaochan, 1, 5, 25, 60, 25, 0},
                                                        {{1, 1, {EResourceType::Hero, kDiaochan, 1}}},
                                                        targets(10)});
    // Slot 1 is the hero above. Multiplying by the slot number keeps the prizes distinct although
    // the four awards repeat: slot 4 holds 400 diamonds, slot 8 holds 800.
    for (int i = 2; i <= LimitVipHero::kSlots; ++i) {
        Award prize = pack(i % 4 + 1).back();
        prize.Count *= i;
        ring.RandList.push_back({i, i == 8, prize});
    }

    // Keeps a claimed, a claimable and an unreached box, at 20, 40 and 60, which fits the 45 given
    // below.
    std::vector<PlanTarget> boxes = targets(20);
    boxes.resize(3);
    info.PropsExchangeList = {{header("花灯兑礼"),
                               kToken,
                               45,
                               {{1, 20, 1, 1, pack(3)}, {2, 5, 5, 2, pack(2)}, {3, 2, 0, 0, pack(1)}},
                               boxes}};
    // The nine cards agree with the award rows: 1 and 2 each lie there three times, so their rows
    // are claimed and claimable, while 4 lies there once and 3 not at all.
    info.ScratchCardList = {{header("幸运翻牌"),
                             kTicket,
                             {1, 0, 2, 2, 1, 0, 4, 2, 1},
                             50,
                             3,
                             1,
                             {{1, 0, {3, 3, 3}, NO, pack(1)},
                              {2, 1, {4, 4, 4}, NO, pack(1)},
                              {3, 2, {2, 2, 2}, YES, pack(1)},
                              {4, 5, {1, 1, 1}, END, pack(1)}}}};
    std::vector<int> words{kFirstWord, kFirstWord + 1, kFirstWord + 2, kFirstWord + 3, kFirstWord + 4};
    // The offers ask for all five words, the first two, the next two and the first alone; the
    // third is already used up.
    info.JiZiList = {{header("五福临门"),
                      words,
                      {{1, words, 2, 0, pack(1)},
                       {2, {words[0], words[1]}, 3, 1, pack(1)},
                       {3, {words[2], words[3]}, 1, 1, pack(1)},
                       {4, {words[0]}, 0, 0, pack(1)}}}};
    return info;
}

inline void setState(const OperateInfo& info) {
    story::answer(MSG_ID::GS_Operate_Data_Ack, str(R"({"OperateInfo":)", toJson(info), '}'));
}

// Tabs count from 1. The result is right only for a state with one tab for every kind before this
// one.
inline int tabOf(EPlanKind kind) { return static_cast<int>(kind) + 1; }

// The state has to be there before the window opens and looks for its tab; it is then delivered
// once more as the server's answer.
inline void show(EPlanKind kind, const OperateInfo& info = everyKind()) {
    story::have(info);
    showOperateWnd(tabOf(kind));
    setState(info);
}

// Goes through the same data change that accompanies an answer, as an update of the listed items.
// A count of 0 is sent as a count, not as a removal.
inline void haveItems(const std::vector<HeldCount>& items) {
    kDataChange.update(JsonDoc::parse(str(R"({"DataChange":{"Item":{"Update":)", toJson(items), "}}}"))->root());
}

// The answer to a draw from the ring of `everyKind`.
inline void draw(const std::vector<Award>& prizes) {
    // A copy of the rings now held, sent back unchanged, so that the answer alters nothing but the
    // prizes.
    auto rings = gameData<OperateInfo>()->LimitVipHeroList;
    g_WsMsgHandler.start();  // stops waiting for any earlier answer
    GS_Operate_LimitVipHeroDraw_Req request{.UUID = "限时夺宝", .Count = static_cast<int>(prizes.size())};
    // The request is entered as pending without being sent, so the answer below finds the plan and
    // number of draws it belongs to. No button is involved, which lets a test draw while the
    // button is hidden.
    g_PendingRequests.add({.id = MSG_ID::GS_Operate_LimitVipHeroDraw_Req, .record = toJson(request)});
    receiveFrame(packFrame(MSG_ID::GS_Operate_LimitVipHeroDraw_Ack,
                           str(R"({"LimitVipHeroList":)", toJson(rings), R"(,"AwardList":)", toJson(prizes), '}'), 3,
                           g_Login.appsecret));
}

inline std::vector<Award> prizesAt(std::initializer_list<int> slots) {
    std::vector<RingPrize> ring = everyKind().LimitVipHeroList[0].RandList;
    std::vector<Award> prizes;
    // `entryAt` is dereferenced unchecked, so each slot must exist in the sample ring. The same
    // slot may be given twice.
    for (int slot : slots) prizes.push_back(entryAt(ring, slot)->AwardDetail);
    return prizes;
}

}  // namespace kx::plans
