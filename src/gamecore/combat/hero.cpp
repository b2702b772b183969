/*
 * Keeps a unit's state in battle: attributes, HP, MP, shields, statuses and its cell. Changes of
 * HP meet in addHp, which applies bonuses and bars, keeps the statistics, fills the damage store,
 * handles death and shows the number. Attributes are stored as a base and a sum of additions, from
 * which updateFightProperty derives the current value. Buffs are told to recheck when a unit dies
 * or a shield pool runs empty.
 */
#include "gamecore/combat/hero.h"

#include "gamecore/combat/battle.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {
constexpr double kBossLossCap = 0.05;  // of the max HP, for one loss
constexpr double kTurnMp = 20, kBigBossTurnMp = 25;
constexpr double kFanguRage = 6;                        // factor on what the damage store gains
constexpr Time kNumberDelay = 0.1, kQinyinDelay = 0.6;  // of the floating number
constexpr int kColumnStep = 3;                          // from a cell to the one behind it
constexpr EAttrType kFightStats[] = {EAttrType::PhysicAttack, EAttrType::PhysicDefend, EAttrType::MagicAttack,
                                     EAttrType::MagicDefend,  EAttrType::Hit,          EAttrType::Dodge,
                                     EAttrType::Violent,      EAttrType::Tough,        EAttrType::PierceDamage,
                                     EAttrType::Block};

// Rounds up, so that 1 HP of 1000 shows as 1 percent and not as 0.
int percentOf(double value, double of) {
    return of > 0 ? static_cast<int>(std::clamp(std::ceil(value * 100 / of), 0.0, 100.0)) : 0;
}
// A change of 0.2 becomes 1 and one of -0.2 becomes -1, so a small change is not lost.
double awayFromZero(double amount) { return amount > 0 ? std::ceil(amount) : std::floor(amount); }
}  // namespace

// ---- Attributes ----

void kxHero::updateFightProperty() {
    // The floor applies to the result and not to the sum: base 100 with -150 added shows 0, and a
    // later +60 gives 10. Taking a buff back therefore restores the exact former value.
    for (EAttrType type : kFightStats) {
        Attr& attr = m_attrs[static_cast<std::size_t>(type)];
        attr.now = std::max(0.0, attr.base + attr.added);
    }
    if (!is(EStatus::Longyan)) return;
    Attr &physic = m_attrs[static_cast<std::size_t>(EAttrType::PhysicAttack)],
         &magic = m_attrs[static_cast<std::size_t>(EAttrType::MagicAttack)];
    physic.now = magic.now = std::max(physic.now, magic.now);
}

void kxHero::addAttr(EAttrType type, double amount) {
    Attr& attr = m_attrs[static_cast<std::size_t>(type)];
    attr.added += amount;
    // For Block the sum itself is floored, so a reduction beyond zero leaves no debt for later
    // additions.
    if (type == EAttrType::Block) attr.added = std::max(attr.added, 0.0);
    updateFightProperty();
}

// Fractions add up on the base: 1000 with 0.2 and 0.1 gives 1300, not 1320. Current HP is left to
// the callers.
void kxHero::changeMaxHp(double fraction) {
    m_maxHpAdd += fraction;
    Attr& hp = m_attrs[static_cast<std::size_t>(EAttrType::HP)];
    hp.now = std::max(1.0, hp.base + hp.base * m_maxHpAdd);
}

// The unit also heals by what the maximum gained. This goes through addHp, so healing bonuses and
// bars apply to it while the new maximum stands regardless.
void kxHero::addMaxHp(kxHero* source, double fraction, bool shown) {
    if (fraction < 0) return echoWarning("warning: invalid addBuffMaxHp param: ", fraction);
    double before = (*this)[EAttrType::HP];
    changeMaxHp(fraction);
    addHp({.source = source, .amount = (*this)[EAttrType::HP] - before, .numbers = shown, .delay = 0});
}

// Never kills, and never raises the dead.
void kxHero::reduceMaxHp(double fraction) {
    if (fraction < 0) return echoWarning("warning: invalid reduceBuffMaxHp param: ", fraction);
    changeMaxHp(-fraction);
    if (!isDie()) curHp = std::clamp(curHp, 1.0, (*this)[EAttrType::HP]);
}

// Cuts of 0.1 and 0.2 give 0.9 * 0.8 = 0.72. The product is rebuilt from the list because a cut of
// 1 makes it 0, which no division could undo.
void kxHero::Damage::multiply() {
    factor = 1;
    for (double share : cuts) factor *= 1 - share;
}

// Takes out one equal entry, so of two buffs with the same share the other stays. The share must
// be exactly the number that was put in.
void kxHero::Damage::uncut(double share) {
    auto found = std::ranges::find(cuts, share);
    if (found != cuts.end()) cuts.erase(found);
    multiply();
}

// ---- HP and MP ----

int kxHero::getHpPercent() const { return percentOf(curHp, (*this)[EAttrType::HP]); }
int kxHero::getMpPercent() const { return percentOf(curMp, maxMp); }

void kxHero::addHp(const HpChange& change) {
    double amount = change.amount;
    if (amount == 0 || retired) return;
    if (amount > 0) {
        // Nobody rises once the battle is over. A unit that fell in the middle of its own blow, for example by damage
        // thrown back, does not rise again by what that blow heals: its death would never count.
        if (isDie() && (battle.getCurrStateId() == Battle::State::Finish || (change.source == this && !change.raises)))
            return;
        amount *= 1 + std::max(cureExtra, 0.0);
        if (cureExtraMp > 0) {
            addMp(cureExtraMp);
            battle.stage.text(*this, ECombatBubble::MpUp, 0);
        }
        // Stands after the MP gain, so a unit barred from healing still gets the MP.
        if (is(EStatus::Jinliao)) return;
        if (isDie()) setCurrState(State::Revive);
    } else {
        if (is(EStatus::Yikong)) return;
        if (isBigBoss() && battle.mode.boss.capped) amount = std::max(amount, -kBossLossCap * (*this)[EAttrType::HP]);
    }
    amount = awayFromZero(amount);

    bool hurt = amount < 0;
    double size = std::abs(amount);
    kxHero* source = change.source;
    if (source && !hurt) source->cureStat += size;
    // Damage to one's own side is not credited. The statistics use the rounded amount before it is
    // limited by the HP that is left.
    if (source && hurt && &source->side != &side) source->damageStat += size;
    HpChange shown = change;
    if (!shown.delay) shown.delay = hurt && is(EStatus::Qinyin) ? kQinyinDelay : kNumberDelay;
    if (hurt) {
        behitStat += size;
        if (store.fill == DamageStore::Hurt) store.add(size);
        // One loss uses the status up. Its layers change the amount after `size` was taken, so the
        // statistics do not contain them, but the test for a deadly hit below does.
        if (is(EStatus::Qinyin)) {
            amount += qinyinLayer * qinyinValue;
            battle.buffs.remove(*this, EStatus::Qinyin);
        }
        if (savedFromDeath(amount)) return;
    }
    // In this status the loss leaves HP alone and can fill the store instead.
    bool soul = hurt && is(EStatus::ZuociSoul);
    if (!soul) {
        curHp = std::clamp(curHp + amount, 0.0, (*this)[EAttrType::HP]);
        if (hurt && store.fill == DamageStore::HurtAndAbsorbed)
            store.add((size + change.absorbed) * (is(EStatus::Fangu) ? kFanguRage : 1));
        if (isDie()) {
            curMp = 0;
            battle.buffs.recheck();
        }
    }
    // The number shown includes what shields took: a loss of 300 with 200 absorbed appears as
    // -500.
    shown.amount = hurt && change.absorbed > 0 ? std::floor(amount - change.absorbed) : amount;
    if (soul && store.fill == DamageStore::Soul) store.add(std::abs(shown.amount));
    if (shown.numbers > 0) battle.stage.hp(*this, shown);
}

// Some buff cards turn the first deadly hit on a unit into a shield.
bool kxHero::savedFromDeath(double amount) {
    if (!savedBy || curHp + amount > 0) return false;
    // savedBy is emptied before the buff is given, so a card saves once. The deadly loss is
    // dropped entirely.
    battle.buffs.give(*this, *this, *std::exchange(savedBy, std::nullopt));
    return true;
}

void kxHero::addMp(double amount) {
    // Yikong blocks gains and losses of MP, while the two statuses below block gains alone.
    if (retired || isDie() || is(EStatus::Yikong)) return;
    if (amount > 0 && (is(EStatus::Canfei) || is(EStatus::ZuociSoul))) return;
    curMp = std::clamp(curMp + awayFromZero(amount), 0.0, maxMp);
}

// The part of a loss that the first round spared is not given back a second time.
void kxHero::endTurnHp(double amount) {
    m_turnHp -= amount;
    if (amount < 0) m_turnHpSpared = std::max(0.0, m_turnHpSpared + amount);
}

// In the first round a loss per turn never kills: it is cut, permanently, to the amount that leaves 1 HP.
void kxHero::newMyRound() {
    if (!isDie()) {
        double change = m_turnHp + m_turnHpSpared;
        // With 100 HP and -150 per turn, 51 is spared and the unit loses 99. The 51 stays in
        // m_turnHpSpared, so later rounds also take 99. If a part of -80 then ends, endTurnHp
        // leaves -70 and nothing spared.
        if (change < -curHp && battle.round.curRound <= 1) {
            m_turnHpSpared = 1 - curHp - m_turnHp;
            change = 1 - curHp;
        }
        addHp({.amount = change});
        if (!isDie() && !is(EStatus::Canfei) && !is(EStatus::ZuociSoul) && !is(EStatus::Yikong))
            curMp = std::min(curMp + (isBigBoss() ? kBigBossTurnMp : kTurnMp), maxMp);
    }
    updateFightProperty();
}

// The pool for the kind of attack is drained first, then the others in this order. Damage of 500
// against 200 and 1000 points empties the first, leaves 700 in the second and returns 0. What the
// Sunshangxiang pool takes also heals the unit.
double kxHero::useDamageShield(double damage, EAttackType kind) {
    for (EPool which : {kind == EAttackType::Physic ? EPool::Physic : EPool::Magic, EPool::Common, EPool::Sunshangxiang,
                        EPool::Sunquan, EPool::Xuhuang, EPool::Daqiao, EPool::Rende}) {
        Pool& points = pool(which);
        double taken = std::min(damage, points.left);
        if (taken <= 0) continue;
        damage -= taken;
        points.left -= taken;
        if (points.left <= 0) battle.buffs.recheck();
        if (which == EPool::Sunshangxiang) addHp({.source = this, .amount = taken});
    }
    return damage;
}

int kxHero::getMsPercent() const {
    Pool sum;
    for (const Pool& pool : m_pools) sum.total += pool.total, sum.left += pool.left;
    return sum.total > 1 ? percentOf(sum.left, sum.total) : 0;
}

void kxHero::set(EStatus status, bool on) {
    m_statuses[static_cast<std::size_t>(status)] = on;
    // Longyan changes the attack values, so they are derived again when it comes or goes.
    if (status == EStatus::Longyan) updateFightProperty();
}

bool kxHero::hasControlBuff() const {
    return std::ranges::any_of(CONTROL_STATUSES, [&](EStatus status) { return is(status); });
}

// ---- Place ----

bool kxHero::canBitui() const { return columnOf(cell) < 3 && !side.livingAt(cell + kColumnStep); }

// Pushes the unit one column back, from cell 2 to 5 for example. Without a free cell behind it, it
// gets Hunmi and stays. A dead unit there does not block the push but moves forward.
bool kxHero::execBitui(kxHero& attacker) {
    if (retired) return false;
    if (!canBitui()) {
        battle.buffs.give(attacker, *this, EStatus::Hunmi);
        return false;
    }
    if (kxHero* dead = side.at(cell + kColumnStep)) {  // the two change places
        dead->cell = cell;
        dead->setPosition(dead->getFixPosition());
    }
    cell += kColumnStep;
    // Keeps the side's list in cell order after the exchange.
    std::ranges::sort(side.heros, {}, &kxHero::cell);
    m_outOfPlace = true;
    // The cell has changed already, but the walk would disturb the running steps. m_outOfPlace
    // remains set until walkHome gets through.
    if (battle.steps.running(*this)) return true;
    walkHome();
    if (attacker.pushGivesLongyan) battle.buffs.give(attacker, attacker, EStatus::Longyan);
    return true;
}

void kxHero::walkHome() {
    if (isDie() || battle.steps.running(*this)) return;
    m_outOfPlace = false;
    // The walk takes 36 quanta, 0.12 s, and is left out if the unit already stands in its place.
    if (!(m_position == getFixPosition())) perform(kx::steps().moveTo(getFixPosition(), 2 * FIGHT_CHARGE_TIME.quanta));
}

}  // namespace kx
