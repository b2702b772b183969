/*
 * Keeps the units of one side, wave by wave, and answers questions about them. `heros` lists only
 * the present wave, sorted by cell, while `m_made` owns every unit created, so pointers to units
 * of earlier waves stay valid. gotoNextSection() saves the damage total, builds the new units and
 * then gives them the server's buffs, in that order. The dead stay in `heros` until the wave is
 * replaced.
 */
#include "gamecore/combat/battle.h"
#include "platform/log.h"

#include <cmath>

namespace kx {
namespace {
constexpr double kRevivalMp = 90;
}  // namespace

// The formation god comes from the first wave and is kept through all later ones.
kxCombatPlayer::kxCombatPlayer(Battle& battle, ForceType force, const std::vector<BattleTeam>& teams)
    : battle(battle), forceType(force), teamList(teams),
      legend(*this, teams.empty() ? std::nullopt : teams.front().Formation) {}

// Waves are numbered from 1, so `section` must be at least 1.
void kxCombatPlayer::makeSection(int section) {
    // The old units live on in `m_made`, so their buffs and timed steps have to be ended here by
    // hand.
    for (kxHero* hero : heros) {
        battle.buffs.removeAll(*hero);
        battle.steps.stop(*hero);
        hero->retired = true;
    }
    heros.clear();
    // Past the last wave the side is left without units, and curSection keeps its value.
    if (section > maxSection()) return;
    curSection = section;
    const BattleTeam& team = teamList[static_cast<std::size_t>(section) - 1];
    for (const BattleHero& entry : team.HeroList) {
        // Skips partners in cells 10 to 12 and any second entry for a cell: of two units in cell 3
        // the first stays.
        if (entry.Index < 1 || entry.Index > 9 || at(entry.Index)) continue;
        auto row = battle.tables.heroes.find(entry.TemplateId);
        if (row == battle.tables.heroes.end()) {
            echoWarning("kxHero:init: roleTempalte ", entry.TemplateId);
            continue;
        }
        heros.push_back(m_made.emplace_back(std::make_shared<kxHero>(*this, entry, row->second, team)).get());
    }
    // The place in this list decides which enemy a unit is paired with in the action order.
    std::ranges::sort(heros, {}, &kxHero::cell);
}

void kxCombatPlayer::initServerBuff() {
    if (curSection < 1 || curSection > maxSection()) return;
    const BattleTeam& team = teamList[static_cast<std::size_t>(curSection) - 1];
    for (kxHero* hero : heros) {
        for (const std::vector<double>& entry : team.BuffList) {
            // An empty entry is looked up as id 0, like any other id.
            int id = entry.empty() ? 0 : static_cast<int>(entry[0]);
            auto data = battle.tables.buffs.find(id);
            if (data == battle.tables.buffs.end()) {
                echoWarning("warning: invalid buffId ", id);
                continue;
            }
            const BuffData& row = data->second;
            battle.buffs.createBuff(*hero, *hero, id, row.param1, row.param2, row.round);
        }
    }
}

void kxCombatPlayer::gotoNextSection() {
    // After wave 3 of 3 the number goes from 3 to 0, which passes the check below and makes wave 1
    // again.
    if (forceType == ForceType::Right && battle.setup.trial == ETrialType::RoundLive && curSection >= maxSection())
        curSection = 0;  // the enemy's waves repeat without end
    if (curSection >= maxSection()) return;
    // Must come before makeSection(), which removes the units whose damage is summed.
    lastBossStatAccum = getBigBossHitHpStat();
    makeSection(curSection + 1);
    initServerBuff();
}

void kxCombatPlayer::reborn() {
    for (kxHero* hero : heros) {
        hero->addHp({.source = hero, .amount = (*hero)[EAttrType::HP], .raises = true});
        battle.buffs.give(*hero, *hero, EStatus::RebornShield);
        battle.stage.effect({.id = kCureEffect, .on = hero});
        hero->addMp(kRevivalMp);
        battle.stage.text(*hero, ECombatBubble::MpUp, 0);
    }
    battle.stage.sound("cure");
    // Comes last because the new round starts only if neither side is dead, so the units need
    // their HP back first.
    battle.round.reborn();
}

const BattleRole& kxCombatPlayer::role() const {
    // Static, so that the reference stays valid when there is no wave or its role is unset.
    static const BattleRole none;
    return !teamList.empty() && teamList.front().RoleBaseInfo ? *teamList.front().RoleBaseInfo : none;
}

Units kxCombatPlayer::living() const {
    Units found;
    std::ranges::copy_if(heros, std::back_inserter(found), [](kxHero* hero) { return !hero->isDie(); });
    return found;
}

int kxCombatPlayer::getLivedHeroCount() const {
    return static_cast<int>(std::ranges::count_if(heros, [](kxHero* hero) { return !hero->isDie(); }));
}

int kxCombatPlayer::living(ECountryType country) const {
    return static_cast<int>(
        std::ranges::count_if(heros, [&](kxHero* hero) { return !hero->isDie() && hero->is(country); }));
}

kxHero* kxCombatPlayer::at(int cell) const {
    auto found = std::ranges::find(heros, cell, &kxHero::cell);
    return found == heros.end() ? nullptr : *found;
}

kxHero* kxCombatPlayer::livingAt(int cell) const {
    kxHero* hero = at(cell);
    return hero && !hero->isDie() ? hero : nullptr;
}

double kxCombatPlayer::getCurTotalHp() const {
    double sum = 0;
    for (const kxHero* hero : heros) sum += hero->curHp;
    return sum;
}

double kxCombatPlayer::getCurrHpPercent() const {
    double whole = 0;
    for (const kxHero* hero : heros) whole += (*hero)[EAttrType::HP];
    // Rounds to the nearest whole number: 1234 of 5000 HP is 24.68 % and gives 25. A side without
    // units gives 0.
    return whole > 0 ? std::floor(getCurTotalHp() * 100 / whole + 0.5) : 0;
}

double kxCombatPlayer::getBigBossHitHpStat() const {
    double sum = 0;
    for (const kxHero* hero : heros) sum += hero->damageStat;
    // With 500 from earlier waves, damage of 100.2 and 200.5 gives 500 + 301 = 801.
    return lastBossStatAccum + std::ceil(sum);
}

bool kxCombatPlayer::isAllRealDied() const {
    // Also true for an empty list, so a wave from which no unit could be made counts as beaten.
    return std::ranges::all_of(heros, [](kxHero* hero) { return hero->isRealDied; });
}

bool kxCombatPlayer::isLastSection() const {
    if (forceType == ForceType::Right && battle.setup.trial == ETrialType::RoundLive) return false;
    return curSection >= maxSection();
}

// Waiting lets running actions finish before the battle ends or the wave changes. The two checks
// differ only in isLastSection(), so they are never both true.
bool kxCombatPlayer::isOver() const { return isAllRealDied() && isLastSection() && !battle.round.isNeedWait(); }
bool kxCombatPlayer::needNextSection() const {
    return isAllRealDied() && !isLastSection() && !battle.round.isNeedWait();
}

}  // namespace kx
