#pragma once
#include "gamecore/player/role_info.h"

#include <functional>

// The windows of the chat. The link key "chat" checks the function's lock first.
namespace kx {

void showChat();
void showChatPrivate(const RoleBaseInfo& partner);
void showChatFaceWnd(std::function<void(std::string_view code)> pick);

// Sends the text as it is. Once the server has taken it, the player's own copy joins the chat. Check
// `kChatHandler.isCdEnd` first.
void sendChat(EChatType, const std::string& content, std::int64_t targetId = 0);

}  // namespace kx
