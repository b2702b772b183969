#include "gamecore/player/destinations.h"

#include "gamecore/player/fun_helper.h"
#include "platform/text.h"
#include "platform/unique.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace kx {
namespace {

struct Place {
    EFuncType function{};  // must be unlocked; 0: always open
    std::function<void()> go;
};

auto& places() {  // a function, because destinations register during static initialisation
    using enum EFuncType;
    static std::map<std::string_view, Place> all = {
        {"idle", {Idle}},
        {"arena", {Arena}},
        {"grade", {CrossGradeRace}},
        {"pvp", {Arena}},
        {"pata", {Pata}},
        {"bgz", {Bgz}},
        {"trial", {TrialRoundKill}},
        {"trial_1", {TrialRoundKill}},
        {"trial_2", {TrialRoundKill}},
        {"trial_3", {TrialRoundKill}},
        {"trial_4", {TrialRoundKill}},
        {"trial_5", {TrialRoundKill}},
        {"legion", {Legion}},
        {"legion_donate", {Legion}},
        {"legion_task", {Legion}},
        {"legion_dinner", {Legion}},
        {"legion_rolling", {Legion}},
        {"legion_boss", {Legion}},
        {"world_boss", {WorldBoss}},
        {"force", {Force}},
        {"forceelite", {ForceElite}},
        {"visit", {Visit}},
        {"campaign", {Campaign}},
        {"shop", {Shop1}},
        {"bar", {}},
        {"smelt", {}},
        {"vip", {}},
        {"exchangeGold", {}},
        {"exchangeTili", {}},
        {"hero_fate", {}},
        {"hero_xiulian", {}},
        {"hero_levelup", {}},
        {"hero_qualityup", {}},
        {"hero_starup", {}},
        {"hero_skill", {}},
        {"herosoul", {HeroSoul}},
        {"formation", {}},
        {"tech", {Formation}},
        {"equip_levelup", {}},
        {"equip_qualityup", {}},
        {"equip_cuilian", {}},
        {"equip_compose", {}},
        {"friend", {Friends}},
        {"chat", {Chat}},
        {"task", {DailyTask}},
        {"task_daily", {DailyTask}},
        {"rank", {}},
        {"head", {}},
        {"peerage", {Peerage}},
        {"peerage_task", {Peerage}},
        {"shop_1", {Shop1}},
        {"shop_2", {Shop2}},
        {"shop_3", {Shop3}},
        {"shop_4", {Shop4}},
        {"shop_5", {Shop5}},
        {"smelt_hero", {SmeltHeroFrag}},
        {"smelt_equip", {SmeltEquipMelt}},
        {"smelt_demerge", {SmeltEquipDemerge}},
        {"task_week", {WeekTask}},
        {"turntable", {}},
        {"exchangeEquipHole", {}},
        {"hero", {}},
        {"bag", {}},
        {"challenges", {}},
        {"activity", {}},
        {"gift", {}},
        {"mail", {}},
    };
    return all;
}

}  // namespace

Destination::Destination(std::initializer_list<std::string_view> keys, std::function<void()> go,
                         std::source_location place) {
    for (std::string_view key : keys) {
        claimName("link key", key, place);
        auto place = places().find(key);
        if (place == places().end())
            throw std::out_of_range(str("the link key ", key, " has no row in destinations.cpp"));
        place->second.go = go;
    }
}

bool kxLinkHelper::execLink(std::string_view key) {
    auto place = places().find(key);
    if (place == places().end() || kxFunHelper::isLockAndTip(place->second.function)) return false;
    if (place->second.go) place->second.go();
    return true;
}

std::vector<std::string_view> kxLinkHelper::allKeys() {
    std::vector<std::string_view> keys;
    for (const auto& [key, place] : places()) keys.push_back(key);
    return keys;
}

EFuncType kxGetWayHandler::functionOf(EItemGetWayType way) {
    using enum EItemGetWayType;
    switch (way) {
        case GetWay_Shop1: return EFuncType::Shop1;
        case GetWay_Shop2: return EFuncType::Shop2;
        case GetWay_Shop3: return EFuncType::Shop3;
        case GetWay_Shop4: return EFuncType::Shop4;
        case GetWay_Shop5: return EFuncType::Shop5;
        case GetWay_Bgz: return EFuncType::Bgz;
        case GetWay_Trial: return EFuncType::TrialRoundKill;
        case GetWay_Pata: return EFuncType::Pata;
        case GetWay_EquipSoul: return EFuncType::SmeltEquipMelt;
        case GetWay_EquipSmelt: return EFuncType::SmeltEquipDemerge;
        case GetWay_HeroSoul: return EFuncType::SmeltHeroFrag;
        case GetWay_Arena: return EFuncType::Arena;
        case GetWay_Peerage: return EFuncType::Peerage;
        case GetWay_Legion: return EFuncType::Legion;
        case GetWay_Idle: return EFuncType::Idle;
        case GetWay_WorldBoss: return EFuncType::WorldBoss;
        case GetWay_WeekTask: return EFuncType::WeekTask;
        case GetWay_Visit: return EFuncType::Visit;
        default: return {};
    }
}

std::vector<ItemWay> kxGetWayHandler::getWaysNoForce(int resourceId) {
    std::vector<ItemWay> ways = kxGetWayItemTable.getWays(resourceId).ways;
    std::erase_if(ways, [](const ItemWay& way) {
        return way.wayType == EItemGetWayType::GetWay_ForceAward || way.wayType == EItemGetWayType::GetWay_ForceElite;
    });
    std::ranges::stable_sort(ways, {}, [](const ItemWay& way) {
        return std::pair(kxFunHelper::isLockNoTip(functionOf(way.wayType)), way.wayType);
    });
    return ways;
}

}  // namespace kx
