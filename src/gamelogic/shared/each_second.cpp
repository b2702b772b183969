/*
 * Keeps a list of functions tied to nodes and calls them once a second while their node is on
 * stage. Entries whose node is gone are dropped at the next tick.
 */
#include "gamelogic/shared/each_second.h"

#include "gamecore/game_part.h"
#include "platform/error.h"

#include <memory>

namespace kx {
namespace {

struct Call {
    Weak<Node> node;
    std::shared_ptr<const std::function<void()>> call;
};
std::vector<Call> g_calls;

void update(double) {
    if (!g_GameStateMachine.isOneSecondPassed()) return;
    std::erase_if(g_calls, [](const Call& call) { return !call.node; });
    for (std::size_t i = 0; i < g_calls.size(); ++i) {
        // Copied, and reached by index, because a call may register another one and make the
        // vector move its elements.
        auto [node, call] = g_calls[i];
        if (node && node->onStage()) guarded(*call);
    }
}

const GamePart kSeconds({.name = "eachSecond", .update = update});

}  // namespace

void eachSecond(Node& node, std::function<void()> call) {
    auto shared = std::make_shared<const std::function<void()>>(std::move(call));
    g_calls.push_back({&node, shared});
    node.on(NodeEvent::Enter, [shared] { (*shared)(); });
    (*shared)();
}

}  // namespace kx
