// What the generated players do in guilds: they fill some, work in them, take players in, and apply to players' own.
#include "localserver/game/legion/bots.h"

#include "localserver/game/legion/boss.h"
#include "localserver/game/unlock.h"
#include "platform/sys/data_file.h"

namespace kx {
namespace {

// The limits below apply to every call; a bot leader lets an application wait five seconds, and a
// player's guild is tried once a minute.
constexpr double kTimeToDecide = 5, kBetweenApplicants = 60;  // seconds
constexpr int kFirstApplicants = 3, kMostWaiting = 5;
constexpr int kSeatsKept = 3;                         // for real players
constexpr int kAdviserContribution = 300;             // at which a generated leader promotes a player
constexpr int kWeakestDay = 50, kStrongestDay = 170;  // damage to the boss, in percent of the fight value

struct BotGuild {
    std::string name, notice;
    int icon = 0, level = 0, joinLevel = 0, confirm = 0;
};
RECORD(BotGuild, name, notice, icon, level, joinLevel, confirm)

struct BotGuilds {
    std::vector<BotGuild> guilds;
};
RECORD(BotGuilds, guilds)

struct LegionRecruiting {
    double NextTm = 0;  // 0: nobody has applied yet
};
RECORD(LegionRecruiting, NextTm)

std::vector<Role*> botsWithoutGuild() {
    std::vector<Role*> bots = world().roles();
    std::erase_if(bots, [](const Role* role) {
        return !role->isBot() || role->read<LegionInfo>().LegionId || !isUnlocked(*role, EFuncType::Legion);
    });
    return bots;
}

// What the boss can still take: with a passHurt of 10000 and a HurtCount of 9200 it is 800. Both
// attack functions compare with this, so 0 keeps the bots from striking.
std::int64_t hurtToPass(const Guild& guild) {  // 0: there is no boss to attack
    const auto& ladder = guild.read<LegionBossInfo>();
    if (!guild.isOpen(ElegionFuncType::Boss) || ladder.PassState == ECommonState::YES) return 0;
    return existing(kxLegionBossTable.getRecord(ladder.BossId)).passHurt() - ladder.HurtCount;
}

// Every third eligible bot stays without a guild, so that it can apply to the guilds of real players.
ON_NEW_WORLD(legion) {
    constexpr std::size_t kSmallest = 3;
    BotGuilds plans;
    readJson(readJsonFile("localserver/guilds.json").root(), plans);
    std::vector<Role*> bots = botsWithoutGuild(), joiners;
    for (std::size_t i = 0; i < bots.size(); ++i)
        if (i % 3 != 2) joiners.push_back(bots[bots.size() - 1 - i]);  // the strongest first

    // At least three joiners per guild: 30 bots give 20 joiners and so at most 6 guilds. With 6,
    // the first takes joiners 0, 6, 12 and 18.
    std::size_t count = std::min(plans.guilds.size(), joiners.size() / kSmallest);
    for (std::size_t i = 0; i < count; ++i) {
        const BotGuild& plan = plans.guilds[i];
        Guild guild = Guild::found(*joiners[i], plan.icon, plan.name, plan.joinLevel, plan.confirm);
        guild.record<LegionSetInfo>().LegionSign = plan.notice;
        // Has to come before the members are admitted: hasRoom depends on MemberMax, which grows
        // with the level.
        guild.gainExp(kxLegionLevelTable.getExpByLevel(plan.level));
        for (std::size_t j = i + count; j < joiners.size() && guild.hasRoom(); j += count) {
            guild.admit(*joiners[j]);
            guild.contribute(*joiners[j], plan.level * world().random(10, 60));
        }
        guild.appoint(*joiners[i + count], ELegionOfficial::Adviser);
        // Level 7 starts at stage 3, as 7 / 3 is cut to 2. The ladder has to be there before
        // workForADay, which measures its blows against it.
        beginBossLadder(guild, 1 + plan.level / 3);
        workForADay(guild);
    }
}

// A full guild leaves the application waiting, and a later call looks at it again. Returns right
// after admitting, because admit removes the role's applications everywhere, including the one
// found here.
void answerApplications(Role& role) {
    for (Guild guild : Guild::all()) {
        const auto& waiting = guild.read<LegionRoster>().Applications;
        auto own = std::ranges::find(waiting, role.id(), &LegionRoster::Application::RoleId);
        if (own == waiting.end() || world().now() < own->ApplyTm + kTimeToDecide) continue;
        if (!guild.leader().isBot() || !guild.hasRoom()) continue;
        guild.admit(role);
        return role.sync(MSG_ID::GS_Legion_Data_Req);
    }
}

// Stops early when both adviser seats are taken, as appoint would refuse. For one who already is
// an adviser appoint changes nothing, so repeated calls add no log entries.
void promoteIfDeserved(Guild guild, Role& role) {
    if (guild.read<LegionSetInfo>().Adviser.size() >= Guild::kMostAdvisers) return;
    for (auto [id, contribution] : guild.read<LegionRoster>().Members)
        if (id == role.id() && contribution >= kAdviserContribution) guild.appoint(role, ELegionOfficial::Adviser);
}

void sendApplicants(Guild guild) {
    double due = guild.read<LegionRecruiting>().NextTm;
    if (world().now() < due) return;
    // Set before the checks below, so a try that finds no bot or no seat also waits a minute.
    guild.record<LegionRecruiting>().NextTm = world().now() + kBetweenApplicants;
    std::vector<Role*> bots = botsWithoutGuild();
    for (int left = due ? 1 : kFirstApplicants; left > 0; --left) {
        // Repeated for each applicant: the one just sent is either waiting or, where no approval
        // is needed, already a member, and must not be picked again.
        std::erase_if(bots, [&](const Role* bot) {
            return bot->level() < guild.base().JoinLvl || guild.hasApplication(*bot) ||
                   bot->read<LegionInfo>().LegionId;
        });
        auto waiting = std::ssize(guild.read<LegionRoster>().Applications);
        if (bots.empty() || waiting >= kMostWaiting) return;
        // Counts those waiting as if all were accepted. With 30 seats, 25 members and 1 waiting,
        // 29 lets one more apply; then it is 30, and 3 seats stay free.
        if (guild.base().MemberCount + waiting + kSeatsKept >= guild.base().MemberMax) return;
        guild.apply(*world().pick(bots));
    }
}

EACH_SECOND(legion) {
    std::int64_t id = role.read<LegionInfo>().LegionId;
    if (!id) return answerApplications(role);
    Guild guild = Guild::withId(id);
    if (guild.leader().isBot()) promoteIfDeserved(guild, role);
    else if (guild.leader().id() == role.id()) sendApplicants(guild);
}

}  // namespace

// Bots deal the last blow only overnight; otherwise the real members would find the boss beaten for the whole day.
void workForADay(Guild guild) {
    const LegionBase::Donation& donation = kLegionBaseTable->donate.gold;
    for (const Role* member : guild.members()) {
        if (!member->isBot()) continue;
        ++guild.record<LegionSetInfo>().DonateCount;
        guild.gainExp(donation.exp);
        guild.contribute(*member, donation.active);
        guild.log("legion.donate.gold", *member, {str(donation.cost), str(donation.exp)});
        // Multiplied before dividing, so that the percentage is not cut to a whole factor: a fight
        // value of 1000 at 150 percent gives 1500. A blow that would reach what is left is not
        // struck.
        std::int64_t hurt = member->info().FV * world().random(kWeakestDay, kStrongestDay) / 100;
        if (hurt < hurtToPass(guild)) strikeBoss(guild, *member, hurt);
    }
}

void finishBossOvernight(Guild guild) {
    for (const Role* member : guild.members()) {
        // Asked anew for each member, since an earlier one may have struck. A bot with a fight
        // value of 1000 can finish a boss that has 1700 or less left, and strikes for exactly
        // that.
        std::int64_t left = hurtToPass(guild);
        if (member->isBot() && left > 0 && left <= member->info().FV * kStrongestDay / 100)
            strikeBoss(guild, *member, left);
    }
}

}  // namespace kx
