#pragma once
#include "gamecore/enums.h"
#include "platform/ui/edit_box.h"

namespace kx {

// Where a message is written: the edit box "input" with the buttons "btnFace" and "btnSend". Enter sends, too.
class ChatInput {
public:
    ChatInput(Node& bar, bool isPrivate, const std::function<void()>& onSend);

    void append(std::string_view text);  // whole or not at all
    // Sends what is typed, with blocked words masked, and empties the box. An empty text is refused aloud.
    void sendTo(EChatType, std::int64_t targetId = 0);

private:
    EditBox& m_box;
    int m_longest;
};

}  // namespace kx
