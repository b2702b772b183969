#pragma once
#include "../in_game.h"
#include "around.h"
#include "network/pending_requests.h"
#include "platform/draw/label.h"

namespace kx {

// A test of the windows around a fight, without a server.
class AroundFight : public InGame {
protected:
    // Returns the last request and forgets it, as if it had been answered.
    std::string takeSent() {
        g_PendingRequests.clear();
        return std::exchange(sent, "");
    }
    std::string text(std::string_view control) const {
        auto* label = dynamic_cast<Label*>(driver.find(control));
        return label ? label->text() : "(unseen)";
    }
    bool shows(std::string_view wanted, std::string_view control) const { return holds(driver.find(control), wanted); }

private:
    static bool holds(const Node* node, std::string_view wanted) {
        if (!node || !node->visible()) return false;
        if (auto* label = dynamic_cast<const Label*>(node); label && label->text() == wanted) return true;
        return std::ranges::any_of(node->children(), [&](auto& child) { return holds(child.get(), wanted); });
    }
};

}  // namespace kx
