/*
 * Shows many entries with few cells by giving a cell only to the entries in or near the view.
 * `setCount` sizes the content for all lines, and each scroll then calls `bind`, which frees the
 * cells that left the view and hands them to the entries that came in. A derived class makes and
 * draws the cells, and must have its data ready before `setCount`, which draws at once.
 */
#include "gamelogic/shared/grid.h"

namespace kx {

static constexpr float kBleed = 24;  // Marks and glows of cells just outside the view reach into it.

static Ref<kxTableViewHelper> listIn(Node& area) {
    if (auto* list = dynamic_cast<kxTableViewHelper*>(&area)) return list;
    auto list = make<kxTableViewHelper>(area.size());
    area.add(list);
    return list;
}

GridBase::GridBase(Node& area, GridSpec spec) : m_list(listIn(area)), m_content(make<Node>()), m_spec(std::move(spec)) {
    m_content->setCascade(true);
    m_list->add(m_content);
    m_list->onScroll = [this] { bind(); };
}

// The list can outlive the grid, and its callback would then use a destroyed object.
GridBase::~GridBase() { m_list->onScroll = {}; }

void GridBase::setCount(int count) {
    // This rounds up: 11 entries at 5 per line make 3 lines.
    int before = std::exchange(m_lines, (count + m_spec.perLine - 1) / m_spec.perLine);
    int added = count - std::exchange(m_count, count);
    if (m_spec.empty) m_spec.empty->setVisible(count == 0);
    // Freeing the cells forces `bind` to draw them again, since the same index may now stand for
    // other data.
    for (Place& cell : m_cells) cell.entry = -1;
    // Without a given step, a real cell is measured after scaling, and the result is kept for
    // later fills.
    if (count && m_spec.step == Size{}) {
        Rect cell = sparePlace().node->box();
        m_spec.step = {down() && m_spec.perLine == 1 ? m_list->size().width : cell.width, cell.height};
    }
    // Resizing and scrolling can call `bind` through `onScroll` while the layout is half done, so
    // it is held off until the end.
    m_filling = true;
    m_content->setSize(down() ? Size{m_list->size().width, m_spec.first.y + m_lines * m_spec.step.height}
                              : Size{m_spec.first.x + m_lines * m_spec.step.width, m_list->size().height});
    m_list->layout();
    // Going from 10 to 11 entries at 5 per line keeps the scroll position, but from 10 to 16
    // returns to the start.
    if (m_lines != before && std::abs(added) > 1) m_list->showStart();
    m_filling = false;
    bind();
}

void GridBase::redraw() {
    for (Place& cell : m_cells) cell.entry = -1;
    bind();
}

void GridBase::show(int i) {
    if (i < m_spec.scrollFrom) return m_list->showStart();
    m_list->showRow(i / m_spec.perLine, m_lines, down() ? m_spec.step.height : m_spec.step.width);
}

Node* GridBase::cellAt(int i) {
    if (i < 0 || i >= m_count) return nullptr;
    auto found = std::ranges::find(m_cells, i, &Place::entry);
    // The entry has no cell while out of view. Scrolling to it lets `bind` assign one, hence the
    // second search.
    if (found == m_cells.end()) {
        m_list->showRow(i / m_spec.perLine, m_lines, down() ? m_spec.step.height : m_spec.step.width);
        found = std::ranges::find(m_cells, i, &Place::entry);
    }
    return found == m_cells.end() ? nullptr : found->node.get();
}

// The reference holds only until the next cell is added, which may move the elements of `m_cells`.
GridBase::Place& GridBase::sparePlace() {
    auto spare = std::ranges::find(m_cells, -1, &Place::entry);
    if (spare != m_cells.end()) return *spare;
    Ref<Node> node = makeCell();
    node->setScale(m_spec.scale);
    m_content->add(node);
    return m_cells.emplace_back(-1, node);
}

// Assigns a cell to each visible entry.
void GridBase::bind() {
    if (m_filling) return;
    Size view = m_list->size(), step = m_spec.step;
    double length = down() ? step.height : step.width, lead = down() ? m_spec.first.y : m_spec.first.x;
    // Heights count from the foot: content of 1000 in a view of 400 has offset -600 at the top,
    // which gives 0, and offset -500 gives 100.
    double from =
        (down() ? m_list->contentSize().height + m_list->offset().y - view.height : -m_list->offset().x) - lead;
    double to = from + (down() ? view.height : view.width);
    int first = 0, last = -1;  // the range of visible entries
    if (length > 0) {
        first = std::clamp(static_cast<int>(std::floor((from - kBleed) / length)), 0, m_lines) * m_spec.perLine;
        last = std::min(static_cast<int>(std::ceil((to + kBleed) / length)) * m_spec.perLine, m_count) - 1;
    }
    // Cells are freed before any are assigned, so that they are reused instead of new ones being
    // made.
    for (Place& cell : m_cells)
        if (cell.entry < first || cell.entry > last) cell.entry = -1;
    for (int i = first; i <= last; ++i) {
        if (std::ranges::count(m_cells, i, &Place::entry)) continue;
        Place& cell = sparePlace();
        cell.entry = i;
        // This copy stays valid even if `m_cells` grows during the drawing.
        Ref<Node> node = cell.node;
        node->setVisible(true);
        int line = i / m_spec.perLine, place = i % m_spec.perLine;
        Point middle = down() ? Point{m_spec.first.x + (place + 0.5) * step.width,
                                      m_content->size().height - lead - (line + 0.5) * step.height}
                              : Point{lead + (line + 0.5) * step.width,
                                      m_content->size().height - m_spec.first.y - (place + 0.5) * step.height};
        // The node is moved by the distance between the middle of its box and that of its place,
        // so its anchor and scale do not matter.
        Rect box = node->box();
        node->setPosition(node->position() + middle - Point{box.x + box.width / 2, box.y + box.height / 2});
        drawCell(*node, i);
    }
    // Spare cells are hidden only now, when it is known which ones found no new entry.
    for (Place& cell : m_cells)
        if (cell.entry < 0) cell.node->setVisible(false);
}

}  // namespace kx
