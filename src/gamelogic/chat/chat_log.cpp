#include "gamelogic/chat/chat_log.h"

#include "gamebase/text_util.h"
#include "gamecore/constants.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/person_row.h"

namespace kx {
namespace {

constexpr double kFontSize = 24;
constexpr double kPadding = 22, kTail = 13;  // beside the words; the bubble's pointer
constexpr double kAboveWords = 14, kNarrowest = 100, kBelowBubble = 5;

}  // namespace

// The part of a line that shows one kind of sender: another player, the player himself or the system.
class ChatLineSide {
public:
    ChatLineSide(Node& node, double lineWidth, bool own)
        : m_node(node), m_bubble(get(node, "bubble")), m_least(m_bubble.box()), m_own(own),
          m_words(m_bubble.emplace<kxChatContent>(kFontSize, lineWidth - margin() - 2 * kPadding - kTail)) {
        if (own) m_words.setOnPaper();
        node.setAnchor({own ? 1.0 : 0.0, 1});
        m_bubble.setAnchor({own ? 1.0 : 0.0, 1});
        m_bubble.setPosition({m_least.x + (own ? m_least.width : 0), m_least.y + m_least.height});
    }

    Node& node() { return m_node; }

    double say(const std::string& content) {  // returns the height of the line
        double width = std::max(m_words.refresh(content) + 2 * kPadding + kTail, kNarrowest);
        double height = std::max<double>(m_words.size().height + 2 * kAboveWords, m_least.height);
        m_bubble.setSize({width, height});
        m_words.setPosition({kPadding + (m_own ? 0 : kTail), (height - m_words.size().height) / 2});
        return m_node.size().height - m_least.y - m_least.height + height + kBelowBubble;
    }

private:
    double margin() const { return m_own ? m_node.size().width - m_least.x - m_least.width : m_least.x; }

    Node &m_node, &m_bubble;
    Rect m_least;  // the bubble as the layout has it
    bool m_own;
    kxChatContent& m_words;
};

// One message: its sender's head and name, and his words in a bubble that is as large as they need.
class ChatLine : public Panel {
public:
    explicit ChatLine(double width)
        : Panel("layout/chat/chatline"), m_width(width), m_other(get("other"), width, false),
          m_own(get("own"), width, true), m_system(get("system"), width, false) {
        for (ChatLineSide* side : {&m_other, &m_own})
            kx::get<Button>(side->node(), "btnHead").onTap([this] { showPlayerCard(m_sender); });
    }

    void refresh(const ChatMessage& message) {
        bool system = message.ChatType == EChatType::ESystem || !message.RoleBaseInfo;
        ChatLineSide& shown = system ? m_system : message.isOwn() ? m_own : m_other;
        for (ChatLineSide* side : {&m_other, &m_own, &m_system}) side->node().setVisible(side == &shown);
        if (!system) showSender(shown.node(), message);
        setSize({m_width, shown.say(message.Content)});
        shown.node().setPosition({&shown == &m_own ? m_width : 0, size().height});
    }

private:
    void showSender(Node& side, const ChatMessage& message) {
        m_sender = *message.RoleBaseInfo;
        bindPlayer(side, m_sender);
        if (message.ChatType == EChatType::EPrivate && message.isOwn())
            kx::get<Label>(side, "level").setText(str(m_sender.Level, "级"));
        auto& vip = kx::get<Label>(side, "vip");
        vip.setText(str("VIP ", m_sender.VipLevel));
        vip.setVisible(m_sender.VipLevel > 0);
        kx::get<Label>(side, "time")
            .setText(message.ChatTm ? kxUtil::SprintfHHMM(*message.ChatTm + kTimeHandler.getTimeZoneDelt()) : "");
        arrange(kx::get(side, "caption"));
    }

    double m_width;
    ChatLineSide m_other, m_own, m_system;
    RoleBaseInfo m_sender;
};

ChatLog::ChatLog(Node& page) : m_list(get<kxTableViewHelper>(page, "lines")), m_empty(get(page, "empty")) {}
ChatLog::~ChatLog() = default;

void ChatLog::reset(const std::vector<ChatMessage>& messages) {
    for (int i = 0; i < m_list.count(); ++i) m_spare.emplace_back(static_cast<ChatLine*>(m_list.at(i)));
    m_list.removeAll();
    m_waiting.clear();
    for (const ChatMessage& message : messages) add(message);
    m_empty.setVisible(messages.empty());
    showWaiting();
}

void ChatLog::add(const ChatMessage& message) {
    m_waiting.push_back(message);
    if (std::ssize(m_waiting) > CHAT_MAX_LINE) m_waiting.pop_front();
}

void ChatLog::showWaiting() {
    if (m_waiting.empty()) return;
    for (const ChatMessage& message : std::exchange(m_waiting, {})) {
        Ref<ChatLine> line = spareLine();
        line->refresh(message);
        m_list.add(line);
    }
    m_empty.setVisible(false);
    m_list.layout();
    m_list.setOffset({0, 0});
}

Ref<ChatLine> ChatLog::spareLine() {
    if (m_list.count() >= CHAT_MAX_LINE) {
        m_spare.emplace_back(static_cast<ChatLine*>(m_list.at(0)));
        m_list.removeAt(0);
    }
    if (m_spare.empty()) return make<ChatLine>(m_list.size().width);
    Ref<ChatLine> line = std::move(m_spare.back());
    m_spare.pop_back();
    return line;
}

}  // namespace kx
