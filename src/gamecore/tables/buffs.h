#pragma once
#include "gamecore/enums.h"
#include "gamecore/tables/table.h"

namespace kx {

// A buff of battle; the thousands of its id give its group: 1 control, 2 property, 3 immunity, 4 shield, 5 those of
// single heroes, 6 the guild boss, 7 the ranked race, from 10001 on the cards of campaigns.
struct HeroBuff {
    int id = 0;
    std::string name;
    std::string description;  // a template with placeholders for server-granted buffs
    std::string icon, icon2;  // icon2: of the harmful form, where it has one
    int round = 0;            // turns of the unit that carries it
    double param1 = 0, param2 = 0;
    bool bossImmune = false;  // never applied to a big boss
    bool canClear = false;    // cleansing and shield breaking take it away
    int replaceadd = 0;       // 1: replaces every buff of this id on the unit, 2: only the same caster's
};
RECORD(HeroBuff, id, name, description, icon, icon2, round, param1, param2, bossImmune, canClear, replaceadd)

// The buffs, with defaults for a missing icon or description.
struct HeroBuffTable : Table<HeroBuff> {
    using Table::Table;
    std::string getBuffIconPath(int buffId, bool harmful) const;
    std::string getBuffDesc(int buffId) const;
};
extern HeroBuffTable kxHeroBuffTable;

// A card that a campaign team collects; it stands for a buff in battle.
struct HeroBuffCard {
    int id = 0;
    std::string name, desc, icon;
    int quality = 0;
    EBuffCard type{};  // whom it favours
    int subType = 0;   // that kingdom, or that hero type
    int buffid = 0;
    double fvFactor = 0;  // its share in the bonus that the campaign windows show
};
RECORD(HeroBuffCard, id, name, desc, icon, quality, type, subType, buffid, fvFactor)
extern Table<HeroBuffCard> kxHeroBuffCardTable;

}  // namespace kx
