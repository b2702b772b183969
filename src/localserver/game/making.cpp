#include "localserver/game/making.h"

#include "localserver/stand_in.h"

#include "gamecore/tables/hero_growth.h"

#include <cmath>

namespace kx {

std::vector<AttrBonus> attributes(const Hero& row, int level, double strength) {
    using enum EAttrType;
    int grown = level - 1;
    double force = row.str + row.strGrowth * grown, mind = row.int_ + row.intGrowth * grown, body = row.vit + row.vitGrowth * grown;
    std::vector<AttrBonus> all;
    auto add = [&](EAttrType type, double value) { all.push_back({type, EAttrAdditionType::Fixed, std::round(value)}); };
    add(STR, force), add(INT, mind), add(VIT, body);
    add(HP, strength * (500 + 10 * body));
    add(PhysicAttack, strength * 2 * force), add(PhysicDefend, strength * force);
    add(MagicAttack, strength * 2 * mind), add(MagicDefend, strength * mind);
    add(Hit, 950), add(Violent, 50);
    return all;
}

HeldHero recruit(const Hero& row) {
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(row.rarity);
    HeldHero hero{{.HeroId = row.id, .TemplateId = row.id, .AvatarId = row.avatarId, .Level = 1, .Quality = row.rarity, .QualityLevel = 1, .Star = rarity ? rarity->star : 1}, {}, {}, {}, attributes(row, 1)};
    hero.Xiulian.Level = 1;
    hero.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 100});
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot)
        if (row.skillId[slot])
            hero.SkillList.push_back({static_cast<int>(slot) + 1, row.skillId[slot], row.skillLvl[slot] <= 1 ? 1 : 0});
    for (const AttrBonus& attr : hero.AttrList)
        if (attr.type >= EAttrType::HP && attr.type <= EAttrType::MagicDefend) hero.HeroBaseInfo.FV += static_cast<std::int64_t>(attr.value / (attr.type == EAttrType::HP ? 5 : 1));
    return hero;
}

HeldEquip forge(const Equip& row) {
    HeldEquip equip{.EquipId = randomToken(), .TemplateId = row.id, .Level = 1, .Quality = row.quality};
    for (const EquipAttr& attr : row.mainAttr) {
        equip.AttrInfo.MAttr.push_back({attr.type, attr.addition, attr.base});
        equip.FV += static_cast<std::int64_t>(attr.base);
    }
    for (const EquipAttr& attr : row.subAttr) equip.AttrInfo.SAttr.push_back({attr.type, attr.addition, attr.base});
    return equip;
}

}  // namespace kx
