#include "gamecore/combat/kit.h"

namespace kx::kit {

// Dingfeng: shields himself and the ally behind him against physical damage. When he starts a turn with a debuff, his
// damage rises for good, the debuff is cleared and his allies are healed.

static bool awakeAndShielded(Act& act) { return awake(act) && act.hero.is(DingfengShield); }
static bool hasDebuff(Act& act) { return act.battle.buffs.heroHasDebuff(act.hero); }

static Units selfAndAllyBehind(Act& act) {
    kxHero* behind = act.hero.side.livingAt(act.hero.cell + 3);
    return behind ? Units{&act.hero, behind} : Units{&act.hero};
}
static void shieldBoth(Act& act) {
    for (kxHero* ally : act.targets) {
        ally->resume();
        act.battle.buffs.give(act.hero, *ally, DingfengShield);
    }
}

// dealsMore() would show a second text beside the one that the row shows.
static void growStronger(Act& act) {
    kxHero::Damage& dealt = act.hero.damage(Physic);
    dealt.ratio += act.ratio();
    dealt.points += act.addend();
}

static const Kit dingfeng{"Dingfeng", 30100, {
    // Normal attack: 雪中奋短兵
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {21_f}, .beats = {{57_f, strike(give(Tiaoxin))}},
     .scale = timesIf(awakeAndShielded, 1.5)},
    // Big skill: 解甲破敌
    {.choose = selfAndAllyBehind,
     .beats = {{42_f, on(me, heal(MaxHp))}, {70_f, shieldBoth},
               {120_f, when(awakeAndShielded, on(me, dealsMore(AnyDamage, turns(2))))}},
     .home = true, .ratio = 0.3},
    // Second skill: 披霜
    {.before = {Passive1}, .beats = {{23_f, give(DingfengShield)}, {33_f, heal(MaxHp)}}, .home = true, .ratio = 0.2},
    // Passive 1: 愈挫愈奋
    {.when = hasDebuff, .beats = {{17_f, growStronger, say(ECombatBubble::PhysicMagicDamageUp)}}, .after = {Passive2},
     .ratio = 0.5},
    // Passive 2: 踏雪无痕
    {.beats = {{22_f, cleanse, on(allies(Random_5), heal(MaxHp)),
                when(awake, on(allies(Condition_MaxHp), give(DingfengShield)))}},
     .ratio = 0.05},
}};

}  // namespace kx::kit
