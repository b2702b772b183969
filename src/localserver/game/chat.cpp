// The chat. A line of a channel reaches those who are online; a private one waits for its receiver. Bots talk in the
// world channel and answer private messages.
#include "gamecore/player/chat.h"

#include "gamecore/constants.h"
#include "gamecore/player/legion_info.h"
#include "gamecore/tables/settings.h"
#include "localserver/game/unlock.h"
#include "network/msg_chat.h"

namespace kx {
namespace {

constexpr EErrorCode kTooOften{30007};
constexpr double kClockSlack = 1;  // seconds by which a client's clock may run ahead
constexpr int kBotPause = 45;      // seconds between two lines of bots
constexpr int kBotHistory = 5;     // of their lines, for a player who comes back

struct BotLines {
    std::vector<std::string> world, replies;
};
RECORD(BotLines, world, replies)
Settings<BotLines> kBotLines{"localserver/chat_lines"};

struct Chatter {
    static constexpr bool kServerOnly = true;
    ChatState State;
    std::vector<ChatMessage> Waiting;  // private messages that came while the player was offline
    std::int64_t BotTurn = 0;          // the last one that the player was sent
};
RECORD(Chatter, State, Waiting, BotTurn)

void deliver(Role& role, const std::vector<ChatMessage>& messages) {
    role.notify(MSG_ID::CS_Chat_Receive_Ntf, Reply().add("ReceiveList", messages));
}

bool shareChannel(EChatType channel, const Role& sender, const Role& other) {
    if (channel == EChatType::EServer) return sender.info().ServerId == other.info().ServerId;
    if (channel == EChatType::ELegion) return sender.read<LegionInfo>().LegionId == other.read<LegionInfo>().LegionId;
    return true;
}

void sendPrivate(Role& sender, const ChatMessage& message) {
    Role& receiver = world().role(message.TargetId);
    require(&receiver != &sender);
    if (receiver.isBot()) {
        deliver(sender,
                {{EChatType::EPrivate, world().pick(kBotLines->replies), world().now(), receiver.info(), sender.id()}});
    } else if (receiver.isOnline()) {
        deliver(receiver, {message});
    } else {
        auto& waiting = receiver.record<Chatter>().Waiting;
        if (std::ssize(waiting) >= CHAT_MAX_LINE * CHAT_MAX_OBJECT) waiting.erase(waiting.begin());
        waiting.push_back(message);
    }
}

// Speaker and words follow from the time alone, so that all players hear the same.
std::optional<ChatMessage> botLine(std::int64_t turn) {
    constexpr std::int64_t kSpeakerStride = 37;  // a prime, to go through all bots
    std::vector<Role*> bots = world().roles();
    std::erase_if(bots, [](const Role* role) {
        return !role->isBot() || role->state().State != ERoleState::Online || !isUnlocked(*role, EFuncType::Chat);
    });
    const auto& lines = kBotLines->world;
    if (bots.empty() || lines.empty()) return {};
    return ChatMessage{EChatType::EWorld, lines[static_cast<std::size_t>(turn) % lines.size()],
                       static_cast<double>(turn * kBotPause),
                       bots[static_cast<std::size_t>(turn * kSpeakerStride) % bots.size()]->info()};
}

}  // namespace

EACH_SECOND(chat) {
    auto turn = static_cast<std::int64_t>(world().now() / kBotPause);
    bool botsSpoke = role.read<Chatter>().BotTurn < turn && isUnlocked(role, EFuncType::Chat);
    if (!botsSpoke && role.read<Chatter>().Waiting.empty()) return;
    auto& chatter = role.record<Chatter>();
    std::vector<ChatMessage> news = std::exchange(chatter.Waiting, {});
    chatter.BotTurn = std::max(chatter.BotTurn, turn - kBotHistory);
    while (botsSpoke && chatter.BotTurn < turn)
        if (auto line = botLine(++chatter.BotTurn)) news.push_back(*line);
    deliver(role, news);
}

// The sender gets no copy, because the client adds its own.
SERVE(CS_Chat_Send_Req) {
    Role& role = playerOf(caller, EFuncType::Chat);
    EChatType channel = request.ChatType;
    std::size_t length = characters(request.Content).size();
    require(channel >= EChatType::EWorld && channel <= EChatType::EPrivate, EErrorCode::InvalidParameter);
    require(length > 0 && length <= kLongestChatContent, EErrorCode::InvalidParameter);
    require(channel != EChatType::ELegion || role.read<LegionInfo>().LegionId != 0);
    ChatState& state = role.record<Chatter>().State;
    require(state.secondsToWait(channel, world().now()) <= kClockSlack, kTooOften);
    state.wrote(channel, world().now());

    ChatMessage message{channel, request.Content, world().now(), role.info()};
    if (channel == EChatType::EPrivate) {
        message.TargetId = request.TargetId;
        sendPrivate(role, message);
    } else {
        for (Role* other : world().roles())
            if (other != &role && !other->isBot() && shareChannel(channel, role, *other)) deliver(*other, {message});
    }
    role.did(Deed::ChatMessage);
    return Reply().add(state);
}

}  // namespace kx
