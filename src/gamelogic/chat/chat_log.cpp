/*
 * Turns chat messages into reusable lines and lists them. add and reset queue messages in
 * m_waiting; showWaiting empties the queue and fills a node for each message, which spareLine
 * takes from the spares, from the list's oldest line or newly made. A ChatLine shows one of its
 * three ChatLineSides, whose setText fits the bubble to the text and returns the height that the
 * line needs.
 */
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
constexpr double kPadding = 22, kTail = 13;  // on each side of the text; the bubble's pointer
constexpr double kAboveText = 14, kNarrowest = 100, kBelowBubble = 5;

}  // namespace

// The part of a line that shows one kind of sender: another player, the player or the system.
class ChatLineSide {
public:
    ChatLineSide(Node& node, double lineWidth, bool own)
        : m_node(node), m_bubble(get(node, "bubble")), m_smallest(m_bubble.box()), m_own(own),
          m_text(m_bubble.emplace<kxChatContent>(kFontSize, lineWidth - margin() - 2 * kPadding - kTail)) {
        if (own) m_text.setOnPaper();
        node.setAnchor({own ? 1.0 : 0.0, 1});
        m_bubble.setAnchor({own ? 1.0 : 0.0, 1});
        // The bubble hangs from its upper corner on the sender's side, so it grows downwards and
        // towards the other side.
        m_bubble.setPosition({m_smallest.x + (own ? m_smallest.width : 0), m_smallest.y + m_smallest.height});
    }

    Node& node() { return m_node; }

    double setText(const std::string& content) {  // returns the height of the line
        // Text 30 wide would need 30 + 44 + 13 = 87 and so gets the narrowest bubble, 100.
        double width = std::max(m_text.refresh(content) + 2 * kPadding + kTail, kNarrowest);
        double height = std::max<double>(m_text.size().height + 2 * kAboveText, m_smallest.height);
        m_bubble.setSize({width, height});
        m_text.setPosition({kPadding + (m_own ? 0 : kTail), (height - m_text.size().height) / 2});
        // The first three terms are the room that the layout leaves above the bubble. A node 100
        // high with its bubble at 10, 50 high, has 40; a new bubble height of 80 gives 40 + 80 + 5
        // = 125.
        return m_node.size().height - m_smallest.y - m_smallest.height + height + kBelowBubble;
    }

private:
    double margin() const { return m_own ? m_node.size().width - m_smallest.x - m_smallest.width : m_smallest.x; }

    Node &m_node, &m_bubble;
    Rect m_smallest;  // the bubble as the layout has it
    bool m_own;
    kxChatContent& m_text;
};

// One message: the sender's head and name, and the text in a bubble that grows with it.
class ChatLine : public Panel {
public:
    explicit ChatLine(double width)
        : Panel("layout/chat/chatline"), m_width(width), m_other(get("other"), width, false),
          m_own(get("own"), width, true), m_system(get("system"), width, false) {
        // Set once per node; m_sender is read at the tap, so a reused line opens the card of its
        // present sender.
        for (ChatLineSide* side : {&m_other, &m_own})
            kx::get<Button>(side->node(), "btnHead").onTap([this] { showPlayerCard(m_sender); });
    }

    void refresh(const ChatMessage& message) {
        // A message without a sender counts as a system one, so showSender can dereference
        // RoleBaseInfo.
        bool system = message.ChatType == EChatType::ESystem || !message.RoleBaseInfo;
        ChatLineSide& shown = system ? m_system : message.isOwn() ? m_own : m_other;
        for (ChatLineSide* side : {&m_other, &m_own, &m_system}) side->node().setVisible(side == &shown);
        if (!system) showSender(shown.node(), message);
        setSize({m_width, shown.setText(message.Content)});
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
    // The spares take hold of the nodes before removeAll lets go of them, so that they survive for
    // reuse.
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
    // A visible channel page calls this on each frame; returning here leaves the scroll position
    // alone while nothing new has come.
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
