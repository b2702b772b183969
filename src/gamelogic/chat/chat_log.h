#pragma once
#include "gamecore/player/chat.h"
#include "platform/ui/table_view.h"

#include <deque>

namespace kx {

class ChatLine;

// The last thirty messages of a channel or a conversation in a list, the newest at its end. Messages wait until the
// list is seen, so a flood in another tab or behind a closed window costs nothing. Lines are used again.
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
