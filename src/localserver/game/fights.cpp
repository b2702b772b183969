// Line-ups and the fights of the story. The client fights; the server settles who meets whom, and takes its word.
#include "gamecore/constants.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "localserver/holdings.h"
#include "network/msg_fight.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

struct RunningFight {
    std::string UUID;
    int LevelId = 0;
};

const Award kStoryCost{EResourceType::Money, static_cast<int>(EMoneyType::Tili), kStoryStamina};
constexpr int kRounds = 20;

// ---- Teams ----

BattleTeam ownTeam(Role& role) {
    const auto& layout = role.record<BattleLayout>();
    BattleTeam team{.RoleBaseInfo = BattleRole{role.record<RoleBaseInfo>(), role.record<RoleBaseInfo>().RoleId}};
    for (const FormationDetail& god : role.record<FormationInfo>().FormationList)
        if (god.FormationId == layout.FormationId)
            team.Formation = BattleFormation{god.FormationId, god.Level, {god.ActSkill.SkillId, god.ActSkill.Level}, god.PasSkill};
    for (std::size_t slot = 0; slot < layout.Layout.size(); ++slot)
        for (const auto& held : role.record<HeroList>()) {
            const HeroBaseInfo& hero = held->HeroBaseInfo;
            if (!layout.Layout[slot] || hero.TemplateId != layout.Layout[slot]) continue;
            BattleHero unit{static_cast<int>(slot) + 1, hero.TemplateId, hero.HeroId, hero.AvatarId, hero.Level, hero.Star, hero.QualityLevel, hero.Awake};
            for (const HeldSkill& skill : held->SkillList) unit.SkillList.push_back({skill.SkillId, skill.Level});
            unit.AttrList = held->AttrList;
            team.HeroList.push_back(std::move(unit));
        }
    return team;
}

// A unit of a design line-up: grown to its level, as strong as the row says.
BattleHero enemy(const Hero& row, int cell, int level, double strength) {
    using enum EAttrType;
    int grown = level - 1;
    double force = row.str + row.strGrowth * grown, mind = row.int_ + row.intGrowth * grown, body = row.vit + row.vitGrowth * grown;
    BattleHero unit{.Index = cell, .TemplateId = row.id, .HeroId = -cell, .AvatarId = row.avatarId, .Level = level, .Star = 1, .QualityLevel = 1 + level / 8};
    auto add = [&](EAttrType type, double value) { unit.AttrList.push_back({type, EAttrAdditionType::Fixed, std::round(value)}); };
    add(STR, force), add(INT, mind), add(VIT, body);
    add(HP, strength * (500 + 10 * body));
    add(PhysicAttack, strength * 2 * force), add(PhysicDefend, strength * force);
    add(MagicAttack, strength * 2 * mind), add(MagicDefend, strength * mind);
    add(Hit, 950), add(Violent, 50), add(Speed, 90 + level - cell);
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot)
        if (row.skillId[slot]) unit.SkillList.push_back({row.skillId[slot], slot < 2 || level >= 10 * static_cast<int>(slot) ? level : 0});
    return unit;
}

std::int64_t fightValue(const BattleTeam& team) {
    double sum = 0;
    for (const BattleHero& unit : team.HeroList)
        for (const AttrBonus& attr : unit.AttrList)
            if (attr.type >= EAttrType::HP && attr.type <= EAttrType::MagicDefend) sum += attr.value / (attr.type == EAttrType::HP ? 5 : 1);
    return static_cast<std::int64_t>(sum);
}

BattleTeam team(const LineUp& lineUp) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (std::size_t i = 0; i < lineUp.p.size(); ++i) {
        const Hero* row = lineUp.p[i] ? kxHeroTable.getRecord(lineUp.p[i]) : nullptr;
        int cell = static_cast<int>(i) + 1;
        bool boss = cell == lineUp.boss;
        if (!row) continue;
        team.HeroList.push_back(enemy(*row, cell, boss ? lineUp.bossLvl : lineUp.lv, boss ? lineUp.bossDiff : lineUp.diff));
        if (boss) team.HeroList.back().State = EBattleHeroState::Boss;
    }
    if (lineUp.fmid) team.Formation = BattleFormation{lineUp.fmid, lineUp.lv, {lineUp.fmid * 100 + 1, 1}};
    team.RoleBaseInfo->Level = lineUp.lv;
    team.RoleBaseInfo->FV = fightValue(team);
    return team;
}

const ForceLevel& openLevel(Role& role, int id) {
    const ForceLevel* level = kxForceLevelTable.getRecord(id);
    int passed = role.record<ForceInfo>().LevelId;
    if (!level || id <= passed) return level ? *level : throw Refused{EErrorCode::NotPossible};
    auto next = std::ranges::find_if(kxForceLevelTable, [passed](const ForceLevel& row) { return row.id > passed; });
    const Force* chapter = kxForceTable.getRecord(level->fid);
    if (next->id != id || !chapter || role.record<RoleBaseInfo>().Level < chapter->roleLvl) throw Refused{EErrorCode::NotPossible};
    return *level;
}

std::vector<BattleTeam> waves(const ForceLevel& level) {
    std::vector<BattleTeam> all;
    for (int id : level.npcList)
        if (const LineUp* lineUp = kxForceNpcTable.getRecord(id)) all.push_back(team(*lineUp));
    return all;
}

// ---- Awards ----

void gainExperience(Role& role, Holdings& holdings, std::int64_t amount) {
    auto& player = role.record<RoleBaseInfo>();
    auto& common = role.record<RoleCommonInfo>();
    common.RoleExp += amount;
    while (player.Level < MAX_ROLE_LEVEL && common.RoleExp >= kxPlayerUpgradeTable.getExpNeed(player.Level)) {
        common.RoleExp -= kxPlayerUpgradeTable.getExpNeed(player.Level);
        ++player.Level;
        holdings.give({EResourceType::Money, static_cast<int>(EMoneyType::Tili), kxPlayerUpgradeTable.getLevelAward(player.Level)});
    }
    holdings.changed(player);
    holdings.changed(common);
}

void pass(ForceInfo& story, const ForceLevel& level, int stars) {
    story.LevelId = std::max(story.LevelId, level.id);
    auto chapter = std::ranges::find(story.ForceList, level.fid, &ForceChapter::ForceId);
    if (chapter == story.ForceList.end()) chapter = story.ForceList.insert(chapter, {level.fid, {}});
    auto entry = std::ranges::find(chapter->LevelList, level.id, &ForceLevelStars::LevelId);
    if (entry == chapter->LevelList.end()) entry = chapter->LevelList.insert(entry, {level.id, 0});
    entry->Star = std::max(entry->Star, stars);
}

}  // namespace
RECORD(RunningFight, UUID, LevelId)

SERVE(GS_Formation_SetLayout_Req) {
    Role& role = caller.player();
    auto open = kxZhanweiCsvTable.getFormationSlots(request.ZhanweiId);
    std::set<int> placed;
    for (std::size_t slot = 0; slot < request.Layout.size(); ++slot) {
        int hero = request.Layout[slot];
        if (!hero) continue;
        bool held = std::ranges::any_of(role.record<HeroList>(), [hero](auto& one) { return one->HeroBaseInfo.TemplateId == hero; });
        if (!open || !held || !placed.insert(hero).second || (slot < open->size() && !(*open)[slot])) throw Refused{EErrorCode::NotPossible};
    }
    auto& layout = role.record<BattleLayout>();
    layout.Layout = request.Layout;
    layout.ZhanweiId = request.ZhanweiId;
    return Reply().add(layout).add(ownTeam(role));
}

SERVE(GS_Force_FightPreview_Req) {
    auto teams = waves(openLevel(caller.player(), request.LevelId));
    if (teams.empty()) throw Refused{EErrorCode::ConfigAbnormal};
    return Reply().add("LevelId", request.LevelId).add("EnemyTeam", teams.front());
}

SERVE(GS_Force_FightStart_Req) {
    Role& role = caller.player();
    const ForceLevel& level = openLevel(role, request.LevelId);
    BattleInfo info{.UUID = randomToken(), .BattleType = static_cast<int>(EFuncType::Force),
                    .RandomSeed = static_cast<std::uint32_t>(randomBetween(1, 1'000'000'000)), .MaxRound = kRounds, .Self = {ownTeam(role)}, .Enemy = waves(level)};
    if (info.Self.front().HeroList.empty() || info.Enemy.empty() || Holdings(role).count(kStoryCost.Type, kStoryCost.Id) < kStoryCost.Count)
        throw Refused{EErrorCode::NotPossible};
    role.record<RunningFight>() = {info.UUID, level.id};
    return Reply().add("LevelId", level.id).add("BattleInfo", info);
}

SERVE(GS_Force_FightResult_Req) {
    Role& role = caller.player();
    auto& fight = role.record<RunningFight>();
    if (fight.UUID.empty() || fight.UUID != request.BattleResult.UUID || fight.LevelId != request.LevelId) throw Refused{EErrorCode::BattleResultRepeat};
    fight = {};
    const ForceLevel& level = *kxForceLevelTable.getRecord(request.LevelId);
    auto& story = role.record<ForceInfo>();
    Holdings holdings(role);
    int stars = static_cast<int>(request.BattleResult.Result);
    if (stars > 0) {
        holdings.pay(kStoryCost);
        pass(story, level, stars);
        for (const Award& award : level.awardList) {
            holdings.give(award);
            if (award.Type == EResourceType::Money && award.Id == static_cast<int>(EMoneyType::RoleExp)) gainExperience(role, holdings, award.Count);
        }
    }
    return holdings.tell(Reply().add(story).addJson("ResultInfo", str("{\"Result\":", stars, "}")));
}

}  // namespace kx
