// Friend bosses. A player finds one when collecting the gains of the idle expedition, and now and then a bot among the
// player's friends finds one. When a boss is beaten, everyone who has hurt it gets the award by mail.
#include "gamecore/combat/mode.h"
#include "gamecore/player/boss.h"
#include "gamecore/player/friends.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fight_record.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/friends/friends.h"
#include "localserver/game/mail.h"
#include "localserver/game/making.h"
#include "localserver/game/siege.h"
#include "localserver/game/unlock.h"
#include "network/msg_friends.h"

namespace kx {
namespace {

using Kind = FriendsBase::Boss::Kind;

// The daily attacks are shared by all bosses. Each boss has its own allowance besides, which
// combatOf takes from the VIP table.
constexpr int kDailyAttacks = 15, kRounds = 10;
constexpr int kHurtPerFightValue = 3;        // of a normal boss; an elite one takes twice as much
constexpr double kShareOfFightValue = 0.2;   // the boss is as strong as one of a team's five heroes
constexpr double kKeptAfterLeaving = kHour;  // for the fights that are still running
constexpr std::size_t kRecords = 10;

struct Raid {
    std::int64_t OwnerId = 0;
    FriendBossInfo Boss;
    // Set once when the boss appears and used for each battle team, so that everyone who attacks
    // it meets the same opponent.
    double Strength = 1;
    BossRanking Ranking{};
    std::vector<BossRecord> Records{};  // the latest first
};
RECORD(Raid, OwnerId, Boss, Strength, Ranking, Records)

struct FriendRaids : std::vector<Raid> {};

struct FriendRaider {
    static constexpr bool kServerOnly = true;
    FriendBossSelfInfo Attacks;
    std::vector<int> FoundToday;            // the types
    // Two separate clocks, so a boss found by a friend does not delay the player's own next find.
    double FoundTm = 0, FriendFoundTm = 0;  // of the last boss
};
RECORD(FriendRaider, Attacks, FoundToday, FoundTm, FriendFoundTm)

const Kind& kindOf(const Raid& raid) {
    return existing(kFriendsBaseTable->boss.kind(raid.Boss.BossType), EErrorCode::ConfigAbnormal);
}

// The owner and the owner's friends see the boss until its time ends. PassState is not asked, so a
// beaten boss stays in the list until then.
bool sees(const Role& role, const Raid& raid) {
    return world().now() < raid.Boss.EndTm && (raid.OwnerId == role.id() || areFriends(role, raid.OwnerId));
}

// Does not look at the end time, which lets a late result still reach its boss. A raid that has
// been removed is refused as if its time were over.
Raid& raidOf(std::int64_t bid) {
    for (Raid& raid : world().record<FriendRaids>())
        if (raid.Boss.Bid == bid) return raid;
    throw Refused{EErrorCode::BossOpenTimeEnd};
}

// Creates the entry at the first use, with the number of attacks the player's VIP level allows.
// The reference points into a vector, so a call for another boss may invalidate it.
FriendBossCombat& combatOf(Role& role, std::int64_t bid) {
    auto& list = role.record<FriendRaider>().Attacks.CombatList;
    auto found = std::ranges::find(list, bid, &FriendBossCombat::Bid);
    if (found != list.end()) return *found;
    return list.emplace_back(FriendBossCombat{bid, kxVipTable.allowed(role.info().VipLevel, &Vip::friendBoss)});
}

// Refuses a boss that this player cannot see, or that is already beaten.
Raid& standing(Caller& caller, std::int64_t bid) {
    Raid& raid = raidOf(bid);
    require(sees(playerOf(caller, EFuncType::FriendBoss), raid), EErrorCode::BossOpenTimeEnd);
    require(raid.Boss.PassState == ECommonState::NO, kFriendBossBeaten);
    return raid;
}

Raid& attackable(Caller& caller, std::int64_t bid) {
    Raid& raid = standing(caller, bid);
    // Both limits must have something left: first the attacks on this boss, then those of the
    // whole day.
    requireAttempt(combatOf(caller.player(), bid));
    require(attemptsLeft(caller.player().read<FriendRaider>().Attacks) > 0, kFriendBossesDone);
    return raid;
}

BattleTeam bossTeam(const Raid& raid) { return loneBoss(raid.Boss.BossId, raid.Boss.BossLevel, raid.Strength); }

void strike(Raid& raid, std::int64_t roleId, std::int64_t hurt) {
    // Recorded before the check below, so that the player who deals the last blow is in the
    // ranking when the mails go out.
    addHurt(raid.Ranking, roleId, hurt);
    raid.Boss.BossHurt += hurt;
    // Hurt that arrives after the victory still counts in the ranking, but does not send the
    // awards a second time.
    if (raid.Boss.BossHurt < raid.Boss.TargetHurt || raid.Boss.PassState == ECommonState::YES) return;
    raid.Boss.PassState = ECommonState::YES;
    for (const BossAttacker& one : raid.Ranking)
        sendMail(world().role(one.RoleId),
                 {.Title = "来犯首领击败奖励",
                  .Content = {"来犯的首领已被击败！主公共造成%s点伤害，请收下奖励。", {str(one.Total)}},
                  .AwardList = kindOf(raid).passAward});
}

Reply settle(Role& role, Raid& raid, std::int64_t hurt, Reply reply) {
    auto& attacks = role.record<FriendRaider>().Attacks;
    // Every attack uses up one attempt on this boss and one of the day.
    useAttempt(combatOf(role, raid.Boss.Bid));
    useAttempt(attacks);
    strike(raid, role.id(), hurt);
    role.did(Deed::FriendBossFight);
    Holdings holdings(role);
    holdings.give(kindOf(raid).fightResultAward);
    return holdings.addTo(reply.add("BossInfo", raid.Boss).add("SelfInfo", attacks));
}

// A player deals a little more than his fight value in a fight, so a normal boss takes all three of `player`'s free
// attacks, and an elite one needs friends or bought attacks.
Raid& appear(const Kind& kind, const Role& owner, const Role& player) {
    auto& raids = world().record<FriendRaids>();
    // The only place where old raids are removed. It runs before the new one is added, because
    // erasing moves elements and would spoil the reference that is returned.
    std::erase_if(raids, [](const Raid& old) { return old.Boss.EndTm + kKeptAfterLeaving < world().now(); });
    // Level and strength follow player, not owner: for a bot's find, they are fitted to the human
    // friend. With a fight value of 1000, a boss of type 1 needs 1000 * 1 * 3 = 3000 hurt and one
    // of type 2 needs 6000.
    FriendBossInfo boss{.Bid = world().nextId("friendBoss"),
                        .BossId = kind.bossHid,
                        .BossType = kind.bossType,
                        .BossLevel = player.level(),
                        .TargetHurt = player.info().FV * kind.bossType * kHurtPerFightValue,
                        .EndTm = world().now() + kind.stayMinute * 60};
    // Measures the boss at strength 1 to find the factor. If it is worth 20000 and the player
    // 50000, the strength is 0.2 * 50000 / 20000 = 0.5.
    auto plain = static_cast<double>(fightValue(loneBoss(boss.BossId, boss.BossLevel, 1)));
    double strength = kShareOfFightValue * static_cast<double>(player.info().FV) / plain;
    Raid& raid = raids.emplace_back(Raid{owner.id(), boss, strength});
    for (Role* role : world().roles())
        if (!role->isBot() && sees(*role, raid)) role->sync(MSG_ID::GS_FriendsBoss_Data_Req);
    return raid;
}

bool mayFind(const Role& role, double lastFound) {
    return world().now() - lastFound >= kFriendsBaseTable->boss.reflushCD && isUnlocked(role, EFuncType::FriendBoss);
}

std::vector<FriendBossEntry> bossList(const Role& role) {
    std::vector<FriendBossEntry> list;
    for (const Raid& raid : world().read<FriendRaids>())
        if (sees(role, raid)) list.push_back({world().role(raid.OwnerId).info(), raid.Boss});
    return list;
}

}  // namespace

EACH_DAY(friendBoss) {
    auto& raider = role.record<FriendRaider>();
    // Replacing the record also drops the entries for single bosses, so combatOf gives a fresh
    // allowance even for a boss that stays over the change of day. The times of the last finds
    // remain, and so does the waiting time.
    raider.Attacks = {.DailyCount = kDailyAttacks};
    raider.FoundToday.clear();
}

BEFORE_SNAPSHOT(friendBoss) {
    if (!bossList(role).empty()) role.sync(MSG_ID::GS_FriendsBoss_Data_Req);
}

ON_DEED(friendBoss) {
    if (deed != Deed::IdleGain || !mayFind(role, role.read<FriendRaider>().FoundTm)) return;
    auto& raider = role.record<FriendRaider>();
    // A copy, as the kinds that are used up for today are struck from it. The weighted pick then
    // runs among the rest.
    std::vector<Kind> kinds = kFriendsBaseTable->boss.bossList;
    std::erase_if(kinds, [&](const Kind& kind) {
        return std::ranges::count(raider.FoundToday, kind.bossType) >= kind.reflushCount;
    });
    // All kinds have been found as often as a day allows; the waiting time does not start again.
    if (kinds.empty()) return;
    const Kind& kind = world().pick(kinds, &Kind::weight);
    raider.FoundToday.push_back(kind.bossType);
    raider.FoundTm = world().now();
    kxUtil::ServerText alarm{
        appear(kind, role, role).Boss.isElite() ? "scroll.friends.boss.elite" : "scroll.friends.boss", {}};
    role.notify(MSG_ID::CS_Chat_Scroll_Ntf, Reply().add("Content", alarm));
    sendMail(role, {.Title = "来犯首领发现奖励",
                    .Content = {"主公发现了来犯的首领，快邀好友一同清剿吧！", {}},
                    .AwardList = kind.discoverAward});
}

EACH_SECOND(friendBoss) {
    // Checked every second, so the waiting time alone sets how often a friend finds a boss.
    if (!mayFind(role, role.read<FriendRaider>().FriendFoundTm)) return;
    std::vector<std::int64_t> bots = friendsOf(role);
    std::erase_if(bots, [](std::int64_t id) { return !world().role(id).isBot(); });
    // Leaves before the time is set, so a player without bots among the friends can get a boss as
    // soon as one is added.
    if (bots.empty()) return;
    role.record<FriendRaider>().FriendFoundTm = world().now();
    const Role& finder = world().role(world().pick(bots));
    Raid& raid = appear(world().pick(kFriendsBaseTable->boss.bossList, &Kind::weight), finder, role);
    // With a target of 3000, a draw of 20 deals 600. Going through strike puts the bot into the
    // ranking, but uses up no attempts.
    strike(raid, finder.id(), raid.Boss.TargetHurt * world().random(10, 30) / 100);  // the finder's own attacks
}

SERVE(GS_FriendsBoss_Data_Req) {
    const Role& role = caller.player();
    return Reply().add("BossList", bossList(role)).add("SelfInfo", role.read<FriendRaider>().Attacks);
}

SERVE(GS_FriendsBoss_FightPreview_Req) {
    return Reply().add("Bid", request.Bid).add("EnemyTeam", bossTeam(attackable(caller, request.Bid)));
}

SERVE(GS_FriendsBoss_FightStart_Req) {
    BattleTeam boss = bossTeam(attackable(caller, request.Bid));
    // No attempt is used here; that happens in settle when the result arrives. A fight that is
    // never reported costs nothing.
    BattleInfo battle = beginFight(caller.player(), EFuncType::FriendBoss, request.Bid, {boss});
    battle.MaxRound = kRounds;
    return Reply().add("Bid", request.Bid).add(battle);
}

// A fight that began in time counts, also when the boss has left or fallen meanwhile.
SERVE(GS_FriendsBoss_FightResult_Req) {
    Role& role = caller.player();
    // Comes first because it clears the running fight, so one start can yield one strike at most.
    int stars = finishFight(role, EFuncType::FriendBoss, request.Bid, request.BattleResult);
    requirePossibleHurt(request.Hurt);
    // Uses raidOf instead of attackable, which would refuse a boss that was beaten or whose time
    // ran out during the fight.
    Raid& raid = raidOf(request.Bid);
    RecordedFight fight = recordFight(COMBAT_TYPE_FRIENDBOSS, ownTeam(role), bossTeam(raid), request.BattleResult);
    addRecord(raid.Records, kRecords, role.info(), request.Hurt, fight);
    return settle(role, raid, request.Hurt, Reply().add(ResultInfo{stars}));
}

SERVE(GS_FriendsBoss_SaoDang_Req) {
    Raid& raid = attackable(caller, request.Bid);
    // Repeats the player's best hurt on this boss without a battle, so the player must have hurt
    // it before.
    auto before = std::ranges::find(raid.Ranking, caller.player().id(), &BossAttacker::RoleId);
    require(before != raid.Ranking.end());
    return settle(caller.player(), raid, before->Best, {});
}

SERVE(GS_FriendsBoss_BuyCombat_Req) {
    // Called for its refusals only: no attacks are sold for a boss that is out of sight or already
    // beaten.
    standing(caller, request.Bid);
    Role& role = caller.player();
    FriendBossCombat& combat = combatOf(role, request.Bid);
    Holdings holdings =
        sellAttempts(role, combat, request.Count, combat.more(role.info().VipLevel), kFriendsBaseTable->boss.buyCost);
    auto& attacks = role.record<FriendRaider>().Attacks;
    // The day's total grows by the same number; otherwise the bought attacks would be taken from
    // the daily ones.
    attacks.DailyCount += request.Count;
    return holdings.addTo(Reply().add("SelfInfo", attacks));
}

SERVE(GS_FriendsBoss_RankList_Req) {
    caller.player();
    // Here and in the record list, raidOf alone is asked, so both can still be read after the boss
    // is beaten or gone, until a later appear removes the raid.
    return Reply().add("RankList", rankList(raidOf(request.Bid).Ranking));
}

SERVE(GS_FriendsBoss_RecordList_Req) {
    caller.player();
    return Reply().add("RecordList", raidOf(request.Bid).Records);
}

}  // namespace kx
