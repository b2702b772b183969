#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/attr_bonus.h"
#include "gamecore/tables/table.h"

// What ties heroes to equipment and to one another: fates, souls and albums. The client only shows the bonuses;
// the server adds them.
namespace kx {

// Active while the hero wears the piece.
struct FateEquip {
    int id = 0, hid = 0;  // hid: the hero
    std::string name;
    int tid = 0;  // the equipment
    std::vector<AttrBonus> attr;
};
RECORD(FateEquip, id, hid, name, tid, attr)

struct FateEquipTable : Table<FateEquip> {
    using Table::Table;
    std::string getFateName(int equipId) const;                          // the heroes whose fates name this piece
    std::vector<const FateEquip*> getEquipFateRecord(int heroId) const;  // highest id first
    std::vector<int> getEquipIdByHeroId(int heroId) const;
    bool isFateEquip(int heroId, int equipId) const;
};
extern FateEquipTable kxFateEquipTable;

// Active while the player owns all partners.
struct FateHero {
    int id = 0, hid = 0;
    std::string name;
    std::vector<int> tid;
    std::vector<AttrBonus> attr;
};
RECORD(FateHero, id, hid, name, tid, attr)

struct FateHeroTable : Table<FateHero> {
    using Table::Table;
    std::vector<const FateHero*> getHeroFateRecord(int heroId) const;  // highest id first
};
extern FateHeroTable kxFateHeroTable;

// A hero with a place in the soul hall of its kingdom.
struct HeroSoul {
    int id = 0;
    ECountryType country{};
    int index = 0;
};
RECORD(HeroSoul, id, country, index)

struct HeroSoulTable : Table<HeroSoul> {
    using Table::Table;
    std::vector<const HeroSoul*> getCountryList(ECountryType) const;  // in hall order
};
extern HeroSoulTable kxHeroSoulTable;

// Level 1 is the activation. The number of rows is the highest level.
struct HeroSoulUpgrade {
    int lvl = 0;
    int atk = 0, def = 0, hp = 0;
    int heroStar = 0, roleLvl = 0;  // needed of the hero and of the player
    int costFrag = 0;               // fragments of the hero
    std::vector<Award> costList;
};
RECORD(HeroSoulUpgrade, lvl, atk, def, hp, heroStar, roleLvl, costFrag, costList)
extern Table<HeroSoulUpgrade> kxHeroSoulUpgradeTable;

// An album page: heroes whose souls together earn an award.
struct HeroHuijuan {
    int id = 0;
    std::string name, desc, icon;
    std::vector<int> tids;
    std::vector<Award> awardList;
};
RECORD(HeroHuijuan, id, name, desc, icon, tids, awardList)
extern Table<HeroHuijuan> kxHeroHuijuanTable;

}  // namespace kx
