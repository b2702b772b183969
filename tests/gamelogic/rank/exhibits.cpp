/*
 * Prepares the ranking windows for the gallery with invented players. The tops, lists or races are
 * written into the game data and handlers first, and the window is opened last.
 */
#include "../gallery.h"
#include "gamecore/tables/rank.h"
#include "gamelogic/rank/openers.h"
#include "people.h"

namespace kx {
namespace {
using enum ERankType;

void setRankTops() {
    RankTopList tops;
    int i = 0;
    for (auto [type, value] : {std::pair(FV, 1'286'400), {Force, 42008}, {Idle, 30005}, {Pata, 180}})
        tops.push_back({type, value, {somebody(i++), {1, value}}});
    // A ranking nobody has entered yet, with no player to show.
    tops.push_back({HeroSoul, 0, {}});
    story::have(tops);
    story::have(RankAwardInfo{{{Force, {1}}}});
}

void showList(ERankType type, std::vector<RankEntry> entries, std::optional<RankData> own) {
    setRankTops();
    kRankHandler.rankList[type] = {std::move(entries), own, kTimeHandler.getServerTime()};
    showRankListWnd(type);
}

void showMilestones() {
    setRankTops();
    std::vector<RankMilestone> milestones;
    // The first three milestones have somebody who reached them, the later ones are still open.
    for (const RankAward* row : kxRankAwardTable.getRecordsByType(Force))
        milestones.push_back({row->id, row->id <= 3 ? std::optional(somebody(row->id)) : std::nullopt});
    showRankAwardWnd(Force, milestones);
}

void showRace(ERankType first, std::vector<RankEntry> entries) {
    double now = kTimeHandler.getServerTime();
    // The first race has 2 days, 3:04:05 left, the second about two hours, and the third ended a
    // second ago. The third takes whichever of `FV` and `Force` is not first, so no type appears
    // twice.
    story::have(OpsActivityInfo{{{first, now + 183845}, {RoleLevel, now + 7300}, {first == FV ? Force : FV, now - 1}}});
    kOsRankHandler.rankList[first] = {std::move(entries), {}, now};
    showOsRankWnd();
}

const Exhibit kExhibits[] = {
    {"rank_hub",
     [] {
         setRankTops();
         showRankWnd();
     },
     2},
    {"rank_list", [] { showList(FV, someRanking(100, 1'286'400, 11'300), RankData{262, 86420, 1.8e9}); }},
    {"rank_list_arena", [] { showList(Arena, someRanking(2, 1, -1), {}); }},
    {"rank_list_empty", [] { showList(HeroSoul, {}, {}); }},
    {"rank_milestones", showMilestones},
    {"rank_milestones_empty", [] { showRankAwardWnd(Arena, {}); }},
    {"rank_race",
     [] {
         auto entries = someRanking(50, 1'286'400, 11'300);
         // The player comes after the fifty listed, at place 73. His value fits there, being below
         // the 732,700 of place 50.
         entries.push_back({*gameData<RoleBaseInfo>(), {73, 586'420}});
         showRace(FV, entries);
     }},
    {"rank_race_early", [] { showRace(Force, someRanking(2, 12003, 1000)); }},
};

}  // namespace
}  // namespace kx
