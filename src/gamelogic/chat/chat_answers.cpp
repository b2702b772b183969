// The chat's answers, link key and city entry.
#include "gamebase/rich_label.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/chat/chat_wnd.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/city/entries.h"
#include "network/answer.h"
#include "network/msg_chat.h"

namespace kx {
namespace {

// The beginning of the world channel's last line, without markup.
std::string lastWorldLine() {
    constexpr double kRoom = 270;
    static const TextStyle style{.size = 20};  // of the caption
    const auto& lines = kChatHandler.getChatDatasByType(EChatType::EWorld);
    if (lines.empty()) return "与天下英雄一叙";
    const ChatMessage& last = lines.back();
    // A message without a sender's data starts with its text, without a name and colon.
    std::u32string text = characters(last.RoleBaseInfo ? last.RoleBaseInfo->RoleName + "：" : "");
    for (const RichSign& sign : parseMarkup(last.Content, Markup::Chat))
        if (!sign.face) text += sign.character;
    if (measureText(utf8(text), style).width <= kRoom) return utf8(text);
    // The text is wider than 270 here, so wrapping it at 250 gives a second line. Its start, at
    // index 1, is where the text is cut, which leaves 20 for the ellipsis.
    return utf8(std::u32string_view(text).substr(0, lineStarts(text, style, kRoom - style.size)[1])) + "…";
}

const Destination kChat({"chat"}, showChat);
const CityEntry kChatBar("chat", {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Chat); },
                                  .caption = lastWorldLine});

void takeChange(const Answer& answer) {
    if (answer["DataChange"]) applyDelta(answer);
}

// sendChat files nothing, so the player's own line enters the chat here, when the server's answer
// has come. Channel, text and target are taken from the request, the sender from the player's own
// data, and the time is the server's at this moment.
void fileOwnLine(const Answer& answer) {
    auto line = answer.asked<CS_Chat_Send_Req>();
    auto player = gameData<RoleBaseInfo>();
    if (line.Content.empty() || !player) return;
    // The window is told only if it exists, so that its input box can drop the line; filing goes
    // on without it.
    if (auto* chat = found<kxChatWnd>()) chat->onSent(line.Content);
    kChatHandler.onNewChatNtf({{line.ChatType, line.Content, kTimeHandler.getServerTime(), *player, line.TargetId}});
}

void takeLines(const Answer& answer) { kChatHandler.onNewChatNtf(answer.get<std::vector<ChatMessage>>("ReceiveList")); }

}  // namespace

ANSWER(CS_Chat_Send_Ack, takeChange, store<ChatState>, fileOwnLine)
ANSWER(CS_Chat_Receive_Ntf, takeLines)

void sendChat(EChatType channel, const std::string& content, std::int64_t targetId) {
    send(CS_Chat_Send_Req{.ChatType = channel, .Content = content, .TargetId = targetId});
}

}  // namespace kx
