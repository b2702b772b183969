/*
 * Makes up heroes, goods and souls and puts them straight into the handlers and game data that the
 * windows read. reset lays down the common starting point, and the other functions add to it or
 * replace parts of it, so they have to run after it. The heroes come from grown, which derives
 * everything from the table row and fixed formulas, so the same id gives the same hero each time.
 */
#pragma once
#include "../full_player.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/hero/souls.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/window.h"

// A player's heroes as tests without a server need them.
namespace kx::hero_state {

inline constexpr int kGuanyu = 2002, kLiubei = 2001, kZhangfei = 2004, kAwakener = 2010;

// A hero with some upgrades, who wears a piece in every slot but the last.
inline HeldHero grown(int id) {
    // The row is used without a check, so the id must be in the hero table.
    const Hero& row = *kxHeroTable.getRecord(id);
    HeldHero hero{.HeroBaseInfo = newHeroInfo(row), .Xiulian = {.Level = 3}};
    HeroBaseInfo& info = hero.HeroBaseInfo;
    info.Level = 30;
    info.Quality = info.QualityLevel = 8;
    info.Star = 3;
    info.StarLevel = 3;
    info.FV = 20000 + id;
    // Skill levels fall with the slot: slot 1 gets 30, slot 2 gets 24, and slot 5 stays at 0.
    for (int slot = 1; slot <= 5; ++slot)
        hero.SkillList.push_back({slot, kxHeroTable.getHeroSkillId(id, slot), std::array{30, 24, 12, 3, 0}[slot - 1]});
    // Values shrink as the type number grows: type 2 gets 1200 and type 5 gets 480, with type 4
    // set apart. The decimal point in 2400. keeps the division from being cut to whole numbers.
    // Types up to VIT also get a training value, such as 36 for type 3.
    for (int type = 1; type <= static_cast<int>(EAttrType::Speed); ++type) {
        AttrBonus attr{static_cast<EAttrType>(type), EAttrAdditionType::Fixed, type == 4 ? 18420 : 2400. / type};
        hero.AttrList.push_back(attr);
        if (attr.type <= EAttrType::VIT) hero.Xiulian.AttrList.push_back({attr.type, attr.addition, 12. * type});
    }
    for (const Equip& piece : kxEquipTable) {
        // The hero's id is part of the piece's id, so two heroes wearing the same template still
        // have distinct pieces.
        HeldEquip equip{
            .EquipId = str(id, '_', piece.id), .TemplateId = piece.id, .Level = 20, .Quality = piece.quality};
        for (const EquipAttr& attr : piece.mainAttr)
            equip.AttrInfo.MAttr.push_back({attr.type, attr.addition, attr.base});
        // The first fitting piece of quality 3 in table order takes a slot, and later ones find it
        // filled. Magic is left out, which gives the exhibits an empty slot to open.
        if (piece.quality == 3 && piece.type != EEquipType::Magic &&
            !kxHeroHandler::getHeroEquipByPos(hero, piece.type) &&
            kxEquipHandler::fits(equip, piece.type, row.heroType))
            hero.EquipList.push_back({piece.type, std::make_shared<const HeldEquip>(equip)});
    }
    return hero;
}

// Stores its own copy, so changing the caller's hero afterwards has no effect on the held one.
inline void hold(const HeldHero& hero) { kHeroHandler.change({std::make_shared<const HeldHero>(hero)}); }
inline void hold(EMoneyType type, std::int64_t count) {
    kMoneyHandler.change({std::make_shared<const HeldMoney>(type, count)});
}
inline void hold(const Award& award) {
    auto held = std::make_shared<const HeldCount>(award.Id, award.Count);
    // Everything but fragments goes to the items, so money needs the overload above.
    if (award.Type == EResourceType::HeroFrag) kHeroFragHandler.change({held});
    else kItemHandler.change({held});
}

// The player in the middle of the game, with three heroes in his layout.
inline void reset() {
    // Comes first, since it resets the data that the following lines fill in.
    JsonDoc snapshot = fullPlayer();
    resetGameData(snapshot, snapshot.root());
    for (int id : {kGuanyu, kLiubei, kZhangfei, kAwakener}) hold(grown(id));
    // Zero marks a free place. kAwakener is held but stays out of the layout.
    kFormation.slots = {kGuanyu, 0, 0, 0, kLiubei, 0, 0, 0, 0, kZhangfei};
    hold(EMoneyType::HeroExp, 48000);
    hold({EResourceType::HeroFrag, kGuanyu, 26});
}

inline void holdAllHeroes() {
    for (const Hero& row : kxHeroTable)
        if (row.munualShow) hold(grown(row.id));
}

inline void holdSouls(const std::vector<HeldSoul>& souls, const std::vector<int>& scrolls = {}) {
    HeroSoulInfo info{.AttrList = {{EAttrType::HP, EAttrAdditionType::Fixed, 4250},
                                   {EAttrType::PhysicAttack, EAttrAdditionType::Fixed, 850}}};
    // Lists are added in country order, so country 2 sits at index 1. All four must exist before
    // the souls are sorted in below.
    for (int country = 1; country <= 4; ++country) info.HallList.push_back({static_cast<ECountryType>(country), {}});
    for (const HeldSoul& soul : souls)
        info.HallList[static_cast<std::size_t>(kxHeroTable.getRecord(soul.TemplateId)->country) - 1].HeroList.push_back(
            soul);
    // Both records are set even when a list is empty, so leaving out the scrolls means the player
    // has none.
    setGameData(std::make_shared<const HeroSoulInfo>(info));
    setGameData(std::make_shared<const HuijuanInfo>(HuijuanInfo{scrolls}));
}

}  // namespace kx::hero_state
