#include "gamecore/combat/hero.h"

#include "gamecore/combat/melee.h"
#include "gamecore/combat/skill_runner.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {
constexpr EAttrType kFightStats[] = {EAttrType::PhysicAttack, EAttrType::PhysicDefend, EAttrType::MagicAttack,
                                     EAttrType::MagicDefend,  EAttrType::Hit,          EAttrType::Dodge,
                                     EAttrType::Violent,      EAttrType::Tough,        EAttrType::PierceDamage,
                                     EAttrType::Block};

int percentOf(double value, double of) {
    return of > 0 ? static_cast<int>(std::clamp(std::ceil(value * 100 / of), 0.0, 100.0)) : 0;
}
double awayFromZero(double amount) { return amount > 0 ? std::ceil(amount) : std::floor(amount); }
}  // namespace

// ---- Making ----

kxHero::kxHero(kxCombatPlayer& side, const BattleHero& entry, const HeroData& row, const BattleTeam& team)
    : side(side), battle(side.battle), forceType(side.forceType), entry(entry), heroRecord(row),
      avatar(rowOf(battle.tables.avatars, entry.AvatarId > 0 ? entry.AvatarId : row.avatarId)),
      avatarId(entry.AvatarId > 0 ? entry.AvatarId : row.avatarId), cell(entry.Index),
      fv(team.RoleBaseInfo ? team.RoleBaseInfo->FV : 0), vip(team.RoleBaseInfo ? team.RoleBaseInfo->VipLevel : 0),
      m_position(getFixPosition()) {
    computeAttributes();
    loadSkill();
}

bool kxHero::isBigBoss() const { return hasBossState() && battle.mode.boss.big; }

void kxHero::computeAttributes() {
    auto set = [&](EAttrType type, double value) { m_attrs[static_cast<std::size_t>(type)] = {value, 0, value}; };
    const BossRule& rule = battle.mode.boss;
    bool boss = rule.all ? forceType == ForceType::Right : hasBossState() && rule.hp != 1;
    if (battle.script) {
        for (auto type : {EAttrType::STR, EAttrType::INT, EAttrType::VIT}) set(type, 1);
        set(EAttrType::PhysicAttack, 20000), set(EAttrType::MagicAttack, 20000);
        set(EAttrType::Hit, 950), set(EAttrType::Violent, 50);
        bool friendly = entry.TemplateId > 10001 && entry.TemplateId < 10005;
        set(EAttrType::HP, entry.TemplateId == 10001 ? 1e7 : friendly ? 1.2e6 : 1e4);
    } else if (battle.mode.id == COMBAT_TYPE_LOCALTEST) {
        int grown = entry.Level - 1;
        double force = heroRecord.str + heroRecord.strGrowth * grown,
               mind = heroRecord.intelligence + heroRecord.intGrowth * grown,
               body = heroRecord.vit + heroRecord.vitGrowth * grown;
        set(EAttrType::STR, force), set(EAttrType::INT, mind), set(EAttrType::VIT, body);
        set(EAttrType::PhysicAttack, 100 + 2 * force + body), set(EAttrType::PhysicDefend, 100 + force + body);
        set(EAttrType::MagicAttack, 100 + 2 * mind), set(EAttrType::MagicDefend, 100 + mind);
        set(EAttrType::Hit, 950), set(EAttrType::Violent, 50);
        set(EAttrType::HP, (1000 + 10 * body) * 10);
    } else {
        double factor = side.teamList[static_cast<std::size_t>(side.curSection) - 1].Factor;
        if (factor <= 0) factor = 1;
        for (const AttrBonus& attr : entry.AttrList) {
            if (attr.type < EAttrType::STR || attr.type > EAttrType::MaxNum) continue;
            double value = attr.value / factor;
            set(attr.type, attr.addition == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value));
        }
        double hp = (*this)[EAttrType::HP];
        if (isDaocaoren(avatarId)) hp *= 100;
        else if (boss) hp = rule.hp > 0 ? hp * rule.hp : 2147383647;
        set(EAttrType::HP, battle.mode.pvp ? hp * 2 : hp);
        if (boss)
            for (auto& kind : m_damage) kind.ratio += rule.damage;
        bool own = forceType == ForceType::Left;
        curMp = battle.mode.pvp ? 20 : own && battle.mode.id != COMBAT_TYPE_CAMPAIGN ? 70 : 0;
    }
    curHp = (*this)[EAttrType::HP];
    auto stored = battle.setup.campaign.find(entry.HeroId);
    if (battle.mode.id == COMBAT_TYPE_CAMPAIGN && forceType == ForceType::Left &&
        stored != battle.setup.campaign.end()) {
        curHp *= std::clamp(stored->second.first, 0.0, 100.0) / 100;
        curMp = maxMp * std::clamp(stored->second.second, 0.0, 100.0) / 100;
    }
}

void kxHero::loadSkill() {
    auto level = [&](int slot) {
        int id = heroRecord.skillIds[static_cast<std::size_t>(slot)];
        if (id <= 0) return 0;
        if (battle.mode.id == COMBAT_TYPE_LOCALTEST) return 1;
        for (const BattleSkill& skill : entry.SkillList)
            if (skill.SkillId == id) return skill.Level;
        return 0;
    };
    for (int slot : heroRecord.rotation)
        if (slot >= 0 && slot < 5 && level(slot) > 0) m_rotation.push_back(slot);
    for (int slot = 0; slot < (battle.script ? 3 : 5); ++slot) {
        int id = heroRecord.skillIds[static_cast<std::size_t>(slot)];
        if (slot > 1 && level(slot) == 0) continue;
        const SkillSpec* spec = findSkill(id);
        if (!spec) {
            if (id > 0) echoWarning("------------------ invalid skillId = ", id);
            continue;
        }
        m_skills.push_back(std::make_unique<kxBaseSkill>(
            kxBaseSkill{*this, *spec, rowOf(battle.tables.skills, id), id, slot, level(slot)}));
        kxBaseSkill* skill = m_slots[static_cast<std::size_t>(slot)] = m_skills.back().get();
        energy.max = std::max(energy.max, spec->gauge);
        for (const Guard& guard : spec->guards) guards.emplace_back(&guard, skill);
        if (spec->hears) hearing.push_back(skill);
    }
    std::ranges::stable_sort(guards, {}, [](auto& guard) { return guard.first->step; });
    for (auto& skill : m_skills)
        if (skill->spec.born) skill->spec.born(*this);
}

// ---- Numbers ----

void kxHero::updateFightProperty() {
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
    if (type == EAttrType::Block) attr.added = std::max(attr.added, 0.0);
    updateFightProperty();
}

void kxHero::changeMaxHp(double fraction) {
    m_maxHpAdd += fraction;
    Attr& hp = m_attrs[static_cast<std::size_t>(EAttrType::HP)];
    hp.now = std::max(1.0, hp.base * (1 + m_maxHpAdd));
}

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

void kxHero::Damage::multiply() {
    factor = 1;
    for (double share : cuts) factor *= 1 - share;
}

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
        if (isDie() && change.source == this && !change.raises) return;
        amount *= 1 + std::max(cureExtra, 0.0);
        if (cureExtraMp > 0) {
            addMp(cureExtraMp);
            battle.stage.text(*this, ECombatBubble::MpUp, 0);
        }
        if (is(EStatus::Jinliao)) return;
        if (isDie()) setCurrState(State::Revive);
    } else {
        if (is(EStatus::Yikong)) return;
        if (isBigBoss() && battle.mode.boss.capped) amount = std::max(amount, -0.05 * (*this)[EAttrType::HP]);
    }
    amount = awayFromZero(amount);

    bool hurt = amount < 0;
    double size = std::abs(amount);
    if (change.source) (hurt ? change.source->damageStat : change.source->cureStat) += size;
    HpChange shown = change;
    if (hurt) {
        behitStat += size;
        if (store.fill == DamageStore::Hurt) store.add(size);
        if (is(EStatus::Qinyin)) {
            amount += qinyinLayer * qinyinValue;
            shown.delay = shown.delay + Time(0.5);
            battle.buffs.remove(*this, EStatus::Qinyin);
        }
        if (savedFromDeath(amount)) return;
    }
    bool soul = hurt && is(EStatus::ZuociSoul);
    if (!soul) {
        curHp = std::clamp(curHp + amount, 0.0, (*this)[EAttrType::HP]);
        if (hurt && store.fill == DamageStore::HurtAndAbsorbed)
            store.add((size + change.absorbed) * (is(EStatus::Fangu) ? 6 : 1));
        if (isDie()) {
            curMp = 0;
            battle.buffs.recheck();
        }
    }
    shown.amount = hurt && change.absorbed > 0 ? std::floor(amount - change.absorbed) : amount;
    if (soul && store.fill == DamageStore::Soul) store.add(std::abs(shown.amount));
    if (shown.numbers > 0) battle.stage.hp(*this, shown);
}

// The first deadly hit of a unit with such a card leaves a shield in place of a loss.
bool kxHero::savedFromDeath(double amount) {
    constexpr EStatus kShields[] = {EStatus::ThunderShield, EStatus::RoundShield, EStatus::LvmengShield};
    if (savedOnce.none() || curHp + amount > 0) return false;
    for (std::size_t i = 0; i < savedOnce.size(); ++i) {
        if (!savedOnce[i]) continue;
        savedOnce.reset(i);
        battle.buffs.give(*this, *this, kShields[i]);
        break;
    }
    return true;
}

void kxHero::addMp(double amount) {
    if (retired || isDie() || is(EStatus::Yikong)) return;
    if (amount > 0 && (is(EStatus::Canfei) || is(EStatus::ZuociSoul))) return;
    curMp = std::clamp(curMp + awayFromZero(amount), 0.0, maxMp);
}

// What was spared in the first round is not given back a second time.
void kxHero::endTurnHp(double amount) {
    m_turnHp -= amount;
    if (amount < 0) m_turnHpSpared = std::max(0.0, m_turnHpSpared + amount);
}

// A loss never kills in the first round: it is cut for good to what leaves 1 HP.
void kxHero::newMyRound() {
    if (!isDie()) {
        double change = m_turnHp + m_turnHpSpared;
        if (change < -curHp && battle.round.curRound <= 1) {
            m_turnHpSpared = 1 - curHp - m_turnHp;
            change = 1 - curHp;
        }
        addHp({.amount = change});
        if (!isDie() && !is(EStatus::Canfei) && !is(EStatus::ZuociSoul) && !is(EStatus::Yikong))
            curMp = std::min(curMp + (isBigBoss() ? 25 : 20), maxMp);
    }
    updateFightProperty();
}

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
    if (status == EStatus::Longyan) updateFightProperty();
}

bool kxHero::hasControlBuff() const {
    return std::ranges::any_of(CONTROL_STATUSES, [&](EStatus status) { return is(status); });
}

// ---- Place ----

Point kxHero::getBeattackPosition(const kxHero& attacker, int slot) const {
    return towardsEnemy(forceType, standing(), kColumnGap + getBeattackOffset(attacker.avatarId, slot));
}

bool kxHero::canBitui() const { return cell <= 6 && !side.livingAt(cell + 3); }

bool kxHero::execBitui(kxHero& attacker) {
    if (retired) return false;
    if (!canBitui()) {
        battle.buffs.give(attacker, *this, EStatus::Hunmi);
        return false;
    }
    if (kxHero* dead = side.at(cell + 3)) {  // changes places with him
        dead->cell = cell;
        dead->setPosition(dead->getFixPosition());
    }
    cell += 3;
    std::ranges::sort(side.heros, {}, &kxHero::cell);
    if (battle.steps.running(*this)) return true;  // gets there when he next goes home
    perform(kx::steps().moveTo(getFixPosition(), 2 * FIGHT_CHARGE_TIME.quanta));
    if (attacker.pushGivesLongyan) battle.buffs.give(attacker, attacker, EStatus::Longyan);
    return true;
}

// ---- Turns ----

void kxHero::perform(Steps list) {
    if (!retired) battle.runner().run(*this, std::move(list));
}

bool kxHero::isExecPassive(EPassiveTriggerType trigger) const {
    return std::ranges::any_of(
        m_skills, [&](auto& skill) { return skill->run && skill->run->trigger == trigger && skill->isActioning(); });
}

bool kxHero::holdsUpRound() const {
    using enum EPassiveTriggerType;
    return state == State::Revive || std::ranges::any_of(m_skills, [](auto& skill) {
               const Run* run = skill->run.get();
               if (!run || !run->busy) return false;
               return (skill->skillSeqIndex == BigSkill || run->trigger == Beattacked || run->trigger == DeathAttack) &&
                      skill->isActioning();
           });
}

bool kxHero::canBigSkill() const {
    return battle.isFighting() && !battle.left.legend.isExecBigSkilling() && !battle.right.legend.isExecBigSkilling() &&
           curMp >= maxMp && battle.foes(forceType).getCurTotalHp() > 0 && !is(EStatus::Chenmo) &&
           !is(EStatus::Hunmi) && !is(EStatus::Fengyin) && !is(EStatus::ZuociSoul) && !battle.isRingShown() &&
           !battle.getQteTarget() && skill(1);
}

bool kxHero::checkAndExecBigSkill() {
    if (!canBigSkill()) return false;
    if (curSkill) immediatelyEnd(*curSkill);
    curMp = 0;
    curSkill = skill(1);
    execSkill(*curSkill);
    return true;
}

void kxHero::execPassiveSkill(EPassiveTriggerType trigger) {
    if (retired) return;
    if (trigger == EPassiveTriggerType::DeathAttack) {
        if (std::exchange(deathAnswered, true)) return;
    } else if (is(EStatus::Hunmi) && !passivesWhileStunned) {
        return;
    } else if (trigger == EPassiveTriggerType::Beattacked && isExecBigSkilling()) {
        return;
    }
    for (auto& skill : m_skills)
        for (int form = 0; form <= static_cast<int>(skill->spec.also.size()); ++form)
            if (skill->form(form).on == trigger) execSkill(*skill, false, form);
}

void kxHero::roundBegin() {
    if (is(EStatus::Hunluan) && battle.dice.permille(500)) battle.buffs.give(*this, *this, EStatus::Hunmi);
    ++accumRoundCount;
    battle.buffs.newHeroRound(*this);
    newMyRound();
    curSkill = nullptr;
    if (isDie()) {
        execPassiveSkill(EPassiveTriggerType::DeathAttack);
        for (auto& skill : m_skills)
            if (skill->isActioning()) curSkill = skill.get();
    } else if (!is(EStatus::Hunmi) && !(is(EStatus::Jiaoxie) && is(EAttackType::Physic))) {
        execSequenceSkill();
    }
    roundEnded = !curSkill;
    if (!roundEnded) qteEval = EQTEEval::Bad, qteComboCount = 0, qteTarget = nullptr;
}

void kxHero::execSequenceSkill() {
    if ((forceType == ForceType::Right || battle.autoCombat) && !battle.script && checkAndExecBigSkill()) return;
    int slot = -1;
    if (is(EStatus::Fengyin)) {
        slot = 0;
    } else if (!m_rotation.empty()) {
        m_rotationAt = (m_rotationAt + 1) % static_cast<int>(m_rotation.size());
        slot = m_rotation[static_cast<std::size_t>(m_rotationAt)];
    }
    if (battle.script) slot = battle.script->slot(*this).value_or(slot);
    if (slot < 0 || slot > 4 || !skill(slot)) return;
    curSkill = skill(slot);
    execSkill(*curSkill);
}

void kxHero::roundBeginRedo() {
    roundEnded = false;
    curSkill = skill(0);
    if (curSkill) execSkill(*curSkill, true);
}

// ---- Life ----

void kxHero::update() {
    if (state == State::None) return;
    constexpr Time kStep = 1_f;
    m_stateTime = m_stateTime + kStep;
    if ((state == State::Show && m_stateTime >= m_stateLength) ||
        (state == State::Revive && m_stateTime > m_stateLength)) {
        // Its HP, and so its idle clip, were not known yet when the revival began.
        if (state == State::Revive && playReviveAnim && !isDie() && !battle.steps.running(*this))
            battle.stage.clip(*this, "idle", "idle");
        isReadyFight = true;
        setCurrState(State::Fight);
    }
    m_dead = isDie() ? m_dead + kStep : Time(0);
    if (isDie() && state != State::Die && (battle.isSkiped || (m_dead > Time(0.8) && battle.getQteTarget() != this)))
        setCurrState(State::Die);

    if (!roundEnded && curSkill && !curSkill->isActioning()) {
        if (curSkill->run) answerHits(*curSkill->run);
        // A repeat that never reached its target, as falling stones may, ends the chain of taps.
        if (curSkill->run && curSkill->run->redo && !battle.isRingShown() && battle.round.redoHero != this)
            qteEval = EQTEEval::Bad, qteTarget = nullptr;
        curSkill = nullptr;
        roundEnded = true;
    }
    mpFull = curMp >= maxMp ? mpFull + kStep : Time(0);
}

void kxHero::setCurrState(State next) {
    if (next == state || retired) return;
    if (state == State::Die) {
        battle.steps.stop(m_body);
        if (!m_diedEnd) diedEnd();  // the death counts, although he comes back
    }
    state = next;
    m_stateTime = 0;
    switch (next) {
        case State::Enter: {
            auto show = [this] { setCurrState(State::Show); };
            Point home = getFixPosition();
            if (isDaocaoren(heroRecord.id) || heroRecord.id == 10001) {
                m_position = home;
                battle.stage.clip(*this, "idle", "idle");
                perform(kx::steps().wait(Time(0.2).quanta).call(show));
                break;
            }
            m_position = towardsEnemy(forceType, home, -438 * (9 + battle.picks.below(3)) / 10.0);
            battle.stage.clip(*this, "run", "run");
            perform(kx::steps().moveTo(home, (Time(1.1) + battle.picks.below(7) * Time(0.1)).quanta).call(show));
            break;
        }
        case State::Show:
            execPassiveSkill(EPassiveTriggerType::InitShow);
            m_stateLength = battle.script ? Time(1) : avatar.show + Time(0.3);
            battle.stage.clip(*this, "show", "idle");
            break;
        case State::Die: die(); break;
        case State::Revive:
            m_stateLength = playReviveAnim ? std::min(avatar.revive, Time(1.8)) : playReviveAnimTime;
            isRealDied = deathAnswered = false;
            battle.stage.moment(Moment::Revived, this);
            break;
        case State::Win: battle.stage.clip(*this, "win", "win"); break;
        default: break;
    }
}

void kxHero::die() {
    m_diedEnd = false;
    if (playDiedAim) battle.stage.clip(*this, "die", "");
    battle.stage.moment(Moment::Died, this);
    battle.runner().run(m_body, kx::steps().wait(battle.isSkiped ? 0 : avatar.die.quanta).call([this] { diedEnd(); }));
    if (!keepsGauge) energy.count = 0;
}

void kxHero::diedEnd() {
    m_diedEnd = true;
    isRealDied = isDie();
    if (isRealDied) battle.heroDied(*this);
}

Time kxHero::getDiedDeltaTime() const {
    return state == State::Die ? std::clamp(avatar.die - m_stateTime, 1_f, std::max(avatar.die, 1_f)) : avatar.die;
}

// ---- Timed taps ----

bool kxHero::isQting() const { return !isDie() && lastQteLeftRound == battle.round.curRound && qteTarget; }

double kxHero::getQteEvalDamage() const {
    constexpr double kFactors[] = {1, 1.1, 1.3, 1.5};
    return kFactors[static_cast<int>(qteEval)];
}

void kxHero::pause() {
    if (!std::exchange(paused, true)) m_pausedAt = battle.timeoutClock;
    battle.steps.pause(*this);
    battle.steps.pause(m_body);
}

void kxHero::resume() {
    if (std::exchange(paused, false))
        for (auto& skill : m_skills)  // time-outs do not run on meanwhile
            if (skill->run) skill->run->begun += battle.timeoutClock - m_pausedAt;
    battle.steps.resume(*this);
    battle.steps.resume(m_body);
}

// ---- What a slot remembers ----

bool kxBaseSkill::allows(const Limit& limit) {
    const kxCombatRound& rounds = hero.battle.round;
    if (limit.battle) return count++ < limit.battle;
    if (limit.round == 1) return std::exchange(round, rounds.curRound) != rounds.curRound;
    if (limit.round > 1) {
        if (std::exchange(round, rounds.accumRound) != rounds.accumRound) count = 0;
        return count++ < limit.round;
    }
    return true;
}

double kxBaseSkill::getDamageAbsBase() const {
    return (data.baseVar + data.growthVar * level) * std::floor(0.2 * level + 1.8) * 0.5;
}

}  // namespace kx
