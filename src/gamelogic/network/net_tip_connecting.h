#pragma once
#include <functional>
#include <string>

namespace kx {

// The waiting circle of one network client: from a request to any reply, or to the time-out, the game takes no
// touches. Quick replies show nothing; after a second the spinner turns.
class kxNetTipConnecting {
public:
    explicit kxNetTipConnecting(std::string failure) : m_failure(std::move(failure)) {}

    void show();      // again: starts the wait anew
    void answered();  // a reply came: hides it
    void hide();      // no reply came: hides it and says so
    void update();
    bool isShow() const { return m_shown; }

    // The turning picture on the layer above all scenes; both circles share it.
    static inline std::function<void(bool turn)> spinner = [](bool) {};

private:
    std::string m_failure;
    bool m_shown = false, m_turns = false;
    double m_shownAt = 0;
};

}  // namespace kx
