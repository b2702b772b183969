/*
 * Answers queries about the player's guild and decides when its red points show. LegionInfo tells
 * whether he is in a guild and holds his own share in its activities, while LegionDetail describes
 * the guild and its offices; either may be absent, so the methods fall back to neutral answers.
 * Activity checks pass through isOpen first, and hasRedPoint combines the results. When membership
 * ends, wasRemoved tells the player and leaveLegion drops the guild's data.
 */
#include "gamecore/player/legion.h"

#include "gamecore/bubble.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/legion_help.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/legion.h"
#include "gamecore/tables/resources.h"

namespace kx {

static const RedPoint kGuild(ERedPointType::Legion, [] { return kLegionHandler.hasRedPoint(); });

// ---- The player's place in the guild ----

LegionInfo kxLegionHandler::legionInfo() const { return *gameDataOrEmpty<LegionInfo>(); }

bool kxLegionHandler::isJoinedLegion() const {
    auto info = gameData<LegionInfo>();
    return info && info->LegionId != 0;
}

std::string kxLegionHandler::getLegionName() const {
    auto guild = gameData<LegionDetail>();
    // Needs both records: membership can be known before the guild's details are there, and the
    // placeholder is shown until then.
    return isJoinedLegion() && guild ? guild->LegionBaseInfo.LegionName : "空";
}

int kxLegionHandler::getMyLegionLevel() const {
    return isJoinedLegion() ? gameDataOrEmpty<LegionDetail>()->LegionBaseInfo.Level : 0;
}

ELegionOfficial kxLegionHandler::getOfficeById(std::int64_t roleId) const {
    auto guild = gameData<LegionDetail>();
    // Without the guild's details everyone ranks as a plain member, so nobody is taken for the
    // leader by default.
    return guild ? officeIn(guild->LegionSetInfo, roleId) : ELegionOfficial::Member;
}

ELegionOfficial kxLegionHandler::getSelfOffice() const { return getOfficeById(g_Self.getPlayerId()); }

// He may have been removed while the connection was down.
void kxLegionHandler::playerKnown() {
    // Harmless for a player who had no guild, as wasRemoved returns at once when no LegionDetail
    // is held.
    if (!isJoinedLegion()) wasRemoved();
}

void kxLegionHandler::wasRemoved() {
    // The held LegionDetail marks that he was still in a guild. leaveLegion clears it, so a second
    // call shows no second message.
    if (!gameData<LegionDetail>()) return;
    // Only those who left by themselves have to wait before they join another guild.
    bool left = legionInfo().JoinTm > kTimeHandler.getServerTime();
    g_Bubble.bubbleInfo(left ? "退出军团成功" : "您已被剔除军团");
    leaveLegion();
}

// LegionInfo is kept on purpose of its content: it says that he is in no guild, and its JoinTm is
// still needed afterwards.
void kxLegionHandler::leaveLegion() {
    setGameData<LegionDetail>(nullptr);
    setGameData<LegionMemberList>(nullptr);
    setGameData<LegionApplicantList>(nullptr);
    setGameData<LegionLogList>(nullptr);
    setGameData<LegionsApplied>(nullptr);  // joining a guild has cancelled all applications
}

// ---- Lookups ----

std::vector<LegionMember> kxLegionHandler::members() const {
    // A copy is sorted, so the shared list keeps the server's order.
    std::vector<LegionMember> members = *gameDataOrEmpty<LegionMemberList>();
    std::ranges::stable_sort(members, std::greater(), [this](const LegionMember& member) {
        // Office decides before activity: a higher office with activity 5 stands above a lower one
        // with 900. Equal pairs keep the server's order, since the sort is stable.
        return std::pair(getOfficeById(member.RoleBaseInfo.RoleId), member.Active);
    });
    return members;
}

std::vector<LegionBaseInfo> kxLegionHandler::recommendations() const {
    std::vector<LegionBaseInfo> guilds = *gameDataOrEmpty<LegionRecommendList>();
    // Negating Active puts the most active first while ids still ascend. Guilds 7 and 3 with
    // activity 50 and guild 9 with 80 come out as 9, 3, 7.
    std::ranges::sort(guilds, {}, [](const LegionBaseInfo& guild) { return std::pair(-guild.Active, guild.LegionId); });
    return guilds;
}

bool kxLegionHandler::isApplied(std::int64_t legionId) const {
    return std::ranges::count(*gameDataOrEmpty<LegionsApplied>(), legionId) > 0;
}

std::pair<std::optional<RoleBaseInfo>, std::string> kxLegionHandler::getLegionLeaderAndSign() const {
    auto card = gameDataOrEmpty<LegionTipsInfo>();
    const LegionSetInfo& settings = card->LegionSetInfo;
    // The leader is identified only by id, so he may be missing from the member list; the optional
    // is then empty while the sign is still returned.
    auto leader = std::ranges::find(card->MemberList, settings.LeaderId, &RoleBaseInfo::RoleId);
    return {leader == card->MemberList.end() ? std::optional<RoleBaseInfo>() : *leader, settings.LegionSign};
}

std::optional<LegionBlessing> kxLegionHandler::getLegionBless(int buffId) const {
    // legionInfo() returns a copy, which the loop keeps alive only until it ends, so the blessing
    // is returned by value. Entries that have run out are skipped even if still listed.
    for (const LegionBlessing& blessing : legionInfo().BlessList)
        if (blessing.BuffId == buffId && blessing.EndTm > kTimeHandler.getServerTime()) return blessing;
    return {};
}

bool kxLegionHandler::getLegionBossAward(int stage) const {
    auto info = gameData<LegionInfo>();
    return info && std::ranges::count(info->BossInfo.PassAward, stage) > 0;
}

// Takes a hero's template id. A listed task keeps its heroes busy even after its EndTm, until it
// leaves the list.
bool kxLegionHandler::isInTasking(int heroId) const {
    return std::ranges::any_of(legionInfo().TaskInfo.TaskList,
                               [=](const LegionTask& task) { return std::ranges::count(task.HeroIds, heroId) > 0; });
}

std::vector<std::shared_ptr<const HeldHero>> kxLegionHandler::getTaskHeroList(ECountryType country) const {
    std::vector<std::shared_ptr<const HeldHero>> free;
    if (auto heroes = gameData<HeroList>())
        for (const auto& hero : *heroes) {
            const Hero* row = kxHeroTable.getRecord(hero->HeroBaseInfo.TemplateId);
            if (row && row->country == country && !isInTasking(row->id)) free.push_back(hero);
        }
    // Stars outweigh levels: a hero with 5 stars at level 10 comes before one with 4 stars at
    // level 80.
    std::ranges::stable_sort(free, std::greater(), [](const auto& hero) {
        return std::pair(hero->HeroBaseInfo.Star, hero->HeroBaseInfo.Level);
    });
    return free;
}

// ---- Red points ----

bool kxLegionHandler::isOpen(ElegionFuncType activity) const {
    return isJoinedLegion() && !kxFunHelper::isLegionLockNoTip(activity);
}

bool kxLegionHandler::hasBossFight() const {
    return isOpen(ElegionFuncType::Boss) && attemptsLeft(legionInfo().BossInfo) > 0;
}

bool kxLegionHandler::hasBossAward() const {
    auto guild = gameData<LegionDetail>();
    if (!isOpen(ElegionFuncType::Boss) || !guild) return false;
    // The guild's progress and the player's own claims come from different records. With 3 stages
    // passed and stages 1 and 2 in PassAward, stage 3 is still to be claimed.
    return std::ranges::any_of(kxLegionBossTable, [&](const LegionBoss& stage) {
        return stage.bossid <= guild->LegionBossInfo.passedStages() && !getLegionBossAward(stage.bossid);
    });
}

bool kxLegionHandler::hasNotifyRolling() const {
    LegionRolling draw = legionInfo().RollingInfo;
    return isOpen(ElegionFuncType::Rolling) &&
           (draw.RollingCount < freeSpins(getSelfOffice()) || draw.OpenState == ECommonState::YES);
}

bool kxLegionHandler::hasOpenParty() const {
    // Read once, so that every dinner is compared with the same moment.
    double now = kTimeHandler.getServerTime();
    return isOpen(ElegionFuncType::Dinner) && std::ranges::any_of(legionInfo().DinnerList, [=](const auto& dinner) {
               return dinner.State != ECommonState::END && dinner.StartTm < now && now < dinner.EndTm;
           });
}

bool kxLegionHandler::hasNotifyParty() const {
    // An open party always notifies. A missed one does so only while the local setting is due,
    // which is asked last, once a missed party is found.
    return hasOpenParty() ||
           (isOpen(ElegionFuncType::Dinner) && std::ranges::any_of(legionInfo().DinnerList, kxLegionHelp::isMissed) &&
            kSetHandler.legionParty().due());
}

bool kxLegionHandler::hasNotifyTask() const {
    return isOpen(ElegionFuncType::Task) && std::ranges::any_of(legionInfo().TaskInfo.TaskList, [](const auto& task) {
               return task.EndTm <= kTimeHandler.getServerTime();
           });
}

bool kxLegionHandler::hasRedPointDonate() const {
    // Checks membership only; unlike the activities above, donating has no unlock test here.
    return isJoinedLegion() && legionInfo().Donate < kLegionBaseTable->donate.dailyCount;
}

bool kxLegionHandler::hasRedLegionHall() const {
    // Only the leader is notified. Without LegionDetail the office is Member, so this is false
    // after leaveLegion.
    return getSelfOffice() == ELegionOfficial::Leader && !gameDataOrEmpty<LegionApplicantList>()->empty();
}

bool kxLegionHandler::hasRedPoint() const {
    // The lock on the whole guild feature comes first and silences every point below it.
    return !kxFunHelper::isLockNoTip(EFuncType::Legion) &&
           (hasRedPointRolling() || hasRedPointParty() || hasRedPointTask() || hasRedPointDonate() ||
            hasRedPointBoss() || hasRedLegionHall());
}

}  // namespace kx
