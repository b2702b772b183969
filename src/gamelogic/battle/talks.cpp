// Which talk belongs to which occasion.
#include "gamelogic/battle/talks.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/city/openers.h"

namespace kx {
namespace {

// The values index combatTalkIdList: its first id is the talk before a battle, its second the one
// after.
enum BattleTalk : std::size_t { Before, After };

// Idle and story battles take their id from the ground's list. Another battle type, or a list too
// short for the occasion, falls back to id 0: with a list of one id, After is 1, which is not
// below the size 1. An empty result is a valid answer, which playTalk ends at once.
std::span<const TalkLine> battleTalk(BattleTalk which) {
    const std::vector<int>& ids = g_CombatSystem->ground().combatTalkIdList;
    bool idle = g_CombatSystem->combatType == COMBAT_TYPE_IDLE, story = g_CombatSystem->combatType == COMBAT_TYPE_FORCE;
    int id = (idle || story) && which < ids.size() ? ids[which] : 0;
    return (idle ? kxIdleTalkTable : kxForceTalkTable).getRecords(id);
}

const LineUp* firstWave(const Table<LineUp>& lineUps, const std::vector<int>& waves) {
    return waves.empty() ? nullptr : lineUps.getRecord(waves.front());
}

// The first wave of a level that introduces its boss; null for any other level.
const LineUp* enemiesToShow(int combatType, int levelId) {
    if (combatType == COMBAT_TYPE_FORCE) {
        const ForceLevel* level = kxForceLevelTable.getRecord(levelId);
        if (level && level->bossShow) return firstWave(kxForceNpcTable, level->npcList);
    } else if (combatType == COMBAT_TYPE_FORCEELITE) {
        const ForceEliteLevel* level = kxForceEliteLevelTable.getRecord(levelId);
        if (level) return firstWave(kxForceEliteNpcTable, level->npcList);
    } else if (combatType == COMBAT_TYPE_IDLE && kxIdleLevelTable.isBigLevel(levelId)) {
        return firstWave(kxIdleNpcTable, kxIdleLevelTable.getRecord(levelId)->heroSet);
    }
    return nullptr;
}

const Hero* bossToShow() {
    const LineUp* enemies = enemiesToShow(g_CombatSystem->combatType, g_CombatSystem->levelId());
    // The boss is a position in the line-up counted from 1, so 3 reads p[2], and 0 or a number
    // beyond the size means there is no boss to show.
    if (!enemies || enemies->boss < 1 || enemies->boss > std::ssize(enemies->p)) return nullptr;
    const Hero* boss = kxHeroTable.getRecord(enemies->p[static_cast<std::size_t>(enemies->boss) - 1]);
    // Bosses below rarity A get no introduction, and the battle goes straight to its talk.
    return boss && boss->rarity >= static_cast<int>(ERarityType::A) ? boss : nullptr;
}

void playTalkBefore() { playTalk(battleTalk(Before)); }

}  // namespace

// The battle is paused here because the boss window comes before playTalk. Nothing here resumes
// it: that is left to the talk, which runs as the window's callback and lets the battle go on even
// when it has no lines.
void startTalk() {
    const Hero* boss = bossToShow();
    if (!boss) return playTalkBefore();
    g_CombatSystem->pause();
    showNewBossWnd(boss->id, playTalkBefore);
}

void finishTalk() {
    constexpr double kLastWords = 1.2;  // seconds in which the texts over the last of the fallen appear
    auto lines = battleTalk(After);
    // With nothing to say, or after a skipped battle, there is no wait for the last texts;
    // playTalk still has to be called, since it also tells the combat system that the talk is
    // over.
    if (lines.empty() || g_CombatSystem->isSkiped) return playTalk(lines);
    auto& wnd = *found<kxCombatWnd>();
    wnd.endWithWnd(wnd.battleStage().scene());
    // The step captures a span, not the lines themselves, so the table's records must stay in
    // place until the wait has run out.
    play(wnd.battleStage().scene(), steps().wait(kLastWords).call([lines] { playTalk(lines); }));
}

void showTalk(int idleChapterId, std::function<void()> callback) {
    const IdleChapter* chapter = kxIdleChapterTable.getRecord(idleChapterId);
    playTalk(kxIdleTalkTable.getRecords(chapter ? chapter->talkId : 0), std::move(callback));
}

void showCampaignTalkWnd(int talkId, std::function<void()> callback, Node* waiting) {
    playTalk(kxEventTalkTable.getRecords(talkId), std::move(callback), waiting);
}

}  // namespace kx
