#include "gamecore/player/chat_files.h"

#include "gamecore/player/self_role.h"
#include "platform/log.h"
#include "platform/sys/files.h"
#include "platform/sys/queued_files.h"
#include "platform/text.h"

namespace kx::kxChatHelp {
namespace {

const GamePart kFiles({.name = "kxChatHelp", .during = GameState_Main, .end = finishQueuedFiles});

std::string blockFile() { return writableFolder() + "/shielding.txt"; }
std::string partnerFile() { return str(writableFolder(), '/', g_Self.getPlayerId(), "_chatobjlist.txt"); }
std::string conversationFile(std::int64_t partnerId) {
    return str(writableFolder(), '/', g_Self.getPlayerId(), '_', partnerId, ".txt");
}

template<class T> std::vector<T> readList(const std::string& file) {
    auto text = readQueuedFile(file);
    if (!text) return {};
    std::string error;
    auto list = fromJson<std::vector<T>>(text->substr(0, text->find('\n')), &error);
    if (!list) echoWarning(file, ": ", error);
    return std::move(list).value_or(std::vector<T>());
}

template<class T> void writeList(const std::string& file, const std::vector<T>& list) {
    queueFile(file, list.empty() ? "{}" : toJson(list));
}

}  // namespace

std::vector<ChatMessage> getPlayerChatInfo(std::int64_t partnerId) {
    return readList<ChatMessage>(conversationFile(partnerId));
}
void saveChatInfoTofile(const std::vector<ChatMessage>& conversation, std::int64_t partnerId) {
    writeList(conversationFile(partnerId), conversation);
}

std::vector<RoleBaseInfo> getChatPlayerList() { return readList<RoleBaseInfo>(partnerFile()); }
void saveChatPlayerList(const std::vector<RoleBaseInfo>& partners) { writeList(partnerFile(), partners); }

std::vector<BlockRecord> getShielding() { return readList<BlockRecord>(blockFile()); }
void saveShielding(const std::vector<BlockRecord>& records) { writeList(blockFile(), records); }

}  // namespace kx::kxChatHelp
