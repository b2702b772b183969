#pragma once
#include "gamecore/player/role_info.h"

// The windows of the chat, opened by one line. The link key "chat" checks the function's lock first.
namespace kx {

void showChat();
void showChatPrivate(const RoleBaseInfo& partner);
void showChatFaceWnd();

// Sends the text as it is and files the player's own copy. Ask `kChatHandler.isCdEnd` before.
void sendChat(EChatType, const std::string& content, std::int64_t targetId = 0);

}  // namespace kx
