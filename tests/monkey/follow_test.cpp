// An open window follows the server: after the turn of the day, a reconnection or a change of what the player has, it
// shows the same as it does when it is closed and opened anew. KX_FOLLOW names one link key to try alone.
#include "gamecore/player/destinations.h"
#include "gamelogic/city/panorama.h"
#include "gamelogic/story/map/force_map.h"
#include "localserver/world/holdings.h"
#include "open_windows.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

#include <regex>

namespace kx {
namespace {

// Running clocks differ by the seconds between two looks.
std::string withoutTimes(const std::string& text) {
    static const std::regex time("[0-9]+(:[0-9]+)+|[0-9]+(天|小时|分钟|秒)");
    return std::regex_replace(text, time, "~");
}

// These show chance, or what other players do meanwhile: the arena's opponents, a hero's chatter, the lines of the
// chat, and the damage that all have done to the world boss.
bool changesByItself(const Node& node) {
    constexpr std::string_view kNames[] = {"podium", "speech", "lines", "lbTarget"};
    return std::ranges::any_of(kNames, [&](std::string_view name) { return node.name().starts_with(name); }) ||
           dynamic_cast<const kxMainWnd_Scene*>(&node) || dynamic_cast<const kxForceMap*>(&node);
}

// What a player sees of a node: the texts, pictures, grey and disabled controls, in the order of drawing.
void describe(Node& node, std::string path, std::vector<std::string>& seen) {
    if (!node.visible() || node.opacity() < 1 || changesByItself(node)) return;
    if (!node.name().empty()) path += str('/', node.name());
    std::string look;
    if (auto* label = dynamic_cast<Label*>(&node)) look = withoutTimes(label->text());
    else if (auto* sprite = dynamic_cast<Sprite*>(&node)) look = str("picture ", std::size_t(sprite->texture().get()));
    if (auto* button = dynamic_cast<Button*>(&node)) look += button->enabled() ? "" : " disabled";
    if (node.grey()) look += " grey";
    if (!look.empty() || !node.name().empty()) seen.push_back(str(path, ": ", look));
    node.sortChildren();
    for (const Ref<Node>& child : node.children()) describe(*child, path, seen);
}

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
                std::string difference = differenceOf(followed, look(*wnd));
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

    static std::vector<std::string> look(kxBaseWnd& wnd) {
        std::vector<std::string> seen;
        describe(wnd, "", seen);
        return seen;
    }

    // The first lines that only one of them has.
    static std::string differenceOf(const std::vector<std::string>& open, const std::vector<std::string>& anew) {
        constexpr std::size_t kMostShown = 6;
        std::string all;
        auto add = [&](const char* title, const auto& lines, const auto& others) {
            std::size_t count = 0;
            for (const std::string& line : lines)
                if (!std::ranges::count(others, line) && ++count <= kMostShown) all += str(title, line, '\n');
        };
        add("open: ", open, anew);
        add("anew: ", anew, open);
        return all;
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
