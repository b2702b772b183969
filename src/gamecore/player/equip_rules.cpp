/*
 * Decides from a held piece and its table rows which upgrades it may take, what they cost, and
 * what gems and melting give. The functions keep no state and never look at what the player owns,
 * so a caller such as kxEquipHandler compares the returned costs with the holdings itself. Types
 * up to EEquipType::Armor form one group and later types another, and this split affects the
 * Jinjie tab, the breakthrough cost and the melting item.
 */
#include "gamecore/player/equip_rules.h"

#include "gamecore/tables/game_common.h"
#include "gamecore/tables/resources.h"

namespace kx {

bool allowsTab(const HeldEquip& equip, EEquipDetailTab tab) {
    if (tab == EEquipDetailTab::Detail || tab == EEquipDetailTab::Upgrade) return true;
    const Equip* row = kxEquipTable.getRecord(equip.TemplateId);
    // A template without a table row gets just the two tabs above. The type limit applies to
    // Jinjie alone.
    return row && equip.Level >= gameCommonTable->equip.levelLimit &&
           equip.Quality >= static_cast<int>(EQuality::Purple) &&
           (tab != EEquipDetailTab::Jinjie || row->type <= EEquipType::Armor);
}

EFuncType functionOfTab(EEquipDetailTab tab) {
    switch (tab) {
        case EEquipDetailTab::Jinjie: return EFuncType::EquipQuality;
        case EEquipDetailTab::Enchant: return EFuncType::EquipGem;
        case EEquipDetailTab::Cuilian: return EFuncType::EquipCuilian;
        case EEquipDetailTab::StarUp: return EFuncType::EquipStar;
        default: return {};
    }
}

std::vector<Award> qualityCosts(const Equip& row, const EquipQualityUpgrade& step) {
    std::vector<Award> costs = step.costList;
    costs.insert(costs.begin(), {EResourceType::EquipFrag, row.id, step.frag});
    return costs;
}

// ---- Temper ----

std::vector<AttrBonus> calEquipSubList(const HeldEquip& equip) {
    std::vector<AttrBonus> values;
    // Each full temper level counts as ten steps, so CLevel 2 with CCount 3 is 23 steps, and base
    // 5 with growth 2 gives 51.
    double steps = static_cast<double>(equip.CLevel) * kTemperSteps + equip.CCount;
    if (const Equip* row = kxEquipTable.getRecord(equip.TemplateId))
        for (const EquipAttr& attr : row->subAttr)
            values.push_back({attr.type, attr.addition, attr.base + steps * attr.growth});
    return values;
}

// The reference points into the given row, so it must not outlive that row.
const std::vector<Award>& breakthroughCosts(const Equip& row, const EquipCuilianUpgrade& level) {
    return row.type <= EEquipType::Armor ? level.fateCost : level.suitCost;
}

// With 10 rows, CLevel 9 can still make its steps from row 10 but has no breakthrough after them.
bool isTopTemper(const HeldEquip& equip) { return equip.CLevel >= kxEquipCuilianUpgradeTable.size() - 1; }

// ---- Gems ----

bool isLinkedToNext(const std::vector<GemHole>& holes, int hole) {
    // The ring wraps, so hole 4 is followed by hole 0. A negative index becomes a huge unsigned
    // one and fails the size check.
    auto own = static_cast<std::size_t>(hole), next = (own + 1) % kEquipHoles;
    return own < holes.size() && next < holes.size() && holes[own].GemTid && holes[next].GemTid &&
           holes[own].Shape == holes[next].Shape;
}

int gemBonusPercent(int pairs) {
    constexpr int kPercent[kEquipHoles + 1] = {0, 10, 20, 30, 40, 100};
    // Out-of-range counts are clamped: 7 reads as 5 and gives 100, and -1 gives 0.
    return kPercent[std::clamp(pairs, 0, kEquipHoles)];
}

// ---- Melting ----

std::vector<Award> meltedFragments(std::span<const HeldCount> fragments) {
    std::vector<Award> awards;
    std::int64_t soul = 0;
    for (const HeldCount& fragment : fragments) {
        const Equip* row = kxEquipTable.getRecord(fragment.Id);
        const EquipQuality* yield = row ? kxEquipQualityTable.getRecord(row->quality) : nullptr;
        if (!yield) continue;
        // The soul is summed over all fragments and added once after the loop, so it comes last.
        soul += yield->smeltEquipSoul * fragment.Count;
        if (row->type <= EEquipType::Armor)
            addAward(awards, {EResourceType::Item, yield->fateItem, yield->fateItemNum * fragment.Count});
        else addAward(awards, {EResourceType::Item, yield->suitItem, yield->suitItemNum * fragment.Count});
    }
    addAward(awards, {EResourceType::Money, static_cast<int>(EMoneyType::EquipSoul), soul});
    return awards;
}

}  // namespace kx
