// The fights of the story. The client fights; the server settles who meets whom, and takes its word.
#include "gamecore/player/role_info.h"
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

const ForceLevel& openLevel(Role& role, int id) {
    const ForceLevel* level = kxForceLevelTable.getRecord(id);
    int passed = role.record<ForceInfo>().LevelId;
    if (!level) throw Refused{EErrorCode::NotPossible};
    if (id <= passed) return *level;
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
    BattleInfo info{.UUID = randomToken(),
                    .BattleType = static_cast<int>(kind),
                    .RandomSeed = static_cast<std::uint32_t>(randomBetween(1, 1'000'000'000)),
                    .MaxRound = kRounds,
                    .Self = {ownTeam(role)},
                    .Enemy = std::move(enemies)};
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
