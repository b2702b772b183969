#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/attr_bonus.h"
#include "gamecore/tables/table.h"

namespace kx {

// ---- Equipment. Its fragments share the ids. ----

struct EquipAttr {
    EAttrType type{};
    EAttrAdditionType addition{};
    double base = 0, growth = 0;  // growth: per level (main) or per temper step (secondary)
};
RECORD(EquipAttr, type, addition, base, growth)

struct Equip {
    int id = 0;
    std::string name, desc, icon;
    EEquipType type{};
    int quality = 0;
    int qualityUpId = 0;  // plan of its advance in quality; 0: none
    int suitId = 0;
    std::vector<EHeroType> heroType;  // who may wear it
    std::vector<EquipAttr> mainAttr, subAttr;
    bool preShow = false;  // listed when choosing a piece for a hero's slot
};
RECORD(Equip, id, name, desc, icon, type, quality, qualityUpId, suitId, heroType, mainAttr, subAttr, preShow)

struct Hero;

// The equipment catalogue.
class EquipTable : public Table<Equip> {
public:
    using Table::Table;
    int getEquipQuality(int id) const;  // -1 without a row
    std::vector<const Equip*> getSuitList(int suitId) const;
    struct Need {
        int frag = 0, gold = 0;
    };
    Need getEquipComposeNeeds(int id) const;
    // What a hero may choose for a slot: its own fate pieces first, then those with the most fragments held.
    std::vector<const Equip*> getNeedShowEquipList(EEquipType slot, const Hero&) const;
};
extern EquipTable kxEquipTable;

// ---- Heroes and all other units of battles. Hero fragments share the ids. ----

struct Hero {
    int id = 0;
    std::string name;
    ECountryType country{};
    EHeroType heroType{};
    int rarity = 0;
    EAttackType attackType{};
    int attackRange = 0;  // 1 melee, 2 ranged
    int avatarId = 0;
    int awakeId = 0;  // plan of the awakening; 0: none
    double str = 0, int_ = 0, vit = 0;
    double strGrowth = 0, intGrowth = 0, vitGrowth = 0;  // per level
    std::array<int, 5> skillId{};                        // normal attack, big skill, second skill, two passives
    std::array<int, 5> skillLvl{};                       // quality level that unlocks each
    std::vector<int> skillSequence;                      // slots used turn after turn
    std::string desc0, desc1, desc2;                     // spoken line; short description and what follows it in tips
    std::string heroDesc;                                // picture with the description
    std::string shortWord1, shortWord2;                  // said in the idle battle; after a battle
    int index = 0;                                       // place in lists of recruitment
    bool cardShow = false;                               // has a showcase
    bool munualShow = false;                             // listed in the handbook
    bool preShow = false;                                // shown before it is owned
};
RECORD(Hero, id, name, country, heroType, rarity, attackType, attackRange, avatarId, awakeId, str, int_, vit, strGrowth,
       intGrowth, vitGrowth, skillId, skillLvl, skillSequence, desc0, desc1, desc2, heroDesc, shortWord1, shortWord2,
       index, cardShow, munualShow, preShow)

// The catalogue of heroes and other battle units.
class HeroTable : public Table<Hero> {
public:
    using Table::Table;
    // Slots count from 1 here; 0 for an unknown hero or slot.
    int getHeroSkillId(int id, int slot) const;
    int getHeroSkillLockLevel(int id, int slot) const;
    int getHeroRarity(int id) const;  // 1 for an unknown hero
    std::string getAvatarDescPath(int id) const;
    std::vector<const Hero*> getHeroHandbookList(ECountryType country) const;  // by id
    std::map<int, EHeroType> getNeedShowList() const;
};
extern HeroTable kxHeroTable;

// ---- Items ----

struct ItemCount {
    int id = 0, count = 0;
};
RECORD(ItemCount, id, count)

struct Item {
    int id = 0;
    std::string name, desc, icon;
    EItemType type{};
    int subType = 0;  // ECostType of what a Cost item pays; the level of a gem
    int quality = 0;
    int sellPrice = 0;                   // 0: not for sale
    std::vector<std::vector<int>> box;   // contents: an award of three numbers, or a random box by its id
    int boxCost = 0;                     // how many open one compose box
    std::vector<ItemCount> itemCompose;  // the materials that compose it
    EGemShape gemShape{};                // of the holes that take the gem
    std::vector<AttrBonus> attr;
};
RECORD(Item, id, name, desc, icon, type, subType, quality, sellPrice, box, boxCost, itemCompose, gemShape, attr)

// The item catalogue.
class ItemTable : public Table<Item> {
public:
    using Table::Table;
    const Item* getItemRecordByType(EItemType type, int subType) const;
};
extern ItemTable kxItemTable;

// ---- Props: held for a limited time ----

struct Props {
    int id = 0;
    std::string name, desc, icon;
    int quality = 0, sellPrice = 0;
    int expire = 0;  // days
};
RECORD(Props, id, name, desc, icon, quality, sellPrice, expire)

struct PropsTable : Table<Props> {
    using Table::Table;
    int getPropsQuality(int id) const;  // -1 without a row
};
extern PropsTable kxPropsTable;

// ---- Currencies ----

struct Money {
    int id = 0;  // EMoneyType
    std::string name, desc;
    std::string itemIcon, moneyIcon;  // large, for cells; small, for prices
    int quality = 0;
    bool show = false;  // in the bag, once some is held
};
RECORD(Money, id, name, desc, itemIcon, moneyIcon, quality, show)
extern Table<Money> kxMoneyTable;  // an unknown id gives gold

// A currency that diamonds buy a few times a day, each time at the next price of the list.
struct MoneyExchange {
    EMoneyType id{};
    int count = 0;  // given by one exchange
    std::vector<int> cost;
};
RECORD(MoneyExchange, id, count, cost)

// The exchange prices, with totals that depend on the player's exchanges today.
class MoneyExchangeTable : public Table<MoneyExchange> {
public:
    using Table::Table;
    int getCount(EMoneyType id) const;                            // 1 without a row
    int getCostByIdAndCount(EMoneyType id, int nth) const;        // of the day's n-th exchange; -1 without a row
    int getMoneyTypeCostByCount(EMoneyType id, int count) const;  // of the next ones together
    int getMoneyTypeExchangeCount(EMoneyType id) const;           // how many the diamonds held pay for
};
extern MoneyExchangeTable kxMoneyExchangeTable;

// ---- Attributes ----

std::string_view getItemPropStr(EAttrType);  // 力量, 智力 ...; 无 for an unknown type

}  // namespace kx
