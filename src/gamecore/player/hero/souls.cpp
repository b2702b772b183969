/*
 * Answers which souls and picture scrolls are active and which could be activated or upgraded now.
 * The state lies in two snapshots, HeroSoulInfo and HuijuanInfo, fetched anew for each question;
 * while one is absent, nothing in it counts as active. The red point checks go the other way: they
 * walk the static tables of places and scrolls and ask the snapshots about each entry.
 * hasRedPoint() joins them all and supplies the red point declared below.
 */
#include "gamecore/player/hero/souls.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_bonds.h"

namespace kx {
namespace {

const RedPoint kSouls(ERedPointType::HeroSoul, [] { return kHeroSoulHandler.hasRedPoint(); });

// Without a country, in any hall.
std::optional<HeldSoul> findSoul(std::optional<ECountryType> country, int heroId) {
    if (auto info = gameData<HeroSoulInfo>())
        for (const SoulHall& hall : info->HallList) {
            if (country && hall.Country != *country) continue;
            auto soul = std::ranges::find(hall.HeroList, heroId, &HeldSoul::TemplateId);
            // Returns a copy, so the result stays valid after the snapshot is released.
            if (soul != hall.HeroList.end()) return *soul;
        }
    return {};
}

}  // namespace

std::vector<Award> soulCosts(int heroId, const HeroSoulUpgrade& level) {
    // Copies the list, because the table row is shared and must not grow. The fragments are added
    // here since they depend on the hero; a cost of 0 adds no entry.
    std::vector<Award> costs = level.costList;
    if (level.costFrag > 0) costs.push_back({EResourceType::HeroFrag, heroId, level.costFrag});
    return costs;
}

std::optional<SoulHall> kxHeroSoulHandler::getHallDetail(ECountryType country) const {
    if (auto info = gameData<HeroSoulInfo>())
        for (const SoulHall& hall : info->HallList)
            if (hall.Country == country) return hall;
    return {};
}

std::optional<HeldSoul> kxHeroSoulHandler::getHeroSoulDetail(int heroId) const { return findSoul({}, heroId); }

std::optional<HeldSoul> kxHeroSoulHandler::getHallHeroDetail(ECountryType country, int heroId) const {
    return findSoul(country, heroId);
}

const AttrBonus* kxHeroSoulHandler::getHallAttrDetail(std::span<const AttrBonus> attrs, EAttrType type) {
    auto found = std::ranges::find(attrs, type, &AttrBonus::type);
    // Points into the caller's span, so the attributes must outlive the result.
    return found == attrs.end() ? nullptr : &*found;
}

int kxHeroSoulHandler::getActiveCount(ECountryType country) const {
    auto hall = getHallDetail(country);
    // A soul has a record only once it is active, so the length of the list is the count.
    return hall ? static_cast<int>(hall->HeroList.size()) : 0;
}

int kxHeroSoulHandler::getActiveCount(std::span<const int> heroIds) const {
    // An id that is listed twice counts twice, which keeps the result comparable with the length
    // of the list.
    return static_cast<int>(std::ranges::count_if(heroIds, [&](int id) { return getHeroSoulDetail(id).has_value(); }));
}

bool kxHeroSoulHandler::isHuijuanGetted(int scrollId) const {
    auto scrolls = gameData<HuijuanInfo>();
    return scrolls && std::ranges::count(*scrolls, scrollId) > 0;
}

// ---- Upgrade checks ----

bool kxHeroSoulHandler::canActivate(const HeroSoul& place) const {
    // Looks only in the place's own hall, and needs the hero to be held.
    return !getHallHeroDetail(place.country, place.id) && kHeroHandler.find(place.id);
}

bool kxHeroSoulHandler::canUpgrade(const HeroSoul& place) const {
    auto soul = getHallHeroDetail(place.country, place.id);
    if (!soul || soul->Level >= kxHeroSoulUpgradeTable.size()) return false;
    auto hero = kHeroHandler.find(place.id);
    // The row of the level to reach holds its conditions and costs: a soul at level 4 reads row 5.
    const HeroSoulUpgrade* next = kxHeroSoulUpgradeTable.getRecord(soul->Level + 1);
    return hero && next && next->roleLvl <= g_Self.getLevel() && next->heroStar <= hero->HeroBaseInfo.Star &&
           canPay(soulCosts(place.id, *next));
}

bool kxHeroSoulHandler::hasCountryRedPoint(ECountryType country) const {
    return std::ranges::any_of(
        kxHeroSoulTable, [&](const HeroSoul& place) { return place.country == country && hasHeroRedPoint(place); });
}

bool kxHeroSoulHandler::hasHuijuanIdRedPoint(int scrollId) const {
    const HeroHuijuan* scroll = kxHeroHuijuanTable.getRecord(scrollId);
    // Every hero of the scroll needs an active soul, in whichever hall: with three ids, two active
    // souls are not enough.
    return scroll && !isHuijuanGetted(scrollId) && getActiveCount(scroll->tids) >= std::ssize(scroll->tids);
}

bool kxHeroSoulHandler::hasHuijuanRedPoint() const {
    return std::ranges::any_of(kxHeroHuijuanTable,
                               [&](const HeroHuijuan& scroll) { return hasHuijuanIdRedPoint(scroll.id); });
}

bool kxHeroSoulHandler::hasRedPoint() const {
    // The lock is tested only here; the narrower checks above answer without regard to it.
    if (kxFunHelper::isLockNoTip(EFuncType::HeroSoul)) return false;
    return std::ranges::any_of(kxHeroSoulTable, [&](const HeroSoul& place) { return hasHeroRedPoint(place); }) ||
           hasHuijuanRedPoint();
}

}  // namespace kx
