#pragma once
#include "localserver/game/legion/guild.h"

// What the bots of a guild do for it.
namespace kx {

void finishBossOvernight(Guild);  // if it is weak enough for one of them
void workForADay(Guild);          // each donates once and attacks the boss

}  // namespace kx
