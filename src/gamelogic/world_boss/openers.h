#pragma once
#include "gamecore/award.h"

// The windows of the world boss. Others lead there by the link key "world_boss", which fetches his state first.
namespace kx {

void showWorldBossWnd();
void showWorldBossSweepWnd(const std::vector<Award>&, std::int64_t hurt);
void showWorldBossRebornWnd();  // for the running battle, which waits for the outcome

void buyWorldBossAttempts();

}  // namespace kx
