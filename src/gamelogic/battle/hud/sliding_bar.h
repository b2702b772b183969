#pragma once
#include "platform/ui/bar.h"

namespace kx {

// A bar that is given its value every frame and slides when the value changes.
class SlidingBar {
public:
    explicit SlidingBar(Bar& bar) : m_bar(bar) {}
    void show(double percent) {
        if (std::exchange(m_shown, percent) != percent) m_bar.slideTo(percent);
    }
    void jumpTo(double percent) {
        if (std::exchange(m_shown, percent) == percent) return;
        stopSteps(m_bar);
        m_bar.setPercent(percent);
    }

private:
    Bar& m_bar;
    double m_shown = -1;
};

}  // namespace kx
