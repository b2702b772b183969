/*
 * Builds idle progress, gains and neighbouring players for the tests and the pictures. It works on
 * top of the story helpers, whose functions it also makes available under this namespace.
 */
#pragma once
#include "../story/story_state.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/idle.h"

// States of the idle expedition for tests without a server.
namespace kx::idle {
using story::answer;
using story::have;
using story::haveMoney;
using story::setPlayerLevel;

inline std::vector<Award> gains() {
    using enum EResourceType;
    return {{Money, 1, 12400}, {Money, 33, 620}, {Money, 34, 620}, {Money, 32, 36}, {EquipFrag, 1040101, 2}};
}

inline void setState(int passed, double seconds = 0, int fastGains = 0, std::vector<IdleChapterState> chapters = {}) {
    // The story state comes first; the formation and the idle data are then laid over it.
    story::setState(8003);
    kFormation.slots = {2002, 2004, 2014, 2009, 2011};
    // The start of the gains is moved back by the given seconds. At 56 seconds the award list is
    // still empty, at 50000 it holds the sample gains.
    have(IdleInfo{passed,
                  fastGains,
                  {kTimeHandler.getServerTime() - seconds, seconds < 60 ? std::vector<Award>() : gains()},
                  std::move(chapters)});
}

// Makes one player for each level given. Names and heads repeat after four, so the list may have
// any length, while ids, player levels and strength rise with the position.
inline IdleChapterPlayers players(std::vector<int> levels) {
    constexpr const char* kNames[] = {"云长在此", "江东小乔", "卧龙岗上散淡人", "常山子龙"};
    constexpr int kHeads[] = {2002, 3015, 2009, 2014};
    IdleChapterPlayers all;
    for (int i = 0; i < std::ssize(levels); ++i)
        all.push_back({{.RoleId = 500 + i,
                        .RoleName = kNames[i % 4],
                        .ServerId = 10001,
                        .Level = 30 + i,
                        .VipLevel = i % 13,
                        .FV = 48200 + 913 * i,
                        .HeadId = kHeads[i % 4]},
                       levels[static_cast<std::size_t>(i)]});
    return all;
}

}  // namespace kx::idle
