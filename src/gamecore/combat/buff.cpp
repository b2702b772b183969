/*
 * Keeps the buffs of all units in one list and applies, renews and undoes their changes.
 * createBuff() replaces an older buff, computes each change from its table row and stores the
 * values used, and end() later takes back just those. Passes over the list may nest, because hooks
 * can create or end buffs, so an ended buff is only marked and is erased when the outermost pass
 * is over. Expiry is checked in update() when a check has been asked for, and for a single unit in
 * newHeroRound().
 */
#include "gamecore/combat/battle.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {

constexpr int kImmunityShields[] = {3001, 3002, 3003, 3005};
constexpr int kMostQinyinLayers = 3;

// Applies a change or takes it back, so both calls need the same value: a DealtRatio of 0.2 adds
// 0.2 and later subtracts 0.2. For damage kinds a `which` of 0 means both Physic and Magic.
void change(kxBuff& buff, const Change& what, double value, bool on) {
    kxHero& hero = buff.hero;
    double signedValue = on ? value : -value;
    auto eachKind = [&](auto apply) {
        for (auto kind : {EAttackType::Physic, EAttackType::Magic})
            if (what.which == 0 || what.which == static_cast<int>(kind)) apply(hero.damage(kind));
    };
    switch (what.what) {
        case Change::Status: {
            auto status = static_cast<EStatus>(what.which);
            hero.set(status, on);
            if (status == EStatus::Tiaoxin) hero.taunter = on ? &buff.attacker : nullptr;
            break;
        }
        case Change::DealtRatio: eachKind([&](auto& damage) { damage.ratio += signedValue; }); break;
        case Change::DealtPoints: eachKind([&](auto& damage) { damage.points += signedValue; }); break;
        case Change::TakenShare: eachKind([&](auto& damage) { on ? damage.cut(value) : damage.uncut(value); }); break;
        case Change::TakenPoints: eachKind([&](auto& damage) { damage.pointsOff += signedValue; }); break;
        case Change::Attribute: hero.addAttr(static_cast<EAttrType>(what.which), signedValue); break;
        case Change::MaxHp: on ? hero.addMaxHp(&buff.attacker, value) : hero.reduceMaxHp(value); break;
        case Change::TurnHp:
        case Change::WholeTurnHp: on ? hero.addTurnHp(value) : hero.endTurnHp(value); break;
        case Change::Anle: hero.anleDamage = on ? value : 0; break;
        // Starts with one layer, as `on` converts to 1, and ends with none; give() adds the
        // others.
        case Change::Qinyin: hero.qinyinValue = on ? value : 0, hero.qinyinLayer = on; break;
        case Change::CureExtra: hero.cureExtra += signedValue; break;
        case Change::CureMp: hero.cureExtraMp += signedValue; break;
        case Change::KillMp: hero.killExtraMp += signedValue; break;
        case Change::SavedBy: hero.savedBy = static_cast<EStatus>(what.which); break;
        case Change::Mp:  // given once
            if (on) hero.addMp(value);
            break;
    }
}

}  // namespace

bool kxBuff::isEnd() const {
    if (hero.battle.getCurrStateId() == Battle::State::Finish) return true;
    // A pool buff ignores its turns and lasts until the pool is used up or the unit dies.
    if (row.pool != EPool::Count) return hero.isDie() || hero.pool(row.pool).left <= 0;
    // With 2 turns given at round count 4 the end index is 6, so the buff still holds at 6 and
    // ends at 7.
    return (hero.isDie() && !row.outlivesDeath) || hero.accumRoundCount > heroEndActionIndex;
}

// ---- Creating ----

kxBuff* kxBuffSystem::createBuff(kxHero& attacker, kxHero& hero, int buffId, double param1, double param2, int turns,
                                 Time delay) {
    auto data = m_battle.tables.buffs.find(buffId);
    if (data == m_battle.tables.buffs.end()) {
        echoWarning("warning: buffid is not exist: ", buffId);
        return nullptr;
    }
    const BuffRow* row = findBuff(buffId);
    if (!row || hero.retired || (data->second.bossImmune && hero.isBigBoss())) return nullptr;
    replace(attacker, hero, buffId);

    auto made = std::make_shared<kxBuff>(
        kxBuff{*row, data->second, attacker, hero, param1, param2, hero.accumRoundCount + turns});
    kxBuff& buff = *made;
    bool refused = buff.isDebuff() && hero.is(EStatus::ImmuneDebuff);
    ECombatBubble text = param1 < 0 ? row->cue.down : row->cue.up;
    // A param1 of 0 has no direction, so a text appears only if both cues are the same.
    if (text != ECombatBubble::Unknown && !refused && (param1 != 0 || row->cue.up == row->cue.down))
        m_battle.stage.text(hero, text, delay);

    // A unit that the row does not concern still gets the buff in the list, but no changes and no
    // round hooks.
    buff.concerns = !row->who || row->who(hero);
    if (buff.concerns) {
        if (row->times) buff.times = row->times(hero);
        if (row->pool != EPool::Count) hero.pool(row->pool) = {param1, param1};
        if (row->begin) row->begin(buff);
        for (const Change& what : row->changes) {
            const Amount& amount = what.amount;
            // With constant 10, p1 2, param1 5, maxHp 0.1 and 1000 HP, the others 0, this is 10 +
            // 10 + 100 = 120, and 240 if times is 2.
            double value =
                (amount.constant + amount.p1 * param1 + amount.p2 * param2 + amount.maxHp * hero[EAttrType::HP]) *
                buff.times;
            if (what.what == Change::WholeTurnHp) value = std::trunc(value);
            change(buff, what, value, true);
            // The value is stored because the unit's HP may differ by the end, when computing it
            // anew would take back a wrong amount. The pointer leads into the row, which must
            // outlive the buff.
            buff.applied.emplace_back(&what, value);
        }
    }
    m_list.push_back(std::move(made));
    recheck();
    if (!refused) return &buff;
    // A refused debuff has gone through its beginning like the others and is ended here at once.
    // Older ones were replaced above, so this finds just the new one.
    replace(attacker, hero, buffId);
    return nullptr;
}

void kxBuffSystem::give(kxHero& attacker, kxHero& hero, EStatus status, double value, double value2) {
    const Gift& gift = giftOf(status);
    if (gift.sound) m_battle.stage.sound("rise_normal");
    if (status == EStatus::Qinyin && hero.is(status)) {
        // A further gift only adds a layer, up to 3; the value and the turns of the first stay.
        hero.qinyinLayer = std::min(hero.qinyinLayer + 1, kMostQinyinLayers);
        return;
    }
    if (gift.pool != EPool::Count) {
        kxHero::Pool& pool = hero.pool(gift.pool);
        // A pool in use is topped up without a new buff: 30 left of 100 plus 50 becomes 80 of 150.
        if (pool.left > 0) {
            pool.left += value;
            pool.total += value;
            return;
        }
    }
    createBuff(attacker, hero, gift.buffId, value, value2, rowOf(m_battle.tables.buffs, gift.buffId).round);
}

// With replaceadd 1 a unit holds one buff of this id, whoever gave it. Otherwise each attacker has
// its own, so two attackers can have two on the same unit.
void kxBuffSystem::replace(const kxHero& attacker, const kxHero& hero, int buffId) {
    removeIf([&](const kxBuff& buff) {
        return buff.row.id == buffId && &buff.hero == &hero &&
               (buff.data.replaceadd == 1 || &buff.attacker == &attacker);
    });
}

// ---- Ending ----

template<class Visit> void kxBuffSystem::each(Visit visit) {
    ++m_visiting;
    // Goes backwards by index: appending may move the list's storage, and new buffs land behind i,
    // so this pass does not visit them.
    for (std::size_t i = m_list.size(); i-- > 0;)  // a visit may append buffs; none is erased until the end
        if (kxBuff& buff = *m_list[i]; !buff.removed) visit(buff);
    // Only the outermost pass erases, since an inner one would shift the indices of those around
    // it.
    if (--m_visiting == 0 && std::exchange(m_hasRemoved, false))
        std::erase_if(m_list, [](auto& buff) { return buff->removed; });
}

template<class Which> bool kxBuffSystem::removeIf(Which which, bool shown) {
    bool any = false;
    each([&](kxBuff& buff) {
        if (!which(buff)) return;
        any = true;
        end(buff);
        if (shown) m_battle.stage.text(buff.hero, ECombatBubble::ClearShield, 0);
    });
    return any;
}

void kxBuffSystem::end(kxBuff& buff) {
    // Marked before anything is undone, so that a pass started by the changes or the end hook
    // skips this buff and cannot end it twice.
    buff.removed = m_hasRemoved = true;
    recheck();
    // A row marked forGood leaves its changes on the unit.
    if (!buff.row.forGood)
        for (auto& [what, value] : buff.applied) change(buff, *what, value, false);
    if (buff.row.pool != EPool::Count) buff.hero.pool(buff.row.pool) = {};
    if (buff.row.end) buff.row.end(buff);
}

void kxBuffSystem::remove(const kxHero& hero, int buffId) {
    removeIf([&](const kxBuff& buff) { return &buff.hero == &hero && buff.row.id == buffId; });
}
void kxBuffSystem::remove(const kxHero& hero, EStatus status) { remove(hero, giftOf(status).buffId); }
void kxBuffSystem::removeAll(const kxHero& hero) {
    removeIf([&](const kxBuff& buff) { return &buff.hero == &hero; });
}
void kxBuffSystem::removeHeroAllDebuff(const kxHero& hero) {
    removeIf([&](const kxBuff& buff) { return &buff.hero == &hero && buff.isDebuff() && buff.data.canClear; });
}

void kxBuffSystem::clearHeroShield(kxHero& hero, bool all) {
    removeIf([&](const kxBuff& buff) { return &buff.hero == &hero && buff.row.shield && (all || buff.data.canClear); },
             true);
    // Pools are emptied whatever canClear says. A pool buff that was left in place then counts as
    // ended at the next check.
    for (int pool = 0; pool < static_cast<int>(EPool::Count); ++pool) hero.pool(static_cast<EPool>(pool)) = {};
    recheck();
}

void kxBuffSystem::clearHeroImmuneShield(const kxHero& hero) {
    removeIf(
        [&](const kxBuff& buff) {
            return &buff.hero == &hero && std::ranges::count(kImmunityShields, buff.row.id) && buff.data.canClear;
        },
        true);
}

// ---- Queries ----

bool kxBuffSystem::heroHasDebuff(const kxHero& hero) const {
    return std::ranges::any_of(m_list, [&](auto& buff) {
        // Ended buffs can still be in the list during a pass. Only clearable debuffs count, the
        // same ones that removeHeroAllDebuff() would take.
        return !buff->removed && &buff->hero == &hero && buff->isDebuff() && buff->data.canClear;
    });
}
bool kxBuffSystem::heroHasShield(const kxHero& hero) const {
    return std::ranges::any_of(m_list,
                               [&](auto& buff) { return !buff->removed && &buff->hero == &hero && buff->row.shield; });
}

// ---- Time ----

void kxBuffSystem::update() {
    // The request is cleared before the pass, so one made during it is kept for the next update.
    if (!std::exchange(m_mustCheck, false)) return;
    each([&](kxBuff& buff) {
        // Sets the changes again in case something else has altered them. This suits kinds that
        // set a value; one that adds, such as DealtRatio, would grow with each check.
        if (buff.row.insists)
            for (auto& [what, value] : buff.applied) change(buff, *what, value, true);
        if (buff.isEnd()) end(buff);
    });
}

void kxBuffSystem::newRound(int round) {
    each([&](kxBuff& buff) {
        if (buff.row.newRound && buff.concerns) buff.row.newRound(buff, round);
    });
}

void kxBuffSystem::roundOver() {
    each([&](kxBuff& buff) {
        if (buff.row.roundOver && buff.concerns) buff.row.roundOver(buff);
    });
}

// Ends this unit's expired buffs at once, without waiting for update().
void kxBuffSystem::newHeroRound(kxHero& hero) {
    each([&](kxBuff& buff) {
        if (&buff.hero == &hero && buff.isEnd()) end(buff);
    });
}

}  // namespace kx
