#pragma once
#include "gamebase/text_util.h"

#include <deque>

namespace kx {

// The marquee: announcements of the server that cross the screen one after the other, in the game proper. Each
// is also filed as a system line of the chat.
class kxBroadcast {
public:
    void refresh(kxUtil::ServerText item);  // waits for its turn; of too many the oldest are lost
    void update();

    bool stopScrolling = false;  // what waits keeps waiting

private:
    void scroll(const std::string& text);

    std::deque<kxUtil::ServerText> m_queue;
    bool m_scrolling = false;
};
inline kxBroadcast g_Broadcast;

}  // namespace kx
