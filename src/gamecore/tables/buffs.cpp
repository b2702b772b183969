/*
 * Defines the buff tables and supplies fallbacks where a buff lacks a row or an icon.
 */
#include "gamecore/tables/buffs.h"

namespace kx {

HeroBuffTable kxHeroBuffTable{{.file = "config/hero/heroBuffCsv", .key = by(&HeroBuff::id)}};
Table<HeroBuffCard> kxHeroBuffCardTable{{.file = "config/hero/heroBuffCardCsv", .key = by(&HeroBuffCard::id)}};

std::string HeroBuffTable::getBuffIconPath(int buffId, bool harmful) const {
    const HeroBuff* row = getRecord(buffId);
    // A harmful buff without its own icon falls through to the ordinary one, and then to the
    // common picture that an unknown id also gets.
    if (row && harmful && !row->icon2.empty()) return row->icon2;
    return row && !row->icon.empty() ? row->icon : "image/combat/battleui/console/energy_congyi.png";
}

std::string HeroBuffTable::getBuffDesc(int buffId) const {
    const HeroBuff* row = getRecord(buffId);
    return row ? row->description : "无";
}

}  // namespace kx
