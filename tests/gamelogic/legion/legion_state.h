/*
 * Builds made-up players, guilds and members for tests, each computed from a number so that the
 * same number gives the same values again. join() combines them into the state of somebody in
 * guild 1, sets the server clock to 1.8e9 and stores everything as the client's game data.
 * member() reads that clock, so its times fit the guild only after join(). answer() and several()
 * feed lists of such values to the client as if a server had sent them.
 */
#pragma once
#include "../story/story_state.h"
#include "gamecore/player/legion.h"

// States of a guild for tests without a server.
namespace kx::legion {

inline RoleBaseInfo player(int number) {
    constexpr std::pair<std::string_view, int> kPeople[] = {{"常山赵子龙", 2014}, {"云长在此", 2002},
                                                            {"卧龙岗上", 2009},   {"江东小乔", 3015},
                                                            {"老瞒", 1001},       {"辕门射戟", 4001}};
    auto [name, head] = kPeople[number % std::ssize(kPeople)];
    return {.RoleId = 900'000 + number,
            .RoleName = std::string(name),
            .Level = 62 - number,
            .VipLevel = number % 4,
            .FV = 286'400 - 7'310 * number,
            .HeadId = head,
            .HeadFrameId = number % 4};
}

// Numbers start at 1: the name index is (number - 1) % 5, so guild(6) has the name of guild(1),
// and 0 would give the index -1.
inline LegionBaseInfo guild(int number, int level = 5) {
    constexpr std::string_view kNames[] = {"桃园义勇军", "虎豹骑", "江东子弟", "天下英雄出我辈一入江湖岁月催",
                                           "陷阵营"};
    return {number,
            std::string(kNames[(number - 1) % 5]),
            level,
            1001 + (number - 1) % 5,
            18,
            24,
            9000 - 310 * number,
            20,
            number % 2};
}

// Puts the player into a guild, with an open draw, two blessings and a banquet of each kind.
inline LegionDetail join(ELegionOfficial office = ELegionOfficial::Leader, int level = 5) {
    story::setPlayerLevel(40);
    double now = 1.8e9;
    kTimeHandler.setServerTime(now);
    LegionDetail detail{guild(1, level),
                        {player(1).RoleId, {player(2).RoleId}, 7460, 31, 0, 0, "同心协力，救困扶危！"},
                        {4, ECommonState::NO, 26'480'000, now + 500'000}};
    // The player replaces the leader but is added beside the existing adviser; with any other
    // office he is in neither place and counts as a plain member.
    if (office == ELegionOfficial::Leader) detail.LegionSetInfo.LeaderId = g_Self.getPlayerId();
    if (office == ELegionOfficial::Adviser) detail.LegionSetInfo.Adviser.push_back(g_Self.getPlayerId());
    story::have(LegionInfo{.LegionId = 1,
                           .Donate = 1,
                           .BossInfo = {3, 1, 0, {1}},
                           .RollingInfo = {2, ECommonState::YES, {3, 7, 1, 7, 5}},
                           .DinnerList = {{now - 9000, now - 1800}, {now - 60, now + 7000}, {now + 9000, now + 16000}},
                           .BlessList = {{2011, 3, {7, 0}, now + 90'000}, {2014, 10, {20, 0}, now + 4000}}});
    story::have(detail);
    return detail;
}

template<class T> void answer(MSG_ID id, std::string_view field, const T& value) {
    story::answer(id, str("{\"", field, "\":", toJson(value), '}'));
}

// Calls make with 1 to count, never 0, which suits guild(); a count of 0 gives an empty vector.
template<class Make> auto several(int count, Make make) {
    std::vector<decltype(make(1))> all;
    for (int number = 1; number <= count; ++number) all.push_back(make(number));
    return all;
}

// The time grows with the square of the number: member 1 was seen 2900 seconds ago, member 2
// 11600. Every third member is online.
inline LegionMember member(int number) {
    double seen = kTimeHandler.getServerTime() - 2900.0 * number * number;
    return {player(number), 2400 - 60 * number,
            RoleStateInfo{number % 3 ? ERoleState::Init : ERoleState::Online, seen}};
}

}  // namespace kx::legion
