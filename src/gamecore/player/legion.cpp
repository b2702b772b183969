#include "gamecore/player/legion.h"

#include "gamecore/event.h"
#include "gamecore/foreign_text.h"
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
namespace {

void makeSafe(std::string& text) { text = plainLine(text); }
void makeSafe(RoleBaseInfo& player) { makeSafe(player.RoleName); }
void makeSafe(LegionBaseInfo& guild) { makeSafe(guild.LegionName); }
void makeSafe(LegionSetInfo& guild) { makeSafe(guild.LegionSign); }
void makeSafe(LegionMember& member) { makeSafe(member.RoleBaseInfo); }
void makeSafe(LegionApplicant& applicant) { makeSafe(applicant.RoleBaseInfo); }
void makeSafe(LegionBossInfo&) {}
template<class T> void makeSafe(std::vector<T>& list);
void makeSafe(LegionLogEntry& entry) { makeSafe(entry.Content.Params); }
void makeSafe(LegionDetail& guild) {
    makeSafe(guild.LegionBaseInfo);
    makeSafe(guild.LegionSetInfo);
}
void makeSafe(LegionTipsInfo& guild) {
    makeSafe(guild.LegionBaseInfo);
    makeSafe(guild.LegionSetInfo);
    makeSafe(guild.MemberList);
}
template<class T> void makeSafe(std::vector<T>& list) {
    for (T& entry : list) makeSafe(entry);
}

template<class T> T readSafely(JsonView field) {
    T value;
    readJson(field, value);
    makeSafe(value);
    return value;
}

template<class T> bool takeList(JsonView field, std::vector<T>& list) {
    if (!field) return false;
    list = readSafely<std::vector<T>>(field);
    return true;
}

template<class T> bool takePart(JsonView field, std::optional<LegionDetail>& detail, T LegionDetail::* part) {
    if (!detail || !field.isObject()) return false;
    (*detail).*part = readSafely<T>(field);
    return true;
}

template<class T> bool removePlayer(std::vector<T>& list, std::int64_t roleId) {
    return std::erase_if(list, [=](const T& entry) { return entry.RoleBaseInfo.RoleId == roleId; }) > 0;
}

const RedPoint kGuild(ERedPointType::Legion, [] { return kLegionHandler.hasRedPoint(); });

}  // namespace

// ---- The player's place in the guild ----

LegionInfo kxLegionHandler::legionInfo() const { return *gameDataOrEmpty<LegionInfo>(); }

bool kxLegionHandler::isJoinedLegion() const {
    auto info = gameData<LegionInfo>();
    return info && info->LegionId != 0;
}

std::string kxLegionHandler::getLegionName() const {
    return isJoinedLegion() && legionDetail ? legionDetail->LegionBaseInfo.LegionName : "空";
}

int kxLegionHandler::getMyLegionLevel() const {
    return isJoinedLegion() && legionDetail ? legionDetail->LegionBaseInfo.Level : 0;
}

ELegionOfficial kxLegionHandler::getOfficeById(std::int64_t roleId) const {
    return legionDetail ? officeIn(legionDetail->LegionSetInfo, roleId) : ELegionOfficial::Member;
}

ELegionOfficial kxLegionHandler::getSelfOffice() const { return getOfficeById(g_Self.getPlayerId()); }

// ---- Updates from answers ----

void kxLegionHandler::updateLegionDetail(JsonView field) {
    if (!field.isObject()) return;
    legionDetail = readSafely<LegionDetail>(field);
    sendEvent(Event_LegionDetailAck);
}

void kxLegionHandler::updateLegionBaseInfo(JsonView field) {
    if (takePart(field, legionDetail, &LegionDetail::LegionBaseInfo)) sendEvent(Event_LegionDetailAck);
}

void kxLegionHandler::updateLegionSetInfo(JsonView field) {
    if (takePart(field, legionDetail, &LegionDetail::LegionSetInfo)) sendEvent(Event_LegionDetailAck);
}

void kxLegionHandler::updateLegionBossInfo(JsonView field) {
    takePart(field, legionDetail, &LegionDetail::LegionBossInfo);
}

void kxLegionHandler::updateRecommendList(JsonView field) {
    if (!takeList(field, recommendList)) return;
    std::ranges::sort(recommendList, [](const LegionBaseInfo& a, const LegionBaseInfo& b) {
        return a.Active != b.Active ? a.Active > b.Active : a.LegionId < b.LegionId;
    });
    sendEvent(Event_LegionRecommendAck);
}

void kxLegionHandler::updateSearchList(JsonView field) {
    searchList = readSafely<std::vector<LegionBaseInfo>>(field);
    if (!searchList.empty()) sendEvent(Event_LegionSearchAck);
}

void kxLegionHandler::updateLegionTipsInfo(JsonView field) {
    legionTipsInfo = readSafely<LegionTipsInfo>(field);
    sendEvent(Event_LegionTipsInfoAck);
}

void kxLegionHandler::updateMemberList(JsonView field) {
    if (!takeList(field, memberList)) return;
    std::ranges::stable_sort(memberList, std::greater(), [this](const LegionMember& member) {
        return std::pair(getOfficeById(member.RoleBaseInfo.RoleId), member.Active);
    });
    sendEvent(Event_LegionMemberAck);
}

void kxLegionHandler::updateMemberTipsInfo(JsonView field) {
    memberTipsInfo.clear();
    readJson(field["HeroList"], memberTipsInfo);
    sendEvent(Event_LegionMemberFormationAck);
}

void kxLegionHandler::updateLogList(JsonView field) {
    if (takeList(field, logList)) sendEvent(Event_LegionLogAck);
}

void kxLegionHandler::updateApplyList(JsonView field) {
    if (takeList(field, applyList)) sendEvent(Event_LegionApplyListAck);
}

void kxLegionHandler::deleteMemberList(std::int64_t roleId) {
    if (removePlayer(memberList, roleId)) sendEvent(Event_LegionMemberAck);
}

void kxLegionHandler::deleteApplyList(std::int64_t roleId) {
    if (removePlayer(applyList, roleId)) sendEvent(Event_LegionApplyListAck);
}

void kxLegionHandler::leaveLegion() {
    legionDetail.reset();
    memberList.clear();
    applyList.clear();
    logList.clear();
    appliedIdList.clear();  // joining a guild has cancelled all applications
    sendEvent(Event_LegionTickOutAck);
}

// ---- Lookups ----

std::pair<const RoleBaseInfo*, std::string> kxLegionHandler::getLegionLeaderAndSign() const {
    if (!legionTipsInfo) return {};
    const auto& [base, settings, members] = *legionTipsInfo;
    auto leader = std::ranges::find(members, settings.LeaderId, &RoleBaseInfo::RoleId);
    return {leader == members.end() ? nullptr : &*leader, settings.LegionSign};
}

std::optional<LegionBlessing> kxLegionHandler::getLegionBless(int buffId) const {
    for (const LegionBlessing& blessing : legionInfo().BlessList)
        if (blessing.BuffId == buffId) return blessing;
    return {};
}

bool kxLegionHandler::getLegionBossAward(int stage) const {
    auto info = gameData<LegionInfo>();
    return info && std::ranges::count(info->BossInfo.PassAward, stage) > 0;
}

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
    if (!isOpen(ElegionFuncType::Boss) || !legionDetail) return false;
    return std::ranges::any_of(kxLegionBossTable, [this](const LegionBoss& stage) {
        return stage.bossid <= legionDetail->LegionBossInfo.passedStages() && !getLegionBossAward(stage.bossid);
    });
}

bool kxLegionHandler::hasNotifyRolling() const {
    LegionRolling draw = legionInfo().RollingInfo;
    return isOpen(ElegionFuncType::Rolling) &&
           (draw.RollingCount < freeSpins(getSelfOffice()) || draw.OpenState == ECommonState::YES);
}

bool kxLegionHandler::hasOpenParty() const {
    double now = kTimeHandler.getServerTime();
    return isOpen(ElegionFuncType::Dinner) && std::ranges::any_of(legionInfo().DinnerList, [=](const auto& dinner) {
               return dinner.State != ECommonState::END && dinner.StartTm < now && now < dinner.EndTm;
           });
}

bool kxLegionHandler::hasNotifyParty() const {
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
    return isJoinedLegion() && legionInfo().Donate < kLegionBaseTable->donate.dailyCount;
}

bool kxLegionHandler::hasRedLegionHall() const {
    return getSelfOffice() == ELegionOfficial::Leader && !applyList.empty();
}

bool kxLegionHandler::hasRedPoint() const {
    return !kxFunHelper::isLockNoTip(EFuncType::Legion) &&
           (hasRedPointRolling() || hasRedPointParty() || hasRedPointTask() || hasRedPointDonate() ||
            hasRedPointBoss() || hasRedLegionHall());
}

}  // namespace kx
