#include "gamelogic/chat/chat_input.h"

#include "gamebase/text_check.h"
#include "gamecore/player/chat.h"
#include "gamelogic/chat/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/panel.h"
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
    if (refuse(m_box.text().empty(), "请输入聊天内容")) return;
    m_typed = m_box.text();
    m_content = kxUtil::repValidText(m_typed);
    sendChat(channel, m_content, targetId);
}

void ChatInput::onSent(std::string_view content) {
    if (m_typed.empty() || content != m_content) return;
    std::string text = m_box.text(), typed = std::exchange(m_typed, {});  // The player may have gone on typing.
    if (text.starts_with(typed)) m_box.setText(text.substr(typed.size()));
}

}  // namespace kx
