#pragma once
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

struct ChatMessage {
    EChatType ChatType{};
    std::string Content{};  // in the markup of the chat
    std::optional<double> ChatTm{};
    std::optional<kx::RoleBaseInfo> RoleBaseInfo{};  // the sender; system lines have none
    std::int64_t TargetId = 0;                       // the receiver of a private message

    bool isOwn() const;
    std::int64_t partnerId() const;  // of a private message: whoever is not the player
};
RECORD(ChatMessage, ChatType, Content, ChatTm, RoleBaseInfo, TargetId)

// In characters: the longest text that can be typed, with every character masked by three stars.
inline constexpr std::size_t kLongestChatContent = 900;

// When the player last wrote in each channel, in server time.
struct ChatState {
    static constexpr bool kLasts = true;
    double WorldCD = 0, LegionCD = 0, ServerCD = 0;

    double secondsToWait(EChatType, double now) const;  // 0 or less: the player may write
    void wrote(EChatType, double now);
};
RECORD(ChatState, WorldCD, LegionCD, ServerCD)

// A player whose messages are dropped.
struct BlockRecord {
    std::int64_t roleId = 0;
    int serverId = 0;  // on which the block holds
    int level = 0;
    std::string name;
    int headId = 0;
};
RECORD(BlockRecord, roleId, serverId, level, name, headId)

// The recent lines of each channel, the private conversations and the block list.
class kxChatHandler {
public:
    void start();
    void playerKnown();
    void update(double frameTime);
    bool hasRedPoint() const;

    // ---- Channels ----
    void onNewChatNtf(std::vector<ChatMessage>);
    const std::vector<ChatMessage>& getChatDatasByType(EChatType) const;  // oldest first
    bool isCdEnd(EChatType) const;                                        // if not, shows the time left in a toast

    std::function<void(const ChatMessage&)> onFiled = [](auto&) {};  // passes each new message to the chat window
    bool notifyChat_legion = false;

    // ---- Private chat ----
    std::vector<ChatMessage> getPrivateChatData(std::int64_t partnerId) const;
    const std::vector<RoleBaseInfo>& getChatObjectList() const { return chatobjList; }  // the most recent first
    void loadChatObjList();
    void addChatObjList(RoleBaseInfo partner);
    void delChatObjList(std::int64_t roleId);  // also clears the unread mark; keeps the conversation
    bool isInObjectList(const ChatMessage&) const;
    bool isInPrivateRecord(std::int64_t roleId) const;  // this partner has unread messages
    void delPrivateRecord(std::int64_t roleId) { std::erase(notifyChat_private, roleId); }
    bool hasUnreadPrivate() const { return !notifyChat_private.empty(); }

    std::optional<RoleBaseInfo> curPrivateChatPlayerInfo;

    // ---- Block list. All roles on this device share it. ----
    std::vector<BlockRecord> blockedHere() const;  // the most recent first
    void block(const RoleBaseInfo&);
    void saveShielding(BlockRecord);
    void delShielding(std::int64_t roleId);

private:
    bool isBlocked(std::int64_t roleId) const;
    void insert2Chat(const ChatMessage&, std::vector<ChatMessage>& channel);
    void newPrivateChat(const ChatMessage&);

    std::vector<ChatMessage> m_early;  // came before the player was known
    std::vector<ChatMessage> worldChats, serverChats, cityChats, systemChats;
    std::vector<RoleBaseInfo> chatobjList;
    std::vector<std::int64_t> notifyChat_private;
    std::vector<BlockRecord> shielding;
    bool notifyChat = false;
};
inline Member<kxChatHandler> kChatHandler;

}  // namespace kx
