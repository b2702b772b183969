#pragma once
#include "platform/stage.h"

#include <stdexcept>

namespace kx {

// What a driven client could not do, with the control's name and where a picture of the screen lies.
class DriverError : public std::runtime_error {
    using runtime_error::runtime_error;
};

// Plays the client in a test: without a screen, in steps of 1/30 s, by touches and typing alone. Controls go
// by the names of their layouts; "shop/close" is a control inside another, and "buy#2" the second of its
// name, in the order of drawing. Of several the front-most is meant.
class Driver {
public:
    explicit Driver(const std::function<void()>& start, Size screen = {1480, 720});
    ~Driver();
    Driver(const Driver&) = delete;

    void frame(int count = 1);
    void run(double seconds) { frame(static_cast<int>(seconds * 30 + 0.5)); }
    // Waits until the test holds. It sleeps a moment between frames, because a server may have to answer.
    void waitFor(std::string_view what, const std::function<bool()>& test, double seconds = 10);
    void waitFor(std::string_view control, double seconds = 10);  // until it can be seen

    void tap(std::string_view control) { press(control, 0); }
    void tapAt(Point screen);  // whatever lies there
    void press(std::string_view control, double seconds);
    void drag(std::string_view control, Point by, double seconds = 0.3);
    void type(std::string_view box, std::string_view text);  // replaces the text

    Node* find(std::string_view control) const;   // null when it cannot be seen
    Point place(std::string_view control) const;  // its middle on the screen
    void save(const std::string& file) const;     // the screen as a PNG

private:
    [[noreturn]] void fail(const std::string& what) const;
    void settle(std::string_view control);
    Point touch(std::string_view control);  // begins a touch at its centre
    double m_time;
};

}  // namespace kx
