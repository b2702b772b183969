#pragma once

// The openers of the arena's windows.
namespace kx {

void showArenaWnd();
void showArenaRecordWnd();
void showArenaRankAwardWnd();
void showArenaHistoryBestWnd();
void showArenaRankUp();

// Whether a challenge or a sweep may start now. If not, it says why or offers the reset of the day's attempts.
bool canChanllenge();

}  // namespace kx
