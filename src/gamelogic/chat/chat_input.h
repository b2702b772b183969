#pragma once
#include "gamecore/enums.h"
#include "platform/ui/edit_box.h"

namespace kx {

// The chat's input bar: the edit box "input" with the buttons "btnFace" and "btnSend". Enter sends, too.
class ChatInput {
public:
    ChatInput(Node& bar, bool isPrivate, const std::function<void()>& onSend);

    // Sends what is typed, with blocked words masked, and empties the box. An empty text only shows a toast.
    void sendTo(EChatType, std::int64_t targetId = 0);

private:
    void append(std::string_view text);  // Does nothing if the text does not fit.

    EditBox& m_box;
    int m_longest;
};

}  // namespace kx
