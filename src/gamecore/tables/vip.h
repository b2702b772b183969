#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

struct Vip {  // what a VIP level grants a day
    int lvl = 0;
    int exp = 0;
    int tiliMax = 0;  // stamina that can be stored
    int idleFastGain = 0, forceEliteBuy = 0, arenaResetNum = 0, pataBuy = 0, trialBuy = 0, bgzBuy = 0, bgzClue = 0;
    int worldBoss = 0;
    bool bossSweep = false;
    int friendBoss = 0, friendBossBuy = 0, gradeSelectBuy = 0;
    int exGold = 0, exTili = 0, exHeroHall = 0, exVisit = 0, exSweep = 0, exTurntable = 0, exLimitTimeHero = 0,
        exEquipHole = 0, exBarGeneral = 0, exGradeScore = 0;  // exchanges of each currency
};
RECORD(Vip, lvl, exp, tiliMax, idleFastGain, forceEliteBuy, arenaResetNum, pataBuy, trialBuy, bgzBuy, bgzClue,
       worldBoss, bossSweep, friendBoss, friendBossBuy, gradeSelectBuy, exGold, exTili, exHeroHall, exVisit, exSweep,
       exTurntable, exLimitTimeHero, exEquipHole, exBarGeneral, exGradeScore)

struct VipLevelPack {
    int lvl = 0, saleDiamond = 0, showDiamond = 0;
    std::vector<Award> awardList;
    Award dailyAward;
};
RECORD(VipLevelPack, lvl, saleDiamond, showDiamond, awardList, dailyAward)

struct FreeVip {
    int day = 0, vipExp = 0;
    std::vector<Award> awardList;
};
RECORD(FreeVip, day, vipExp, awardList)

enum class GiftTrigger { None, RoleLevel, ChapterPassed };  // what puts a timed gift on offer

// Goods sold for real money.
struct VipGoods {
    int goodsId = 0;
    std::string goodsName;
    EGoodsType goodsType{};
    int goodsSubType = 0;
    int price = 0, diamond = 0, vipExp = 0;
    std::string icon;
    int referId = 0;  // goods whose price the cell of a gift shows
    std::vector<Award> awardList;
    GiftTrigger growthType{};
    int growthLevel = 0, growthHour = 0;  // the level or chapter; how long the offer lasts

    bool is(ERechargeGoodsType kind) const { return goodsType == kRecharge && goodsSubType == static_cast<int>(kind); }
    bool is(EGiftGoodsType kind) const {
        return goodsType == EGoodsType::Gift && goodsSubType == static_cast<int>(kind);
    }
    bool is(EFuncGoodsType kind) const {
        return goodsType == EGoodsType::Func && goodsSubType == static_cast<int>(kind);
    }
    static constexpr EGoodsType kRecharge{1};
};
RECORD(VipGoods, goodsId, goodsName, goodsType, goodsSubType, price, diamond, vipExp, icon, referId, awardList,
       growthType, growthLevel, growthHour)

// A channel's own id for the goods.
struct VipChannelGoods {
    int cid = 0, goodsId = 0;
    std::string cgoodsId;
};
RECORD(VipChannelGoods, cid, goodsId, cgoodsId)

struct VipPrivilege {
    int id = 0, level = 0;
    std::string name, icon, desc;
    bool new_ = false;  // from this level on
};
RECORD(VipPrivilege, id, level, name, icon, desc, new_)

struct VipBase {
    struct FirstRecharge {
        int value = 0;
        std::vector<std::vector<Award>> dayAwardList;
    } firstRecharge;
    struct Card {
        int cardDays = 0, goodsId = 0;
        std::vector<Award> firstAward, dailyAward;
    };
    struct VipCard {
        Card month, quarter;
    } vipCard;
    struct TwoCard {
        std::vector<Award> firstAward, dailyAward;
    } twoCard;
    struct DailyGoods {
        int funcGoodsId = 0;
        std::vector<Award> freeAward;
        std::vector<int> activeGoods;
    } dailyGoods;
};
RECORD(VipBase::FirstRecharge, value, dayAwardList)
RECORD(VipBase::Card, cardDays, goodsId, firstAward, dailyAward)
RECORD(VipBase::VipCard, month, quarter)
RECORD(VipBase::TwoCard, firstAward, dailyAward)
RECORD(VipBase::DailyGoods, funcGoodsId, freeAward, activeGoods)
RECORD(VipBase, firstRecharge, vipCard, twoCard, dailyGoods)

struct VipTable : Table<Vip> {
    using Table::Table;
    int allowed(int level, int Vip::* what) const;  // a day; 0 without a row
    // Exchanges made today, and allowed a day.
    struct Exchanges {
        int count, max;
    };
    Exchanges getExchangeMax(EMoneyType) const;
    int getExchangeLimit(int vipLevel, EMoneyType) const;
    int getTiliMax() const;  // stamina that the player can store
    int getTiliMax(int vipLevel) const;
};
// Goods without a row have no name, no price and no awards.
struct VipShopTable : Table<VipGoods> {
    using Table::Table;
    std::string getGoodsName(int goodsId) const;
    int getGoodsPrice(int goodsId) const;
    std::vector<Award> getGoodsAwardList(int goodsId) const;
    int getGuanYuGoodId() const;                       // the one-off hero pack; -1 when there is none
    std::string getDirectCellIcon(int goodsId) const;  // the background of a gift, richer with its price
};

struct VipChannelGoodsTable : Table<VipChannelGoods> {
    using Table::Table;
    std::string getChannelGoodsId(int cid, int goodsId) const;  // our own id where the channel has none
};

class VipPrivilegeTable : public Table<VipPrivilege> {
public:
    using Table::Table;
    std::span<const VipPrivilege> getVipLevelDesc(int level) const { return getRecords(level); }
    int MaxVipLevel = 0;

private:
    void loaded() override;
};

extern VipTable kxVipTable;
extern Table<VipLevelPack> kxVipLevelPackTable;
extern Table<FreeVip> kxFreeVipTable;
extern VipShopTable kxVipShopTable;
extern VipChannelGoodsTable kxVipChanenlGoodsTable;
extern VipPrivilegeTable kxViptequandescTable;
extern Settings<VipBase> kVipBaseTable;

}  // namespace kx
