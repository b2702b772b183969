/*
 * Keeps the edit box in step with the lines that are on their way to the server. sendTo sends only
 * what follows those lines in the box and notes it in m_sent; onSent takes an acknowledged line
 * out of both. Until then the text stays in the box, so a line that the server refuses is not
 * lost.
 */
#include "gamelogic/chat/chat_input.h"

#include "gamebase/text_check.h"
#include "gamecore/player/chat.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
#include "network/msg_chat.h"
#include "platform/ui/button.h"

namespace kx {

static constexpr int kLongestInChannel = 300, kLongestInPrivate = 200;

ChatInput::ChatInput(Node& bar, bool isPrivate, const std::function<void()>& onSend)
    : m_box(get<EditBox>(bar, "input")), m_longest(isPrivate ? kLongestInPrivate : kLongestInChannel) {
    m_box.setMaxLength(m_longest);
    m_box.onDone = [this, onSend] {
        onSend();
        m_box.focus();  // Enter has taken the keyboard away, and the next line follows at once.
    };
    get<Button>(bar, "btnSend").onTap(onSend);
    get<Button>(bar, "btnFace").onTap([this] {
        showChatFaceWnd([this, box = Weak<Node>(&m_box)](std::string_view code) {
            if (box) append(code);
        });
    });
}

void ChatInput::append(std::string_view text) {
    std::string longer = str(m_box.text(), text);
    if (std::ssize(characters(longer)) <= m_longest) m_box.setText(longer);
}

void ChatInput::sendTo(EChatType channel, std::int64_t targetId) {
    // With no answer awaited, the noted lines were not taken; forgetting them makes their text in
    // the box count as unsent.
    if (!isAwaited<CS_Chat_Send_Req>()) m_sent.clear();  // refused, or lost with the connection
    std::string text = m_box.text();
    // With "ab" noted and "abcd" in the box, "cd" is left to send.
    for (const Line& line : m_sent)
        if (text.starts_with(line.typed)) text.erase(0, line.typed.size());
    if (text.empty() && !m_sent.empty()) return;  // all of it is on its way
    if (refuse(text.empty(), "请输入聊天内容")) return;
    m_sent.push_back({text, kxUtil::repValidText(text)});
    sendChat(channel, m_sent.back().content, targetId);
}

void ChatInput::onSent(std::string_view content) {
    // Lines are found by their masked text, but the text as typed is what leaves the box.
    auto line = std::ranges::find(m_sent, content, &Line::content);
    if (line == m_sent.end()) return;
    std::string text = m_box.text();  // The player may have gone on typing.
    if (std::size_t start = text.find(line->typed); start != text.npos)
        m_box.setText(text.erase(start, line->typed.size()));
    m_sent.erase(line);
}

}  // namespace kx
