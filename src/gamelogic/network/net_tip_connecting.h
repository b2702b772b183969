#pragma once
#include <functional>
#include <string>

namespace kx {

// The waiting circle of one network client: from a request to any reply, or to the time-out, the game takes no
// touches. Quick replies show nothing; after a second the spinner turns.
class kxNetTipConnecting {
public:
    explicit kxNetTipConnecting(std::string failure) : m_failure(std::move(failure)) {}

    void show();      // Restarts the wait if it is already shown.
    void answered();  // Hides it after a reply.
    void hide();      // Hides it without a reply, and shows the failure toast.
    void update();
    bool isShow() const { return m_shown; }

    // Shows or hides the spinner, which both circles share.
    static inline std::function<void(bool turn)> spinner = [](bool) {};

private:
    std::string m_failure;
    bool m_shown = false, m_turns = false;
    double m_shownAt = 0;
};

}  // namespace kx
