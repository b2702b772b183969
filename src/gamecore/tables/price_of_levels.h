#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// The cost of rising from one level to another, in a table whose row n holds the price of level n. Levels without a row
// cost nothing.
template<class Row, class Price>
std::int64_t priceOfLevels(const Table<Row>& table, Price Row::* price, int from, int to) {
    std::int64_t sum = 0;
    for (int level = std::clamp(from, 0, table.size()) + 1; level <= std::min(to, table.size()); ++level)
        if (const Row* row = table.getRecord(level)) sum += row->*price;
    return sum;
}

}  // namespace kx
