/*
 * Gathers the conditions that features register and stores, once a second outside battles, whether
 * one of them holds for each type.
 */
#include "gamecore/player/red_points.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/role_info.h"
#include "platform/error.h"

#include <algorithm>

namespace kx {

namespace {
auto& conditions() {  // a function, because conditions register during static initialisation
    static std::map<ERedPointType, std::vector<std::function<bool()>>> all;
    return all;
}
}  // namespace

RedPoint::RedPoint(ERedPointType type, std::function<bool()> due) { conditions()[type].push_back(std::move(due)); }

void kxRedPointHandler::update(double) {
    if (!g_GameStateMachine.isOneSecondPassed() || !gameData<RoleBaseInfo>() || g_PlayerWindows.isFighting()) return;
    // Each type is guarded by itself. If a condition throws, the assignment is not reached and
    // that type keeps its last state.
    for (auto& [type, tests] : conditions())
        guarded([&] { m_states[type] = std::ranges::any_of(tests, [](auto& due) { return due(); }); });
}

}  // namespace kx
