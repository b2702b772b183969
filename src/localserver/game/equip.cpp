// Equipment grows in level, quality, stars and temper, holds gems, and strengthens the hero who wears it.
#include "localserver/game/equip.h"

#include "gamecore/player/equip_rules.h"
#include "gamecore/tables/price_of_levels.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_equip.h"

#include <cmath>

namespace kx {

namespace {

// A larger Count is refused outright, not cut down to ten.
constexpr int kMostLevelsAtOnce = 10;

// What the breakthroughs of inherited tempers have cost, by the piece that has them now. The stones depend on the kind
// of the piece that was tempered. Ids are never used again, so those of dismantled pieces do no harm.
struct InheritedTempers {
    static constexpr bool kServerOnly = true;
    // Keyed by EquipId. An entry replaces the calculation from the upgrade table completely, so it
    // must hold the full cost of the piece's breakthroughs.
    std::map<std::string, std::vector<Award>> Stones;
};
RECORD(InheritedTempers, Stones)

std::vector<Award> breakthroughStones(const Role& role, const HeldEquip& equip) {
    const auto& inherited = role.read<InheritedTempers>().Stones;
    // The entry counts even when its list is empty: a piece that took over a temper without
    // breakthroughs has cost no stones.
    if (auto found = inherited.find(equip.EquipId); found != inherited.end()) return found->second;
    const Equip& row = existing(kxEquipTable.getRecord(equip.TemplateId), EErrorCode::ConfigAbnormal);
    std::vector<Award> stones;
    // Without an entry the stones follow from the piece's own row. At CLevel 2, the costs of the
    // rows with lvl up to 2 are added together.
    for (const EquipCuilianUpgrade& level : kxEquipCuilianUpgradeTable)
        if (level.lvl <= equip.CLevel)
            for (const Award& cost : breakthroughCosts(row, level)) addAward(stones, cost);
    return stones;
}

// The piece's own attributes and those of its gems.
Bonuses bonusesOf(const HeldEquip& equip) {
    // This is a copy, so the gems' attributes never get into the stored AttrInfo.
    Bonuses bonuses = equip.AttrInfo.MAttr;
    std::ranges::copy(equip.AttrInfo.SAttr, std::back_inserter(bonuses));
    // A hole with GemTid 0 is empty and adds nothing, and neither does a gem whose id has no item
    // row.
    for (const GemHole& hole : equip.GemList)
        if (const Item* gem = hole.GemTid ? kxItemTable.getRecord(hole.GemTid) : nullptr)
            std::ranges::copy(gem->attr, std::back_inserter(bonuses));
    return bonuses;
}

// Shared by the level upgrade and spentOn, so that the price charged and the price counted as
// spent come from the same table column.
Award goldOfLevels(int from, int to) {
    return money(EMoneyType::Gold, priceOfLevels(kxEquipLevelUpgradeTable, &EquipLevelUpgrade::cost, from, to));
}

// The piece that a request changes. Constructing it checks that the player and the piece may use this tab.
struct EquipEdit {
    // The members are initialised in the order of their declaration, which matters here: holdings
    // and equip need role, and row needs equip. The piece is a working copy, so a handler that is
    // refused halfway leaves the stored piece as it was.
    EquipEdit(Caller& caller, const EquipSlotRef& slot, EEquipDetailTab way)
        : role(playerOf(caller, functionOfTab(way))), holdings(role), equip(equipAt(role, slot)),
          row(existing(kxEquipTable.getRecord(equip.TemplateId), EErrorCode::ConfigAbnormal)) {
        require(allowsTab(equip, way));
    }
    // The index counts from 1, so 1 means the first entry of GemList. Zero and numbers beyond the
    // opened holes are refused.
    GemHole& hole(int index) {
        require(index >= 1 && index <= std::ssize(equip.GemList), EErrorCode::InvalidParameter);
        return equip.GemList[static_cast<std::size_t>(index) - 1];
    }
    // The exchange empties the hole in the same step that reads the gem's id, so one gem cannot be
    // handed back twice. An empty hole gives nothing.
    void takeGemOut(GemHole& from) {
        if (from.GemTid) holdings.add({EResourceType::Item, std::exchange(from.GemTid, 0), 1});
    }
    // Must come last in each handler. It recomputes the attributes before storing the piece; in
    // the other order the stored figures would lag one change behind its growth.
    Reply finish() {
        assess(equip);
        holdings.put(equip);
        return holdings.addTo(Reply());
    }

    Role& role;
    Holdings holdings;
    HeldEquip equip;
    const Equip& row;
};

// Draws a number between the two enum values and casts it, so the values from Gold to Soli must
// all be valid shapes, without gaps.
EGemShape randomShape() {
    return static_cast<EGemShape>(world().random(static_cast<int>(EGemShape::Gold), static_cast<int>(EGemShape::Soli)));
}

}  // namespace

// ---- What a piece is worth ----

void assess(HeldEquip& equip) {
    int pairs = 0;
    // The loop covers kEquipHoles and not just the opened holes, so the index can lie beyond the
    // end of GemList.
    for (int hole = 0; hole < kEquipHoles; ++hole) pairs += isLinkedToNext(equip.GemList, hole);
    // Assigning the whole record also empties MAttr. Without that, each further call would append
    // the main attributes once more. Addition is a fraction: a bonus of 15 percent is stored as
    // 0.15.
    equip.AttrInfo = {.SAttr = calEquipSubList(equip), .Addition = gemBonusPercent(pairs) / 100.0};
    auto values = kxEquipHandler::calEquipMainList(equip);
    // Main attributes are rounded up, so 12.1 becomes 13. Without a table row the piece keeps no
    // main attributes, but it still gets a fight value.
    if (const Equip* row = kxEquipTable.getRecord(equip.TemplateId))
        for (const EquipAttr& attr : row->mainAttr)
            equip.AttrInfo.MAttr.push_back({attr.type, attr.addition, std::ceil(values[attr.type])});
    // Has to follow the steps above, because bonusesOf reads the AttrInfo that they fill.
    equip.FV = fightValue(bonusesOf(equip));
}

HERO_BONUS(equipment) {
    // Pieces are counted by suitId while their own bonuses are collected; the suit effects can
    // only be added once all pieces are counted.
    std::map<int, int> piecesOfSuit;
    for (const WornEquip& worn : hero.EquipList) {
        if (!worn.Equip) continue;
        std::ranges::copy(bonusesOf(*worn.Equip), std::back_inserter(bonuses));
        if (const Equip* row = kxEquipTable.getRecord(worn.Equip->TemplateId)) ++piecesOfSuit[row->suitId];
    }
    for (auto [id, pieces] : piecesOfSuit) {
        const EquipSuit* suit = kxEquipSuitTable.getRecord(id);
        if (!suit) continue;
        // The effects add up: three pieces of a suit give effect2 and effect3, and four give
        // effect4 as well.
        if (pieces >= 2) std::ranges::copy(suit->effect2, std::back_inserter(bonuses));
        if (pieces >= 3) std::ranges::copy(suit->effect3, std::back_inserter(bonuses));
        if (pieces >= 4) std::ranges::copy(suit->effect4, std::back_inserter(bonuses));
    }
}

// Works the cost out again from the piece's present state and the price tables, as no history of
// payments is kept apart from the inherited breakthrough stones. Rerolled hole shapes and repeated
// star attempts therefore do not appear in it.
std::vector<Award> spentOn(const Role& role, const HeldEquip& equip) {
    const Equip& row = existing(kxEquipTable.getRecord(equip.TemplateId), EErrorCode::ConfigAbnormal);
    std::vector<Award> spent;
    auto add = [&](const std::vector<Award>& costs) {
        for (const Award& cost : costs) addAward(spent, cost);
    };
    add({goldOfLevels(1, equip.Level)});
    // The quality a piece starts with was not paid for. If its row starts at 2 and it now has 4,
    // the steps to 3 and 4 count.
    for (const EquipQualityUpgrade& step : kxEquipQualityUpgradeTable)
        if (step.id == row.qualityUpId && step.quality > row.quality && step.quality <= equip.Quality)
            add(qualityCosts(row, step));
    for (const EquipStarUpgrade& star : kxEquipStarUpgradeTable)
        if (star.lvl <= equip.Star) add(star.costList);
    // With CLevel 2 and CCount 3, the rows 1 and 2 count with kTemperSteps steps each, and row 3
    // with 3 steps. The break relies on the table being in ascending order of lvl.
    for (const EquipCuilianUpgrade& level : kxEquipCuilianUpgradeTable) {
        if (level.lvl > equip.CLevel + 1) break;
        int steps = level.lvl <= equip.CLevel ? kTemperSteps : equip.CCount;
        add({money(EMoneyType::EquipCuilian, level.cost * steps)});
    }
    add(breakthroughStones(role, equip));
    // Holes are opened in the order of their index, so the number of opened holes tells which ones
    // were paid for.
    for (const EquipHole& hole : kxEquipHoleTable)
        if (hole.index <= std::ssize(equip.GemList)) add({money(EMoneyType::EquipHole, hole.cost)});
    for (const GemHole& hole : equip.GemList)
        if (hole.GemTid) addAward(spent, {EResourceType::Item, hole.GemTid, 1});
    return spent;
}

void swapTemper(Role& role, HeldEquip& left, HeldEquip& right) {
    // Both lists must be read before anything changes: they may be derived from CLevel, which is
    // swapped below, or from the entries that are overwritten next.
    std::vector<Award> ofLeft = breakthroughStones(role, left), ofRight = breakthroughStones(role, right);
    auto& inherited = role.record<InheritedTempers>().Stones;
    inherited[left.EquipId] = std::move(ofRight);
    inherited[right.EquipId] = std::move(ofLeft);
    // Only the temper changes places here. The attributes and fight values of both pieces still
    // show the old temper until assess is called, and storing the pieces is left to the caller.
    std::swap(left.CLevel, right.CLevel);
    std::swap(left.CCount, right.CCount);
}

// Returns a copy, so a change to it has no effect until it is put back. For a hero slot only that
// hero's pieces are searched; each other slot type means the bag.
HeldEquip equipAt(const Role& role, const EquipSlotRef& slot) {
    if (slot.SlotType == EEquipSlotType::Hero) {
        for (const WornEquip& worn : existing(heldHero(role, slot.HeroTid)).EquipList)
            if (worn.Equip && worn.Equip->EquipId == slot.EquipId) return *worn.Equip;
    } else {
        for (const auto& piece : role.read<EquipList>())
            if (piece->EquipId == slot.EquipId) return *piece;
    }
    throw Refused{EErrorCode::BagEquipNotExists};
}

// ---- Level, quality and stars ----

SERVE(GS_Equip_LevelUpgrade_Req) {
    require(request.Count >= 1 && request.Count <= kMostLevelsAtOnce, EErrorCode::InvalidParameter);
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Upgrade);
    int& level = edit.equip.Level;
    // At level 18, a request for 10 levels ends at 25 if the player's level is 25 and the table is
    // longer than that. The player thus pays for 7 levels.
    int target = std::min({level + request.Count, edit.role.level(), kxEquipLevelUpgradeTable.size()});
    // Fails when the piece has already reached the player's level or the end of the table.
    require(target > level);
    // The price and the deed both need the old level. Since level is a reference into the piece,
    // it may only be set after them.
    edit.holdings.pay(goldOfLevels(level, target));
    edit.role.did(Deed::EquipLevelUp, target - level);
    level = target;
    return edit.finish();
}

SERVE(GS_Equip_QualityUpgrade_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Jinjie);
    // The quality rises in the working copy before the price is known. If the step does not exist
    // or cannot be paid, the refusal leaves the handler before finish stores it.
    auto& step = existing(kxEquipQualityUpgradeTable.getRecord(edit.row.qualityUpId, ++edit.equip.Quality));
    edit.holdings.pay(qualityCosts(edit.row, step));
    edit.role.did(Deed::EquipQualityUp);
    return edit.finish();
}

// Each failure adds luck, so that the gauge is full after twice the expected number of attempts. With a full gauge the
// attempt always succeeds.
SERVE(GS_Equip_StarUpgrade_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::StarUp);
    auto& star = existing(kxEquipStarUpgradeTable.getRecord(edit.equip.Star + 1));
    // Paid before the draw, so a failed attempt costs as much as a successful one.
    edit.holdings.pay(star.costList);
    int& luck = edit.equip.SLucky;
    if (luck >= star.luckyValue || world().chance(star.rate / 100.0)) {
        ++edit.equip.Star;
        luck = 0;
    } else {
        // With a luckyValue of 100 and a rate of 20, each failure adds 100 * 20 / 100 / 2 = 10, so
        // ten failures fill the gauge. The minimum of 1 keeps it rising when the integer division
        // gives 0, as with a rate of 1.
        luck = std::min(luck + std::max(star.luckyValue * star.rate / 100 / 2, 1), star.luckyValue);
    }
    // Failed attempts count for the deed too.
    edit.role.did(Deed::EquipStarUp);
    return edit.finish();
}

// ---- Temper ----

// Makes as many of the steps as the level has left and the player can pay, but at least one: the refusal of its price
// says what is missing.
SERVE(GS_Equip_CuilianUpgrade_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Cuilian);
    auto& level = existing(kxEquipCuilianUpgradeTable.getRecord(edit.equip.CLevel + 1));
    std::int64_t held = edit.holdings.count(EResourceType::Money, static_cast<int>(EMoneyType::EquipCuilian));
    // Holding 250 at a cost of 100 allows 2 steps. Holding 50 gives 0, which is raised to 1 so
    // that the payment below is refused. The inner maximum prevents a division by zero where a
    // level costs nothing.
    std::int64_t affordable = std::max<std::int64_t>(held / std::max(level.cost, 1), 1);
    auto steps = std::min<std::int64_t>({request.Count, kTemperSteps - edit.equip.CCount, affordable});
    // Not positive if the request asks for no steps, or if the level's steps are all made and a
    // breakthrough is due.
    require(steps > 0);
    edit.holdings.pay(money(EMoneyType::EquipCuilian, steps * level.cost));
    edit.equip.CCount += static_cast<int>(steps);
    edit.role.did(Deed::EquipTemper, steps);
    return edit.finish();
}

SERVE(GS_Equip_CuilianTupo_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Cuilian);
    auto& level = existing(kxEquipCuilianUpgradeTable.getRecord(edit.equip.CLevel + 1));
    // A breakthrough needs all steps of the current level, a temper below the top, and a piece
    // whose own level has reached equipLvl.
    require(edit.equip.CCount >= kTemperSteps && !isTopTemper(edit.equip) && edit.equip.Level >= level.equipLvl);
    const std::vector<Award>& stones = breakthroughCosts(edit.row, level);
    edit.holdings.pay(stones);
    // An inherited entry stands in for the calculated stones, so it has to grow with each
    // breakthrough or spentOn would miss the new ones. Pieces without an entry need nothing, as
    // their stones follow from CLevel.
    if (edit.role.read<InheritedTempers>().Stones.contains(edit.equip.EquipId))
        for (const Award& stone : stones)
            addAward(edit.role.record<InheritedTempers>().Stones[edit.equip.EquipId], stone);
    ++edit.equip.CLevel;
    edit.equip.CCount = 0;
    return edit.finish();
}

// ---- Gems ----

SERVE(GS_Equip_HoleOpen_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Enchant);
    // With two holes open, this looks up the row of the third. Once all rows are used, the lookup
    // refuses the request.
    auto& hole = existing(kxEquipHoleTable.getRecord(edit.equip.GemList.size() + 1));
    require(edit.equip.Level >= hole.lvl);
    edit.holdings.pay(money(EMoneyType::EquipHole, hole.cost));
    edit.equip.GemList.push_back({randomShape()});
    return edit.finish();
}

// A gem that no longer fits its hole goes back into the bag.
SERVE(GS_Equip_HoleRefresh_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Enchant);
    // Otherwise the player would pay for a reroll that has nothing to change.
    require(!edit.equip.GemList.empty());
    edit.holdings.pay(money(EMoneyType::EquipHole, kHoleRefreshCost));
    for (GemHole& hole : edit.equip.GemList) {
        // The draw can give the old shape again, and then the gem stays where it is.
        EGemShape before = std::exchange(hole.Shape, randomShape());
        if (hole.Shape != before) edit.takeGemOut(hole);
    }
    return edit.finish();
}

SERVE(GS_Equip_GemSet_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Enchant);
    GemHole& hole = edit.hole(request.Index);
    const Item& gem = existing(kxItemTable.getRecord(request.GemTid));
    require(gem.type == EItemType::Gem && gem.gemShape == hole.Shape);
    // The new gem is taken from the bag before the old one returns to it. Replacing a gem by one
    // of the same kind therefore needs a second one in the bag.
    edit.holdings.pay({EResourceType::Item, gem.id, 1});
    edit.takeGemOut(hole);
    hole.GemTid = gem.id;
    return edit.finish();
}

// Removing needs no unlocked tab: a piece may have inherited gems although its level is too low for the gem tab.
SERVE(GS_Equip_GemRemove_Req) {
    EquipEdit edit(caller, request.SrcSlot, EEquipDetailTab::Detail);
    GemHole& hole = edit.hole(request.Index);
    require(hole.GemTid != 0);
    edit.takeGemOut(hole);
    return edit.finish();
}

}  // namespace kx
