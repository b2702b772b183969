// The arena's answers, link keys and city button.
#include "gamecore/combat/mode.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/review_flags.h"
#include "gamelogic/arena/openers.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/grade_race/openers.h"
#include "network/msg_arena.h"

namespace kx {
namespace {

void openArena() { send(GS_Arena_Data_Req{}, Wish::Window); }
const Destination kArena({"arena"}, openArena);

// The city's building and button open the menu of modes, or the arena itself while the ranked race is switched off.
const Destination kModes({"pvp"}, [] { g_GRADECheck ? showGradeListWnd() : openArena(); });
const CityEntry kEntry("arena", {.shown = [] { return !kxFunHelper::isLockNoTip(EFuncType::Arena); },
                                 .due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::PVP_Arena); },
                                 .fresh = EFuncType::Arena,
                                 .go = [] { kxLinkHelper::execLink("pvp"); }});

// The player stands among the opponents with the rank that he had when they were listed.
void joinOpponents(const Answer&) {
    auto arena = gameData<ArenaInfo>();
    auto self = gameData<RoleBaseInfo>();
    if (!arena || !self) return;
    editGameData<ArenaPlayerList>([&](ArenaPlayerList& players) {
        std::erase_if(players, [&](const ArenaPlayer& player) { return player.RoleBaseInfo.RoleId == self->RoleId; });
        players.push_back({arena->Rank, *self});
        std::ranges::stable_sort(players, {}, &ArenaPlayer::Rank);
    });
}

void openIfWished(const Answer& answer) {
    if (answer.wished()) showArenaWnd();
}

// The answer to the result may come after a snapshot that has brought the new rank.
void noteRank(const Answer&) { kArenaHandler.beforeFight = *gameDataOrEmpty<ArenaInfo>(); }

void takeOutcome(const Answer& answer) {
    store<ArenaInfo>(answer);
    const ArenaInfo& before = kArenaHandler.beforeFight;
    setGameData(std::make_shared<const ArenaOutcome>(
        ArenaOutcome{before.Rank, before.BestRank, answer.get<std::vector<Award>>("AwardList")}));
}

void showStatistics(const Answer& answer) { showBalanceAck(answer["ResultInfo"]); }

}  // namespace

ANSWER(GS_Arena_Data_Ack, store<ArenaInfo>, openIfWished)
ANSWER(GS_Arena_CombatList_Ack, store<ArenaInfo>, storeFrom<ArenaPlayerList>("PlayerList"), joinOpponents)
ANSWER(GS_Arena_FightPreview_Ack, takeEnemies, post(Event_GS_Arena_FightPreview_Ack, "PlayerId", "Rank"))
ANSWER(GS_Arena_FightStart_Ack, noteRank, startFight(COMBAT_TYPE_ARENA))
ANSWER(GS_Arena_FightResult_Ack, takeOutcome, applyDelta(quiet), takeFightResult)
ANSWER(GS_Arena_Reset_Ack, store<ArenaInfo>, applyDelta)
ANSWER(GS_Arena_SaoDang_Ack, store<ArenaInfo>, applyDelta)
ANSWER(GS_Arena_RecordList_Ack, storeFrom<ArenaRecordList>("RecordList"), raise(kArenaHandler.recordNotify))
ANSWER(GS_Arena_BattleResult_Ack, showStatistics)

}  // namespace kx
