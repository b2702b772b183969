// The fights of the story. The client fights; the server settles who meets whom, and takes its word.
#include "gamecore/player/role_info.h"
#include "gamecore/tables/resources.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "localserver/game/making.h"
#include "localserver/game/story.h"
#include "network/msg_fight.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

struct RunningFight {
    std::string UUID;
    EFuncType Kind{};
    int LevelId = 0;
};

constexpr int kRounds = 20;

// ---- Teams ----

// A unit of a design line-up: grown to its level, as strong as the row says.
BattleHero enemy(const Hero& row, int cell, int level, double strength) {
    BattleHero unit{.Index = cell, .TemplateId = row.id, .HeroId = -cell, .AvatarId = row.avatarId,
                    .Level = level, .Star = 1, .QualityLevel = 1 + level / 8};
    unit.AttrList = attributes(row, level, strength);
    unit.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 90. + level - cell});
    for (std::size_t slot = 0; slot < row.skillId.size(); ++slot) {
        bool learnt = slot < 2 || level >= 10 * static_cast<int>(slot);
        if (row.skillId[slot]) unit.SkillList.push_back({row.skillId[slot], learnt ? level : 0});
    }
    return unit;
}

std::int64_t fightValue(const BattleTeam& team) {
    double sum = 0;
    for (const BattleHero& unit : team.HeroList)
        for (const AttrBonus& attr : unit.AttrList)
            if (attr.type >= EAttrType::HP && attr.type <= EAttrType::MagicDefend)
                sum += attr.value / (attr.type == EAttrType::HP ? 5 : 1);
    return static_cast<std::int64_t>(sum);
}

}  // namespace

BattleTeam team(const LineUp& lineUp) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (std::size_t i = 0; i < lineUp.p.size(); ++i) {
        const Hero* row = lineUp.p[i] ? kxHeroTable.getRecord(lineUp.p[i]) : nullptr;
        int cell = static_cast<int>(i) + 1;
        bool boss = cell == lineUp.boss;
        if (!row) continue;
        team.HeroList.push_back(boss ? enemy(*row, cell, lineUp.bossLvl, lineUp.bossDiff)
                                     : enemy(*row, cell, lineUp.lv, lineUp.diff));
        if (boss) team.HeroList.back().State = EBattleHeroState::Boss;
    }
    if (lineUp.fmid) team.Formation = BattleFormation{lineUp.fmid, lineUp.lv, {lineUp.fmid * 100 + 1, 1}};
    team.RoleBaseInfo->Level = lineUp.lv;
    team.RoleBaseInfo->FV = fightValue(team);
    return team;
}

namespace {

const ForceLevel& openLevel(Role& role, int id) {
    const ForceLevel* level = kxForceLevelTable.getRecord(id);
    int passed = role.record<ForceInfo>().LevelId;
    if (!level || id <= passed) return level ? *level : throw Refused{EErrorCode::NotPossible};
    auto next = std::ranges::find_if(kxForceLevelTable, [passed](const ForceLevel& row) { return row.id > passed; });
    const Force* chapter = kxForceTable.getRecord(level->fid);
    if (next->id != id || !chapter || role.record<RoleBaseInfo>().Level < chapter->roleLvl)
        throw Refused{EErrorCode::NotPossible};
    return *level;
}

}  // namespace
RECORD(RunningFight, UUID, Kind, LevelId)

std::vector<BattleTeam> teams(const std::vector<int>& lineUps, const Table<LineUp>& table) {
    std::vector<BattleTeam> all;
    for (int id : lineUps)
        if (const LineUp* lineUp = table.getRecord(id)) all.push_back(team(*lineUp));
    if (all.empty()) throw Refused{EErrorCode::ConfigAbnormal};
    return all;
}

Reply fightPreview(int level, const std::vector<BattleTeam>& enemies) {
    return Reply().add("LevelId", level).add("EnemyTeam", enemies.front());
}

Reply startFight(Role& role, EFuncType kind, int level, std::vector<BattleTeam> enemies, const Award& cost) {
    BattleInfo info{.UUID = randomToken(), .BattleType = static_cast<int>(kind),
                    .RandomSeed = static_cast<std::uint32_t>(randomBetween(1, 1'000'000'000)), .MaxRound = kRounds,
                    .Self = {ownTeam(role)}, .Enemy = std::move(enemies)};
    if (info.Self.front().HeroList.empty() || Holdings(role).count(cost.Type, cost.Id) < cost.Count)
        throw Refused{EErrorCode::NotPossible};
    role.record<RunningFight>() = {info.UUID, kind, level};
    return Reply().add("LevelId", level).add("BattleInfo", info);
}

int finishFight(Role& role, EFuncType kind, int level, const BattleResult& result) {
    auto& fight = role.record<RunningFight>();
    if (fight.UUID.empty() || fight.UUID != result.UUID || fight.Kind != kind || fight.LevelId != level)
        throw Refused{EErrorCode::BattleResultRepeat};
    fight = {};
    return static_cast<int>(result.Result);
}

SERVE(GS_Force_FightPreview_Req) {
    const ForceLevel& level = openLevel(caller.player(), request.LevelId);
    return fightPreview(level.id, teams(level.npcList, kxForceNpcTable));
}

SERVE(GS_Force_FightStart_Req) {
    Role& role = caller.player();
    const ForceLevel& level = openLevel(role, request.LevelId);
    return startFight(role, EFuncType::Force, level.id, teams(level.npcList, kxForceNpcTable), kStoryCost);
}

SERVE(GS_Force_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::Force, request.LevelId, request.BattleResult);
    const ForceLevel& level = *kxForceLevelTable.getRecord(request.LevelId);
    auto& story = role.record<ForceInfo>();
    Holdings holdings(role);
    if (stars > 0) {
        holdings.pay(kStoryCost);
        passLevel(story, level, stars);
        giveAndTeach(role, holdings, level.awardList);
    }
    return holdings.tell(Reply().add(story).addJson("ResultInfo", str("{\"Result\":", stars, "}")));
}

}  // namespace kx
