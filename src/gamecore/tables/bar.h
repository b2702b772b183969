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
    int poolType = 0;  // pool within the pool
    int vipLimit = 0, weight = 0;
};
RECORD(BarPoolEntry, id, type, count, poolType, vipLimit, weight)

struct BarProbability {
    int barType = 0;
    std::string barName;
    std::array<std::string, 4> probability{};
};
RECORD(BarProbability, barType, barName, probability)

extern Table<BarPoolEntry> kxBarPoolNormalTable, kxBarPoolFriendTable, kxBarPoolCountryTable;
extern Table<BarProbability> kxBarProbabilityTable;

}  // namespace kx
