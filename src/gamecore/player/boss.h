#pragma once
#include "gamecore/player/rank_entry.h"

// Records shared by the world boss, the guild boss and the friend bosses.
namespace kx {

// One fight against a boss.
struct BossRecord {
    kx::RoleBaseInfo RoleBaseInfo;
    std::int64_t Hurt = 0;
    double Time = 0;
    JsonDoc ResultInfo;  // what each unit dealt, took and healed
};
RECORD(BossRecord, RoleBaseInfo, Hurt, Time, ResultInfo)

}  // namespace kx
