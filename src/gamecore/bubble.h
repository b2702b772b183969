#pragma once
#include <functional>
#include <string>

namespace kx {

// The toast: a short text over the current screen. Any layer can call it; the toast's window sets `show` at start-up.
class kxBubble {
public:
    void bubbleInfo(const std::string& text, double delay = 0, double hold = 1.5) const { show(text, {}, delay, hold); }
    void bubbleErrorCode(const std::string& text, int code) const { show(text, std::to_string(code), 0, 1.5); }

    std::function<void(const std::string& text, const std::string& code, double delay, double hold)> show =
        [](auto&&...) {};
};
inline kxBubble g_Bubble;

}  // namespace kx
