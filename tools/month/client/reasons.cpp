/*
 * Explains a dot that is still lit by looking its place up in a table of name fragments and asking
 * the predicate of a matching row whether the player's state justifies it. The first row where
 * both agree gives the text. An empty result makes `Client::endDay` list the dot among those to be
 * mended. Some predicates read the `Player` they are given, others the data of the client itself,
 * so both must describe the same role on the same day.
 */
#include "reasons.h"

#include "gamecore/player/activity.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/vip.h"
#include "gamecore/player/zhanhun.h"

namespace kx::month {
namespace {

// Why the dots of a place may stay.
struct Reason {
    // `place` may match anywhere in the dot's place, so "/btnBoss" fits a button of that name in
    // any window.
    std::string_view place, text;
    bool (*holds)(const Player&);
};

// A single gift with price 0 leaves the dot unexplained. An empty list passes, as `all_of` holds
// for no elements.
bool costsMoney(const Player&) {
    return std::ranges::all_of(kVipHandler.getGrowthGiftList(EGiftGoodsType::Achieve),
                               [](const TimedGift& gift) { return gift.Price > 0; });
}
bool allCardsTurned(const Player&) {
    auto plans = gameData<OperateInfo>();
    // One plan is enough, but it must satisfy both conditions itself: cards {3, 1, 2} with a reset
    // price hold, {3, 0, 2} do not, because a 0 is left.
    return plans && std::ranges::any_of(plans->ScratchCardList, [](const ScratchCard& plan) {
               return plan.ResetDiamond > 0 && std::ranges::count(plan.ScratchList, 0) == 0;
           });
}
bool wordsAreUsedUp(const Player&) {
    auto plans = gameData<OperateInfo>();
    // The offer must be used up while the player still holds at least one of each of its words. If
    // one word is lacking, the offer explains nothing.
    auto isKept = [](const WordOffer& offer) {
        return isUsedUp(offer) &&
               std::ranges::all_of(offer.Props, [](int word) { return kItemHandler.enough(word, 1); });
    };
    return plans && std::ranges::any_of(plans->JiZiList, [&](const JiZiPlan& plan) {
               return std::ranges::any_of(plan.ExchangeList, isKept);
           });
}
bool wheelIsOver(const Player&) {
    auto wheel = activityInfo()->Turntable;
    return wheel && !wheel->hasSpins();
}
// Without points there is nothing left to spend, so the reason fails even if no talent can be
// learnt.
bool noTalentTakesAPoint(const Player& player) {
    auto learnt = player.read<ZhanhunList>();
    return player.held(EMoneyType::Zhanhun) > 0 &&
           std::ranges::none_of(kxZhanhunTypeTable, [&](const ZhanhunType& row) {
               return learnt.canLearn(row.type, player.role().level());
           });
}
// `mode` is a prefix, so one call covers all tallies whose names begin with it. A defeat of an
// earlier day does not count.
bool lostToday(const Player& player, std::string_view mode) {
    return std::ranges::any_of(player.tallies(), [&](const auto& entry) {
        return entry.first.starts_with(mode) && entry.second.lastLoss == player.day();
    });
}

bool challengesLost(const Player& player) {
    constexpr std::pair<ERedPointType, std::string_view> kModes[] = {
        {ERedPointType::PVE_Bgz, "floors"}, {ERedPointType::PVE_Trial, "trial"}, {ERedPointType::PVE_Pata, "tower"}};
    // Modes without a dot are passed over, and each of the others needs a defeat today. With
    // "floors" and "tower" lit, a defeat in "floors" alone is not enough.
    return std::ranges::all_of(kModes, [&](const auto& mode) {
        return !kRedPointHandler.hasRedPoint(mode.first) || lostToday(player, mode.second);
    });
}

// The order counts where a place fits several rows: the first whose predicate holds wins, and a
// predicate that fails hands over to the rows below. No text may be empty, since that means "no
// reason" to the caller.
constexpr Reason kReasons[] = {
    {"gift/layerMain/layerLeft/tabs/growth", "an offer for real money", costsMoney},
    {"operate/layerMain/layerLeft/tabs/", "tickets for cards that only diamonds lay out anew", allCardsTurned},
    {"holiday_plans/layerMain/layerLeft/tabs/", "words of a set that was exchanged often enough", wordsAreUsedUp},
    {"activity/layerMain/layerLeft/tabs/turntable", "coins for a wheel that turns again tomorrow", wheelIsOver},
    {"tech/layerLeft/", "war-soul points for talents that open at a higher level", noTalentTakesAPoint},
    {"/menuElite", "stamina for an elite stage that is still too hard",
     [](const Player& player) { return lostToday(player, "elite"); }},
    {"campaign/layerMain/", "a campaign whose guards are still too strong",
     [](const Player& player) { return lostToday(player, "campaign"); }},
    {"/fights/challenges", "attempts at challenges that are still too hard", challengesLost},
    {"/btnBoss", "attempts at a guild boss who stays beaten until tomorrow",
     [](const Player&) { return gameDataOrEmpty<LegionDetail>()->LegionBossInfo.PassState == ECommonState::YES; }},
    {"trial/layerLeft/", "attempts at a trial that is still too hard",
     [](const Player& player) { return lostToday(player, "trial"); }},
};

}  // namespace

std::string reasonToKeep(std::string_view place, const Player& player) {
    for (const Reason& reason : kReasons)
        if (place.find(reason.place) != place.npos && reason.holds(player)) return std::string(reason.text);
    return "";
}

}  // namespace kx::month
