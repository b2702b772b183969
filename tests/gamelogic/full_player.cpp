/*
 * Builds the JSON snapshot of a mid-game player by appending one record after another to a string
 * and parsing it at the end. Single records are written out by hand, while money, items, equipment
 * and heroes are derived from the design tables, so their ids fit the tables. A running index
 * varies levels, stars and counts without chance, so the same tables give the same player.
 */
#include "full_player.h"

#include "gamecore/player/arena.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/resources.h"

namespace kx {
namespace {

// Chosen by naming the list type, as in add<ItemList>. Both versions write a comma first, so the
// string must already hold a member; RoleAge serves as that start.
template<class List> void add(std::string& out, std::vector<typename List::Record> records) {
    out += str(",\"", recordName<List>(), "\":", toJson(records));
}
template<class T> void add(std::string& out, const T& record) {
    out += str(",\"", recordName<T>(), "\":", toJson(record));
}

// Every type from 1 to MaxNum gets a value, which grows with type and level: type 2 at level 20
// gives 80 + 260 = 340.
std::vector<AttrBonus> attributes(int level) {
    std::vector<AttrBonus> all;
    for (int type = 1; type <= static_cast<int>(EAttrType::MaxNum); ++type)
        all.push_back({static_cast<EAttrType>(type), EAttrAdditionType::Fixed, 40.0 * type + 13 * level});
    return all;
}

// The index spreads the values: levels run from 10 to 59 and stars from 0 to 11. With i = 63 the
// piece has level 23, 3 stars and a fight value of 1530.
HeldEquip equip(const Equip& row, int i) {
    return {.EquipId = str("e", i),
            .TemplateId = row.id,
            .Level = 10 + i % 50,
            .Quality = row.quality,
            .Star = i % 12,
            .FV = 900 + 10 * i,
            .AttrInfo = {.MAttr = {{EAttrType::PhysicAttack, EAttrAdditionType::Fixed, 320.0 + i}},
                         .SAttr = {{EAttrType::Violent, EAttrAdditionType::Fixed, 24}}}};
}

}  // namespace

JsonDoc fullPlayer() {
    std::string out = "{\"RoleAge\":1";
    add(out, RoleBaseInfo{.RoleId = 1000001,
                          .RoleName = "玄德",
                          .ServerId = 10001,
                          .Level = 36,
                          .VipLevel = 3,
                          .FV = 86420,
                          .AvatarId = 2001,
                          .HeadId = 2001,
                          .HeadFrameId = 3,
                          .PeerageId = 4});
    add(out, VipExpInfo{.VipExp = 840, .NextExp = 2000});
    add(out, ForceInfo{.LevelId = 3005,
                       .ForceList = {{1, {{1001, 3}, {1002, 3}, {1003, 3}, {1004, 3}}}, {3, {{3001, 3}, {3002, 2}}}},
                       .ForceMap = {1001, {1, 2}}});
    add(out,
        ForceEliteInfo{.LevelId = 2004, .ForceEliteLevelList = {{.LevelId = 1003, .DailyCount = 5, .CombatCount = 2}}});
    add(out, ArenaInfo{.Rank = 50, .CombatCount = 2, .DailyCount = 5});
    add(out, FriendsInfo{.DelCount = 1});

    std::vector<HeldMoney> money;
    for (const Money& row : kxMoneyTable) money.push_back({static_cast<EMoneyType>(row.id), 1200 + 37 * row.id});
    // The first two rows of the money table get fixed amounts, by their place in the table and not
    // by id, so the table needs at least two rows.
    money[0].Count = 1'286'000;
    money[1].Count = 3250;
    add<MoneyList>(out, money);
    std::vector<HeldCount> items, heroFragments, equipFragments;
    for (const Item& row : kxItemTable) items.push_back({row.id, 1 + row.id % 90});
    add<ItemList>(out, items);

    // The index is not reset between the two loops, so the heroes go on counting where the
    // equipment stopped.
    int i = 0;
    std::vector<HeldEquip> bag;
    for (const Equip& row : kxEquipTable) {
        // Every third row becomes a piece in the bag and the other two become fragments, so no
        // template is in both lists.
        if (++i % 3 == 0) bag.push_back(equip(row, i));
        else equipFragments.push_back({row.id, 5 + i % 40});
    }
    add<EquipList>(out, bag);
    add<EquipFragList>(out, equipFragments);

    std::vector<HeldHero> heroes;
    for (const Hero& row : kxHeroTable) {
        // Heroes that are not shown are skipped before the index moves, so they do not disturb the
        // alternation below.
        if (!row.munualShow) continue;
        // Odd indexes give fragments and even ones a hero, which splits the shown heroes about
        // evenly between the two lists.
        if (++i % 2) {
            heroFragments.push_back({row.id, 4 + i % 30});
            continue;
        }
        int level = 20 + i % 40;
        HeldHero hero{{.HeroId = 100 + i,
                       .TemplateId = row.id,
                       .AvatarId = row.avatarId,
                       .Level = level,
                       .Quality = 3 + i % 5,
                       .QualityLevel = 3 + i % 16,
                       .Star = 1 + i % 5,
                       .Awake = i % 11 == 0,
                       .FV = 6000 + 97 * i}};
        // Slots count from 1 and skillId from 0. The first four skills trail the hero's level by
        // their slot, so level 20 gives 19, 18, 17 and 16; the fifth stays at 0.
        for (int slot = 1; slot <= 5; ++slot)
            hero.SkillList.push_back(
                {slot, row.skillId[static_cast<std::size_t>(slot) - 1], slot < 5 ? level - slot : 0});
        for (EEquipType type : {EEquipType::Weapon, EEquipType::Mount, EEquipType::Cloak}) {
            // Takes the first row of that type, and the hero goes without the piece if the table
            // has none.
            auto piece = std::ranges::find(kxEquipTable, type, &Equip::type);
            if (piece != kxEquipTable.end())
                hero.EquipList.push_back({type, std::make_shared<const HeldEquip>(equip(*piece, i))});
        }
        hero.AttrList = attributes(level);
        heroes.push_back(std::move(hero));
    }
    add<HeroList>(out, heroes);
    add<HeroFragList>(out, heroFragments);
    // The added brace closes the object opened with RoleAge. The result is dereferenced unchecked,
    // so every record above must have produced valid JSON.
    return *JsonDoc::parse(out + '}');
}

}  // namespace kx
