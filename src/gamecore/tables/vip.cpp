#include "gamecore/tables/vip.h"

#include "gamecore/constants.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"

namespace kx {

VipTable kxVipTable{{.file = "config/vip/vipCsv", .key = by(&Vip::lvl)}};
Table<VipLevelPack> kxVipLevelPackTable{{.file = "config/vip/vipLevelPackCsv", .key = position()}};
Table<FreeVip> kxFreeVipTable{{.file = "config/vip/freeVipCsv", .key = position()}};
Table<VipGoods> kxVipShopTable{{.file = "config/vip/vipShopCsv", .key = by(&VipGoods::goodsId)}};
Table<VipChannelGoods> kxVipChanenlGoodsTable{
    {.file = "config/vip/vipShopChannelCsv", .key = by(&VipChannelGoods::cid, &VipChannelGoods::goodsId)}};
Table<VipPrivilege> kxViptequandescTable{
    {.file = "config/vip/viptdescCsv", .key = grouped(&VipPrivilege::level, &VipPrivilege::id)}};
Settings<VipBase> kVipBaseTable{"config/vip/vipBaseJson"};

static int Vip::*limitOf(EMoneyType type) {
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
    const Vip* vip = getRecord(vipLevel);
    auto limit = limitOf(type);
    return vip && limit ? vip->*limit : 5;
}

int VipTable::getTiliMax() const {
    const Vip* vip = getRecord(g_Self.getVipLevel());
    return vip ? vip->tiliMax : MAX_TILI_RECOVER;
}

}  // namespace kx
