// The guild boss: a ladder of stages. The next one opens the day after one is passed, and each month begins anew.
#include "localserver/game/legion/boss.h"

#include "gamecore/combat/mode.h"
#include "gamecore/player/boss.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fight_record.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/making.h"
#include "localserver/game/siege.h"
#include "localserver/game/unclaimed.h"
#include "network/msg_legion.h"

#include <chrono>

namespace kx {
namespace {

constexpr int kRounds = 10, kSweepVip = 3;
constexpr double kBossStrength = 0.6;  // the mode more than doubles the boss's damage
constexpr std::size_t kRecords = 20;

// The fights on the current stage.
struct LegionSiege {
    BossRanking Ranking;
    std::vector<BossRecord> Records;  // the latest first
};
RECORD(LegionSiege, Ranking, Records)

struct LegionBossMemory {
    // Kept for each role, unlike LegionSiege, which belongs to the guild and is replaced with each
    // stage.
    static constexpr bool kServerOnly = true;
    std::int64_t BestHurt = 0;   // of today's fights; a sweep repeats it
    double MonthEnd = 0;         // of the ladder that the claimed awards belong to
    std::vector<int> PaidBuffs;  // for a fight that was begun and has no result yet
};
RECORD(LegionBossMemory, BestHurt, MonthEnd, PaidBuffs)

double monthEnd() {
    using namespace std::chrono;
    year_month_day today{sys_days(days(world().day()))};
    // Adding a month to a year and month carries over into the next year, so any day of December
    // leads to the first of January.
    sys_days next = (today.year() / today.month() + months(1)) / 1;
    return World::startOfDay(static_cast<int>(next.time_since_epoch().count()));
}

const LegionBoss& stageRow(int stage) { return existing(kxLegionBossTable.getRecord(stage)); }

BattleTeam bossTeam(int stage) {
    const LegionBoss& boss = stageRow(stage);
    return loneBoss(boss.tid, boss.lvl, kBossStrength);
}

// The stage of the caller's guild, if he may attack it now.
int stageToAttack(Caller& caller) {
    Guild guild = Guild::of(caller, ElegionFuncType::Boss);
    const auto& ladder = guild.read<LegionBossInfo>();
    require(ladder.PassState != ECommonState::YES, kLegionBossBeaten);
    requireAttempt(caller.player().read<LegionInfo>().BossInfo);
    return ladder.BossId;
}

// The player gets his boxes even if the stage ended, or he was removed from the guild, during the fight.
Reply settle(Role& role, int stage, std::int64_t hurt, bool swept) {
    // The attempt is used when the result arrives, so a fight that never reports one costs none.
    useAttempt(role.record<LegionInfo>().BossInfo);
    Holdings holdings(role);
    // The boxes add up: with boxes at 100, 200 and 300, a hurt of 250 gives the first two.
    for (const HurtAward& box : kxLegionBossHurtAwardTable.getRecords(stage))
        if (box.hurt <= hurt) holdings.give(box.awardList);
    role.did(Deed::LegionBossFight);
    Reply reply = Reply().add(ownLegionInfo(role));
    if (std::int64_t id = role.read<LegionInfo>().LegionId) {
        Guild guild = Guild::withId(id);
        // If the guild has moved to another stage in the meantime, the hurt must not count against
        // the new boss.
        if (guild.read<LegionBossInfo>().BossId == stage) strikeBoss(guild, role, hurt, swept);
        reply.add(guild.read<LegionBossInfo>());
    }
    return holdings.addTo(reply);
}

// The claimed list is trusted only if it belongs to this ladder; otherwise every passed stage
// counts as unclaimed. With three stages passed and the first claimed, the awards of the second
// and third are mailed.
void mailPassAwards(Role& member, const LegionBossInfo& ladder) {
    const auto& claimed = member.read<LegionInfo>().BossInfo.PassAward;
    bool thisMonth = member.read<LegionBossMemory>().MonthEnd == ladder.EndTm;
    std::vector<Award> reached;
    for (int stage = 1; stage <= ladder.passedStages(); ++stage)
        if (!thisMonth || !std::ranges::count(claimed, stage))
            std::ranges::copy(stageRow(stage).awardList, std::back_inserter(reached));
    mailUnclaimed(member, "军团BOSS", reached);
}

}  // namespace

void payPassAwards(Role& member, const LegionBossInfo& ladder) {
    // Mailing must come first: it compares MonthEnd with the ladder, and reads the claims that are
    // changed below.
    mailPassAwards(member, ladder);
    auto& claimed = member.record<LegionInfo>().BossInfo.PassAward;
    if (std::exchange(member.record<LegionBossMemory>().MonthEnd, ladder.EndTm) != ladder.EndTm) claimed.clear();
    // Marks what was just mailed as claimed, so that it can be neither requested nor mailed again
    // for this ladder.
    for (int stage = 1; stage <= ladder.passedStages(); ++stage)
        if (!std::ranges::count(claimed, stage)) claimed.push_back(stage);
}

namespace {

EACH_DAY(legionBoss) {
    LegionBossAttempts& own = role.record<LegionInfo>().BossInfo;
    renewAttempts(own, kLegionBaseTable->boss.dailyCombatNum);
    auto& memory = role.record<LegionBossMemory>();
    memory.BestHurt = 0;
    // The claims are cleared once, when the month's end has moved. Awards of the old ladder have
    // to be mailed before that, since mailPassAwards would no longer find them claimed.
    if (std::exchange(memory.MonthEnd, monthEnd()) != monthEnd()) own.PassAward.clear();
}

SERVE(GS_LegionBoss_FightPreview_Req) {
    int stage = stageToAttack(caller);
    return Reply()
        .add("BossId", stage)
        .add("EnemyTeam", bossTeam(stage))
        .add("PaidBuffs", caller.player().read<LegionBossMemory>().PaidBuffs);
}

SERVE(GS_LegionBoss_FightStart_Req) {
    Role& role = caller.player();
    int stage = stageToAttack(caller);
    BattleInfo battle = beginFight(role, EFuncType::Legion, stage, {bossTeam(stage)});
    battle.MaxRound = kRounds;
    Holdings holdings(role);
    const auto& offers = kLegionBaseTable->boss.combatBuff;
    auto& paid = role.record<LegionBossMemory>().PaidBuffs;
    for (int id : request.BuffList) {
        auto buff = std::ranges::find(offers, id, &LegionBase::Boss::CombatBuff::buffId);
        // Each buff must be on offer and be named once in the request.
        require(buff != offers.end() && std::ranges::count(request.BuffList, id) == 1, EErrorCode::InvalidParameter);
        // The answer to the last start may have been lost, and with it the fight.
        if (!std::ranges::count(paid, id)) {
            holdings.pay(money(EMoneyType::Diamond, buff->costDiamond));
            paid.push_back(id);
        }
    }
    // Everything paid for goes into the battle, including buffs from an earlier start that this
    // request does not name.
    for (int id : paid) battle.Self.front().BuffList.push_back({static_cast<double>(id)});
    return holdings.addTo(Reply().add("BossId", stage).add("BuffList", paid).add(battle));
}

SERVE(GS_LegionBoss_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Legion, request.BossId, request.BattleResult);
    // The hurt is reported by the client, so it is checked before it can count for the best of the
    // day, the boxes or the guild.
    requirePossibleHurt(request.Hurt);
    auto& memory = role.record<LegionBossMemory>();
    memory.BestHurt = std::max(memory.BestHurt, request.Hurt);
    // The result has arrived, so the buffs are spent and the next fight has to pay for its own.
    memory.PaidBuffs.clear();
    // A role without a guild has no siege to record the fight in, and Guild::of is not called for
    // him.
    if (role.read<LegionInfo>().LegionId) {
        RecordedFight fight =
            recordFight(COMBAT_TYPE_LEGIONBOSS, ownTeam(role), bossTeam(request.BossId), request.BattleResult);
        addRecord(Guild::of(caller).record<LegionSiege>().Records, kRecords, role.info(), request.Hurt, fight);
    }
    return settle(role, request.BossId, request.Hurt, false).add(ResultInfo{stars});
}

SERVE(GS_LegionBoss_SaoDang_Req) {
    Role& role = caller.player();
    int stage = stageToAttack(caller);
    // BestHurt is set to 0 each day, so before the day's first result there is nothing for a sweep
    // to repeat.
    require(role.info().VipLevel >= kSweepVip && role.read<LegionInfo>().BossInfo.CombatCount > 0);
    return settle(role, stage, role.read<LegionBossMemory>().BestHurt, true);
}

SERVE(GS_LegionBoss_PassAward_Req) {
    Role& role = caller.player();
    Guild guild = Guild::of(caller, ElegionFuncType::Boss);
    require(request.BossId <= guild.read<LegionBossInfo>().passedStages(), EErrorCode::AwardConditionNotMet);
    auto& claimed = role.record<LegionInfo>().BossInfo.PassAward;
    require(!std::ranges::count(claimed, request.BossId), EErrorCode::CollectAward);
    // The same list keeps mailPassAwards from sending this award again at the end of the month.
    claimed.push_back(request.BossId);
    Holdings holdings(role);
    holdings.give(stageRow(request.BossId).awardList);
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

SERVE(GS_LegionBoss_BuyCombat_Req) {
    Role& role = caller.player();
    Guild guild = Guild::of(caller, ElegionFuncType::Boss);
    // Attempts are not sold while stageToAttack would refuse to let them be used.
    require(guild.read<LegionBossInfo>().PassState != ECommonState::YES, kLegionBossBeaten);
    LegionBossAttempts& today = role.record<LegionInfo>().BossInfo;
    Holdings holdings = sellAttempts(role, today, request.Count, today.more(), {&kLegionBaseTable->boss.buyDiamond, 1});
    return holdings.addTo(Reply().add(ownLegionInfo(role)));
}

SERVE(GS_LegionBoss_RankList_Req) {
    return Reply().add("RankList", rankList(Guild::of(caller).read<LegionSiege>().Ranking));
}

SERVE(GS_LegionBoss_RecordList_Req) { return Reply().add("RecordList", Guild::of(caller).read<LegionSiege>().Records); }

}  // namespace

// A finished month is settled first, whatever stage the guild has reached. Otherwise the next
// stage opens only if the current one is passed: at stage 4, three passed stages give 4 again and
// the boss keeps its wounds, while four give 5. Past the last stage there is no row, and the
// ladder stays.
void openNextBoss(Guild guild) {
    const auto& ladder = guild.read<LegionBossInfo>();
    int next = ladder.passedStages() + 1;
    if (ladder.EndTm <= world().now()) {
        // The members are mailed before the ladder is overwritten, because ladder refers to the
        // very record that beginBossLadder replaces.
        for (Role* member : guild.members()) mailPassAwards(*member, ladder);
        beginBossLadder(guild);
    } else if (next != ladder.BossId && kxLegionBossTable.getRecord(next)) {
        beginBossLadder(guild, next);
    }
}

// Assigning whole records also clears the hurt, the pass state, the ranking and the list of
// fights, so nothing carries over to the new stage.
void beginBossLadder(Guild guild, int stage) {
    guild.record<LegionBossInfo>() = {.BossId = stage, .EndTm = monthEnd()};
    guild.record<LegionSiege>() = {};
}

void strikeBoss(Guild guild, const Role& role, std::int64_t hurt, bool swept) {
    auto& ladder = guild.record<LegionBossInfo>();
    ladder.HurtCount += hurt;
    // The exchange runs only when the total suffices, and tells whether this blow was the one that
    // passed the stage. Members are therefore synced once, not again for fights that end later.
    if (ladder.HurtCount >= stageRow(ladder.BossId).passHurt() &&
        std::exchange(ladder.PassState, ECommonState::YES) != ECommonState::YES)
        guild.syncMembers();

    // Fights that began before the stage was passed still count for the ranking, the contribution
    // and the log.
    addHurt(guild.record<LegionSiege>().Ranking, role.id(), hurt);
    guild.contribute(role, kLegionBaseTable->boss.active);
    guild.log(swept ? "legion.boss.sweep" : "legion.boss.hurt", role, {str(ladder.BossId), str(hurt)});
}

}  // namespace kx
