/*
 * Answers queries on the player's own profile from the stored records and notices when a new
 * profile raises the level. updateBaseInfo sets a flag for the level-up window, and update asks
 * for the window once no battle or victory screen is in the way.
 */
#include "gamecore/player/self_role.h"

#include "gamecore/bubble.h"
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/player_windows.h"

#include <algorithm>

namespace kx {

// The flag is not cleared here, so the request repeats until setNeedShowLevelUp(false) is called.
void kxSelfRole::update(double) {
    if (m_needShowLevelUp && !g_PlayerWindows.isFighting() && !g_PlayerWindows.isVictoryShown()) checkShowLevelUp();
}

void kxSelfRole::onAfterEnterGame() {
    initFightPower = getFightValue();
    m_levelBefore = getLevel();
}

std::shared_ptr<const RoleBaseInfo> kxSelfRole::info() const { return gameDataOrEmpty<RoleBaseInfo>(); }

bool kxSelfRole::isHeadFrameUnLocker(int headFrame) const {
    auto frames = gameData<HeadFrameList>();
    return headFrame == 0 || (frames && std::ranges::count(*frames, headFrame));
}

int kxSelfRole::getMaxHeadFrame() const {
    auto frames = gameData<HeadFrameList>();
    return frames && !frames->empty() ? std::ranges::max(*frames) : 0;
}

bool kxSelfRole::isFuncAwardGetted(EFuncType function) const {
    auto awards = gameData<FuncAwardInfo>();
    return awards && std::ranges::count(awards->FuncList, function);
}

void kxSelfRole::updateBaseInfo(JsonView record) {
    if (!record.isObject()) return;
    // Must be read before the record is replaced, or no rise could be seen.
    int level = getLevel();
    readGameData<RoleBaseInfo>(record);
    g_PlayerWindows.showFightPowerUpWnd();
    if (level >= getLevel()) return;
    // Only the first rise of a waiting window sets the old level: after 10 to 11 and then 11 to
    // 13, levelBefore() still gives 10.
    if (!std::exchange(m_needShowLevelUp, true)) m_levelBefore = level;
    g_PlayerWindows.levelReached();
}

void kxSelfRole::checkShowLevelUp() const { g_PlayerWindows.checkShowLevelUpWnd(); }

void kxSelfRole::tipTouchSelf() const { g_Bubble.bubbleInfo("您戳中了自己"); }

}  // namespace kx
