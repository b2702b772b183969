#pragma once
#include "localserver/game/legion/guild.h"

namespace kx {

void beginBossLadder(Guild, int stage = 1);  // it runs until the month ends
void strikeBoss(Guild, const Role&, std::int64_t hurt, bool swept = false);
void payPassAwards(Role&, const LegionBossInfo&);  // by mail, when he leaves the guild: those that wait for him
void openNextBoss(Guild);                          // once the last one is beaten, or the first one of a new month

}  // namespace kx
