#pragma once
#include "gamecore/enums.h"
#include "platform/ui/edit_box.h"

namespace kx {

// The chat's input bar: the edit box "input" with the buttons "btnFace" and "btnSend". Enter sends, too.
class ChatInput {
public:
    ChatInput(Node& bar, bool isPrivate, const std::function<void()>& onSend);

    // Sends what has been typed since the last line, with blocked words masked. An empty text only shows a toast.
    void sendTo(EChatType, std::int64_t targetId = 0);
    void onSent(std::string_view content);  // The server has taken the line, which now leaves the box.

private:
    struct Line {
        std::string typed, content;  // what was sent of it
    };

    void append(std::string_view text);  // Does nothing if the text does not fit.

    EditBox& m_box;
    std::vector<Line> m_sent;  // those that the server has not yet taken; the box begins with them
    int m_longest;
};

}  // namespace kx
