#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

// Recruitment: what the pools hold, and the chances that players are told.

struct BarPoolEntry {
    int id = 0;
    EResourceType type{};
    int count = 0;
    int poolType = 0;  // the sub-pool
    int vipLimit = 0, weight = 0;
};
RECORD(BarPoolEntry, id, type, count, poolType, vipLimit, weight)

struct BarProbability {
    int barType = 0;
    std::string barName;
    std::array<std::string, 4> probability{};  // "2.00%": heroes of rarity 3, 2 and 1, then everything else
    // The backdrop of the pool's page, and the heroes who advertise it. The country pool shows those of the country.
    int scene = 0;
    std::vector<int> heroList;
};
RECORD(BarProbability, barType, barName, probability, scene, heroList)

// What can be drawn from one pool. Without a country, its lists hold the heroes of all four.
struct BarPoolTable : Table<BarPoolEntry> {
    using Table::Table;
    std::vector<int> getIdListByRarity(ERarityType, ECountryType = {}) const;  // each hero once, sorted by Hero::index
    // Columns of three for the preview, the rarest hero first; 0 where a rarity has no more heroes.
    std::vector<int> getList(ECountryType = {}) const;
};

extern BarPoolTable kxBarPoolNormalTable, kxBarPoolFriendTable, kxBarPoolCountryTable;
extern Table<BarProbability> kxBarProbabilityTable;

}  // namespace kx
