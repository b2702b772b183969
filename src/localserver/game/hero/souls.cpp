// The soul halls, whose total strengthens every hero, and the picture scrolls.
#include "gamecore/player/hero/souls.h"

#include "gamecore/tables/hero_bonds.h"
#include "localserver/game/making.h"
#include "localserver/game/unlock.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

constexpr EErrorCode kSoulAtTop{32803};

// The pointer leads into the record, so a level written through it is kept there. It may dangle
// once addSoul puts another soul or hall into the lists.
HeldSoul* findSoul(HeroSoulInfo& info, int heroId) {
    for (SoulHall& hall : info.HallList)
        for (HeldSoul& soul : hall.HeroList)
            if (soul.TemplateId == heroId) return &soul;
    return nullptr;
}

// A country without a hall gets an empty one first; insert returns the place of the new hall, so
// the iterator stays usable after the list has grown. Nothing here looks for duplicates: the
// activation request does that with findSoul before it calls.
void addSoul(HeroSoulInfo& info, const HeroSoul& place, int level) {
    auto hall = std::ranges::find(info.HallList, place.country, &SoulHall::Country);
    if (hall == info.HallList.end()) hall = info.HallList.insert(hall, {place.country, {}});
    hall->HeroList.push_back({place.id, level});
}

// Rebuilds the totals from nothing, so calling it twice does no harm. Attack and defence each
// serve both the physical and the magic attribute: souls with atk 10 and 20 give 30 to
// PhysicAttack and 30 to MagicAttack. A soul whose level has no row adds nothing.
void addUp(HeroSoulInfo& info) {
    using enum EAttrType;
    double attack = 0, defence = 0, health = 0;
    for (const SoulHall& hall : info.HallList)
        for (const HeldSoul& soul : hall.HeroList)
            if (const HeroSoulUpgrade* level = kxHeroSoulUpgradeTable.getRecord(soul.Level)) {
                attack += level->atk;
                defence += level->def;
                health += level->hp;
            }
    constexpr auto kFixed = EAttrAdditionType::Fixed;
    info.AttrList = {{HP, kFixed, health},
                     {PhysicAttack, kFixed, attack},
                     {PhysicDefend, kFixed, defence},
                     {MagicAttack, kFixed, attack},
                     {MagicDefend, kFixed, defence}};
}

// The totals must be rebuilt before the strength is marked as changed, because the hero bonus
// copies AttrList and does not look at the halls.
Reply soulsReply(Role& role, Holdings& holdings) {
    addUp(role.record<HeroSoulInfo>());
    role.did(Deed::HeroSoulUp);
    holdings.strengthChanged();
    return holdings.addTo(Reply().add(role.read<HeroSoulInfo>()));
}

}  // namespace

HERO_BONUS(souls) { std::ranges::copy(role.read<HeroSoulInfo>().AttrList, std::back_inserter(bonuses)); }

ON_NEW_ROLE(hero_souls) {
    role.record<HeroSoulInfo>();
    role.record<HuijuanInfo>();
}

ON_NEW_BOT(hero_souls) {
    constexpr int kLevelsPerSoulLevel = 8;
    if (!isUnlocked(role, EFuncType::HeroSoul)) return;
    auto& info = role.record<HeroSoulInfo>();
    // Soul levels are drawn with the bot's level divided by 8 as the upper bound, so at level 40 a
    // soul gets at most 5. The totals are added up once, after the last soul.
    for (const auto& hero : role.read<HeroList>())
        if (const HeroSoul* place = kxHeroSoulTable.getRecord(heldKey(*hero)))
            addSoul(info, *place, world().random(1, role.level() / kLevelsPerSoulLevel));
    addUp(info);
}

SERVE(GS_HeroSoul_Data_Req) {
    return Reply().add(caller.player().read<HeroSoulInfo>()).add(caller.player().read<HuijuanInfo>());
}

// The first level is free: no window shows a price for it.
SERVE(GS_HeroSoul_Activate_Req) {
    Role& role = caller.player();
    auto& info = role.record<HeroSoulInfo>();
    const HeroSoul& place = existing(kxHeroSoulTable.getRecord(request.TemplateId));
    require(isUnlocked(role, EFuncType::HeroSoul) && heldHero(role, place.id), EErrorCode::ActivateLimit);
    require(!findSoul(info, place.id), EErrorCode::AlreadyExists);
    addSoul(info, place, 1);
    Holdings holdings(role);
    return soulsReply(role, holdings);
}

SERVE(GS_HeroSoul_LevelUpgrade_Req) {
    Role& role = caller.player();
    HeldSoul& soul = existing(findSoul(role.record<HeroSoulInfo>(), request.TemplateId));
    // A missing row for the next level means that the soul is at the top, which has its own error.
    const HeroSoulUpgrade& next = existing(kxHeroSoulUpgradeTable.getRecord(soul.Level + 1), kSoulAtTop);
    Holdings holdings(role);
    require(role.level() >= next.roleLvl && holdings.hero(soul.TemplateId).HeroBaseInfo.Star >= next.heroStar);
    // The price is that of the level to be reached, and the soul rises only after it has been
    // paid.
    holdings.pay(soulCosts(soul.TemplateId, next));
    soul.Level = next.lvl;
    return soulsReply(role, holdings);
}

SERVE(GS_HeroSoul_ActiveHuijuan_Req) {
    Role& role = caller.player();
    const HeroHuijuan& scroll = existing(kxHeroHuijuanTable.getRecord(request.Id));
    auto& activated = role.record<HuijuanInfo>();
    require(std::ranges::count(activated, scroll.id) == 0, EErrorCode::CollectAward);
    // A soul of any level will do. The scroll's id in the list above marks its award as given.
    for (int hero : scroll.tids) require(findSoul(role.record<HeroSoulInfo>(), hero), EErrorCode::ActivateLimit);
    activated.push_back(scroll.id);
    Holdings holdings(role);
    holdings.give(scroll.awardList);
    return holdings.addTo(Reply().add(activated));
}

}  // namespace kx
