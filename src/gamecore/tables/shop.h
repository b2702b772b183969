#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

struct ShopGoods {
    int index = 0;  // grid × 1000 + a number there
    int grid = 0;   // slot of the shop that may offer it
    EResourceType type{};
    int id = 0, count = 0;
    EMoneyType moneyType{};
    int price = 0;
    int weight = 0;
    int inLvl = 0, outLvl = 0, vip = 0;
    bool effect = false;  // its cell glows
};
RECORD(ShopGoods, index, grid, type, id, count, moneyType, price, weight, inLvl, outLvl, vip, effect)

struct ShopBase {
    EShopType type{};
    std::string name;
    int refreshHour = 0;    // hours between two sets of goods
    int refreshMax = 0;     // paid refreshes a day
    std::vector<int> cost;  // diamonds of the first, second ...
    bool half = false;      // one slot of each set is sold at half price
};
RECORD(ShopBase, type, name, refreshHour, refreshMax, cost, half)

extern Table<ShopGoods> kxShop1CsvTable, kxShop2CsvTable, kxShop3CsvTable, kxShop4CsvTable, kxShop5CsvTable;
extern Table<ShopBase> kxShopBaseCsvTable;

const Table<ShopGoods>& shopGoodsTable(EShopType);  // of one of the five shops

}  // namespace kx
