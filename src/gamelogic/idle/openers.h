#pragma once
#include "gamecore/player/idle.h"

#include <functional>

// The windows of the idle expedition, opened by one line.
namespace kx {

void showIdleForce();
void showFirstAwardWnd();
void showNewIdleChapterWnd(int chapter, std::function<void()> done);

void showIdleAward();                               // what has been gathered
void showIdleFast();                                // offers a fast gain
void showIdleFastAward(const std::vector<Award>&);  // what one brought

void showIdleLevel(int level);                             // of a boss, with the enemies of the last preview
void showIdleFriend(const std::vector<IdlePlayerEntry>&);  // also those on a floor of the tower

}  // namespace kx
