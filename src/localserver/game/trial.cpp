// The trials. All five are open every day; only a victory uses up an attempt, and raises the trial's level.
#include "gamecore/player/trial.h"

#include "gamecore/player/formation.h"
#include "gamecore/tables/challenge.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/guards.h"
#include "localserver/game/making.h"
#include "localserver/game/operate/effects.h"
#include "localserver/game/unlock.h"
#include "network/msg_trial.h"

#include <cmath>

namespace kx {
namespace {

constexpr int kFreeFights = 2;
constexpr double kFirstMirror = 0.8;     // the mirror team's share of the player's strength at level 1
constexpr double kMirrorGrowth = 0.015;  // added to that share with each level

// A wave of a trial's enemies at level 1.
struct TrialWave : LineUp {
    ETrialType type{};
};
RECORD(TrialWave, id, type, p, boss, lv, bossLvl, diff, bossDiff, fmid, zwid)
Table<TrialWave> kTrialWaves{{.file = "config/trial/trialNpcCsv", .key = grouped(&TrialWave::type)}};

const Trial& rowOf(ETrialType type) { return existing(kxTrailCsvTable.getRecord(type)); }

// Level and AwardList must change together, so set the level only through here. The award grows
// evenly: with a first of 100 and 20 more for each level, level 4 brings 100 + 20 * 3 = 160.
void setLevel(TrialEntry& trial, int level) {
    auto [type, id, first, more] = rowOf(trial.TrialType).award;
    trial.Level = level;
    trial.AwardList = {{static_cast<EResourceType>(type), id, first + more * (level - 1)}};
}

// The number comes from the client. One that matches no trial finds no entry and is refused, as is
// a trial whose function is still locked. The reference points into the role's record, so changes
// to it are kept.
TrialEntry& trialOf(Role& role, int number) {
    auto type = static_cast<ETrialType>(number);
    auto& trials = role.record<TrialInfo>().TrialList;
    auto trial = std::ranges::find(trials, type, &TrialEntry::TrialType);
    require(trial != trials.end());
    require(isUnlocked(role, trialFunction(type)), EErrorCode::ActivateLimit);
    return *trial;
}

BattleTeam mirrorImage(const Role& role, int level) {
    BattleTeam image{.RoleBaseInfo = BattleRole{}, .HeroList = ownTeam(role).HeroList};
    // Leaves out units whose Index lies beyond the cells of the formation, so the image has only
    // those that stand in one.
    std::erase_if(image.HeroList, [](const BattleHero& unit) { return unit.Index > kFormationCells; });
    for (BattleHero& unit : image.HeroList) {
        unit.HeroId = -unit.Index;
        // Only the types from HP to MagicDefend are scaled, which relies on their order in the
        // enum. The share is 0.8 at level 1 and 0.86 at level 5, where 1000 becomes 860. It is
        // 0.995 at level 14 and 1.01 at level 15, so from there on the image is stronger than the
        // player.
        for (AttrBonus& attr : unit.AttrList)
            if (attr.type >= EAttrType::HP && attr.type <= EAttrType::MagicDefend)
                attr.value = std::round(attr.value * (kFirstMirror + kMirrorGrowth * (level - 1)));
    }
    image.RoleBaseInfo->Level = role.level();
    // Worked out last, so that it reflects the scaled attributes.
    image.RoleBaseInfo->FV = fightValue(image);
    return image;
}

// The image fight has one wave, made from the player's own team; the other trials read theirs from
// the table.
std::vector<BattleTeam> enemies(const Role& role, const TrialEntry& trial) {
    if (trial.TrialType == ETrialType::ImageFight) return {mirrorImage(role, trial.Level)};
    std::vector<BattleTeam> waves;
    // Each wave is a copy, so raising its levels leaves the table alone. A row with lv 30 meets
    // the player at 34 when the trial is at level 5.
    for (LineUp wave : kTrialWaves.getRecords(trial.TrialType)) {
        wave.lv += trial.Level - 1;
        wave.bossLvl += trial.Level - 1;
        waves.push_back(guardTeam(wave));
    }
    // The preview takes the first wave without looking, so an empty list must not leave here.
    require(!waves.empty(), EErrorCode::ConfigAbnormal);
    return waves;
}

// Pays out the AwardList as it stands, which is that of the level just fought. A caller that
// raises the level must do so afterwards.
void reward(Role& role, Holdings& holdings, TrialEntry& trial) {
    useAttempt(trial);
    holdings.give(withEventDrops(EFuncType::TrialRoundKill, trial.AwardList));
    role.did(Deed::TrialFight, 1, static_cast<int>(trial.TrialType));
}

}  // namespace

EACH_DAY(trial) {
    for (ETrialType type : kTrialTypes) {
        auto& trials = role.record<TrialInfo>().TrialList;
        auto trial = std::ranges::find(trials, type, &TrialEntry::TrialType);
        // Adds a trial that the role does not have yet, such as one new to kTrialTypes; the others
        // keep their level. insert returns the new entry, since the old iterator is no longer
        // valid.
        if (trial == trials.end()) trial = trials.insert(trial, {.TrialType = type});
        // The level stays the same, but the award is worked out again, so a change in the table
        // arrives with the next day.
        setLevel(*trial, trial->Level);
        renewAttempts(*trial, kFreeFights);
        trial->StartTm = World::startOfDay(world().day());
        trial->EndTm = trial->StartTm + kDay;
    }
}

SERVE(GS_Trial_Data_Req) { return Reply().add(caller.player().read<TrialInfo>()); }

SERVE(GS_Trial_FightPreview_Req) {
    Role& role = caller.player();
    return Reply().add("EnemyTeam", enemies(role, trialOf(role, request.TrialType)).front());
}

SERVE(GS_Trial_FightStart_Req) {
    Role& role = caller.player();
    const TrialEntry& trial = trialOf(role, request.TrialType);
    // Only checks. The attempt is used up in reward once the fight is won, so a defeat or a fight
    // broken off costs none.
    requireAttempt(trial);
    BattleInfo battle = beginFight(role, trialFunction(trial.TrialType), trial.Level, enemies(role, trial));
    battle.MaxRound = rowOf(trial.TrialType).round;
    return Reply().add("TrialType", trial.TrialType).add("Level", trial.Level).add(battle);
}

SERVE(GS_Trial_FightResult_Req) {
    Role& role = caller.player();
    TrialEntry& trial = trialOf(role, request.TrialType);
    int stars = finishFight(role, trialFunction(trial.TrialType), request.Level, request.BattleResult);
    Holdings holdings(role);
    // No stars means a defeat: the attempt, the award and the level stay untouched.
    if (stars > 0) {
        reward(role, holdings, trial);
        // The role's level limits how far a trial can rise. If the table allows 12, a victory at
        // 11 leads to 12 and a victory at 12 stays there.
        setLevel(trial, std::min(trial.Level + 1, existing(kxTrailUnlockCsvTable.getRecord(role.level())).lvl));
    }
    return holdings.addTo(Reply().add(role.read<TrialInfo>()).add(ResultInfo{stars}));
}

SERVE(GS_Trial_SaoDang_Req) {
    Role& role = caller.player();
    TrialEntry& trial = trialOf(role, request.TrialType);
    // Gives the reward without a fight, so at least one victory must have raised the level before.
    // The level does not rise here.
    require(trial.Level > 1);
    Holdings holdings(role);
    reward(role, holdings, trial);
    return holdings.addTo(Reply().add(role.read<TrialInfo>()));
}

SERVE(GS_Trial_BuyCombat_Req) {
    Role& role = caller.player();
    TrialEntry& trial = trialOf(role, request.TrialType);
    Holdings holdings =
        sellAttempts(role, trial, request.Count, trial.more(role.info().VipLevel), kTrialBaseTable->combat.buyCost);
    return holdings.addTo(Reply().add(role.read<TrialInfo>()));
}

}  // namespace kx
