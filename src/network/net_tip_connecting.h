#pragma once
#include "platform/touch.h"

#include <functional>
#include <optional>
#include <string>

namespace kx {

// The waiting circle of one network client: from a request to the answer to any, or to the time-out, the game takes no
// touches. Quick replies show nothing; after a second the spinner turns, and goes on if another wait follows at once.
class kxNetTipConnecting {
public:
    explicit kxNetTipConnecting(std::string failure) : m_failure(std::move(failure)) {}

    void show();      // Restarts the wait if it is already shown.
    void answered();  // Hides it after a reply.
    void hide();      // Hides it without a reply, and shows the failure toast.
    void update();    // Hides it after the time-out, too.
    void turn();      // The same without a time-out, for a client that has its own.
    bool isShow() const { return m_lock.has_value(); }

    // Shows or hides the spinner, which both circles share.
    static inline std::function<void(bool turn)> spinner = [](bool) {};

private:
    std::string m_failure;
    std::optional<TouchLock> m_lock;  // while it is shown
    bool m_turns = false;
    double m_shownAt = 0, m_turnsAt = 0;
};

}  // namespace kx
