#pragma once
#include "gamecore/player/chat.h"

// What the chat keeps in the writable folder. Each file is one line of JSON and is replaced whole; only whole numbers
// go into its name. A missing or damaged file reads as an empty list.
namespace kx::kxChatHelp {

std::vector<ChatMessage> getPlayerChatInfo(std::int64_t partnerId);
void saveChatInfoTofile(const std::vector<ChatMessage>& conversation, std::int64_t partnerId);

std::vector<RoleBaseInfo> getChatPlayerList();
void saveChatPlayerList(const std::vector<RoleBaseInfo>& partners);

std::vector<BlockRecord> getShielding();
void saveShielding(const std::vector<BlockRecord>&);

}  // namespace kx::kxChatHelp
