#pragma once
#include "gamebase/text_util.h"

#include <deque>

namespace kx {

// The marquee, which scrolls the server's announcements one at a time during the Main state. Each is also added to the
// chat as a system line.
class kxBroadcast {
public:
    void refresh(kxUtil::ServerText item);  // Queues an item. A full queue drops the oldest.
    void update();
    void clear();

    int stopScrolling = 0;  // how many MarqueePauses hold the queue

private:
    void scroll(const std::string& text);

    std::deque<kxUtil::ServerText> m_queue;
    bool m_scrolling = false;
};
inline kxBroadcast g_Broadcast;

// Nothing new scrolls while one of these exists.
class MarqueePause {
public:
    MarqueePause() { ++g_Broadcast.stopScrolling; }
    ~MarqueePause() { --g_Broadcast.stopScrolling; }
    MarqueePause(const MarqueePause&) = delete;
};

// Held while a draw is still to be shown. The marquee would announce a rare hero, and the fight value would rise for a
// new one.
class DrawSecret : MarqueePause {
public:
    DrawSecret() { ++s_kept; }
    ~DrawSecret() { --s_kept; }
    static bool isKept() { return s_kept > 0; }

private:
    inline static int s_kept = 0;
};

}  // namespace kx
