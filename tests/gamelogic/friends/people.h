/*
 * Makes up other players from an index and wraps lists as server answers, so that tests can fill
 * windows with repeatable data.
 */
#pragma once
#include "../story/story_state.h"

// Other players, for tests of chat and friends without a server.
namespace kx::people {
using story::answer;

// The same index gives the same player, so i must not be negative. Names and heads repeat after 5,
// servers after 3 and levels after 60, while RoleId stays unique.
inline RoleBaseInfo person(int i) {
    constexpr const char* kNames[] = {"江东小乔", "卧龙岗上散淡人", "云长在此", "常山子龙", "燕人张翼德"};
    constexpr int kHeads[] = {3015, 2009, 2002, 2014, 2004};
    return {.RoleId = 500 + i,
            .RoleName = kNames[i % 5],
            .ServerId = 10001 + i % 3,
            .Level = 99 - i % 60,
            .VipLevel = (12 + 5 * i) % 16,
            .FV = 1'286'400 / (i + 1),
            .HeadId = kHeads[i % 5]};
}

inline RoleBaseInfo self() { return *gameData<RoleBaseInfo>(); }
inline double now() { return kTimeHandler.getServerTime(); }

// The value becomes the one field of the answer's object.
template<class T> void deliverAnswer(MSG_ID id, std::string_view field, const T& value) {
    answer(id, str("{\"", field, "\":", toJson(value), '}'));
}

}  // namespace kx::people
