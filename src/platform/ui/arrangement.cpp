#include "platform/ui/arrangement.h"

namespace kx {

static double spare(Align align, double room) { return align == Align::Start ? 0 : align == Align::End ? room : room / 2; }

void Arrangement::arrange() {
    std::vector<Node*> shown;
    for (auto& child : children())
        if (child->visible() && child->order() >= 0) shown.push_back(child.get());
    if (shown.empty()) return;
    std::size_t perLine = m_rules.perLine > 0 ? static_cast<std::size_t>(m_rules.perLine) : shown.size();

    // Cells of a grid are all as large as the largest; in a single line each piece keeps its own length.
    Size cell;
    for (Node* node : shown) cell = {std::max(cell.width, node->box().width), std::max(cell.height, node->box().height)};
    bool across = perLine >= shown.size() && perLine != 1, down = perLine == 1;
    struct Place {
        double x, y;  // of the upper left corner, from the upper left
    };
    std::vector<Place> places;
    double x = 0, y = 0, width = 0;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Rect box = shown[i]->box();
        if (i > 0 && i % perLine == 0) x = 0, y += (down ? shown[i - 1]->box().height : cell.height) + m_rules.gap.height;
        places.push_back({x + (across ? 0 : spare(m_rules.align, cell.width - box.width)), y + (down ? 0 : spare(across ? m_rules.align : Align::Middle, cell.height - box.height))});
        x += across ? box.width : cell.width;
        width = std::max(width, x);
        x += m_rules.gap.width;
    }
    double height = y + (down ? shown.back()->box().height : cell.height);
    if (!m_rules.fixed) setSize({width, height});
    for (std::size_t i = 0; i < shown.size(); ++i) {
        Rect box = shown[i]->box();
        Point corner{places[i].x, size().height - places[i].y - box.height};
        shown[i]->setPosition(shown[i]->position() + corner - Point{box.x, box.y});
    }
}

}  // namespace kx
