#pragma once
#include "gamecore/event.h"
#include "platform/node.h"

#include <deque>
#include <functional>
#include <string>
#include <variant>

namespace kx {

// Names a control of a window, which is looked up every frame. A control that is hidden or scrolled out of its list is
// not found.
class GuideTarget {
public:
    GuideTarget(const char* path) : m_path(path) {}  // Nested control names, such as "box1/take".
    GuideTarget(std::string path) : m_path(std::move(path)) {}
    // The path is looked up inside the row whose tag is this hero or level id.
    GuideTarget(int tag, std::string path) : m_tag(tag), m_path(std::move(path)) {}
    GuideTarget(Node& control) : m_control(&control) {}

    Node* find(Node& wnd) const;
    const std::string& path() const { return m_path; }

private:
    int m_tag = 0;
    std::string m_path;
    Weak<Node> m_control;  // Used when there is no path.
};

// The actions of a lesson, called beats, in order. The methods only append beats; GuideRunner plays them.
//
//     script.in("wndMain").talk(5003).point("hero").in("wndHeroListWnd").milestone("login_hero_list");
class GuideScript {
public:
    using Test = std::function<bool()>;
    using Action = std::function<void()>;
    using Part = std::function<void(GuideScript&)>;

    // A window, a control or an event may take this many seconds, not counting the time in which the game waits for an
    // answer or plays an animation.
    static constexpr double kPatience = 6;

    // Waits until this window is in front. The talks and pointers that follow belong to it.
    GuideScript& in(std::string window);
    GuideScript& talk(int talkId, Test until = {});  // Closes when the player has read it, or when `until` holds.
    // Shows the finger until it is touched. The touch taps the control, or runs `instead` if that is given.
    GuideScript& point(GuideTarget, Action instead = {});
    GuideScript& milestone(std::string name);
    GuideScript& call(Action);
    GuideScript& then(Part);  // The part is written when its turn comes, so it sees the state at that time.

    // These block all touches. After their time limit the script goes on regardless.
    GuideScript& wait(double seconds);
    GuideScript& waitFor(Test, double longest = kPatience);
    GuideScript& waitFor(GameEvent);  // Counts events since the finger was last touched.

    GuideScript& letPlay(Test until);  // Allows all touches and has no time limit.

private:
    friend class GuideRunner;
    struct Arrival {};
    struct Talk {
        int id;
        Test over;
    };
    struct Pointer {
        GuideTarget target;
        Action instead;
    };
    struct Wait {
        Test over;
        double longest;
    };
    struct FreePlay {
        Test over;
    };
    using Kind = std::variant<Arrival, Talk, Pointer, Wait, GameEvent, FreePlay, Part>;
    struct Beat {
        std::string window;
        Kind kind;
    };
    GuideScript& add(Kind);

    std::string m_window;
    std::deque<Beat> m_beats;
};

}  // namespace kx
