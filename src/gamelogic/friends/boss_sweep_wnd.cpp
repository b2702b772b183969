/*
 * Asks for confirmation before one friend boss is swept. Opening the window passes in a boss id,
 * and the button hides the window before sending the request for that id.
 */
#include "gamelogic/friends/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_friends.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Asks the player to confirm a sweep of a friend boss.
class kxFriendBossSweepWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/friends/friendboss_sweep",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndFriendBossSweep"};

    kxFriendBossSweepWnd() {
        // The handler reads m_bid at the tap, so this one handler serves whichever boss refresh
        // stored last.
        get<Button>("btnSweep").onTap([this] {
            hide();
            send(GS_FriendsBoss_SaoDang_Req{.Bid = m_bid});
        });
    }

    void refresh(std::int64_t bid) { m_bid = bid; }

private:
    std::int64_t m_bid = 0;
};

}  // namespace

void showFriendBossSweepWnd(std::int64_t bid) { open<kxFriendBossSweepWnd>(bid); }

}  // namespace kx
