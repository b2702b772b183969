#pragma once
#include "gamecore/event.h"
#include "platform/node.h"

#include <deque>
#include <functional>
#include <string>
#include <variant>

namespace kx {

// A control of a window, looked up anew in every frame. What is hidden, or scrolled out of its list, is not found.
class GuideTarget {
public:
    GuideTarget(const char* path) : m_path(path) {}  // names, each inside the one before: "box1/take"
    GuideTarget(std::string path) : m_path(std::move(path)) {}
    GuideTarget(int tag, std::string path) : m_tag(tag), m_path(std::move(path)) {}  // in the row of a hero or a level
    GuideTarget(Node& control) : m_control(&control) {}

    Node* find(Node& wnd) const;
    const std::string& path() const { return m_path; }

private:
    int m_tag = 0;
    std::string m_path;
    Weak<Node> m_control;  // when there is no path
};

// What a lesson of the tutorial does, one beat after the other. Writing it does nothing yet; GuideRunner plays it.
//
//     script.in("wndMain").talk(5003).point("hero").in("wndHeroListWnd").milestone("login_hero_list");
class GuideScript {
public:
    using Test = std::function<bool()>;
    using Action = std::function<void()>;
    using Part = std::function<void(GuideScript&)>;

    static constexpr double kPatience = 6;  // seconds for a window, a control or an answer to come

    // Waits until this window is in front. The talks and pointers that follow belong to it.
    GuideScript& in(std::string window);
    GuideScript& talk(int talkId);
    // Until the finger is touched. That taps the control, unless an action stands in for the tap.
    GuideScript& point(GuideTarget, Action instead = {});
    GuideScript& milestone(std::string name);
    GuideScript& call(Action);
    GuideScript& then(Part);  // is written when its turn comes, so it sees what has happened until then

    // The player can touch nothing during these, and the script goes on even if what they wait for never comes.
    GuideScript& wait(double seconds);
    GuideScript& waitFor(Test, double longest = kPatience);
    GuideScript& waitFor(GameEvent);  // that was posted since the finger was last touched

    GuideScript& letPlay(Test until);  // with free hands, for any length of time

private:
    friend class GuideRunner;
    struct Arrival {};
    struct Talk {
        int id;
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
