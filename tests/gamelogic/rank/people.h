#pragma once
#include "../story/story_state.h"
#include "gamecore/player/rank_entry.h"

// Other players for exhibits and tests without a server.
namespace kx {

inline RoleBaseInfo somebody(int i) {
    constexpr const char* kNames[] = {"无双温侯", "云长在此", "江东小乔", "洛水惊鸿", "卧龙岗上一闲人", "常山赵子龙"};
    constexpr int kHeroes[] = {4001, 2002, 3003, 1002, 2004, 2005};
    int hero = kHeroes[i % std::ssize(kHeroes)];
    return {.RoleId = 900'001 + i,
            .RoleName = kNames[i % std::ssize(kNames)],
            .ServerId = 10001 + i % 3,
            .Level = 100 - i / 2,
            .VipLevel = 15 - i % 16,
            .FV = 1'286'400 - 11'300 * i,
            .AvatarId = hero,
            .HeadId = hero,
            .HeadFrameId = i % 6};
}

// The values fall by `step` from place to place.
inline std::vector<RankEntry> someRanking(int count, std::int64_t first, std::int64_t step) {
    std::vector<RankEntry> entries;
    for (int i = 0; i < count; ++i) entries.push_back({somebody(i), {i + 1, first - i * step, 1.8e9 - 5000 * i}});
    return entries;
}

}  // namespace kx
