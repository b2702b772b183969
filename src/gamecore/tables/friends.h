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
            std::vector<Award> fightResultAward, passAward;
        };
        std::vector<Kind> bossList;
    } boss;
};
RECORD(FriendsBase::Boss::Kind, bossType, fightResultAward, passAward)
RECORD(FriendsBase::Boss, buyCost, bossList)
RECORD(FriendsBase, delDaily, boss)

extern Settings<FriendsBase> kFriendsBaseTable;

}  // namespace kx
