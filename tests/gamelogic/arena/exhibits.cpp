/*
 * Gallery entries for the arena windows, with made-up players and results. The list and the
 * records are delivered as JSON answers, so they take the same way into an open window as a
 * server's message. The windows for a better rank read stored data, which rise puts in place
 * before they open.
 */
#include "../gallery.h"
#include "../rank/people.h"
#include "gamecore/player/arena.h"
#include "gamelogic/arena/openers.h"

namespace kx {
namespace {

void showArena() {
    showArenaWnd();
    std::vector<ArenaPlayer> players;
    // The size is read before the player is added, so the five ranks get the persons 0 to 4.
    for (int rank : {1, 31, 38, 44, 57}) players.push_back({rank, somebody(static_cast<int>(players.size()))});
    ArenaInfo info{.Rank = 50, .BestRank = 48, .CombatCount = 2, .DailyCount = 5};
    story::answer(MSG_ID::GS_Arena_CombatList_Ack,
                  str("{\"ArenaInfo\":", toJson(info), ",\"PlayerList\":", toJson(players), '}'));
}

void showRecords(int count) {
    showArenaRecordWnd();
    std::vector<ArenaRecord> records;
    // The remainders vary the rows: the outcome alternates and the third field runs through 0, 106
    // and 212. The age grows with the square of i, so record 3 is 81000 seconds old, and the list
    // reaches from now to more than a month back.
    for (int i = 0; i < count; ++i)
        records.push_back({str(i), i % 2, i % 3 * 106, kTimeHandler.getServerTime() - 9000 * i * i, somebody(i)});
    story::answer(MSG_ID::GS_Arena_RecordList_Ack, str("{\"RecordList\":", toJson(records), '}'));
}

void rise() {
    // A climb from 350 to 120, with the best rank equal to the new one.
    story::have(ArenaInfo{.Rank = 120, .BestRank = 120, .CombatCount = 3, .DailyCount = 5});
    story::have(
        ArenaOutcome{.oldRank = 350, .AwardList = {{EResourceType::Money, 2, 380}, {EResourceType::Money, 16, 20}}});
}

const Exhibit kExhibits[] = {
    {"arena", showArena, 1.5},
    {"arena_records", [] { showRecords(20); }},
    {"arena_records_empty", [] { showRecords(0); }},
    {"arena_rank_awards", showArenaRankAwardWnd},
    {"arena_best_rank",
     [] {
         rise();
         showArenaHistoryBestWnd();
     },
     2},
    {"arena_rank_up",
     [] {
         rise();
         showArenaRankUp();
     }},
};

}  // namespace
}  // namespace kx
