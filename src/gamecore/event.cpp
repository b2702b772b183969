/*
 * Keeps one list of handlers per event, each tied to its target by a weak reference, and calls
 * them synchronously when the event is sent. The parameters travel through two globals, set before
 * the first handler runs.
 */
#include "gamecore/event.h"

#include "platform/error.h"

#include <array>
#include <vector>

namespace kx {
namespace {

struct Registration {
    Weak<Object> target;
    std::function<void()> handler;
};
std::array<std::vector<Registration>, GameEvent_Count> g_registrations;
std::function<void(GameEvent)> g_watch;

}  // namespace

void registerEvent(Object& target, GameEvent event, std::function<void()> handler) {
    auto& list = g_registrations[event];
    // Entries of dead targets are pruned here, on the next registration for the same event; until
    // then sendEvent skips them.
    std::erase_if(list, [](auto& r) { return !r.target; });
    list.push_back({&target, std::move(handler)});
}

void unregisterEvent(const Object& target, GameEvent event) {
    std::erase_if(g_registrations[event], [&](auto& r) { return r.target.get() == &target; });
}

void sendEvent(GameEvent event, EventParam first, EventParam second) {
    g_LastEventParam1 = first;
    g_LastEventParam2 = second;
    auto list = g_registrations[event];  // as it stands now, whatever the handlers change
    for (auto& registration : list)
        if (registration.target) guarded(registration.handler);
    // Calls a copy, so the running function survives if the observer replaces g_watch through
    // setEventWatch.
    if (g_watch) guarded([&] { std::function{g_watch}(event); });
}

void setEventWatch(std::function<void(GameEvent)> watch) { g_watch = std::move(watch); }

}  // namespace kx
