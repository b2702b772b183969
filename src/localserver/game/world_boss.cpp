// The world boss: it can be fought for most of the day, and the rank awards are mailed the next day.
#include "gamecore/player/world_boss.h"

#include "gamecore/combat/mode.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fight_record.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/mail.h"
#include "localserver/game/making.h"
#include "localserver/game/siege.h"
#include "localserver/game/unlock.h"
#include "network/msg_world_boss.h"

namespace kx {
namespace {

constexpr int kOpens = kHour, kCloses = 23 * kHour;  // after the day's turn: 06:00 and 04:00
constexpr int kRounds = 15;
constexpr double kBossStrength = 0.6;  // low, because the battle triples a world boss's damage
constexpr std::size_t kListed = 100, kRecords = 20;
// The table's damage targets assume a server with this many times our number of players.
constexpr int kCrowd = 20;
constexpr int kLeastBotHurt = 50, kMostBotHurt = 150;  // a bot's daily damage, in percent of its fight value

// Hurt and BossId outlast the day, while the bots' flag, the ranking and the records start anew at
// each turn of the day.
struct WorldBossSiege {
    int BossId = 1;
    std::int64_t Hurt = 0;  // the total since this boss appeared
    bool BotsFought = false;
    BossRanking Ranking;              // of today
    std::vector<BossRecord> Records;  // the latest first
};
RECORD(WorldBossSiege, BossId, Hurt, BotsFought, Ranking, Records)

const WorldBoss& bossOf(const WorldBossSiege& siege) {
    return existing(kxWorldBossTable.getRecord(siege.BossId), EErrorCode::ConfigAbnormal);
}

// The table splits the target into units of 100 million and a remainder. With passHurt0 = 20 and
// passHurt1 = 0 that is 2,000,000,000, and divided by the crowd 100,000,000.
std::int64_t targetOf(const WorldBoss& boss) { return (boss.passHurt0 * 100'000'000 + boss.passHurt1) / kCrowd; }

// The only place where damage is counted, so that the ranking of the day and the total against the
// boss grow together.
void countHurt(WorldBossSiege& siege, std::int64_t role, std::int64_t hurt) {
    addHurt(siege.Ranking, role, hurt);
    siege.Hurt += hurt;
}

// The bots have all their fights as soon as the day's period has begun.
WorldBossSiege& siege() {
    auto& today = world().record<WorldBossSiege>();
    // Nothing runs at the opening hour itself: the first reader after it triggers the bots'
    // fights. Code that shows or changes the day's state should therefore come through here and
    // not read the record directly.
    if (today.BotsFought || world().now() < World::startOfDay(world().day()) + kOpens) return today;
    today.BotsFought = true;
    // Each bot counts once a day. One with a fight value of 10,000 and a draw of 120 does 12,000
    // damage.
    for (Role* role : world().roles())
        if (role->isBot() && isUnlocked(*role, EFuncType::WorldBoss))
            countHurt(today, role->id(), role->info().FV * world().random(kLeastBotHurt, kMostBotHurt) / 100);
    return today;
}

BattleTeam bossTeam() {
    const WorldBoss& boss = bossOf(siege());
    return loneBoss(boss.bossShow, boss.bossLvl, kBossStrength);
}

// The caller's role. Refuses unless it may attack this boss now.
Role& attacker(Caller& caller, std::int64_t bid) {
    Role& role = playerOf(caller, EFuncType::WorldBoss);
    const auto& info = role.read<WorldBossInfo>();
    // The bid is the number of the day, so a request for yesterday's boss is refused. The opening
    // moment belongs to the period, the closing moment does not.
    require(bid == world().day() && info.StartTm <= world().now() && world().now() < info.EndTm,
            EErrorCode::BossOpenTimeEnd);
    // Only checks that an attempt is left. It is used up in settle, when the damage is counted.
    requireAttempt(info);
    return role;
}

// Shared by a fought attack and a sweep, so both cost an attempt and pay alike.
void settle(Role& role, Holdings& holdings, std::int64_t hurt) {
    useAttempt(role.record<WorldBossInfo>());
    countHurt(siege(), role.id(), hurt);
    // Each box whose threshold this single attack reaches is paid, not just the highest: with
    // boxes at 100, 200 and 300, damage of 250 pays the first two.
    for (const HurtAward& box : kxWorldBossHurtAwardTable.getRecords(siege().BossId))
        if (box.hurt <= hurt) holdings.give(box.awardList);
    role.did(Deed::WorldBossFight);
}

Reply state(const Role& role) {
    const WorldBossSiege& today = siege();
    // The boss changes its place on the map daily: on day 10 with 3 points it stands at index 1.
    const auto& points = kWorldBossBaseTable->bigMapId;
    require(!points.empty(), EErrorCode::ConfigAbnormal);
    std::int64_t target = targetOf(bossOf(today));
    WorldBossDetail boss{.Bid = world().day(),
                         .BossId = today.BossId,
                         .MapId = points[static_cast<std::size_t>(world().day()) % points.size()],
                         .BossHurt = today.Hurt,
                         .TargetHurt = target,
                         .PassState = today.Hurt >= target};
    RankData own;
    // The rank is the position in the list plus one, so it relies on the ranking being kept in
    // order. Who has not attacked today gets the default values.
    if (auto place = std::ranges::find(today.Ranking, role.id(), &BossAttacker::RoleId); place != today.Ranking.end())
        own = {static_cast<int>(place - today.Ranking.begin()) + 1, place->Total};
    return Reply().add(role.read<WorldBossInfo>()).add("SelfRankData", own).add(boss);
}

void payRanks(const WorldBossSiege& siege) {
    int rank = 0;
    for (const BossAttacker& attacker : siege.Ranking) {
        std::vector<Award> awards = kxWorldBossRankAwardTable.getRankAward(siege.BossId, ++rank);
        // The first rank without awards ends the payment, so the awarded ranks must follow each
        // other from 1 without a gap. Bots hold places in the ranking like everyone else.
        if (awards.empty()) break;
        sendMail(world().role(attacker.RoleId), {.Title = "魔将挑战排名奖励",
                                                 .Content = {"主公在魔将挑战中排名第%s，请收下奖励。", {str(rank)}},
                                                 .AwardList = std::move(awards)});
    }
}

}  // namespace

EACH_WORLD_DAY(worldBoss) {
    // Reads the record directly, because siege() might let the bots fight here and mix the new
    // day's damage into the ranking that is about to be paid.
    auto& siege = world().record<WorldBossSiege>();
    // Comes before the reset and before a change of boss, since the awards depend on the old
    // ranking and the old BossId.
    payRanks(siege);
    siege = {.BossId = siege.BossId, .Hurt = siege.Hurt};
    int age = world().day() - world().firstDay();
    while (const WorldBoss* next = kxWorldBossTable.getRecord(siege.BossId + 1)) {
        // A boss whose target is met gives way at the next one's openMinDay, otherwise at its
        // openMaxDay. With 3 and 7, a beaten boss leaves at age 3 and an unbeaten one at age 7.
        if (age < (siege.Hurt >= targetOf(bossOf(siege)) ? next->openMinDay : next->openMaxDay)) break;
        // The new boss starts without damage, so a further step of the loop judges it by that and
        // not by what its predecessor suffered.
        siege = {.BossId = next->bossid};
    }
}

EACH_DAY(worldBoss) {
    double morning = World::startOfDay(world().day());
    auto& info = role.record<WorldBossInfo>();
    // Replaces the whole record, so the attempts have to be renewed after it, or they would be
    // wiped again.
    info = {.ShowStart = morning, .ShowEnd = morning + kDay, .StartTm = morning + kOpens, .EndTm = morning + kCloses};
    renewAttempts(info, kWorldBossBaseTable->dailyCombatNum);
}

SERVE(GS_WorldBoss_Data_Req) { return state(caller.player()); }

SERVE(GS_WorldBoss_FightPreview_Req) {
    // Called for its checks alone, so that a player without an attempt gets no preview.
    attacker(caller, request.Bid);
    return Reply().add("Bid", request.Bid).add("EnemyTeam", bossTeam());
}

SERVE(GS_WorldBoss_FightStart_Req) {
    BattleInfo battle = beginFight(attacker(caller, request.Bid), EFuncType::WorldBoss, request.Bid, {bossTeam()});
    battle.MaxRound = kRounds;
    return Reply().add("Bid", request.Bid).add(battle);
}

// A revival is paid with the result that reports it, so one that comes too late for the player costs nothing.
SERVE(GS_WorldBoss_FightReborn_Req) {
    Role& role = caller.player();
    require(runningFightTarget(role) == request.Bid);
    Award price = money(EMoneyType::Diamond, kWorldBossBaseTable->rebornDiamond);
    bool affordable = Holdings(role).count(price.Type, price.Id) >= price.Count;
    return Reply().add("UUID", request.UUID).add("Reborn", affordable ? ECommonState::YES : ECommonState::NO);
}

SERVE(GS_WorldBoss_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::WorldBoss, request.Bid, request.BattleResult);
    // A fight that lasted past the turn of the day is refused, because its damage would land in
    // the new day's ranking. The closing hour is not tested here, so this check lets a fight begun
    // before it still count.
    require(request.Bid == world().day(), EErrorCode::BossOpenTimeEnd);
    requirePossibleHurt(request.Hurt);
    Holdings holdings(role);
    // Paid before anything is settled: who cannot afford the revival is refused before an attempt
    // is used or damage counted.
    if (request.Reborn == ECommonState::YES)
        holdings.pay(money(EMoneyType::Diamond, kWorldBossBaseTable->rebornDiamond));
    settle(role, holdings, request.Hurt);

    RecordedFight fight = recordFight(COMBAT_TYPE_WORLDBOSS, ownTeam(role), bossTeam(), request.BattleResult);
    addRecord(siege().Records, kRecords, role.info(), request.Hurt, fight);
    return holdings.addTo(state(role).add(ResultInfo{stars}));
}

SERVE(GS_WorldBoss_SaoDang_Req) {
    Role& role = attacker(caller, request.Bid);
    const auto& ranking = siege().Ranking;
    auto before = std::ranges::find(ranking, role.id(), &BossAttacker::RoleId);
    // A sweep repeats the player's best attack of today, so he must have attacked today, and his
    // VIP level must allow it.
    require(before != ranking.end() && existing(kxVipTable.getRecord(role.info().VipLevel)).bossSweep);
    Holdings holdings(role);
    // Best is passed by value, read before settle changes the ranking. The iterator should not be
    // used after this call.
    settle(role, holdings, before->Best);
    return holdings.addTo(state(role));
}

SERVE(GS_WorldBoss_BuyCombat_Req) {
    Role& role = playerOf(caller, EFuncType::WorldBoss);
    auto& info = role.record<WorldBossInfo>();
    // Only the end of the period is tested, so attempts can be bought before the boss opens.
    require(world().now() < info.EndTm, EErrorCode::BossOpenTimeEnd);
    Holdings holdings =
        sellAttempts(role, info, request.Count, info.more(role.info().VipLevel), kWorldBossBaseTable->buyCost);
    return holdings.addTo(Reply().add(info));
}

SERVE(GS_WorldBoss_RankList_Req) { return Reply().add("RankList", rankList(siege().Ranking, kListed)); }

SERVE(GS_WorldBoss_RecordList_Req) { return Reply().add("RecordList", siege().Records); }

}  // namespace kx
