#pragma once
#include "platform/ui/scroll_view.h"

#include <string>

namespace kx {

// A scrolling list of ready-made rows: one after the other in the order of adding, each by its own size.
class kxTableViewHelper : public ScrollView {
public:
    explicit kxTableViewHelper(Size view = {}, Direction direction = Direction::Vertical);

    void add(const Ref<Node>& row);
    void setRowLayout(std::string path) { m_rowLayout = std::move(path); }
    Node& addNew();  // an empty row of that layout
    int count() const { return static_cast<int>(m_rows.size()); }
    Node* at(int i) const;
    void removeAt(int i);
    void removeAll();  // rows that are still held may be added again
    // Positions the rows. This happens by itself in the next frame after adding and removing.
    void layout();

    // Scrolls to row i of n rows of one size; does nothing below `first` and above n.
    void showRow(int i, int n, double size, int first = 0, bool bottomUp = false);

    struct EdgeMasks {
        Node *left = nullptr, *right = nullptr, *top = nullptr, *bottom = nullptr;
    };
    void setEdgeMasks(EdgeMasks);  // each is shown while more lies beyond its edge; they replace earlier ones

protected:
    void animate(double) override;
    void drawChildren(DrawList&, const Look&) override;
    void onMoved() override;

private:
    class Rows;
    std::vector<Ref<Node>> m_rows;
    std::vector<float> m_ends;  // of each row, from the start
    std::string m_rowLayout;
    bool m_changed = false;
    Weak<Node> m_left, m_right, m_top, m_bottom;
};

}  // namespace kx
