/*
 * Slides the two halves of a story tab in from the sides and out again, each between its resting
 * place and a point 740 units aside. The tab starts hidden, and no method here shows it.
 */
#include "gamelogic/story/force_tab.h"

#include "gamelogic/shared/title.h"

namespace kx {

static constexpr double kAside = 740;

ForceTab::ForceTab(std::string_view layout, kxForceWnd& wnd)
    : Panel(layout), m_wnd(wnd), m_halves{{{get("nodeLeft"), {-kAside, 0}}, {get("nodeRight"), {kAside, 0}}}} {
    setVisible(false);
    hangTitle(*this);
    hangEdges(*this);
}

void ForceTab::fadeIn() {
    for (Half& half : m_halves) {
        half.node.setPosition(half.place + half.aside);
        play(half.node, steps().moveTo(half.place, kSlide));
    }
}

void ForceTab::fadeOut() {
    for (Half& half : m_halves) play(half.node, steps().moveTo(half.place + half.aside, kSlide));
}

void ForceTab::rest() {
    for (Half& half : m_halves) {
        // Stopped first, or a slide under way would carry the half off again.
        stopSteps(half.node);
        half.node.setPosition(half.place);
    }
}

}  // namespace kx
