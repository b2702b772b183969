// The elite stages: harder fights with a daily limit and random drops.
#include "gamecore/player/force_elite.h"
#include "gamecore/player/role_info.h"
#include "localserver/game/attempts.h"
#include "localserver/game/fights.h"
#include "localserver/game/operate/effects.h"
#include "localserver/game/story.h"
#include "network/msg_story.h"

namespace kx {
namespace {

// The count is widened before multiplying, so a large one can't overflow an int.
Award cost(int count = 1) { return money(EMoneyType::Tili, std::int64_t(count) * kForceEliteBaseTable->constTili); }

// A level is open when its chapter's main stage is passed and it lies no further than the one
// after the best level beaten. If that next one is 13, then 14 is refused. A `next` of zero sets
// no upper bound.
const ForceEliteLevel& openLevel(Role& role, int id) {
    const ForceEliteLevel* level = kxForceEliteLevelTable.getRecord(id);
    const ForceElite* chapter = level ? kxForceEliteTable.getRecord(level->fid) : nullptr;
    int next = kxForceEliteLevelTable.getNextId(role.record<ForceEliteInfo>().LevelId);
    if (!chapter || !isPassed(role.record<ForceInfo>(), chapter->mainId) || (next && id > next))
        throw Refused{EErrorCode::NotPossible};
    return *level;
}

ForceEliteLevelInfo& today(Role& role, int level) {
    auto& fights = entry(role.record<ForceEliteInfo>().ForceEliteLevelList, &ForceEliteLevelInfo::LevelId, level);
    // The daily reset removes these records, so the limit is filled in whenever one is fetched.
    // Taking the maximum keeps a limit that is already higher than the table's.
    fights.DailyCount = std::max(fights.DailyCount, kForceEliteBaseTable->dailyLevelCombat);
    return fights;
}

std::vector<ForceBox>& chests(ForceEliteInfo& elite, int chapter) {
    return entry(elite.ForceEliteList, &ForceEliteChapter::ForceId, chapter).ForceEliteAward;
}

// Takes `count` attempts and their price together. With a limit of 3 and 2 already used, only a
// count of 1 passes; zero and negative counts are refused. Counting comes after payment, so a
// refused payment uses up no attempt.
void use(Role& role, Holdings& holdings, int level, int count) {
    ForceEliteLevelInfo& fights = today(role, level);
    require(count >= 1 && count <= fights.DailyCount - fights.CombatCount, EErrorCode::CombatNumLimit);
    holdings.pay(cost(count));
    fights.CombatCount += count;
    role.did(Deed::EliteWin, count);
}

std::vector<Award> drops(const ForceEliteLevel& level) {
    std::vector<Award> all;
    // Each drop is rolled on its own, so one win may bring several or none.
    for (const Drop& drop : level.awardList)
        if (world().chance(drop.Chance)) all.push_back({drop.Type, drop.Id, drop.Count});
    return all;
}

void pass(ForceEliteInfo& elite, const ForceEliteLevel& level) {
    // Beating an earlier level again must not lower the progress.
    elite.LevelId = std::max(elite.LevelId, level.id);
    earnBoxes(chests(elite, level.fid), numberOfLevel(level.id), kxForceEliteTable.getRecord(level.fid)->levelNum);
}

}  // namespace

// Only the daily counts are dropped; progress and chests are kept elsewhere in the record. `today`
// sets the limits again on the next use.
EACH_DAY(elite) { role.record<ForceEliteInfo>().ForceEliteLevelList.clear(); }

SERVE(GS_ForceElite_FightPreview_Req) {
    const ForceEliteLevel& level = openLevel(caller.player(), request.LevelId);
    return fightPreview(level.id, teams(level.npcList, kxForceEliteNpcTable));
}

SERVE(GS_ForceElite_FightStart_Req) {
    Role& role = caller.player();
    const ForceEliteLevel& level = openLevel(role, request.LevelId);
    const ForceEliteLevelInfo& fights = today(role, level.id);
    // This only checks that an attempt is left. It is counted when a victory is reported.
    require(fights.CombatCount < fights.DailyCount, EErrorCode::CombatNumLimit);
    return startFight(role, EFuncType::ForceElite, level.id, teams(level.npcList, kxForceEliteNpcTable), cost());
}

SERVE(GS_ForceElite_FightResult_Req) {
    Role& role = caller.player();
    int stars = finishFight(role, EFuncType::ForceElite, request.LevelId, request.BattleResult);
    const ForceEliteLevel& level = *kxForceEliteLevelTable.getRecord(request.LevelId);
    Holdings holdings(role);
    if (stars > 0) {
        // A defeat uses no attempt. On a victory, `use` comes first because it can still refuse,
        // and then neither progress nor drops are granted.
        use(role, holdings, level.id, 1);
        pass(role.record<ForceEliteInfo>(), level);
        holdings.give(withEventDrops(EFuncType::ForceElite, drops(level)));
    }
    return holdings.addTo(Reply().add(role.record<ForceEliteInfo>()).add(ResultInfo{stars}));
}

SERVE(GS_ForceElite_SaoDang_Req) {
    Role& role = caller.player();
    const ForceEliteLevel& level = openLevel(role, request.LevelId);
    // `openLevel` also admits the next level, which isn't beaten yet; skipping the fight requires
    // one that is.
    if (level.id > role.record<ForceEliteInfo>().LevelId) throw Refused{EErrorCode::NotPossible};
    Holdings holdings(role);
    // All runs are paid for at once, before any drops are given. The drops are then rolled
    // separately for each run.
    use(role, holdings, level.id, request.Count);
    for (int i = 0; i < request.Count; ++i) holdings.give(withEventDrops(EFuncType::ForceElite, drops(level)));
    return holdings.addTo(Reply().add(role.record<ForceEliteInfo>()));
}

SERVE(GS_ForceElite_LevelAward_Req) {
    Role& role = caller.player();
    auto& elite = role.record<ForceEliteInfo>();
    const ForceElite* row = kxForceEliteTable.getRecord(request.ForceId);
    if (!row) throw Refused{EErrorCode::NotPossible};
    // The chest is taken before its award is given, so a refusal here gives nothing. `Index`
    // counts from one, hence the subtraction below.
    takeBox(chests(elite, row->id), request.Index);
    Holdings holdings(role);
    holdings.give(row->awardList[request.Index - 1]);
    return holdings.addTo(Reply().add(elite));
}

SERVE(GS_ForceElite_BuyCombat_Req) {
    Role& role = caller.player();
    // Attempts are sold for one open level at a time. `today` runs first so that the purchase
    // starts from the day's filled-in limit; how many more may be bought depends on the VIP level.
    ForceEliteLevelInfo& fights = today(role, openLevel(role, request.LevelId).id);
    Holdings holdings = sellAttempts(role, fights, request.Count, fights.more(role.info().VipLevel),
                                     {&kForceEliteBaseTable->buyCost, 1});
    return holdings.addTo(Reply().add(role.record<ForceEliteInfo>()));
}

}  // namespace kx
