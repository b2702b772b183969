/*
 * Previews, starts and settles the fights of story levels. openLevel decides for the preview and
 * the start whether the player may enter a level. The result handler takes the stars from
 * finishFight, and only a win costs stamina there, advances the story through passLevel and brings
 * awards. A lost fight still gets a reply with the unchanged story.
 */
#include "gamecore/tables/function_unlock.h"
#include "localserver/game/fights.h"
#include "localserver/game/operate/effects.h"
#include "localserver/game/story.h"
#include "localserver/serve.h"
#include "network/msg_fight.h"

namespace kx {

static const ForceLevel& openLevel(Role& role, int id) {
    const ForceLevel* level = kxForceLevelTable.getRecord(id);
    int passed = role.record<ForceInfo>().LevelId;
    if (!level) throw Refused{EErrorCode::NotPossible};
    if (id <= passed) return *level;
    // Passed levels stay open, and beyond them only the next row is. After level 105, if the table
    // goes on with 201 and 202, then 201 is open and 202 is refused. The search cannot fail,
    // because the requested level is itself a row above the progress.
    auto next = std::ranges::find_if(kxForceLevelTable, [passed](const ForceLevel& row) { return row.id > passed; });
    const Force* chapter = kxForceTable.getRecord(level->fid);
    if (next->id != id || !chapter || role.record<RoleBaseInfo>().Level < chapter->roleLvl)
        throw Refused{EErrorCode::NotPossible};
    return *level;
}

// The awards of the functions that this chapter opens. Those that a player level opens are claimed in the city.
static void giveOpeningAwards(Holdings& holdings, int chapter) {
    for (const FunctionUnlock& function : kxFunctionUnlockTable)
        if (function.unlockType == EUnlockType::MainLevel && function.unlockVal == chapter)
            holdings.give(function.awardList);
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
        // Must be read before passLevel raises the progress, or no win would count as the first.
        bool first = level.id > story.LevelId;
        passLevel(story, level, stars);
        holdings.give(withEventDrops(EFuncType::Force, level.awardList));
        // Needs the progress that passLevel has just stored. Replaying the chapter's last level
        // does not give these awards again.
        if (first && isPassed(story, level.fid)) giveOpeningAwards(holdings, level.fid);
        role.did(Deed::StoryWin);
    }
    return holdings.addTo(Reply().add(story).add("ResultInfo", Reply().add("Result", stars)));
}

}  // namespace kx
