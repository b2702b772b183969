#pragma once
#include "gamecore/tables/talks.h"

#include <functional>
#include <span>

// Scripted dialogues, a line at a time. One that does not exist is over at once.
namespace kx {

class Node;

// A battle on the screen waits meanwhile, without its controls; afterwards it goes on, to its rounds or to its result.
// The steps of `waiting` stand still until the callback has run.
void playTalk(std::span<const TalkLine>, std::function<void()> callback = {}, Node* waiting = nullptr);

void startTalk();   // before a battle; a level that introduces its boss shows him first
void finishTalk();  // after a won one
void showTalk(int idleChapterId, std::function<void()> callback);
void showGuideTalkWnd(int talkId, std::function<void()> callback = {});  // leaves a battle as it is
void showCampaignTalkWnd(int talkId, std::function<void()> callback, Node* waiting);

}  // namespace kx
