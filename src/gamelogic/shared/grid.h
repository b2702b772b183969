#pragma once
#include "platform/ui/table_view.h"

#include <memory>

namespace kx {

struct GridSpec {
    int perLine = 1;
    Size step{};            // the pitch of cells and lines; by default the size of a cell
    Point first{};          // room before the first cell, to the right and down
    double scale = 1;       // of the cells, which are centred in their places
    Node* empty = nullptr;  // shown when there are no entries
    int scrollFrom = 0;     // show(i) shows the start for earlier entries
};

// The untyped base of Grid. Only visible cells exist; a cell that scrolls out of view is reused for another entry.
class GridBase {
public:
    void show(int i);
    void redraw();

protected:
    GridBase(Node& area, GridSpec spec);
    virtual ~GridBase();
    GridBase(const GridBase&) = delete;
    void setCount(int count);
    Node* cellAt(int i);
    virtual Ref<Node> makeCell() = 0;
    virtual void drawCell(Node& cell, int i) = 0;

private:
    struct Place {
        int entry;  // -1 while the cell is unused
        Ref<Node> node;
    };
    Place& sparePlace();
    void bind();
    bool down() const { return m_list->direction() == Direction::Vertical; }

    Ref<kxTableViewHelper> m_list;
    Ref<Node> m_content;
    GridSpec m_spec;
    std::vector<Place> m_cells;
    int m_count = 0, m_lines = 0;
    bool m_filling = false;
};

// Shows entries as a scrolling grid of cells, in a list of the layout or in any other node:
//
//     Grid<kxItem> m_goods{get("goods"), {.perLine = 5, .step = {124, 130}}};
//     m_goods.fill(items, [this](kxItem& cell, const HeldCount& item) { ... });
// The entries are copied. `draw` is kept for cells that scroll into view later, so it may capture only what lives as
// long as the window. The scroll position is kept if one entry has come or gone, or if the number of lines is the same.
template<class Cell> class Grid : public GridBase {
public:
    explicit Grid(Node& area, GridSpec spec = {}) : GridBase(area, std::move(spec)) {}

    template<class Entries, class Draw> void fill(const Entries& entries, Draw draw) {
        std::vector all(std::begin(entries), std::end(entries));
        int count = static_cast<int>(all.size());
        m_draw = [all = std::move(all), draw = std::move(draw)](Cell& cell, int i) {
            draw(cell, all[static_cast<std::size_t>(i)]);
        };
        setCount(count);
    }
    Cell* cell(int i) { return static_cast<Cell*>(cellAt(i)); }  // Scrolls to it; null past the last entry.

private:
    Ref<Node> makeCell() override { return make<Cell>(); }
    void drawCell(Node& cell, int i) override { m_draw(static_cast<Cell&>(cell), i); }
    std::function<void(Cell&, int)> m_draw;
};

}  // namespace kx
