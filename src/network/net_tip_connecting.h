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

    void show();           // Restarts the wait if it is already shown.
    void hide();           // after an answer
    void fail();           // Hides it without one, and shows the failure toast.
    void update();         // Fails after the time-out.
    void updateSpinner();  // The part of `update` for a client that has a time-out of its own.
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
