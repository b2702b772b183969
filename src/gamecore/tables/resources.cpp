/*
 * Defines the catalogues of equipment, heroes, items, props and currencies, with the queries that
 * filter, sort or add up their rows. Lookups by id answer an unknown id with a default such as -1,
 * 0 or 1. The lists of equipment and heroes point into the tables' own rows. The choice of
 * equipment and the exchange totals also read the player's current fragments, diamonds and
 * exchanges of the day, so their results change during play.
 */
#include "gamecore/tables/resources.h"

#include "gamecore/player/fragments.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/hero_bonds.h"

namespace kx {

EquipTable kxEquipTable{{.file = "config/resource/equipCsv", .key = by(&Equip::id)}};
HeroTable kxHeroTable{{.file = "config/resource/heroCsv", .key = by(&Hero::id), .warning = "heroRecrod"}};
ItemTable kxItemTable{{.file = "config/resource/itemCsv", .key = by(&Item::id)}};
PropsTable kxPropsTable{{.file = "config/resource/propsCsv", .key = by(&Props::id)}};
Table<Money> kxMoneyTable{
    {.file = "config/resource/moneyCsv", .key = by(&Money::id), .warning = "moneyCsv", .fallback = 1}};
MoneyExchangeTable kxMoneyExchangeTable{
    {.file = "config/resource/moneyExchangeCsv", .key = by(&MoneyExchange::id), .prepare = [](MoneyExchange& row) {
         // The price lookups need at least one entry, and getMoneyTypeExchangeCount() divides by
         // the last one, so a row that breaks either rule is refused here.
         if (row.cost.empty() || row.cost.back() <= 0) throw std::runtime_error("the last cost must be a price");
     }}};

// ---- Equipment ----

int EquipTable::getEquipQuality(int id) const {
    const Equip* row = getRecord(id);
    return row ? row->quality : -1;
}

std::vector<const Equip*> EquipTable::getSuitList(int suitId) const {
    std::vector<const Equip*> suit;
    // Relies on the numeric order of EEquipType: types below Mount are left out of a suit.
    for (const Equip& row : *this)
        if (row.suitId == suitId && row.type >= EEquipType::Mount) suit.push_back(&row);
    std::ranges::stable_sort(suit, {}, &Equip::type);
    return suit;
}

// The need depends on the piece's quality alone. Without a row for that quality, both numbers are
// 0.
EquipTable::Need EquipTable::getEquipComposeNeeds(int id) const {
    const EquipQuality* quality = kxEquipQualityTable.getRecord(getEquipQuality(id));
    return quality ? Need{quality->composeFragNum, quality->composeGold} : Need{};
}

std::vector<const Equip*> EquipTable::getNeedShowEquipList(EEquipType slot, const Hero& hero) const {
    std::vector<const FateEquip*> fates = kxFateEquipTable.getEquipFateRecord(hero.id);
    using Key = std::tuple<std::ptrdiff_t, std::int64_t, int>;
    // The key sorts ascending by fate position, negated fragment count and quality. Pieces equal
    // in all three stay in table order.
    std::vector<std::pair<Key, const Equip*>> found;
    for (const Equip& row : *this) {
        if (!row.preShow || row.type != slot || std::ranges::count(row.heroType, hero.heroType) == 0) continue;
        // A piece that is no fate of the hero gets the length of the fate list. With two fates,
        // these have 0 and 1 and all other pieces 2, which puts them behind.
        auto fate = std::ranges::find(fates, row.id, &FateEquip::tid) - fates.begin();
        // The minus sign puts the largest number of fragments first. Among equal numbers the lower
        // quality leads.
        found.push_back({{fate, -kEquipFragHandler.count(row.id), row.quality}, &row});
    }
    std::ranges::stable_sort(found, {}, &std::pair<Key, const Equip*>::first);
    std::vector<const Equip*> list;
    for (auto& [key, equip] : found) list.push_back(equip);
    return list;
}

// ---- Heroes ----

int HeroTable::getHeroSkillId(int id, int slot) const {
    const Hero* row = getRecord(id);
    // Slot 1 is element 0 of the array, so the range is checked before the subtraction.
    return row && slot >= 1 && slot <= 5 ? row->skillId[slot - 1] : 0;
}

int HeroTable::getHeroSkillLockLevel(int id, int slot) const {
    const Hero* row = getRecord(id);
    return row && slot >= 1 && slot <= 5 ? row->skillLvl[slot - 1] : 0;
}

int HeroTable::getHeroRarity(int id) const {
    const Hero* row = getRecord(id);
    return row ? row->rarity : 1;
}

std::string HeroTable::getAvatarDescPath(int id) const {
    const Hero* row = getRecord(id);
    return row ? row->heroDesc : "";
}

std::vector<const Hero*> HeroTable::getHeroHandbookList(ECountryType country) const {
    std::vector<const Hero*> heroes;
    for (const Hero& row : *this)
        if (row.country == country && row.munualShow) heroes.push_back(&row);
    std::ranges::sort(heroes, {}, &Hero::id);
    return heroes;
}

std::map<int, EHeroType> HeroTable::getNeedShowList() const {
    std::map<int, EHeroType> heroes;
    for (const Hero& row : *this)
        if (row.preShow) heroes.emplace(row.id, row.heroType);
    return heroes;
}

// ---- Items and props ----

const Item* ItemTable::getItemRecordByType(EItemType type, int subType) const {
    // If several rows match, the first in table order wins; without a match the result is null.
    auto found =
        std::ranges::find_if(*this, [&](const Item& row) { return row.type == type && row.subType == subType; });
    return found == end() ? nullptr : &*found;
}

int PropsTable::getPropsQuality(int id) const {
    const Props* row = getRecord(id);
    return row ? row->quality : -1;
}

// ---- Exchanges ----

int MoneyExchangeTable::getCount(EMoneyType id) const {
    const MoneyExchange* row = getRecord(id);
    return row ? row->count : 1;
}

int MoneyExchangeTable::getCostByIdAndCount(EMoneyType id, int nth) const {
    const MoneyExchange* row = getRecord(id);
    // Exchanges beyond the list cost its last price. With costs 20, 40, 80, the 5th costs 80, and
    // an nth of 0 counts as the first.
    return row ? row->cost[std::clamp<int>(nth, 1, row->cost.size()) - 1] : -1;
}

// Adds up the prices that follow today's exchanges. With costs 20, 40, 80 and one exchange made,
// three more cost 40 + 80 + 80 = 200.
int MoneyExchangeTable::getMoneyTypeCostByCount(EMoneyType id, int count) const {
    const MoneyExchange* row = getRecord(id);
    if (!row) return 0;
    int cost = 0, made = std::min<int>(kMoneyHandler.exchangesToday(id), row->cost.size());  // the last price stays
    for (int i = 1; i <= count; ++i) cost += getCostByIdAndCount(id, made + i);
    return cost;
}

// Spends the diamonds on a local copy of the count, so nothing is paid. With costs 20, 40, 80, no
// exchange made and 200 diamonds, the loop takes 20 and 40, and the remaining 140 pay for one more
// at 80: 3 in all.
int MoneyExchangeTable::getMoneyTypeExchangeCount(EMoneyType id) const {
    const MoneyExchange* row = getRecord(id);
    if (!row) return 0;
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    int count = 0;
    // Stops before the last price, because that one repeats and is handled by the division below.
    // Once today's exchanges have reached it, the loop does not run.
    for (std::size_t i = kMoneyHandler.exchangesToday(id); i + 1 < row->cost.size(); ++i) {
        if (row->cost[i] > diamonds) continue;
        diamonds -= row->cost[i];
        ++count;
    }
    return count + static_cast<int>(diamonds / row->cost.back());
}

// ---- Attributes ----

std::string_view getItemPropStr(EAttrType type) {
    // The position of a name is the numeric value of its EAttrType, so both must change together.
    constexpr std::string_view names[] = {"无",   "力量", "智力", "体力", "血量", "物攻", "物防", "法攻",
                                          "法防", "暴击", "韧性", "命中", "闪避", "增伤", "减伤", "速度"};
    // The unsigned cast turns a negative value into a huge one, so a single comparison catches
    // both ends of the range.
    auto i = static_cast<std::size_t>(type);
    return i < std::size(names) ? names[i] : names[0];
}

}  // namespace kx
