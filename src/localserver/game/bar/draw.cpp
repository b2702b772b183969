/*
 * Turns the odds and pool tables into awards, and tells the server and the players about the
 * result. A draw first rolls a rarity, then picks a pool entry that fits it, and the finished list
 * of awards is reported afterwards. Nothing is paid or given here, so the callers do that around
 * these steps.
 */
#include "localserver/game/bar/draw.h"

#include "gamebase/text_util.h"
#include "gamecore/tables/resources.h"
#include "localserver/world/deeds.h"
#include "localserver/world/world.h"

#include <cstdlib>

namespace kx {

// The table lists the odds from the best rarity downwards, so the index drawn is the distance from
// the best. If S were 5 and `lowest` 3, three odds would be read, and index 2 would mean rarity 3.
int rollRarity(EBarTab pool, int lowest) {
    const BarProbability& shown = existing(kxBarProbabilityTable.getRecord(pool), EErrorCode::ConfigAbnormal);
    const int best = static_cast<int>(ERarityType::S);
    std::vector<double> odds;
    for (int rarity = best; rarity >= lowest; --rarity)
        odds.push_back(std::atof(shown.probability[odds.size()].c_str()));
    return best - static_cast<int>(world().weighted(odds));
}

Award pickFrom(const BarPoolTable& pool, int rarity, const Role& role, ECountryType country) {
    constexpr int kOrdinarySubPool = 1;
    std::vector<const BarPoolEntry*> entries;
    for (const BarPoolEntry& entry : pool) {
        if (entry.poolType != kOrdinarySubPool || entry.vipLimit > role.info().VipLevel) continue;
        bool whole = entry.type == EResourceType::Hero;
        const Hero* hero = whole || entry.type == EResourceType::HeroFrag ? kxHeroTable.getRecord(entry.id) : nullptr;
        // Awards that are neither heroes nor fragments have no hero row, and so pass whatever the
        // country.
        if (hero && country != ECountryType{} && hero->country != country) continue;
        if (whole ? hero && hero->rarity == rarity : rarity == kNoHero) entries.push_back(&entry);
    }
    require(!entries.empty(), EErrorCode::ConfigAbnormal);
    const BarPoolEntry& drawn = *world().pick(entries, &BarPoolEntry::weight);
    return {drawn.type, drawn.id, drawn.count};
}

void reportDraws(Role& role, const std::vector<Award>& awards, EBarType pool) {
    constexpr std::size_t kLongFormFrom = 4;  // from so many heroes on, the text also names the server and their number
    role.did(Deed::BarDraw, std::ssize(awards), static_cast<int>(pool));

    std::vector<std::string> words;
    for (const Award& award : awards)
        if (award.Type == EResourceType::Hero &&
            kxHeroTable.getHeroRarity(award.Id) >= static_cast<int>(ERarityType::S))
            words.push_back(kxHeroTable.getRecord(award.Id)->name);
    // Counted before the player's name and the other words join the list. The count also selects
    // the text, so two heroes use scroll.bar.shero2.
    std::size_t heroes = words.size();
    if (heroes == 0) return;
    const RoleBaseInfo& player = role.info();
    if (heroes < kLongFormFrom) words.insert(words.begin(), player.RoleName);
    else words.insert(words.begin(), {kxUtil::serverNumber(player.ServerId), player.RoleName, str(heroes, "位")});
    world().announce(str("scroll.bar.shero", heroes), std::move(words));
}

}  // namespace kx
