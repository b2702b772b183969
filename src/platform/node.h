#pragma once
#include "platform/draw_list.h"
#include "platform/ref.h"
#include "platform/steps.h"
#include "platform/touch.h"

#include <string>

namespace kx {

enum class NodeEvent : std::uint8_t { Enter, EntranceFinished, ExitStarted, Exit, Cleanup };

// A node of the scene tree. Origin bottom-left, y up; children lie relative to the
// lower left corner of their parent's content size.
class Node : public Carrier, public Object {
public:
    Node() { m_onStage = false; }
    explicit Node(Size size) : Node() { m_size = size; }

    // ---- Tree ----
    // Higher orders lie in front, equal ones in the order of adding; negative ones lie behind the parent.
    void add(const Ref<Node>& child, int order = 0, int tag = -1);
    template<class T, class... Args> T& emplace(Args&&... args) {
        auto child = make<T>(std::forward<Args>(args)...);
        add(child);
        return *child;
    }
    void detach();  // keeps the subtree whole; its steps stand still until it is back on stage
    void remove();  // detaches and stops all steps and registrations of the subtree
    void removeChildren();
    void replace(const Ref<Node>& placeholder);  // takes its parent, position, anchor and order
    Node* parent() const { return m_parent; }
    std::span<const Ref<Node>> children() const { return m_children; }
    void sortChildren() {  // by order; drawing does it by itself
        if (m_unsorted) sort();
    }
    Node* child(int tag) const;               // nearest first, through all levels
    Node* find(std::string_view name) const;  // searched in the same way
    int order() const { return m_order; }
    void setOrder(int);
    int tag() const { return m_tag; }
    void setTag(int tag) { m_tag = tag; }
    const std::string& name() const;
    void setName(std::string name) { rare().name = std::move(name); }

    // ---- Place and look ----
    Point position() const override { return m_position; }
    void setPosition(Point p) override { m_position = p, m_moved = true; }
    Point anchor() const { return m_anchor; }
    void setAnchor(Point a) { m_anchor = a, m_moved = true; }
    Size size() const { return m_size; }
    virtual void setSize(Size s) { m_size = s, m_moved = true; }
    Point scale() const override { return m_scale; }
    void setScale(Point s) override { m_scale = s, m_moved = true; }
    void setScale(double s) { setScale(Point{s, s}); }
    double rotation() const override { return m_rotation; }  // degrees, clockwise
    void setRotation(double degrees) override { m_rotation = static_cast<float>(degrees), m_moved = true; }
    void setMirrored(bool mirrored) { m_mirrored = mirrored, m_moved = true; }  // left and right change sides
    bool mirrored() const { return m_mirrored; }
    bool visible() const { return m_visible; }
    void setVisible(bool visible) override { m_visible = visible; }
    double opacity() const override { return m_opacity; }  // 0 to 255
    void setOpacity(double o) override { m_opacity = static_cast<float>(o); }
    // Whether the own opacity, tint and grey look pass down to the children.
    void setCascade(bool on) { m_cascade = on; }
    void setCascadeAll(bool on);  // for the whole subtree
    Color tint() const { return m_tint; }
    void setTint(Color tint) { m_tint = tint; }
    bool grey() const { return m_grey; }
    void setGrey(bool grey) { m_grey = grey; }  // of the whole subtree

    // ---- Coordinate spaces ----
    const Affine& toParent() const;
    Affine toScreen() const;
    Point screenPoint(Point own) const { return toScreen()(own); }
    Point ownPoint(Point screen) const { return toScreen().inverse()(screen); }
    Rect box() const;                // the content in the parent's space
    bool holds(Point screen) const;  // edges included, visible or not
    bool allVisible() const;         // it and all its parents are visible

    // ---- Life on stage ----
    void on(NodeEvent, std::function<void()>);
    // Called every frame with the frame time, while on stage and not paused.
    void setTick(std::function<void(double)>);
    void pause();  // own steps and tick, never those of the children
    void resume();
    bool paused() const { return m_paused; }

    // ---- Touch ----
    TouchTarget* touch() const { return m_rare ? m_rare->touch.get() : nullptr; }
    void setTouch(std::unique_ptr<TouchTarget>);
    virtual bool isModal() const { return false; }  // blocks touches for all that lies below it
    virtual bool clips() const { return false; }    // what sticks out of it is neither seen nor touched

    struct Look {  // what a parent hands down while drawing
        Affine place;
        float opacity = 1;
        Color tint;
        bool grey = false;
        // Tint and opacity as the corners of triangles take them: multiplied by the alpha, two channels at a time.
        Color color(Blend blend = Blend::Over) const {
            auto alpha = static_cast<std::uint32_t>(opacity * 255 + 0.5f),
                 whole = std::bit_cast<std::uint32_t>(tint) | 0xff000000;
            auto times = [alpha](std::uint32_t pair) {
                pair = pair * alpha + 0x800080;
                return (pair + (pair >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
            };
            std::uint32_t product = times(whole & 0xff00ff) | times(whole >> 8 & 0xff00ff) << 8;
            return std::bit_cast<Color>(blend == Blend::Add ? product & 0xffffff : product);
        }
    };
    void visit(DrawList&, const Look& parent);

protected:
    ~Node() override;
    virtual void draw(DrawList&, const Look&) {}
    // For nodes that clip or draw their children in a way of their own.
    virtual void drawChildren(DrawList&, const Look&);
    void drawBehind(DrawList& list, const Look& look);
    void drawBefore(DrawList& list, const Look& look);
    virtual void onEvent(NodeEvent) {}
    // Called in the skeleton phase of each frame with the action time, after setAnimated(true).
    virtual void animate(double) {}
    void setAnimated(bool);

private:
    friend class Stage;
    Affine place() const;
    void tell(NodeEvent);
    void tellAll(NodeEvent);
    void cleanup();
    void sort();

    // What drawing reads each frame comes first.
    Point m_position, m_scale{1, 1}, m_anchor;
    Size m_size;
    float m_rotation = 0;
    mutable Affine m_toParent;
    float m_opacity = 255;
    Color m_tint;
    mutable bool m_moved = true;
    bool m_mirrored = false, m_visible = true, m_cascade = false, m_grey = false;
    bool m_paused = false, m_unsorted = false, m_animated = false;
    bool m_listedTicking = false, m_listedAnimated = false;  // in the stage's lists
    int m_order = 0, m_tag = -1;
    std::vector<Ref<Node>> m_children;
    Node* m_parent = nullptr;
    struct Rare {  // rarely used members, kept apart so that nodes stay small
        std::string name;
        std::unique_ptr<TouchTarget> touch;
        std::function<void(double)> tick;
        std::vector<std::pair<NodeEvent, std::function<void()>>> handlers;
    };
    Rare& rare() {
        if (!m_rare) m_rare = std::make_unique<Rare>();
        return *m_rare;
    }
    std::unique_ptr<Rare> m_rare;
};

// Starts steps on a node in place of what runs there; `alongside` starts them beside it.
void play(Node&, Steps);
void alongside(Node&, Steps);
void stopSteps(Node&);
int running(const Node&);  // how many lists have not ended yet

}  // namespace kx
