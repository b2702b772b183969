#pragma once
#include "gamecore/player/chat.h"
#include "platform/ui/table_view.h"

#include <deque>

namespace kx {

class ChatLine;

// Lists the last thirty messages of a channel or a conversation, the newest at the end. Messages are queued until the
// list is visible, so a flood in another tab or behind a closed window is never laid out. Line nodes are reused.
class ChatLog {
public:
    explicit ChatLog(Node& page);  // with the list "lines" and the hint "empty"
    ~ChatLog();

    void reset(const std::vector<ChatMessage>&);
    void add(const ChatMessage&);
    void showWaiting();

private:
    Ref<ChatLine> spareLine();

    kxTableViewHelper& m_list;
    Node& m_empty;
    std::deque<ChatMessage> m_waiting;
    std::vector<Ref<ChatLine>> m_spare;
};

}  // namespace kx
