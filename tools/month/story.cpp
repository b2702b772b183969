/*
 * Moves the player through the story, its elite stages and the idle levels. Stamina is bought
 * first, then goes to new story levels, then to elite stages, and what remains is swept away, so
 * that progress comes before repeated gains. The position reached is read back from the role after
 * each fight, because reporting the result is what changes it. A series of fights ends at the
 * first refusal or loss, or when no new level follows.
 */
#include "gamecore/player/force_elite.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "habits.h"
#include "localserver/game/story.h"
#include "network/msg_fight.h"
#include "network/msg_idle.h"
#include "network/msg_shared.h"
#include "network/msg_story.h"

#include <ranges>

namespace kx::month {

namespace {

constexpr int kAllStars = 3, kSweepsAtOnce = 10;
constexpr int kStaminaBoughtADay = 3;  // while it has its lowest price

void openChests(Player& player) {
    for (const ForceChapter& chapter : player.read<ForceInfo>().ForceList)
        for (const ForceBox& box : chapter.ForceAward)
            if (box.State == ECommonState::YES) player.ask(GS_Force_LevelAward_Req{chapter.ForceId, box.Index});
    for (const ForceEliteChapter& chapter : player.read<ForceEliteInfo>().ForceEliteList)
        for (const ForceBox& box : chapter.ForceEliteAward)
            if (box.State == ECommonState::YES) player.ask(GS_ForceElite_LevelAward_Req{chapter.ForceId, box.Index});
    // This award is asked for without an index, so it is repeated until refused.
    player.repeat(GS_Force_TargetAward_Req{});
}

// The latest level with three stars.
int levelToSweep(const Player& player) {
    // Stays 0 if no level has all its stars. Taking the maximum makes the order of chapters and
    // levels irrelevant.
    int latest = 0;
    for (const ForceChapter& chapter : player.read<ForceInfo>().ForceList)
        for (const ForceLevelStars& level : chapter.LevelList)
            if (level.Star == kAllStars) latest = std::max(latest, level.LevelId);
    return latest;
}

// Buys once per call, and up to the daily limit: a count of 2 still buys, a count of 3 returns. If
// today's list has no entry for Tili, it buys too.
void buyStamina(Player& player) {
    for (const MoneyExchanges& today : player.read<ExchangeList>())
        if (today.MoneyType == EMoneyType::Tili && today.Count >= kStaminaBoughtADay) return;
    player.ask(GS_Exchange_Money_Req{EMoneyType::Tili, 1});
}

// New levels first; then one sweep of each of the latest ones, for their equipment.
void playElite(Player& player) {
    constexpr int kSwept = 2;
    // A function rather than a value, since each win moves LevelId on.
    auto passed = [&] { return player.read<ForceEliteInfo>().LevelId; };
    while (int next = kxForceEliteLevelTable.getNextId(passed()))
        if (player.fight("elite", COMBAT_TYPE_FORCEELITE, GS_ForceElite_FightStart_Req{next},
                         GS_ForceElite_FightResult_Req{next}) != Won)
            break;
    int swept = 0;
    // Goes backwards from the last row, past levels not yet reached. Only accepted sweeps count:
    // with levels 1 to 5 passed and 5 refused, 4 and 3 are swept. Once two have succeeded, the
    // remaining rows send nothing.
    for (const ForceEliteLevel& level : kxForceEliteLevelTable.records() | std::views::reverse)
        if (level.id <= passed() && swept < kSwept && player.ask(GS_ForceElite_SaoDang_Req{level.id, 1})) ++swept;
}

}  // namespace

bool advanceStory(Player& player) {
    int before = player.read<ForceInfo>().LevelId;
    while (int next = kxForceLevelTable.getNextId(player.read<ForceInfo>().LevelId))
        if (player.fight("story", COMBAT_TYPE_FORCE, GS_Force_FightStart_Req{next}, GS_Force_FightResult_Req{next}) !=
            Won)
            break;
    // Done even after a loss, as the levels won before it may have filled a chest.
    openChests(player);
    // True if at least one level was passed, even though the series then ended in a loss.
    return player.read<ForceInfo>().LevelId > before;
}

void sweepStory(Player& player) {
    int level = levelToSweep(player);
    // Large batches first, then single sweeps for the remainder: stamina for 23 sweeps gives two
    // batches of 10 and three single ones.
    player.repeat(GS_Force_SaoDang_Req{level, kSweepsAtOnce});
    player.repeat(GS_Force_SaoDang_Req{level, 1});
}

void spendStamina(Player& player) {
    buyStamina(player);
    advanceStory(player);
    playElite(player);
    sweepStory(player);
}

void playIdle(Player& player) {
    if (!player.hasOpened(EFuncType::Idle)) return;
    player.ask(GS_Idle_GetGain_Req{});
    for (;;) {
        // Both values are taken afresh each round, because a win changes LevelId and the role's
        // level may have risen. When `next` equals `passed` there is no new level; that fight is
        // still played once, since the comparison comes after it.
        int passed = player.read<IdleInfo>().LevelId, next = nextIdleLevel(passed, player.role().level()).level;
        if (player.fight("idle", COMBAT_TYPE_IDLE, GS_Idle_FightStart_Req{}, GS_Idle_FightResult_Req{next}) != Won ||
            next == passed)
            break;
    }
    // Read again after the fights, so that a chapter finished just now is included.
    for (const IdleChapterState& chapter : player.read<IdleInfo>().ChapterList)
        if (chapter.PassAward == ECommonState::YES) player.ask(GS_Idle_PassChapterAward_Req{chapter.ChapterId});
    if (player.read<IdleInfo>().FastGain == 0) player.ask(GS_Idle_FastGain_Req{});
}

}  // namespace kx::month
