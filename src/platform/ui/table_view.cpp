/*
 * Stacks rows in a scrolling content node and draws those near the view. Adding or removing a row
 * only marks the list as changed; layout() then measures all rows at once, before the next
 * animation, drawing or showRow(). It fills `m_ends`, the running sum of row lengths, which the
 * drawing searches to find its first row. Until then the content size and the places of the rows
 * are the old ones.
 */
#include "platform/ui/table_view.h"

#include "platform/ui/layout.h"

namespace kx {

// Draws only the rows that can be seen.
class kxTableViewHelper::Rows : public Node {
public:
    kxTableViewHelper* list = nullptr;

protected:
    void drawChildren(DrawList& draw, const Look& look) override {
        const kxTableViewHelper& l = *list;
        bool down = l.direction() == Direction::Vertical;
        // The visible stretch, measured from the first row's outer edge: content of 1000 in a view
        // of 400 gives 0 to 400 at offset -600 and 600 to 1000 at offset 0.
        float from = down ? size().height + l.offset().y - l.size().height : -l.offset().x;
        float to = from + (down ? l.size().height : l.size().width);
        // The first row that ends after the stretch begins, widened by the margin for glows. The
        // search relies on ends that ascend and match the rows.
        auto row = std::upper_bound(l.m_ends.begin(), l.m_ends.end(), from - kBleed) - l.m_ends.begin();
        for (; row < l.count(); ++row) {
            if (row > 0 && l.m_ends[static_cast<std::size_t>(row) - 1] > to + kBleed) break;
            l.m_rows[static_cast<std::size_t>(row)]->visit(draw, look);
        }
    }
};

kxTableViewHelper::kxTableViewHelper(Size view, Direction direction) : ScrollView(view, direction, make<Rows>()) {
    static_cast<Rows&>(content()).list = this;
    setBounce(true);
}

void kxTableViewHelper::add(const Ref<Node>& row) {
    // A row that is already in the list is ignored, so it cannot be entered twice.
    if (!row || row->parent() == &content()) return;
    content().add(row);
    m_rows.push_back(row);
    m_changed = true;
    setAnimated(true);
}

Node& kxTableViewHelper::addNew() {
    Ref<Node> row = loadLayout(m_rowLayout);
    // An empty node stands in when the layout fails to load, so there is a row to return in any
    // case.
    add(row ? row : make<Node>());
    return *m_rows.back();
}

Node* kxTableViewHelper::at(int i) const {
    return i >= 0 && i < count() ? m_rows[static_cast<std::size_t>(i)].get() : nullptr;
}

void kxTableViewHelper::removeAt(int i) {
    if (!at(i)) return;
    at(i)->detach();
    m_rows.erase(m_rows.begin() + i);
    m_changed = true;
    setAnimated(true);
}

void kxTableViewHelper::removeAll() {
    while (count()) removeAt(count() - 1);
}

void kxTableViewHelper::layout() {
    // Cleared first, because setContentSize() calls onMoved(), and a showRow() from there would
    // otherwise start the layout again.
    m_changed = false;
    bool down = direction() == Direction::Vertical;
    double length = 0;
    m_ends.clear();
    for (auto& row : m_rows) {
        Rect box = row->box();
        length += down ? box.height : box.width;
        m_ends.push_back(static_cast<float>(length));
    }
    setContentSize(down ? Size{size().width, length} : Size{length, size().height});
    for (std::size_t i = 0; i < m_rows.size(); ++i) {
        Rect box = m_rows[i]->box();
        // Rows 50 and 30 high give ends of 50 and 80, so their lower edges lie at 30 and 0. The
        // box is moved there by its difference, whatever the row's anchor.
        Point corner = down ? Point{0, length - m_ends[i]} : Point{m_ends[i] - box.width, 0};
        m_rows[i]->setPosition(m_rows[i]->position() + corner - Point{box.x, box.y});
    }
}

void kxTableViewHelper::showRow(int i, int n, double size, int first, bool bottomUp) {
    if (i < first || i > n) return;
    // Comes before the offset, which is clamped by the content's size.
    if (m_changed) layout();
    // Counts on rows of equal `size`: row 3 of 10 at 50 each has 6 below it, so -300 puts it at
    // the view's lower edge, unless the limits intervene.
    if (direction() == Direction::Vertical) setOffset({0, bottomUp ? -size * i - 1 : -size * (n - i - 1)});
    else setOffset({-size * i, 0});
}

void kxTableViewHelper::setEdgeMasks(EdgeMasks masks) {
    // Hidden because onMoved() will not reach them any more.
    for (auto* earlier : {&m_left, &m_right, &m_top, &m_bottom})
        if (*earlier) (*earlier)->setVisible(false);
    m_left = masks.left, m_right = masks.right, m_top = masks.top, m_bottom = masks.bottom;
    onMoved();
}

void kxTableViewHelper::onMoved() {
    Point low = lowest(), high = highest(), at = offset();
    auto show = [](const Weak<Node>& mask, bool more) {
        if (mask) mask->setVisible(more);
    };
    show(m_left, at.x < high.x - 1);
    show(m_right, at.x > low.x + 1);
    show(m_top, at.y > low.y + 1);
    show(m_bottom, at.y < high.y - 1);
    // Comes last, so `onScroll` finds the masks up to date.
    ScrollView::onMoved();
}

void kxTableViewHelper::drawChildren(DrawList& list, const Look& look) {
    // Rows draws by the ends, which have to match the rows by now.
    if (m_changed) layout();
    ScrollView::drawChildren(list, look);
}

void kxTableViewHelper::animate(double dt) {
    if (m_changed) layout();
    ScrollView::animate(dt);
}

}  // namespace kx
