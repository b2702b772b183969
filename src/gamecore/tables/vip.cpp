/*
 * Declares the VIP tables and answers questions about exchange limits, stamina, shop goods and
 * privilege levels. Most lookups go through getRecord() and supply a default when there is no row,
 * so callers need no null check. The versions that take no VIP level use the player's own from
 * g_Self.
 */
#include "gamecore/tables/vip.h"

#include "gamecore/constants.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"

namespace kx {

VipTable kxVipTable{{.file = "config/vip/vipCsv", .key = by(&Vip::lvl)}};
Table<VipLevelPack> kxVipLevelPackTable{{.file = "config/vip/vipLevelPackCsv", .key = position()}};
Table<FreeVip> kxFreeVipTable{{.file = "config/vip/freeVipCsv", .key = position()}};
VipShopTable kxVipShopTable{{.file = "config/vip/vipShopCsv", .key = by(&VipGoods::goodsId)}};
VipChannelGoodsTable kxVipChanenlGoodsTable{
    {.file = "config/vip/vipShopChannelCsv", .key = by(&VipChannelGoods::cid, &VipChannelGoods::goodsId)}};
VipPrivilegeTable kxViptequandescTable{
    {.file = "config/vip/viptdescCsv", .key = grouped(&VipPrivilege::level, &VipPrivilege::id)}};
Settings<VipBase> kVipBaseTable{"config/vip/vipBaseJson"};

// Returns which field of Vip holds the limit rather than its value, so the choice does not depend
// on a level. Both Bar types share exBarGeneral; null means that no column limits this type.
static int Vip::* limitOf(EMoneyType type) {
    switch (type) {
        case EMoneyType::Turntable: return &Vip::exTurntable;
        case EMoneyType::HeroHall: return &Vip::exHeroHall;
        case EMoneyType::LimitTimeHero: return &Vip::exLimitTimeHero;
        case EMoneyType::EquipHole: return &Vip::exEquipHole;
        case EMoneyType::Sweep: return &Vip::exSweep;
        case EMoneyType::Visit: return &Vip::exVisit;
        case EMoneyType::BarSoldier:
        case EMoneyType::BarGeneral: return &Vip::exBarGeneral;
        case EMoneyType::Tili: return &Vip::exTili;
        case EMoneyType::Gold: return &Vip::exGold;
        case EMoneyType::GradeRaceScore: return &Vip::exGradeScore;
        default: return nullptr;
    }
}

VipTable::Exchanges VipTable::getExchangeMax(EMoneyType type) const {
    return {kMoneyHandler.exchangesToday(type), getExchangeLimit(g_Self.getVipLevel(), type)};
}

int VipTable::getExchangeLimit(int vipLevel, EMoneyType type) const {
    constexpr int kDefaultLimit = 5;
    const Vip* vip = getRecord(vipLevel);
    auto limit = limitOf(type);
    // The default of 5 applies in two cases: the level has no row, or the type has no limit
    // column. A limit of 0 in the table is kept as 0.
    return vip && limit ? vip->*limit : kDefaultLimit;
}

int VipTable::allowed(int level, int Vip::* what) const {
    const Vip* vip = getRecord(level);
    // A level without a row is allowed 0, unlike getExchangeLimit(), which falls back to 5.
    return vip ? vip->*what : 0;
}

int VipTable::getTiliMax() const { return getTiliMax(g_Self.getVipLevel()); }

int VipTable::getTiliMax(int vipLevel) const {
    const Vip* vip = getRecord(vipLevel);
    return vip ? vip->tiliMax : MAX_TILI_RECOVER;
}

std::string VipShopTable::getGoodsName(int goodsId) const {
    const VipGoods* goods = getRecord(goodsId);
    return goods ? goods->goodsName : "";
}

int VipShopTable::getGoodsPrice(int goodsId) const {
    const VipGoods* goods = getRecord(goodsId);
    return goods ? goods->price : 0;
}

std::vector<Award> VipShopTable::getGoodsAwardList(int goodsId) const {
    const VipGoods* goods = getRecord(goodsId);
    return goods ? goods->awardList : std::vector<Award>();
}

int VipShopTable::getGuanYuGoodId() const {
    // The search runs in file order, so the first Novice pack wins if there are several; -1 says
    // there is none.
    auto pack = std::ranges::find_if(*this, [](const VipGoods& goods) { return goods.is(EFuncGoodsType::Novice); });
    return pack == end() ? -1 : pack->goodsId;
}

std::string VipShopTable::getDirectCellIcon(int goodsId) const {
    constexpr std::pair<int, int> kPricePoints[] = {{30001, 30006}, {30012, 30098}, {30128, 30198}, {30328, 30648}};
    const VipGoods* goods = getRecord(goodsId);
    std::size_t cell = 0;
    // Picks the picture by the range that holds referId, both ends included: 30098 lies in the
    // second range and gives gift_cell2.png. Missing goods, or a referId between ranges such as
    // 30007, keep cell 0 and so give gift_cell1.png.
    for (std::size_t i = 0; goods && i < std::size(kPricePoints); ++i)
        if (goods->referId >= kPricePoints[i].first && goods->referId <= kPricePoints[i].second) cell = i;
    return str("image/gift/gift_cell", cell + 1, ".png");
}

std::string VipChannelGoodsTable::getChannelGoodsId(int cid, int goodsId) const {
    const VipChannelGoods* row = getRecord(cid, goodsId);
    // Without a row for this channel, the goods id itself is returned as text.
    return row ? row->cgoodsId : str(goodsId);
}

void VipPrivilegeTable::loaded() {
    // Starts again from 0 on each load and counts up from level 1 until a description is empty. A
    // gap ends the count: if level 3 has no text, the result is 2 even when level 4 has some.
    MaxVipLevel = 0;
    while (!getVipLevelDesc(MaxVipLevel + 1).empty()) ++MaxVipLevel;
}

}  // namespace kx
