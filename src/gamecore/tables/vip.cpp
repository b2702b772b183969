#include "gamecore/tables/vip.h"

namespace kx {

Table<Vip> kxVipTable{{.file = "config/vip/vipCsv", .key = by(&Vip::lvl)}};
Table<VipLevelPack> kxVipLevelPackTable{{.file = "config/vip/vipLevelPackCsv", .key = position()}};
Table<FreeVip> kxFreeVipTable{{.file = "config/vip/freeVipCsv", .key = position()}};
Table<VipGoods> kxVipShopTable{{.file = "config/vip/vipShopCsv", .key = by(&VipGoods::goodsId)}};
Table<VipChannelGoods> kxVipChanenlGoodsTable{{.file = "config/vip/vipShopChannelCsv",
    .key = by(&VipChannelGoods::cid, &VipChannelGoods::goodsId)}};
Table<VipPrivilege> kxViptequandescTable{{.file = "config/vip/viptdescCsv",
    .key = grouped(&VipPrivilege::level, &VipPrivilege::id)}};
Settings<VipBase> kVipBaseTable{"config/vip/vipBaseJson"};

}  // namespace kx
