/*
 * Finds pieces in the bag or on heroes, describes them, and works out which upgrades the player
 * could make right now. Bag queries run over the handler's own list, while worn pieces are reached
 * by walking the heroes. Except for the level check, each upgrade check first asks refinable
 * whether the tab is available, then takes the cost from the row of the next step and compares it
 * with the player's holdings. The red-dot methods at the end combine these checks and change
 * nothing.
 */
#include "gamecore/player/equips.h"

#include "gamecore/player/equip_rules.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/resources.h"

#include <cmath>

namespace kx {

// ---- Finding ----

kxEquipHandler::Held kxEquipHandler::getEquipById(const std::string& id) const {
    if (Held equip = find(id)) return equip;
    // A worn entry may hold no piece, so the pointer is tested before its id is read.
    for (const auto& hero : kHeroHandler.all())
        for (const WornEquip& worn : hero->EquipList)
            if (worn.Equip && worn.Equip->EquipId == id) return worn.Equip;
    return nullptr;
}

int kxEquipHandler::isEquipOnHero(const std::string& id) const {
    // The hero's template id doubles as a yes, since 0 is returned when nobody wears the piece.
    for (const auto& hero : kHeroHandler.all())
        for (const WornEquip& worn : hero->EquipList)
            if (worn.Equip && worn.Equip->EquipId == id) return hero->HeroBaseInfo.TemplateId;
    return 0;
}

bool kxEquipHandler::btempIdEquipHave(int templateId) const {
    return std::ranges::any_of(all(), [&](const Held& equip) { return equip->TemplateId == templateId; });
}

bool kxEquipHandler::fits(const HeldEquip& equip, EEquipType slot, EHeroType hero) {
    const Equip* row = kxEquipTable.getRecord(equip.TemplateId);
    // A piece without a table row fits nowhere. The row can list several hero types, and one match
    // is enough.
    return row && row->type == slot && std::ranges::count(row->heroType, hero);
}

std::vector<kxEquipHandler::Held> kxEquipHandler::getEquipByHeroPos(EEquipType slot, EHeroType hero) const {
    // Quality decides first and level breaks ties, so a quality 4 piece at level 1 ranks above a
    // quality 3 piece at level 60.
    return ranked([&](const HeldEquip& equip) { return fits(equip, slot, hero); },
                  [](const HeldEquip& equip) { return std::pair(equip.Quality, equip.Level); });
}

std::vector<kxEquipHandler::Held> kxEquipHandler::getFastSmeltEquip() const {
    // This reads the piece's current quality, so a blue piece raised to purple is no longer
    // picked.
    return select([](const HeldEquip& equip) { return equip.Quality <= static_cast<int>(EQuality::Blue); });
}

std::vector<std::shared_ptr<const HeldCount>> kxEquipHandler::getFastSmeltEquipFrag() const {
    return kEquipFragHandler.select([](const HeldCount& frag) {
        // Fragments have no quality of their own, so the table's starting quality decides,
        // whatever the player's finished pieces have reached.
        const Equip* row = kxEquipTable.getRecord(frag.Id);
        return row && row->quality <= static_cast<int>(EQuality::Blue);
    });
}

// ---- Describing ----

QualityName kxEquipHandler::getEquipName(const Equip& row, const HeldEquip* equip) {
    if (!equip) return {row.name, row.quality};
    // A piece named Sword at temper level 3 shows as "Sword+3"; at level 0 it has no suffix.
    return {equip->CLevel ? str(row.name, '+', equip->CLevel) : row.name, equip->Quality};
}

std::vector<std::string> kxEquipHandler::getAttrLines(const std::vector<AttrBonus>& bonuses) {
    std::vector<std::string> lines;
    // Values are rounded up, so 12.1 is shown as 13.
    for (const AttrBonus& bonus : bonuses)
        lines.push_back(str(getItemPropStr(bonus.type), ": ", std::ceil(bonus.value),
                            bonus.addition == EAttrAdditionType::Fixed ? "" : "%"));
    return lines;
}

std::map<EAttrType, double> kxEquipHandler::calEquipMainList(const HeldEquip& equip) {
    std::map<EAttrType, double> values;
    const Equip* row = kxEquipTable.getRecord(equip.TemplateId);
    const EquipQualityUpgrade* quality =
        row ? kxEquipQualityUpgradeTable.getRecord(row->qualityUpId, equip.Quality) : nullptr;
    const EquipStarUpgrade* star = kxEquipStarUpgradeTable.getRecord(equip.Star);
    // The piece's bonus and the star bonus are added together, then multiplied by the quality
    // rate: 1.5 * (1 + 0.2 + 0.3) = 2.25. Level 1 gives the bare base, so base 100 with growth 10
    // is 200 at level 11, and 450 after this rate. A missing quality row counts as 1 and a missing
    // star row as 0.
    double rate = (quality ? quality->attrRate : 1) * (1 + equip.AttrInfo.Addition + (star ? star->addRate : 0));
    if (row)
        for (const EquipAttr& attr : row->mainAttr)
            values[attr.type] = (attr.base + attr.growth * (equip.Level - 1)) * rate;
    return values;
}

int kxEquipHandler::isAddition(const std::vector<GemHole>& holes) {
    std::size_t open = std::min<std::size_t>(holes.size(), kEquipHoles);
    int same = 0;
    for (std::size_t i = 0; i < open; ++i) {
        // The ring closes only when all five holes are open: with three open, hole 2 is followed
        // by hole 3, which fails the check. Empty holes count here, unlike in isLinkedToNext,
        // because only shapes are compared.
        std::size_t next = (i + 1) % kEquipHoles;
        same += next < open && holes[next].Shape == holes[i].Shape;
    }
    return same;
}

bool kxEquipHandler::isEquipGemShapeSame(const HeldEquip& equip) {
    // Five matching pairs around the ring mean that all five shapes are equal, whatever gems are
    // set.
    return equip.GemList.size() == kEquipHoles && isAddition(equip.GemList) == kEquipHoles;
}

// ---- Upgrade checks ----

namespace {

// Whether the piece has this tab, so that a dot always leads to something.
bool refinable(const HeldEquip& equip, EEquipDetailTab tab) {
    return allowsTab(equip, tab) && !kxFunHelper::isLockNoTip(functionOfTab(tab));
}

}  // namespace

bool kxEquipHandler::getEquipCanUpgrade(const HeldEquip& equip) const {
    // A piece cannot rise above the player's own level. This check skips refinable, as levelling
    // has no quality or minimum level to meet.
    if (!kxEquipTable.getRecord(equip.TemplateId) || equip.Level >= g_Self.getLevel()) return false;
    const EquipLevelUpgrade* next = kxEquipLevelUpgradeTable.getRecord(equip.Level + 1);
    return next && kMoneyHandler.enough(EMoneyType::Gold, next->cost);
}

bool kxEquipHandler::getEquipCanStarUp(const HeldEquip& equip) const {
    if (!refinable(equip, EEquipDetailTab::StarUp) || !kxEquipTable.getRecord(equip.TemplateId) ||
        equip.Star >= kxEquipStarUpgradeTable.size())
        return false;
    // The cost is stored in the row of the star being reached, not in that of the current one.
    const EquipStarUpgrade* next = kxEquipStarUpgradeTable.getRecord(equip.Star + 1);
    return next && canPay(next->costList);
}

bool kxEquipHandler::getEquipCanJueXing(const HeldEquip& equip) const {
    // Orange ends this path even if the table has a row beyond it.
    if (!refinable(equip, EEquipDetailTab::Jinjie) || equip.Quality >= static_cast<int>(EQuality::Orange)) return false;
    const Equip* row = kxEquipTable.getRecord(equip.TemplateId);
    // Rows are found by path and target quality together; a qualityUpId of 0 means that the piece
    // has no such path.
    const EquipQualityUpgrade* next =
        row && row->qualityUpId ? kxEquipQualityUpgradeTable.getRecord(row->qualityUpId, equip.Quality + 1) : nullptr;
    return next && canPay(qualityCosts(*row, *next));
}

bool kxEquipHandler::getEquipCanCuilian(const HeldEquip& equip) const {
    int levels = kxEquipCuilianUpgradeTable.size();
    if (!refinable(equip, EEquipDetailTab::Cuilian) || equip.CLevel >= levels) return false;
    const EquipCuilianUpgrade* next = kxEquipCuilianUpgradeTable.getRecord(equip.CLevel + 1);
    if (!next) return false;
    // Tempering has two phases. With CCount from 0 to 9 the next single step costs money only; at
    // 10 the breakthrough is due, which also needs a piece level and a list of items.
    if (equip.CCount < kTemperSteps) return kMoneyHandler.count(EMoneyType::EquipCuilian) >= next->cost;
    const Equip* row = kxEquipTable.getRecord(equip.TemplateId);
    if (!row || isTopTemper(equip) || equip.Level < next->equipLvl) return false;
    return canPay(breakthroughCosts(*row, *next));
}

bool kxEquipHandler::getEquipCanEnchant(const HeldEquip& equip) const {
    if (!refinable(equip, EEquipDetailTab::Enchant)) return false;
    // A shape without an entry reads as 0 through operator[], so it never beats the gem in the
    // hole. A better gem must have a strictly higher subType: 4 replaces 3, but 3 does not.
    std::map<EGemShape, int> best = kItemHandler.getBestGems();
    for (const GemHole& hole : equip.GemList) {
        const Item* set = hole.GemTid ? kxItemTable.getRecord(hole.GemTid) : nullptr;
        if (best[hole.Shape] > (set ? set->subType : 0)) return true;
    }
    // The hole table counts from 1, so with two holes open this tries 3, 4 and 5, and any one that
    // the level and money allow is enough.
    for (int index = static_cast<int>(equip.GemList.size()) + 1; index <= kEquipHoles; ++index) {
        const EquipHole* hole = kxEquipHoleTable.getRecord(index);
        if (hole && hole->lvl <= equip.Level && kMoneyHandler.count(EMoneyType::EquipHole) >= hole->cost) return true;
    }
    return false;
}

bool kxEquipHandler::getEquipNonUpgradeRed(const HeldEquip& equip) const {
    return getEquipCanEnchant(equip) || getEquipCanJueXing(equip) || getEquipCanCuilian(equip) ||
           getEquipCanStarUp(equip);
}

bool kxEquipHandler::getEquipRed(const HeldEquip& equip) const {
    return getEquipNonUpgradeRed(equip) || getEquipCanUpgrade(equip);
}

}  // namespace kx
