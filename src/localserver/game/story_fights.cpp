#include "localserver/game/fights.h"
#include "localserver/game/story.h"
#include "localserver/serve.h"
#include "network/msg_fight.h"
#include "localserver/game/operate/effects.h"

namespace kx {

static const ForceLevel& openLevel(Role& role, int id) {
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
        holdings.give(withEventDrops(EFuncType::Force, level.awardList));
        role.did(Deed::StoryWin);
    }
    return holdings.addTo(Reply().add(story).add("ResultInfo", Reply().add("Result", stars)));
}

}  // namespace kx
