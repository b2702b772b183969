#include "look.h"

#include "gamecore/ui_animation.h"
#include "gamelogic/city/panorama.h"
#include "gamelogic/story/map/force_map.h"
#include "platform/draw/label.h"
#include "platform/draw/picture_name.h"
#include "platform/sprite.h"
#include "platform/text.h"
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
// chat, the damage that all have done to the world boss, who has won diamonds, and the endless battle of the idle
// window. A pointing finger leaves after a while.
bool changesByItself(const Node& node, const std::string& path) {
    constexpr std::string_view kPaths[] = {
        "/podium", "/speech", "/lines", "/lbTarget", "/winners", "/finger", "/idleforce/nodeHero"};
    return std::ranges::any_of(kPaths, [&](std::string_view part) { return path.find(part) != path.npos; }) ||
           dynamic_cast<const kxMainWnd_Scene*>(&node) || dynamic_cast<const kxForceMap*>(&node);
}

void describe(Node& node, std::string path, std::vector<std::string>& seen) {
    if (!node.visible() || node.opacity() < 1) return;
    if (!node.name().empty()) path += str('/', node.name());
    if (changesByItself(node, path) || dynamic_cast<kxUIAnimation*>(&node)) return;
    std::string look;
    if (auto* label = dynamic_cast<Label*>(&node)) look = withoutTimes(label->text());
    else if (auto* sprite = dynamic_cast<Sprite*>(&node)) look = str("picture ", nameOf(sprite->texture().get()));
    if (auto* button = dynamic_cast<Button*>(&node)) look += button->enabled() ? "" : " disabled";
    if (node.grey()) look += " grey";
    if (!look.empty() || !node.name().empty()) seen.push_back(str(path, ": ", look));
    node.sortChildren();
    for (const Ref<Node>& child : node.children()) describe(*child, path, seen);
}

}  // namespace

std::vector<std::string> look(Node& node) {
    std::vector<std::string> seen;
    describe(node, "", seen);
    return seen;
}

Difference differenceOf(std::vector<std::string> open, std::vector<std::string> anew) {
    constexpr std::size_t kMostShown = 6;
    std::ranges::sort(open);
    std::ranges::sort(anew);
    Difference all;
    auto add = [&](const char* title, const auto& lines, const auto& others) {
        std::vector<std::string> own;
        std::ranges::set_difference(lines, others, std::back_inserter(own));
        for (std::size_t i = 0; i < std::min(kMostShown, own.size()); ++i) all.text += str(title, own[i], '\n');
        all.lines += own.size();
    };
    add("open: ", open, anew);
    add("anew: ", anew, open);
    return all;
}

}  // namespace kx
