/*
 * Builds a lesson as a list of beats and finds the controls they point at. The building methods
 * end in add(), which stamps the beat with the current window, so in() must come before the beats
 * meant for its window. Nothing is played here; tests and actions are stored for later.
 * GuideTarget::find() searches visible nodes and then checks that the centre of the result is in
 * sight.
 */
#include "gamelogic/guide/script.h"

#include "gamelogic/guide/guide_wnd.h"
#include "network/msg_comm.h"
#include "platform/stage.h"

namespace kx {
namespace {

template<class Fits> Node* findVisible(Node& root, const Fits& fits) {
    for (const Ref<Node>& child : root.children()) {
        // A hidden node rules out its whole subtree, even children that are marked visible
        // themselves.
        if (!child->visible()) continue;
        if (fits(*child)) return child.get();
        if (Node* inside = findVisible(*child, fits)) return inside;
    }
    return nullptr;
}

bool isInSight(const Node& control) {
    Point at = getGuidePos(control);
    for (const Node* above = control.parent(); above; above = above->parent())
        if (above->clips() && !above->holds(at)) return false;
    return Rect(0, 0, stage().size().width, stage().size().height).contains(at);
}

}  // namespace

Node* GuideTarget::find(Node& wnd) const {
    Node* found = m_path.empty() ? m_control.get() : &wnd;
    if (m_tag) found = findVisible(wnd, [this](const Node& node) { return node.tag() == m_tag; });
    // For "box1/take", name is "box1" and five characters go, slash included; then "take" has no
    // slash, and min() limits the cut to its four characters. Each name may lie at any depth below
    // the last match.
    for (std::string_view rest = m_path; found && !rest.empty();) {
        std::string_view name = rest.substr(0, rest.find('/'));
        rest.remove_prefix(std::min(name.size() + 1, rest.size()));
        found = findVisible(*found, [name](const Node& node) { return node.name() == name; });
    }
    return found && isInSight(*found) ? found : nullptr;
}

GuideScript& GuideScript::add(Kind kind) {
    m_beats.push_back({m_window, std::move(kind)});
    return *this;
}

GuideScript& GuideScript::in(std::string window) {
    m_window = std::move(window);
    return add(Arrival{});
}

GuideScript& GuideScript::talk(int talkId, Test until) { return add(Talk{talkId, std::move(until)}); }

GuideScript& GuideScript::point(GuideTarget target, Action instead) {
    return add(Pointer{std::move(target), std::move(instead)});
}

GuideScript& GuideScript::milestone(std::string name) {
    return call([name = std::move(name)] { sendProcess(name); });
}

GuideScript& GuideScript::call(Action action) {
    return then([action = std::move(action)](GuideScript&) { action(); });
}

GuideScript& GuideScript::then(Part part) { return add(std::move(part)); }

GuideScript& GuideScript::wait(double seconds) {
    // The test never holds, so only the time limit ends the beat.
    return waitFor([] { return false; }, seconds);
}

GuideScript& GuideScript::waitFor(Test over, double longest) { return add(Wait{std::move(over), longest}); }

GuideScript& GuideScript::waitFor(GameEvent event) { return add(event); }

GuideScript& GuideScript::letPlay(Test until) { return add(FreePlay{std::move(until)}); }

}  // namespace kx
