// The three battle passes, and the welfare that grows with their sales.
#include "gamecore/tables/zhanling.h"

#include "localserver/game/activity/rules.h"
#include "localserver/game/pay.h"
#include "localserver/game/task/kinds.h"
#include "network/msg_zhanling.h"

namespace kx {
namespace {

// Sales counted by goods id and kept for the whole world, since the welfare of a pass depends on
// all its buyers.
struct ZhanlingSales {
    std::map<int, int> ByGoods;  // to real players
};
RECORD(ZhanlingSales, ByGoods)

int boughtCount(int goodsId) {
    const auto& bots = activityRules().PassBuyers;
    const auto& sales = world().read<ZhanlingSales>().ByGoods;
    // Simulated buyers grow by the day and real sales come on top. With 50 at first, 10 daily, 3
    // days passed and 2 sales, the count is 82. Goods never sold have no entry and add 0.
    return bots.AtFirst + bots.Daily * (world().day() - world().firstDay()) +
           (sales.contains(goodsId) ? sales.at(goodsId) : 0);
}

// A track's progress is that of one type of task.
int reachOn(const Role& role, EFuncType track) {
    constexpr int kLevel = 301, kTowerFloors = 305, kStoryChapters = 456;
    // These are task type ids. A track that is neither the level nor the tower falls through to
    // the story chapters.
    int type = track == EFuncType::RoleLevel ? kLevel : track == EFuncType::Pata ? kTowerFloors : kStoryChapters;
    return static_cast<int>(judgeTask(role, {type, INT_MAX}).Reach);
}

// Works on a copy of the stored passes, so claims and purchases are kept while progress and sales
// are computed afresh. Nothing is saved here, which lets EACH_SECOND compare the result with the
// stored list.
std::vector<ZhanlingInfo> currentPasses(const Role& role) {
    std::vector<ZhanlingInfo> passes = role.read<ActivityInfo>().ZhanlingList;
    for (const ZhanlingTrack& track : kZhanlingTracks) {
        // A track not yet open is not added to the list, so its pass can neither be bought nor
        // claimed.
        if (role.level() < track.terms().openLevel) continue;
        auto known = std::ranges::find(passes, track.key, &ZhanlingInfo::FuncType);
        // A track seen for the first time gets a new pass. The search is repeated for each track,
        // because adding one may move the others in memory.
        ZhanlingInfo& pass = known != passes.end() ? *known : passes.emplace_back();
        pass.FuncType = track.key;
        pass.GoodsId = track.terms().goodsId;
        pass.Reach = reachOn(role, track.key);
        pass.WelfareAward.BoughtCount = boughtCount(pass.GoodsId);
    }
    return passes;
}

// Finds a pass by whichever field the caller names, its track or its goods id. The list is updated
// first, so Reach is current. The reference points into the stored list and must not be used after
// the next updatePasses, which replaces that list.
template<class Key> ZhanlingInfo& passOf(Role& role, Key key, Key ZhanlingInfo::* field) {
    auto& passes = updatePasses(role);
    auto pass = std::ranges::find(passes, key, field);
    require(pass != passes.end(), EErrorCode::ActivateLimit);
    return *pass;
}

// To be called after the last change to a pass, since it rebuilds the list from what is stored.
Reply passesReply(Role& role, Holdings& holdings) {
    return holdings.addTo(Reply().add("ZhanlingList", updatePasses(role)));
}

const GoodsSeller kPasses("zhanling", {.offers =
                                           [](const Role& role, const VipGoods& goods) {
                                               return std::ranges::any_of(
                                                   currentPasses(role), [&](const ZhanlingInfo& pass) {
                                                       // A pass is sold once: an active one is no longer
                                                       // offered.
                                                       return pass.GoodsId == goods.goodsId && !pass.Active;
                                                   });
                                           },
                                       .deliver =
                                           [](Role& role, Holdings&, const VipGoods& goods) {
                                               // The sale is counted before passOf refreshes the
                                               // list, so the buyer's own purchase is already in
                                               // the welfare count.
                                               ++world().record<ZhanlingSales>().ByGoods[goods.goodsId];
                                               passOf(role, goods.goodsId, &ZhanlingInfo::GoodsId).Active = 1;
                                               role.sync(MSG_ID::GS_Zhanling_Data_Req);
                                           }});

}  // namespace

std::vector<ZhanlingInfo>& updatePasses(Role& role) {
    return role.record<ActivityInfo>().ZhanlingList = currentPasses(role);
}

BEFORE_SNAPSHOT(zhanling) { updatePasses(role); }

// The activity window requests progress when it opens, so the client is notified only when a red dot changes.
EACH_SECOND(zhanling) {
    auto waiting = [](const auto& passes) { return std::ranges::count_if(passes, &ZhanlingInfo::hasReachNotify); };
    // Compares fresh passes with the stored ones. Storing the fresh ones makes the numbers equal
    // again, so one change causes one notification and not one every second.
    if (waiting(currentPasses(role)) == waiting(role.read<ActivityInfo>().ZhanlingList)) return;
    updatePasses(role);
    role.sync(MSG_ID::GS_Zhanling_Data_Req);
}

SERVE(GS_Zhanling_Data_Req) { return Reply().add("ZhanlingList", updatePasses(caller.player())); }

// A lane only records its highest claim, so a claim also pays all that is open before it, in both lanes.
SERVE(GS_Zhanling_PassAward_Req) {
    Role& role = caller.player();
    ZhanlingInfo& pass = passOf(role, request.FuncType, &ZhanlingInfo::FuncType);
    const auto& milestones = existing(zhanlingTrack(pass.FuncType)).awards;
    // The requested milestone itself must exist and be reached. Those below it are then covered as
    // well.
    require(existing(milestones.getRecord(request.Pass)).pass <= pass.Reach, EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    for (const ZhlAward& row : milestones) {
        // Relies on the milestones being in ascending order.
        if (row.pass > request.Pass) break;
        // Each lane moves its own mark row by row. With LowAward at 10 and milestones 10, 20 and
        // 30, a request for 30 pays 20 and 30 and leaves the mark at 30.
        if (pass.lowState(row.pass) == ECommonState::YES) {
            holdings.give(row.lowAward);
            pass.LowAward = row.pass;
        }
        if (pass.highState(row.pass) == ECommonState::YES) {
            holdings.give(row.highAward);
            pass.HighAward = row.pass;
        }
    }
    // Nothing was given, so what was asked for had been collected before. This is what refuses a
    // repeated claim.
    require(!holdings.given().empty(), EErrorCode::CollectAward);
    return passesReply(role, holdings);
}

SERVE(GS_Zhanling_WelfareAward_Req) {
    Role& role = caller.player();
    ZhanlingInfo& pass = passOf(role, request.FuncType, &ZhanlingInfo::FuncType);
    const ZhlWelfare& row = existing(existing(zhanlingTrack(pass.FuncType)).welfare.getRecord(request.Count));
    // The claim is entered under the row's count before the award is given, and is tied to the
    // state of the welfare at this moment.
    claimOnce(pass.WelfareAward.RecordList, row.count, pass.welfareState(row.count) == ECommonState::YES);
    Holdings holdings(role);
    holdings.give(row.awardList);
    return passesReply(role, holdings);
}

}  // namespace kx
