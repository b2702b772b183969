/*
 * Chooses who fights and raises those heroes. Growth begins with fragments, so that a newly
 * composed hero can be chosen at once, then settles the line-up, and only then spends materials,
 * on the team before the partners. The search for a winning line-up uses the same choice of heroes
 * for every formation and position. If none of them wins, the last one the server accepted stays
 * in place.
 */
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "habits.h"
#include "network/msg_bag.h"
#include "network/msg_fight.h"
#include "network/msg_hero.h"
#include "network/msg_smelt.h"

namespace kx::month {

namespace {

// Fields the rarest heroes, the strongest first, and makes the next ones partners. Ranged heroes stand at the back.
void chooseTeam(Player& player, int position) {
    auto held = player.read<HeroList>();
    // Rarity decides first and FV only between equals, so a rarer hero goes ahead of a stronger
    // one.
    std::ranges::stable_sort(held, std::greater(), [](const auto& hero) {
        return std::pair(getRarity(hero->HeroBaseInfo), hero->HeroBaseInfo.FV);
    });
    const auto before = player.read<BattleLayout>();
    const auto open = *kxZhanweiCsvTable.getFormationSlots(position);
    // There may be fewer heroes than open cells: 5 open cells and 3 heroes give 3 fighters. This
    // also keeps the partial sort below within the list.
    auto fighters = std::min(std::ranges::count(open, true), std::ssize(held));
    // Only the fighters are reordered; the rest keep their order of strength for the partner
    // slots. Short attack ranges get the lower slots. The key breaks ties the same way each time,
    // so an unchanged team yields an unchanged layout and the early return below applies.
    std::ranges::sort(held.begin(), held.begin() + fighters, {}, [](const auto& hero) {
        return std::pair(kxHeroTable.getRecord(heldKey(*hero))->attackRange, heldKey(*hero));
    });

    GS_Formation_SetLayout_Req layout{position};
    auto next = held.begin();
    for (std::size_t slot = 0; slot < layout.Layout.size() && next != held.end(); ++slot) {
        // Partner slots follow the fighting cells and count from 1. If there were 9 cells, slot 8
        // would give 0, still a cell, and slot 9 would give partner 1. A closed slot uses up no
        // hero, because `next` moves only when a slot is filled.
        int partner = static_cast<int>(slot) + 1 - kFormationCells;
        if (partner > 0 ? player.role().level() >= kxFunctionUnlockTable.getParterOpenLevel(partner) : open[slot])
            layout.Layout[slot] = heldKey(**next++);
    }
    if (layout.Layout == before.Layout && position == before.ZhanweiId) return;
    // The role still has the old line-up here. Whoever is not among the new fighters gives up
    // their equipment, even if they remain a partner, which frees the pieces for others.
    for (const auto& heroes : {player.team(), player.partners()})
        for (int hero : heroes)
            if (!std::count(layout.Layout.begin(), layout.Layout.begin() + kFormationCells, hero))
                player.ask(GS_Hero_EquipTakeoff_Req{hero});
    player.ask(layout);
}

// Composes missing heroes from fragments, and melts the fragments of lesser heroes who are not in the team.
void useFragments(Player& player) {
    std::vector<int> team = player.team();
    for (const auto& fragments : player.read<HeroFragList>()) {
        auto [id, count] = *fragments;
        // While a hero is missing, their fragments are kept until there are enough to compose
        // them. Melting concerns only heroes already held, and then takes the whole count.
        if (!heldHero(player.role(), id)) {
            if (count >= kxHeroStarUpgradeTable.getHeroComposeNeed(id).frag) player.ask(GS_Hero_Compose_Req{id});
        } else if (count > 0 && player.hasOpened(EFuncType::SmeltHeroFrag) && !std::ranges::count(team, id) &&
                   kxHeroTable.getHeroRarity(id) < static_cast<int>(ERarityType::S)) {
            player.ask(GS_Smelt_HeroFrag_Req{{{id, static_cast<int>(count)}}});
        }
    }
}

// Composes the item from lesser ones where needed. Returns whether the player then holds `count` of it.
bool gather(Player& player, int item, std::int64_t count) {
    // With 5 needed and 2 held, 3 are missing; a part with a count of 3 must then be gathered 9
    // times, by the same rule one stage lower.
    auto missing = static_cast<int>(count - player.held(EResourceType::Item, item));
    if (missing <= 0) return true;
    const auto& parts = kxItemTable.getRecord(item)->itemCompose;
    auto gathered = [&](const ItemCount& part) { return gather(player, part.id, std::int64_t{part.count} * missing); };
    // Stops at the first part that cannot be had, but lesser items composed up to then stay
    // composed. An item without parts passes straight on to the request, whose answer decides.
    return std::ranges::all_of(parts, gathered) && player.ask(GS_Bag_ItemCompose_Req{item, missing});
}

bool raiseQuality(Player& player, int hero) {
    // A copy, since gather sends requests that may replace the hero's record.
    const HeroBaseInfo info = heldHero(player.role(), hero)->HeroBaseInfo;
    const HeroQuality* next = nextQuality(info);
    // Checked before gathering, so that nothing is composed for a step that the hero's level still
    // bars.
    if (!next || next->heroLvl > info.Level) return false;
    for (const Award& cost : next->costList)
        if (cost.Type == EResourceType::Item && !gather(player, cost.Id, cost.Count)) return false;
    return player.ask(GS_Hero_QualityUpgrade_Req{hero}).has_value();
}

// Trains only with pills, since the server would otherwise charge diamonds.
bool train(Player& player, int hero) {
    constexpr std::int64_t kAtOnce = 50;
    Award pill = costItem(ECostType::HeroXiulian, 1);
    // Never asks for more uses than there are pills: 120 held gives 50, and 20 held gives 20.
    auto uses = static_cast<int>(std::min(player.held(pill.Type, pill.Id), kAtOnce));
    return player.ask(GS_Hero_XiulianTupo_Req{hero}) || player.ask(GS_Hero_XiulianUpgrade_Req{hero, uses});
}

// Unlike the turns in growAll, this asks for at most one level per hero in a call.
void honourSouls(Player& player) {
    for (const auto& hero : player.read<HeroList>()) {
        player.ask(GS_HeroSoul_Activate_Req{heldKey(*hero)});
        player.ask(GS_HeroSoul_LevelUpgrade_Req{heldKey(*hero)});
    }
    for (const HeroHuijuan& scroll : kxHeroHuijuanTable) player.ask(GS_HeroSoul_ActiveHuijuan_Req{scroll.id});
}

// Each stage runs until it fails for every hero before the next begins. Levels precede quality
// because raiseQuality turns away a hero below the required level. A level that becomes possible
// only through a quality step waits for the next call.
void growAll(Player& player, std::vector<int> heroes) {
    constexpr int kLevelsAtOnce = 3;
    // The lowest levels take the first turn, which matters when materials run out within a round.
    // Equal levels keep their order in the line-up, and the later stages use the same order.
    std::ranges::stable_sort(heroes, {}, [&](int hero) { return heldHero(player.role(), hero)->HeroBaseInfo.Level; });
    inTurns(heroes, [&](int hero) { return player.ask(GS_Hero_LevelUpgrade_Req{hero, kLevelsAtOnce}); });
    inTurns(heroes, [&](int hero) { return raiseQuality(player, hero); });
    inTurns(heroes, [&](int hero) { return player.ask(GS_Hero_StarUpgrade_Req{hero}); });
    inTurns(heroes, [&](int hero) { return train(player, hero); });
    for (int hero : heroes) {
        player.ask(GS_Hero_SkillFastUpgrade_Req{hero});
        player.ask(GS_Hero_AwakeConfirm_Req{hero});
    }
}

}  // namespace

void tryOtherLineUps(Player& player) {
    for (const FormationDetail& formation : player.read<FormationInfo>().FormationList) {
        player.ask(GS_Formation_SetFormation_Req{formation.FormationId});
        for (const Zhanwei& position : kxZhanweiCsvTable) {
            chooseTeam(player, position.id);
            // Returning at once leaves the winning line-up set. advanceStory may have passed
            // several levels by then.
            if (advanceStory(player)) return;
        }
    }
}

void growHeroes(Player& player) {
    useFragments(player);
    // Keeps the current position and only chooses the heroes anew.
    chooseTeam(player, player.read<BattleLayout>().ZhanweiId);
    growAll(player, player.team());
    growAll(player, player.partners());
    if (player.hasOpened(EFuncType::HeroSoul)) honourSouls(player);
}

}  // namespace kx::month
