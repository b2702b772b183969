/*
 * Declares the goods tables of five shops and the table of shop settings, and picks a goods table
 * by shop type. The five differ only in file and get-way, so one helper builds their specs.
 */
#include "gamecore/tables/shop.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {

static TableSpec<ShopGoods> goods(std::string_view file, EItemGetWayType way) {
    return {.file = file, .key = by(&ShopGoods::index), .sources = gives(way, &ShopGoods::type, &ShopGoods::id)};
}
Table<ShopGoods> kxShop1CsvTable{goods("config/shop/shop1Csv", EItemGetWayType::GetWay_Shop1)};
Table<ShopGoods> kxShop2CsvTable{goods("config/shop/shop2Csv", EItemGetWayType::GetWay_Shop2)};
Table<ShopGoods> kxShop3CsvTable{goods("config/shop/shop3Csv", EItemGetWayType::GetWay_Shop3)};
Table<ShopGoods> kxShop4CsvTable{goods("config/shop/shop4Csv", EItemGetWayType::GetWay_Shop4)};
Table<ShopGoods> kxShop5CsvTable{goods("config/shop/shop5Csv", EItemGetWayType::GetWay_Shop5)};
Table<ShopBase> kxShopBaseCsvTable{{.file = "config/shop/shopBaseCsv", .key = position()}};

const Table<ShopGoods>& shopGoodsTable(EShopType type) {
    static constexpr std::array tables{&kxShop1CsvTable, &kxShop2CsvTable, &kxShop3CsvTable, &kxShop4CsvTable,
                                       &kxShop5CsvTable};
    // Type values count from 1, so 1 takes element 0 and 5 takes element 4; at() throws
    // std::out_of_range for others, 0 included, whose index wraps around.
    return *tables.at(static_cast<std::size_t>(type) - 1);
}

}  // namespace kx
