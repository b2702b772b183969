/*
 * Works out which units an act affects. selectTarget asks the battle's script first, then
 * considers the ring's target, the focus and the taunter, and leaves the rest to choose. That
 * gathers the eligible units of one side, lets pick take the primary ones and widens each of them
 * with around. Random choices use the battle's shared dice, so the number and order of draws
 * influence what later draws give.
 */
#include "gamecore/combat/target.h"

namespace kx {
namespace {

// Cells three apart are neighbours in a line. Cells one apart count only within a column, because
// the last cell of one column and the first of the next also differ by 1.
bool adjacent(int a, int b) { return (columnOf(a) == columnOf(b) && std::abs(a - b) == 1) || std::abs(a - b) == 3; }

template<class Which> Units living(const kxCombatPlayer& side, Which which) {
    Units found;
    for (kxHero* hero : side.heros)
        if (!hero->isDie() && which(*hero)) found.push_back(hero);
    return found;
}

// Draws positions until `count` different ones have come up, and returns those units in the order of the list.
Units draw(Dice& dice, const Units& from, std::size_t count) {
    // Without this cap the loop would wait forever for a unit that does not exist. For an empty
    // list it also keeps the modulo by zero from being reached.
    count = std::min(count, from.size());
    // One bit per index, so the list may hold at most 32 units. A repeated index costs a draw but
    // does not count: with four units and a count of 2, draws of 5, 1 and 2 give the indices 1, 1
    // and 2, and the units at 1 and 2 are picked.
    std::uint32_t drawn = 0;
    for (std::size_t i = 0; i < count;) {
        std::uint32_t bit = 1u << (static_cast<std::size_t>(dice.draw()) % from.size());
        if (!(drawn & bit)) ++i;
        drawn |= bit;
    }
    Units picked;
    for (std::size_t i = 0; i < from.size(); ++i)
        if (drawn >> i & 1) picked.push_back(from[i]);
    return picked;
}

double conditionValue(const kxHero& hero, ETargetType type) {
    using enum ETargetType;
    switch (type) {
        case Condition_MinHpPercent: return hero.getHpPercent();
        // Compares the health that is left, not the maximum.
        case Condition_MaxHp: return hero.curHp;
        case Condition_MinMp:
        case Condition_MaxMp: return hero.curMp;
        case Condition_MinForce:
        case Condition_MaxForce: return hero[EAttrType::STR];
        case Condition_MinIntelligence:
        case Condition_MaxIntelligence: return hero[EAttrType::INT];
        case Condition_MinTili:
        case Condition_MaxTili: return hero[EAttrType::VIT];
        case Condition_MinPhyAttack:
        case Condition_MaxPhyAttack: return hero[EAttrType::PhysicAttack];
        case Condition_MinMagicAttack:
        case Condition_MaxMagicAttack: return hero[EAttrType::MagicAttack];
        case Condition_MinPhyDefend:
        case Condition_MaxPhyDefend: return hero[EAttrType::PhysicDefend];
        case Condition_MinMagicDefend:
        case Condition_MaxMagicDefend: return hero[EAttrType::MagicDefend];
        default: return hero.fv;
    }
}

bool wantsSmallest(ETargetType type) {
    using enum ETargetType;
    for (auto min :
         {Condition_MinHpPercent, Condition_MinMp, Condition_MinForce, Condition_MinIntelligence, Condition_MinTili,
          Condition_MinPhyAttack, Condition_MinMagicAttack, Condition_MinPhyDefend, Condition_MinMagicDefend})
        if (type == min) return true;
    return false;
}

Units pick(Act& act, const Units& from, ETargetType type) {
    using enum ETargetType;
    // Stands before the check for an empty list, so the actor is returned even when no unit is
    // eligible.
    if (type == Self) return {&act.hero};
    if (from.empty()) return {};
    if (type == Default) {
        for (kxHero* hero : from)
            if (lineOf(hero->cell) == lineOf(act.hero.cell)) return {hero};
        return {from.front()};
    }
    if (type >= Random_1 && type <= Random_1_EXCLUDESELF) {
        // Indexed by the distance from Random_1, so the entries must keep the order of the enum.
        constexpr std::size_t kCounts[] = {1, 2, 3, 4, 9, 1, 1};
        return draw(act.battle.dice, from, kCounts[static_cast<int>(type) - static_cast<int>(Random_1)]);
    }
    if (type >= Condition_MinHpPercent && type <= Condition_MaxFV) {
        // Lets min_element serve both directions: for a largest value, 300 and 500 are compared as
        // -300 and -500, and 500 wins. On a tie the earlier unit in the list is taken.
        double sign = wantsSmallest(type) ? 1 : -1;
        return {*std::ranges::min_element(from, {}, [&](kxHero* hero) { return sign * conditionValue(*hero, type); })};
    }
    if (type == RandomRow) {
        // A line without eligible units costs a draw and a try; after ten misses the first unit is
        // taken alone.
        for (int tries = 0; tries < 10; ++tries) {
            int line = act.battle.dice.draw() % 3 + 1;
            Units found;
            std::ranges::copy_if(from, std::back_inserter(found),
                                 [&](kxHero* hero) { return lineOf(hero->cell) == line; });
            if (!found.empty()) return found;
        }
        return {from.front()};
    }
    return {};
}

Units around(kxHero& hero, ESubTargetType area) {
    switch (area) {
        case ESubTargetType::All: return {&hero};
        case ESubTargetType::Row: return rowHeros(hero);
        case ESubTargetType::Column: return columnHeros(hero);
        case ESubTargetType::Ten: return tenHeros(hero);
        case ESubTargetType::Last: return lastHeros(hero);
    }
    return {};
}

Units choose(Act& act, const Aim& aim, kxHero* focus) {
    using enum ETargetType;
    const kxCombatPlayer& side = aim.side == ESideType::Self ? act.hero.side : act.battle.foes(act.hero.forceType);
    Units from;
    // Random_1_Died looks among the dead alone, the other types among the living alone.
    for (kxHero* hero : side.heros)
        if (hero->isDie() == (aim.type == Random_1_Died) && (aim.type != Random_1_EXCLUDESELF || hero != &act.hero))
            from.push_back(hero);
    // A focus counts only if it is eligible, and then pick is skipped together with its draws.
    Units chosen, primary = focus && aim.type != Random_5 && std::ranges::count(from, focus)
                                ? Units{focus}
                                : pick(act, from, aim.type);
    for (kxHero* hero : primary)
        for (kxHero* one : around(*hero, aim.area))
            if (!std::ranges::count(chosen, one)) chosen.push_back(one);
    return chosen;
}

}  // namespace

Units selectTarget(Act& act, const Aim& aim) {
    const kxHero& hero = act.hero;
    if (act.battle.script)
        if (Units scripted = act.battle.script->targets(act.battle, hero, act.skill); !scripted.empty())
            return scripted;
    // Ring, focus and taunt bind only where both the act's main aim and this aim are at the enemy.
    bool strikes = act.spec.aim.side == ESideType::Enemy && aim.side == ESideType::Enemy;
    if (strikes && hero.isQting()) return {hero.qteTarget};
    kxHero* focus = strikes ? act.battle.getFocus(hero) : nullptr;
    kxHero* taunter = hero.taunter;
    // A taunt that was passed on within a side makes its carrier strike an ally.
    bool taunted =
        !focus && strikes && aim.type != ETargetType::Random_5 && taunter && !taunter->isDie() && !taunter->retired;
    Units chosen = choose(act, aim, focus);
    // The choice above is made even under a taunt, so its draws happen either way. A group of two
    // or more that contains the taunter stays whole; otherwise the taunter alone is struck.
    if (taunted && (chosen.size() < 2 || !std::ranges::count(chosen, taunter))) return {taunter};
    return chosen;
}

Units rowHeros(kxHero& hero) {
    return living(hero.side, [&](const kxHero& other) { return lineOf(other.cell) == lineOf(hero.cell); });
}

Units columnHeros(kxHero& hero) {
    Units column = living(hero.side, [&](const kxHero& other) { return columnOf(other.cell) == columnOf(hero.cell); });
    std::ranges::stable_partition(column, [&](kxHero* other) { return other == &hero; });
    return column;
}

Units tenHeros(kxHero& hero) {
    // A cell is not adjacent to itself, so the unit is not listed twice.
    Units cross = living(hero.side, [&](const kxHero& other) { return adjacent(other.cell, hero.cell); });
    cross.insert(cross.begin(), &hero);  // alive or dead
    return cross;
}

Units tenHerosEx(const kxCombatPlayer& side, int cell) {
    return living(side, [&](const kxHero& other) { return other.cell == cell || adjacent(other.cell, cell); });
}

Units lastHeros(kxHero& hero) {
    // The farther column goes first: from cell 2 it tries 8, then 5, then settles for the unit
    // itself.
    for (int behind : {6, 3})
        if (kxHero* last = hero.side.livingAt(hero.cell + behind)) return {last};
    return {&hero};
}

void randomTargetList(Battle& battle, Units& units) {
    // Uses battle.picks, not the battle.dice that the choice of targets draws from.
    for (std::size_t left = units.size(); left > 1; --left)
        std::swap(units[left - 1], units[static_cast<std::size_t>(battle.picks.below(static_cast<int>(left)))]);
}

}  // namespace kx
