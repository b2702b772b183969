// The story between its fights: stars and their boxes, sweeps, targets, and the way over the map.
#include "localserver/game/story.h"

#include "gamecore/constants.h"
#include "gamecore/player/role_info.h"
#include "gamecore/tables/player.h"
#include "network/msg_shared.h"
#include "network/msg_story.h"

namespace kx {
namespace {

constexpr int kMostSweeps = 10;
const Award kNewLand{EResourceType::Money, static_cast<int>(EMoneyType::Diamond), 20};  // for fog that lifts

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

template<class List, class Entry, class Key> Entry& entry(List& list, Key Entry::*key, const Key& value) {
    auto found = std::ranges::find(list, value, key);
    if (found != list.end()) return *found;
    Entry& added = list.emplace_back();
    added.*key = value;
    return added;
}

void judge(ForceTargetAward& next) {
    if (next.AwardState == ECommonState::END) return;
    next.AwardState = next.Reach >= next.Target ? ECommonState::YES : ECommonState::NO;
}

}  // namespace

bool isPassed(const ForceInfo& story, int chapter) {
    auto next = std::ranges::find_if(kxForceLevelTable, [&](const ForceLevel& row) { return row.id > story.LevelId; });
    return next != kxForceLevelTable.end() && chapter < next->fid;
}

void giveAndTeach(Role& role, Holdings& holdings, const std::vector<Award>& awards) {
    for (const Award& award : awards) {
        holdings.give(award);
        if (award.Type == EResourceType::Money && award.Id == static_cast<int>(EMoneyType::RoleExp)) gainExperience(role, holdings, award.Count);
    }
}

// Only great levels have stars.
void passLevel(ForceInfo& story, const ForceLevel& level, int stars) {
    story.LevelId = std::max(story.LevelId, level.id);
    ForceChapter& chapter = entry(story.ForceList, &ForceChapter::ForceId, level.fid);
    ForceLevelStars& passed = entry(chapter.LevelList, &ForceLevelStars::LevelId, level.id);
    if (level.symbol) passed.Star = std::max(passed.Star, stars);

    int sum = 0;
    for (const ForceLevelStars& one : chapter.LevelList) sum += one.Star;
    const Force* row = kxForceTable.getRecord(level.fid);
    for (int i = 0; i < 3; ++i) {
        ForceBox& box = entry(chapter.ForceAward, &ForceBox::Index, i + 1);
        if (box.State == ECommonState::NO && row && sum >= row->levelNum[static_cast<std::size_t>(i)]) box.State = ECommonState::YES;
    }

    auto total = std::ranges::count_if(kxForceLevelTable, [&](const ForceLevel& one) { return one.id <= story.LevelId; });
    story.ForceCount.PassTotal = story.ForceCount.TargetAward.Reach = static_cast<int>(total);
    judge(story.ForceCount.TargetAward);
}

SERVE(GS_Force_SaoDang_Req) {
    Role& role = caller.player();
    const ForceLevel* level = kxForceLevelTable.getRecord(request.LevelId);
    const auto& chapters = role.record<ForceInfo>().ForceList;
    bool perfect = std::ranges::any_of(chapters, [&](const ForceChapter& chapter) {
        return std::ranges::any_of(chapter.LevelList, [&](auto& one) { return one.LevelId == request.LevelId && one.Star == 3; });
    });
    if (!level || !perfect || request.Count < 1 || request.Count > kMostSweeps) throw Refused{EErrorCode::NotPossible};
    Holdings holdings(role);
    Award cost = kStoryCost;
    cost.Count *= request.Count;
    holdings.pay(cost);
    std::vector<std::vector<Award>> sweeps(static_cast<std::size_t>(request.Count), level->awardList);
    for (const auto& awards : sweeps) giveAndTeach(role, holdings, awards);
    return holdings.tell(Reply().add("SaoDangList", sweeps));
}

SERVE(GS_Force_LevelAward_Req) {
    Role& role = caller.player();
    auto& story = role.record<ForceInfo>();
    const Force* row = kxForceTable.getRecord(request.ForceId);
    for (ForceChapter& chapter : story.ForceList)
        for (ForceBox& box : chapter.ForceAward) {
            if (!row || chapter.ForceId != request.ForceId || box.Index != request.Index || box.State != ECommonState::YES) continue;
            box.State = ECommonState::END;
            Holdings holdings(role);
            holdings.give(row->awardList[static_cast<std::size_t>(box.Index) - 1]);
            return holdings.tell(Reply().add(story));
        }
    throw Refused{EErrorCode::NotPossible};
}

SERVE(GS_Force_TargetAward_Req) {
    Role& role = caller.player();
    auto& story = role.record<ForceInfo>();
    ForceTargetAward& next = story.ForceCount.TargetAward;
    auto row = std::ranges::find(kxForceTargetTable, next.Target, &ForceTarget::target);
    if (row == kxForceTargetTable.end() || next.Reach < next.Target || next.AwardState == ECommonState::END) throw Refused{EErrorCode::NotPossible};
    Holdings holdings(role);
    holdings.give(row->awardList);
    if (++row != kxForceTargetTable.end()) next.Target = row->target;
    else next.AwardState = ECommonState::END;
    judge(next);
    return holdings.tell(Reply().add(story));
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
        if (!group || !isPassed(story, group->fid) || std::ranges::find(open, id) != open.end()) continue;
        open.push_back(id);
        holdings.give(kNewLand);
    }
    return holdings.tell(Reply().add(story.ForceMap));
}

}  // namespace kx
