#pragma once
#include "gamecore/tables/talks.h"

#include <functional>
#include <span>

// Scripted dialogues, shown a line at a time. A talk that does not exist ends at once.
namespace kx {

class Node;

// A running battle is paused and its HUD hidden; afterwards it goes on to its rounds or its result. The timed steps of
// `waiting` are paused until the callback has run.
void playTalk(std::span<const TalkLine>, std::function<void()> callback = {}, Node* waiting = nullptr);

void startTalk();   // before a battle; shows the boss first if the level introduces one
void finishTalk();  // after a won battle
void showTalk(int idleChapterId, std::function<void()> callback);
void showGuideTalkWnd(int talkId, std::function<void()> callback = {});  // does not pause a battle
void showCampaignTalkWnd(int talkId, std::function<void()> callback, Node* waiting);

}  // namespace kx
