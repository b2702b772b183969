#pragma once
#include "platform/node.h"
#include "platform/texture.h"

namespace kx {

enum class Direction : std::uint8_t { Horizontal, Vertical, Both };

// A view of larger content, which follows the finger and keeps rolling for a while when it is released.
// Offsets place the content's lower left corner in the view, so 0 shows the bottom of a vertical list.
class ScrollView : public Node {
public:
    explicit ScrollView(Size view = {}, Direction direction = Direction::Both);

    Node& content() { return *m_content; }
    Size contentSize() const { return m_content->size(); }
    void setContentSize(Size);  // keeps what is at the top
    void fitContent();          // makes room for all that lies in it
    Direction direction() const { return m_direction; }

    Point offset() const { return m_content->position(); }
    // Kept within the content's edges; over time it slows down towards the end.
    void setOffset(Point, double seconds = 0);
    void showStart();  // the top, or the left end
    double zoom() const { return m_content->scale().x; }
    void setZoom(double);  // the middle of the view stays where it is
    void setZoomLimits(double least, double most);

    void setDragging(bool on) { m_dragging = on; }
    void setBounce(bool on) { m_bounce = on; }  // beyond its edges and back
    void setTouchPriority(int priority) { touch()->priority = priority; }
    // Lies over each edge beyond which more can be seen; drawn for the upper one.
    void setShade(Ref<Texture> shade) { m_shade = std::move(shade); }
    bool rolling() const;            // fast enough that a touch only stops it
    std::function<void()> onScroll;  // the content has moved, or its size or the view's has changed

    bool clips() const override { return true; }
    void setSize(Size) override;

protected:
    ScrollView(Size view, Direction direction, Ref<Node> content);
    void animate(double) override;
    void drawChildren(DrawList&, const Look&) override;
    void onEvent(NodeEvent) override;
    virtual void onMoved() {
        if (onScroll) onScroll();
    }
    Point lowest() const;
    Point highest() const;
    static constexpr float kBleed = 24;  // glows and marks may stick out across the scrolling direction

private:
    class Drag;
    void place(Point);
    void drawShades(DrawList&, const Look&) const;

    Ref<Node> m_content;
    Ref<Texture> m_shade;
    Direction m_direction;
    double m_leastZoom = 0, m_mostZoom = 1e9;
    bool m_dragging = true, m_bounce = false;

    bool m_held = false;  // a finger moves it
    Point m_free;         // where it would lie if nothing held it back at its edges
    Point m_speed;        // units a second
};

}  // namespace kx
