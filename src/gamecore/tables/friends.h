#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"

namespace kx {

struct FriendsBase {
    int delDaily = 0;  // friends that may be dropped a day
    struct Boss {
        std::vector<int> buyCost;  // diamonds of the day's first, second ... bought attempt
        struct Kind {
            int bossType = 0;
            int bossHid = 0;       // its row in the hero table
            int reflushCount = 0;  // how often a player can find this kind a day
            int stayMinute = 0, weight = 0;
            std::vector<Award> fightResultAward, discoverAward, passAward;
        };
        std::vector<Kind> bossList;
        int reflushCD = 0;  // the least seconds between two finds by one player

        const Kind* kind(int bossType) const;  // null for an unknown one
    } boss;
};
RECORD(FriendsBase::Boss::Kind, bossType, bossHid, reflushCount, stayMinute, weight, fightResultAward, discoverAward,
       passAward)
RECORD(FriendsBase::Boss, buyCost, bossList, reflushCD)
RECORD(FriendsBase, delDaily, boss)

extern Settings<FriendsBase> kFriendsBaseTable;

}  // namespace kx
