#pragma once
#include "gamebase/text_util.h"

#include <deque>
#include <functional>

namespace kx {

// The marquee: announcements of the server that cross the screen one after the other, in the game proper.
class kxBroadcast {
public:
    void refresh(kxUtil::ServerText item);  // waits for its turn; of too many the oldest are lost
    void update();

    bool stopScrolling = false;                                   // what waits keeps waiting
    std::function<void(const std::string&)> file = [](auto&) {};  // into the chat

private:
    void scroll(const std::string& text);

    std::deque<kxUtil::ServerText> m_queue;
    bool m_scrolling = false;
};
inline kxBroadcast g_Broadcast;

}  // namespace kx
