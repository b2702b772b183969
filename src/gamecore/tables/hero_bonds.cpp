/*
 * Holds the tables of fates, hero souls and album pages, and searches the fates from hero to
 * equipment and back. These searches walk the whole table, because fates are keyed by position and
 * not by hero. Record lists hold pointers to the table's own rows, so they must not outlive the
 * loaded table.
 */
#include "gamecore/tables/hero_bonds.h"

#include "gamecore/tables/resources.h"

namespace kx {

FateEquipTable kxFateEquipTable{{.file = "config/hero/fateEquipCsv", .key = position()}};
FateHeroTable kxFateHeroTable{{.file = "config/hero/fateHeroCsv", .key = position()}};
HeroSoulTable kxHeroSoulTable{{.file = "config/hero/heroSoulCsv",
                               .key = by(&HeroSoul::id),
                               .order = ascending(&HeroSoul::country, &HeroSoul::index)}};
Table<HeroSoulUpgrade> kxHeroSoulUpgradeTable{{.file = "config/hero/heroSoulUpgradeCsv", .key = position()}};
Table<HeroHuijuan> kxHeroHuijuanTable{{.file = "config/hero/heroHuijuanCsv", .key = position()}};

namespace {

template<class Fate> std::vector<const Fate*> fatesOf(const Table<Fate>& table, int heroId) {
    std::vector<const Fate*> found;
    // Each match goes in front, so the result is in reverse table order. Getting the highest id
    // first therefore depends on ascending ids in the table.
    for (const Fate& fate : table)
        if (fate.hid == heroId) found.insert(found.begin(), &fate);
    return found;
}

}  // namespace

std::string FateEquipTable::getFateName(int equipId) const {
    constexpr int kMost = 13;
    std::string names;
    int count = 0;
    for (const FateEquip& fate : *this) {
        const Hero* hero = fate.tid == equipId ? kxHeroTable.getRecord(fate.hid) : nullptr;
        // A fate whose hero has no catalogue row is skipped and does not count towards the limit.
        if (!hero) continue;
        names += (count ? "," : "") + hero->name;
        // The 13th name ends the search and is followed by dots; a list of up to 12 comes without
        // them.
        if (++count == kMost) return names + "......";
    }
    return count ? names : "无";
}

std::vector<const FateEquip*> FateEquipTable::getEquipFateRecord(int heroId) const { return fatesOf(*this, heroId); }

std::vector<int> FateEquipTable::getEquipIdByHeroId(int heroId) const {
    std::vector<int> ids;
    for (const FateEquip& fate : *this)
        if (fate.hid == heroId) ids.push_back(fate.tid);
    return ids;
}

bool FateEquipTable::isFateEquip(int heroId, int equipId) const {
    return std::ranges::any_of(*this, [&](const FateEquip& fate) { return fate.hid == heroId && fate.tid == equipId; });
}

std::vector<const FateHero*> FateHeroTable::getHeroFateRecord(int heroId) const { return fatesOf(*this, heroId); }

std::vector<const HeroSoul*> HeroSoulTable::getCountryList(ECountryType country) const {
    std::vector<const HeroSoul*> souls;
    // The table is sorted by country and then by index, so this plain filter already yields hall
    // order.
    for (const HeroSoul& soul : *this)
        if (soul.country == country) souls.push_back(&soul);
    return souls;
}

}  // namespace kx
