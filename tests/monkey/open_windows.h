#pragma once
#include "../gamelogic/end_to_end.h"
#include "careers.h"
#include "gamecore/player/destinations.h"
#include "gamelogic/guide/screen.h"
#include "monkey.h"
#include "network/ws_msg_handler.h"

namespace kx {

// Plays as a player of some career who opens one window after another.
class OpenWindows : public EndToEnd {
protected:
    void arriveAs(const Career& career) {
        MonkeyDice dice(1);
        beginAnew();
        m_caller = {.account = g_Login.session.guid, .server = world().role(g_Self.getPlayerId()).info().ServerId};
        end();
        pursue(career, m_caller, dice);
        comeBack();
    }

    // Waits until all answers have come and the entrances are over.
    void settle() {
        driver->run(1);
        driver->waitFor("the answers", [] { return g_WsMsgHandler.isConnected() && !g_WsMsgHandler.isWaiting(); });
        driver->run(2);
    }

    // Follows a link key from the city. False if it opens no window.
    bool open(std::string_view key) {
        closeAllBut("wndMain");
        settle();
        closeAllBut("wndMain");
        kxLinkHelper::execLink(key);
        settle();
        return frontWnd() && !isHome(*frontWnd());
    }

    Caller m_caller;
};

}  // namespace kx
