/*
 * Stores ready-made recruitment records through story::have. havePools fills the pools, havePlans
 * the limited-time heroes, and both count their times from the server time of the moment they are
 * called. Call them before opening a window that reads these records.
 */
#pragma once
#include "../story/story_state.h"
#include "gamecore/player/bar.h"
#include "gamecore/player/operate.h"

// States of recruitment for tests without a server.
namespace kx::bar {

inline constexpr int kZhaoyun = 2014, kDiaochan = 4009, kGuanping = 2018;

inline Award hero(int id) { return {EResourceType::Hero, id, 1}; }
inline Award tokens(EMoneyType type, int count) { return {EResourceType::Money, static_cast<int>(type), count}; }

inline void havePools(bool freeDraw = true) {
    // One target stands at 23 of 100 and the other at 100 of 100, with the same awards, so an
    // unfinished and a reached one can be seen together.
    BarTarget target{23, 100, {tokens(EMoneyType::BarGeneral, 10)}}, reached{100, 100, target.AwardList};
    story::have(BarInfo{BarPool{target, freeDraw ? ECommonState::YES : ECommonState::END}, BarPool{reached},
                        BarPool{.TargetAward = target,
                                .Country = ECountryType::Wu,
                                .NextCountry = ECountryType::Qun,
                                .NextTm = kTimeHandler.getServerTime() + 30 * 3600,
                                .ChangeDiamon = 100}});
}

// A running plan for each hero, with his id as its UUID.
inline void havePlans(std::initializer_list<int> heroes) {
    // Times are in seconds: a plan began a minute ago and has 26 hours left, so it is running
    // whenever the test is run.
    double now = kTimeHandler.getServerTime();
    OperateInfo info;
    for (int id : heroes)
        info.LimitTimeHeroList.push_back(
            {{.UUID = str(id), .StartTm = now - 60, .EndTm = now + 26 * 3600},
             {id, 1, 10, 120, 420, now + 5000},
             {{1, 300, 1, 1, {hero(id)}},
              {2, 100, 3, 1, {{EResourceType::HeroFrag, id, 10}, tokens(EMoneyType::HeroSoul, 200)}},
              {3, 150, 3, 0, {tokens(EMoneyType::BarSoldier, 2), tokens(EMoneyType::HeroExp, 5000), hero(kGuanping)}},
              {4, 20, 0, 7, {tokens(EMoneyType::Gold, 20000)}}}});
    story::have(std::move(info));
}

}  // namespace kx::bar
