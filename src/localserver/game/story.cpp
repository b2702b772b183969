// The story between its fights: stars and their boxes, sweeps, targets, and the way over the map.
#include "localserver/game/story.h"

#include "localserver/game/operate/effects.h"
#include "network/msg_story.h"

namespace kx {
namespace {

constexpr int kMostSweeps = 10;
constexpr int kNewLand = 20;  // diamonds for fog that lifts

// Brings the state in line with the reach, so it must be called after either the reach or the
// target changes. END is final: once the last target is claimed, further progress does not reopen
// it.
void judge(ForceTargetAward& next) {
    if (next.AwardState == ECommonState::END) return;
    next.AwardState = next.Reach >= next.Target ? ECommonState::YES : ECommonState::NO;
}

}  // namespace

// Boxes are numbered from 1 and the thresholds from 0. With thresholds 3, 6 and 9, a value of 7
// unlocks boxes 1 and 2. Only a box in state NO changes, so a claimed one is not unlocked again
// when the level is replayed.
void earnBoxes(std::vector<ForceBox>& boxes, int value, const std::array<int, 3>& needs) {
    for (int index = 1; index <= std::ssize(needs); ++index) {
        ForceBox& box = entry(boxes, &ForceBox::Index, index);
        if (box.State == ECommonState::NO && value >= needs[index - 1]) box.State = ECommonState::YES;
    }
}

void takeBox(std::vector<ForceBox>& boxes, int index) {
    // Checked before entry is called, because entry would add a box for an index that is not in
    // the list.
    if (boxState(boxes, index) != ECommonState::YES) throw Refused{EErrorCode::NotPossible};
    entry(boxes, &ForceBox::Index, index).State = ECommonState::END;
}

// Only chief and leader levels have stars. A chapter is listed once it is open.
void passLevel(ForceInfo& story, const ForceLevel& level, int stars) {
    // Replaying an earlier level must not lower the progress.
    story.LevelId = std::max(story.LevelId, level.id);
    ForceChapter& chapter = entry(story.ForceList, &ForceChapter::ForceId, level.fid);
    ForceLevelStars& passed = entry(chapter.LevelList, &ForceLevelStars::LevelId, level.id);
    // The best result stays: 3 stars followed by a win with 1 star remain 3.
    if (level.symbol) passed.Star = std::max(passed.Star, stars);

    int sum = 0;
    for (const ForceLevelStars& one : chapter.LevelList) sum += one.Star;
    if (const Force* row = kxForceTable.getRecord(level.fid)) earnBoxes(chapter.ForceAward, sum, row->levelNum);
    // This may add a chapter and so move the whole list in memory, which would leave `chapter`
    // dangling. It therefore comes after the last use of that reference.
    if (int next = kxForceLevelTable.getNextId(story.LevelId))
        entry(story.ForceList, &ForceChapter::ForceId, chapterOfLevel(next));

    // Rows are counted because ids may have gaps: with levels 101, 102 and 201, a progress of 201
    // makes 3 passed levels.
    auto total = std::ranges::count_if(kxForceLevelTable, [&](auto& one) { return one.id <= story.LevelId; });
    story.ForceCount.PassTotal = story.ForceCount.TargetAward.Reach = static_cast<int>(total);
    judge(story.ForceCount.TargetAward);
}

SERVE(GS_Force_SaoDang_Req) {
    Role& role = caller.player();
    const ForceLevel* level = kxForceLevelTable.getRecord(request.LevelId);
    if (!level || request.Count < 1 || request.Count > kMostSweeps) throw Refused{EErrorCode::NotPossible};
    ForceChapter& chapter = entry(role.record<ForceInfo>().ForceList, &ForceChapter::ForceId, level->fid);
    // A sweep replaces the fight, so it is open only to levels already won with three stars.
    if (entry(chapter.LevelList, &ForceLevelStars::LevelId, level->id).Star < 3) throw Refused{EErrorCode::NotPossible};
    Holdings holdings(role);
    // A copy, since the shared cost is for one fight; the price of all sweeps is paid at once.
    Award cost = kStoryCost;
    cost.Count *= request.Count;
    holdings.pay(cost);
    std::vector<std::vector<Award>> sweeps;
    // Event drops are worked out anew for each sweep. The reply lists the awards sweep by sweep,
    // while the holdings collect them all.
    for (int i = 0; i < request.Count; ++i)
        holdings.give(sweeps.emplace_back(withEventDrops(EFuncType::Force, level->awardList)));
    role.did(Deed::StoryWin, request.Count);
    return holdings.addTo(Reply().add("SaoDangList", sweeps));
}

SERVE(GS_Force_LevelAward_Req) {
    Role& role = caller.player();
    auto& story = role.record<ForceInfo>();
    const Force* row = kxForceTable.getRecord(request.ForceId);
    if (!row) throw Refused{EErrorCode::NotPossible};
    takeBox(entry(story.ForceList, &ForceChapter::ForceId, row->id).ForceAward, request.Index);
    Holdings holdings(role);
    // takeBox has already refused an index without an unlocked box, and earnBoxes unlocks only 1
    // to 3, so the position here is 0 to 2. The order of the two steps matters.
    holdings.give(row->awardList[request.Index - 1]);
    return holdings.addTo(Reply().add(story));
}

SERVE(GS_Force_TargetAward_Req) {
    Role& role = caller.player();
    auto& story = role.record<ForceInfo>();
    ForceTargetAward& next = story.ForceCount.TargetAward;
    auto row = std::ranges::find(kxForceTargetTable, next.Target, &ForceTarget::target);
    if (row == kxForceTargetTable.end() || next.Reach < next.Target || next.AwardState == ECommonState::END)
        throw Refused{EErrorCode::NotPossible};
    Holdings holdings(role);
    holdings.give(row->awardList);
    // The targets are claimed one by one in the order of the table.
    if (++row != kxForceTargetTable.end()) next.Target = row->target;
    else next.AwardState = ECommonState::END;
    // The next target may be reached already. With a reach of 50 and targets 10 and 20, claiming
    // 10 makes 20 claimable at once.
    judge(next);
    return holdings.addTo(Reply().add(story));
}

SERVE(GS_Force_MapMove_Req) {
    Role& role = caller.player();
    auto& story = role.record<ForceInfo>();
    if (!kxWorldMapTable.getRecord(request.MapId)) throw Refused{EErrorCode::NotPossible};
    story.ForceMap.MapId = request.MapId;
    Holdings holdings(role);
    auto& open = story.ForceMap.FogList;
    for (int id : request.OpenList) {
        const WorldFog* group = kxWorldFogTable.getRecord(id);
        // An unsuitable id is skipped, so the others in the request still open. Since each opened
        // id joins the list immediately, one that is repeated in the same request pays its
        // diamonds only once.
        if (!group || !isPassed(story, group->fid) || std::ranges::find(open, id) != open.end()) continue;
        open.push_back(id);
        holdings.give(money(EMoneyType::Diamond, kNewLand));
    }
    return holdings.addTo(Reply().add(story.ForceMap));
}

}  // namespace kx
