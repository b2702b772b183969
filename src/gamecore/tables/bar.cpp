/*
 * Defines the recruitment pools and turns their entries into hero lists for display.
 * getIdListByRarity filters and sorts one rarity, and getList weaves three such lists into one
 * grid.
 */
#include "gamecore/tables/bar.h"

#include "gamecore/tables/get_way_items.h"
#include "gamecore/tables/resources.h"

#include <set>

namespace kx {

static TableSpec<BarPoolEntry> pool(std::string_view file) {
    return {.file = file,
            .key = position(),
            .sources = gives(EItemGetWayType::GetWay_Bar, &BarPoolEntry::type, &BarPoolEntry::id)};
}
BarPoolTable kxBarPoolNormalTable{pool("config/bar/barPoolNormalCsv")};
BarPoolTable kxBarPoolFriendTable{pool("config/bar/barPoolFriendCsv")};
BarPoolTable kxBarPoolCountryTable{pool("config/bar/barPoolCountryCsv")};
Table<BarProbability> kxBarProbabilityTable{{.file = "config/bar/barProbabilityCsv", .key = position()}};

std::vector<int> BarPoolTable::getIdListByRarity(ERarityType rarity, ECountryType country) const {
    // The set sorts by index and drops the repeats of a hero who is entered more than once. The id
    // in the pair keeps two heroes apart who share an index.
    std::set<std::pair<int, int>> byIndex;
    for (const BarPoolEntry& entry : *this) {
        const Hero* hero = entry.type == EResourceType::Hero ? kxHeroTable.getRecord(entry.id) : nullptr;
        if (hero && hero->rarity == static_cast<int>(rarity) && (country == ECountryType{} || hero->country == country))
            byIndex.emplace(hero->index, hero->id);
    }
    std::vector<int> ids;
    for (auto [index, id] : byIndex) ids.push_back(id);
    return ids;
}

std::vector<int> BarPoolTable::getList(ECountryType country) const {
    constexpr std::array kLines{ERarityType::S, ERarityType::A, ERarityType::B};
    std::vector<int> columns;
    for (std::size_t line = 0; line < kLines.size(); ++line) {
        std::vector<int> ids = getIdListByRarity(kLines[line], country);
        // The grid only grows, and new places start as 0. With 2, 3 and 1 heroes of S, A and B it
        // grows to 6 and then 9 places; the third A hero goes to 2 * 3 + 1 = 7, while places 5, 6
        // and 8 stay 0.
        columns.resize(std::max(columns.size(), ids.size() * kLines.size()));
        for (std::size_t i = 0; i < ids.size(); ++i) columns[i * kLines.size() + line] = ids[i];
    }
    return columns;
}

}  // namespace kx
