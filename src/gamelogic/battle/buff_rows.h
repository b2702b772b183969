#pragma once
#include "gamecore/enums.h"

#include <string>
#include <vector>

namespace kx {

struct TeamBonuses;

// A row of the buff list: a heading, one or two bonuses, or the description of a buff.
struct BuffListRow {
    enum Kind { Title, Attributes, Text } kind;
    std::string first, second{};
};

std::vector<BuffListRow> buffListRows(EBuffListTab, const TeamBonuses&);

}  // namespace kx
