// An open window follows the server: after the turn of the day, a reconnection or a change of what the player has, it
// shows the same as it does when it is closed and opened anew. KX_FOLLOW names one link key to try alone.
#include "gamecore/player/destinations.h"
#include "localserver/world/holdings.h"
#include "look.h"
#include "open_windows.h"

namespace kx {
namespace {

// Opens every window that a link leads to, and changes the player's data meanwhile.
class WindowsFollow : public OpenWindows {
protected:
    void follow(const Career& career) {
        arriveAs(career);
        const char* only = std::getenv("KX_FOLLOW");
        for (std::string_view key : kxLinkHelper::allKeys()) {
            if (only && key != only) continue;
            for (auto& [name, change] : changes()) {
                if (!open(key)) break;
                kxBaseWnd* wnd = frontWnd();
                change();
                settle();
                if (frontWnd() != wnd) continue;  // such as an announcement above it
                auto followed = look(*wnd);
                if (!open(key) || frontWnd() != wnd) continue;
                std::string difference = differenceOf(followed, look(*wnd)).text;
                EXPECT_EQ(difference, "") << key << " after " << name;
            }
        }
    }

private:
    static std::vector<std::pair<std::string, std::function<void()>>> changes() {
        auto give = [] {
            commands::give(g_Self.getPlayerId(), {money(EMoneyType::Gold, 12345), money(EMoneyType::Diamond, 67)});
        };
        return {{"a change of the holdings", give},
                {"a reconnection",
                 [give] {
                     g_WsMsgHandler.free();
                     give();
                 }},
                {"the turn of the day", [] { world().advanceClock(kDay); }}};
    }
};

using enum Career::Guild;

TEST_F(WindowsFollow, OfABeginner) { follow({.level = 22, .chapter = 3}); }
TEST_F(WindowsFollow, OfAGuildMember) { follow({.level = 60, .chapter = 8, .wealth = 300'000, .guild = Member}); }
TEST_F(WindowsFollow, OfARichLeader) {
    follow({.level = 90, .chapter = 14, .wealth = 20'000'000, .vip = true, .guild = Leader});
}

}  // namespace
}  // namespace kx
