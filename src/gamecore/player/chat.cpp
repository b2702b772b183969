#include "gamecore/player/chat.h"

#include "gamecore/bubble.h"
#include "gamecore/constants.h"
#include "gamecore/event.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/chat_files.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "platform/text.h"

#include <algorithm>
#include <cmath>

namespace kx {
namespace {

constexpr double kOldest = 8 * kHour;  // an older line of a channel is not stored

struct Cooldown {
    EChatType channel;
    double ChatState::* last;
    int seconds;
};
constexpr Cooldown kCooldowns[] = {{EChatType::EWorld, &ChatState::WorldCD, CD_CHAT_WORLD},
                                   {EChatType::EServer, &ChatState::ServerCD, CD_CHAT_SERVER},
                                   {EChatType::ELegion, &ChatState::LegionCD, CD_CHAT_LEGION}};

void appendCapped(std::vector<ChatMessage>& lines, const ChatMessage& message) {
    lines.push_back(message);
    if (std::ssize(lines) > CHAT_MAX_LINE) lines.erase(lines.begin(), lines.end() - CHAT_MAX_LINE);
}

int ownServer() { return gameDataOrEmpty<RoleBaseInfo>()->ServerId; }

const RedPoint kUnread(ERedPointType::Chat, [] { return kChatHandler.hasRedPoint(); });

}  // namespace

bool ChatMessage::isOwn() const { return RoleBaseInfo && RoleBaseInfo->RoleId == g_Self.getPlayerId(); }
std::int64_t ChatMessage::partnerId() const { return !RoleBaseInfo || isOwn() ? TargetId : RoleBaseInfo->RoleId; }

double ChatState::secondsToWait(EChatType channel, double now) const {
    auto rule = std::ranges::find(kCooldowns, channel, &Cooldown::channel);
    return rule == std::end(kCooldowns) ? 0 : rule->seconds - (now - this->*rule->last);
}

void ChatState::wrote(EChatType channel, double now) {
    auto rule = std::ranges::find(kCooldowns, channel, &Cooldown::channel);
    if (rule != std::end(kCooldowns)) this->*rule->last = now;
}

void kxChatHandler::start() { shielding = kxChatHelp::getShielding(); }

void kxChatHandler::playerKnown() {
    loadChatObjList();
    onNewChatNtf(std::exchange(m_early, {}));
}

void kxChatHandler::update(double) {
    if (g_GameStateMachine.isOneSecondPassed()) notifyChat = notifyChat_legion || hasUnreadPrivate();
}

bool kxChatHandler::hasRedPoint() const { return notifyChat && !kxFunHelper::isLockNoTip(EFuncType::Chat); }

// ---- Channels ----

void kxChatHandler::onNewChatNtf(std::vector<ChatMessage> batch) {
    // The block list and the conversations belong to the role.
    if (!gameData<RoleBaseInfo>()) return void(std::ranges::move(batch, std::back_inserter(m_early)));
    for (ChatMessage& message : batch) {
        auto& sender = message.RoleBaseInfo;
        if (sender ? isBlocked(sender->RoleId) : message.ChatType == EChatType::EPrivate) continue;
        if (sender) sender->RoleName = plainLine(sender->RoleName);
        message.Content = oneLine(message.Content, kLongestChatContent);
        switch (message.ChatType) {
            case EChatType::EWorld: insert2Chat(message, worldChats); break;
            case EChatType::EServer: insert2Chat(message, serverChats); break;
            case EChatType::ELegion:
                insert2Chat(message, cityChats);
                notifyChat_legion = true;
                break;
            case EChatType::EPrivate: newPrivateChat(message); break;
            case EChatType::ESystem: appendCapped(systemChats, message); break;
        }
        onFiled(message);
    }
}

void kxChatHandler::insert2Chat(const ChatMessage& message, std::vector<ChatMessage>& channel) {
    if (!message.ChatTm || *message.ChatTm >= kTimeHandler.getServerTime() - kOldest) appendCapped(channel, message);
}

const std::vector<ChatMessage>& kxChatHandler::getChatDatasByType(EChatType channel) const {
    static const std::vector<ChatMessage> none;
    switch (channel) {
        case EChatType::EWorld: return worldChats;
        case EChatType::EServer: return serverChats;
        case EChatType::ELegion: return cityChats;
        case EChatType::ESystem: return systemChats;
        default: return none;
    }
}

bool kxChatHandler::isCdEnd(EChatType channel) const {
    auto state = gameData<ChatState>();
    double wait = state ? std::ceil(state->secondsToWait(channel, kTimeHandler.getServerTime())) : 0;
    if (wait > 0) g_Bubble.bubbleInfo(str("您的发言太快，请稍候 (", wait, "s)"));
    return wait <= 0;
}

// ---- Private chat ----

void kxChatHandler::newPrivateChat(const ChatMessage& message) {
    std::int64_t partner = message.partnerId();
    std::vector<ChatMessage> conversation = getPrivateChatData(partner);
    appendCapped(conversation, message);
    kxChatHelp::saveChatInfoTofile(conversation, partner);
    if (message.isOwn()) return;
    if (!isInObjectList(message)) {
        addChatObjList(*message.RoleBaseInfo);
        sendEvent(Event_Chat_NewPrivateMsg);
    }
    if (!isInPrivateRecord(partner)) notifyChat_private.push_back(partner);
}

std::vector<ChatMessage> kxChatHandler::getPrivateChatData(std::int64_t partnerId) const {
    return kxChatHelp::getPlayerChatInfo(partnerId);
}

void kxChatHandler::loadChatObjList() {
    chatobjList = kxChatHelp::getChatPlayerList();
    std::erase_if(chatobjList, [](const RoleBaseInfo& partner) { return partner.RoleId == g_Self.getPlayerId(); });
}

void kxChatHandler::addChatObjList(RoleBaseInfo partner) {
    if (partner.RoleId == g_Self.getPlayerId()) return;
    std::erase_if(chatobjList, [&](const RoleBaseInfo& listed) { return listed.RoleId == partner.RoleId; });
    while (std::ssize(chatobjList) >= CHAT_MAX_OBJECT) {
        delPrivateRecord(chatobjList.back().RoleId);  // the mark could not be cleared without the row
        chatobjList.pop_back();
    }
    chatobjList.insert(chatobjList.begin(), std::move(partner));
    kxChatHelp::saveChatPlayerList(chatobjList);
}

void kxChatHandler::delChatObjList(std::int64_t roleId) {
    std::erase_if(chatobjList, [=](const RoleBaseInfo& listed) { return listed.RoleId == roleId; });
    delPrivateRecord(roleId);
    kxChatHelp::saveChatPlayerList(chatobjList);
}

bool kxChatHandler::isInObjectList(const ChatMessage& message) const {
    return std::ranges::count(chatobjList, message.partnerId(), &RoleBaseInfo::RoleId) > 0;
}

bool kxChatHandler::isInPrivateRecord(std::int64_t roleId) const {
    return std::ranges::count(notifyChat_private, roleId) > 0;
}

// ---- Block list ----

bool kxChatHandler::isBlocked(std::int64_t roleId) const {
    return std::ranges::count(blockedHere(), roleId, &BlockRecord::roleId) > 0;
}

// A role that another one of this device has blocked still sees its own lines.
std::vector<BlockRecord> kxChatHandler::blockedHere() const {
    std::vector<BlockRecord> records = shielding;
    std::erase_if(records, [](const BlockRecord& record) {
        return record.serverId != ownServer() || record.roleId == g_Self.getPlayerId();
    });
    return records;
}

// The record names the player's own server, so that the block also holds for a sender from another one.
void kxChatHandler::block(const RoleBaseInfo& other) {
    if (!isBlocked(other.RoleId))
        saveShielding({other.RoleId, ownServer(), other.Level, plainLine(other.RoleName), other.HeadId});
}

void kxChatHandler::saveShielding(BlockRecord record) {
    shielding.insert(shielding.begin(), std::move(record));
    kxChatHelp::saveShielding(shielding);
}

void kxChatHandler::delShielding(std::int64_t roleId) {
    std::erase_if(shielding, [=](const BlockRecord& record) { return record.roleId == roleId; });
    kxChatHelp::saveShielding(shielding);
}

}  // namespace kx
