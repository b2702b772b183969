#pragma once
#include "gamecore/award.h"

// The windows of the world boss. Other features use the link key "world_boss", which fetches its state first.
namespace kx {

void showWorldBossWnd();
void showWorldBossSweepWnd(const std::vector<Award>&, std::int64_t hurt);
void showWorldBossRebornWnd();  // for the running battle, which waits for the outcome

void buyWorldBossAttempts();

}  // namespace kx
