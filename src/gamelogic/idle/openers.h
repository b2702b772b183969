#pragma once
#include "gamecore/player/idle.h"

#include <functional>

// The openers of the idle expedition's windows.
namespace kx {

void showIdleForce();
void showFirstAwardWnd();
void showNewIdleChapterWnd(int chapter, std::function<void()> done);

void showIdleAward();                               // the gains gathered so far
void showIdleFast();                                // offers a fast gain
void showIdleFastAward(const std::vector<Award>&);  // the result of a fast gain

void showIdleLevel(int level);                             // a boss level, with the last preview's enemies
void showIdleFriend(const std::vector<IdlePlayerEntry>&);  // the players at a level, or on a tower floor

}  // namespace kx
