#include "reasons.h"

#include "gamecore/player/equip_rules.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/resources.h"

namespace kx::month {
namespace {

// Why the dots of a place may stay.
struct Reason {
    std::string_view place, text;
    bool (*holds)(const Player&);
};

bool costsMoney(const Player&) {
    return std::ranges::all_of(kVipHandler.getGrowthGiftList(EGiftGoodsType::Achieve),
                               [](const TimedGift& gift) { return gift.Price > 0; });
}
bool allCardsTurned(const Player&) {
    auto plans = gameData<OperateInfo>();
    return plans && std::ranges::any_of(plans->ScratchCardList, [](const ScratchCard& plan) {
               return plan.ResetDiamond > 0 && std::ranges::count(plan.ScratchList, 0) == 0;
           });
}
bool lostToday(const Player& player, std::string_view mode) {
    return std::ranges::any_of(player.tallies(), [&](const auto& entry) {
        return entry.first.starts_with(mode) && entry.second.lastLoss == player.day();
    });
}

// Whether no worn piece with a dot can be tempered: each awaits a breakthrough for which only the stones are there.
bool lacksEquipSoul(const Player&) {
    auto ready = [](const WornEquip& worn) {
        if (!worn.Equip || !kEquipHandler.getEquipCanCuilian(*worn.Equip)) return false;
        const Equip& row = *kxEquipTable.getRecord(worn.Equip->TemplateId);
        return worn.Equip->CCount < kTemperSteps ||
               canPay(breakthroughCosts(row, *kxEquipCuilianUpgradeTable.getRecord(worn.Equip->CLevel + 1)));
    };
    return std::ranges::none_of(kHeroHandler.all(),
                                [&](const auto& hero) { return std::ranges::any_of(hero->EquipList, ready); });
}

bool challengesLost(const Player& player) {
    constexpr std::pair<ERedPointType, std::string_view> kModes[] = {
        {ERedPointType::PVE_Bgz, "floors"}, {ERedPointType::PVE_Trial, "trial"}, {ERedPointType::PVE_Pata, "tower"}};
    return std::ranges::all_of(kModes, [&](const auto& mode) {
        return !kRedPointHandler.hasRedPoint(mode.first) || lostToday(player, mode.second);
    });
}

constexpr Reason kReasons[] = {
    {"gift/layerMain/layerLeft/tabs/growth", "an offer for real money", costsMoney},
    {"operate/layerMain/layerLeft/tabs/", "tickets for cards that only diamonds lay out anew", allCardsTurned},
    {"/tabCuilian", "stones for a breakthrough that lacks equipment soul", lacksEquipSoul},
    {"/menuElite", "stamina for an elite stage that is still too hard",
     [](const Player& player) { return lostToday(player, "elite"); }},
    {"campaign/layerMain/", "a campaign whose guards are still too strong",
     [](const Player& player) { return lostToday(player, "campaign"); }},
    {"/fights/challenges", "attempts at challenges that are still too hard", challengesLost},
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
