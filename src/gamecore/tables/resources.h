#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

// The currencies. Their ids are EMoneyType values.
struct Money {
    int id = 0;
    std::string name, desc;
    std::string itemIcon, moneyIcon;  // large, for cells; small, for prices
    int quality = 0;
    bool show = false;                // in the bag, once some is held
};
RECORD(Money, id, name, desc, itemIcon, moneyIcon, quality, show)

extern Table<Money> kxMoneyTable;

}  // namespace kx
