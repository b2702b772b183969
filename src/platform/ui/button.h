#pragma once
#include "platform/draw/label.h"
#include "platform/draw/slice.h"

#include <array>

namespace kx {

enum class ButtonState : std::uint8_t { Normal, Highlighted, Disabled, Selected };

// "End" comes last, however the touch ended; "release inside" is the tap.
enum class ButtonEvent : std::uint8_t { Down, Move, DragEnter, DragExit, ReleaseInside, ReleaseOutside, End };

// What happens while a button is held down.
struct HoldSpec {
    static constexpr double once = -1;
    double after = 0.3;  // seconds; 0 is at once
    double every = 0;    // then again so often, 0: each frame
    std::function<void()> onHold;
    std::function<void()> onEnd;  // the finger left or was lifted after `onHold`
    bool tapAfter = true;         // lifting the finger still taps
};

// The squared distance a finger may move on something draggable and still count as a tap.
constexpr double kTapInList = 2500;

// Something to press: a picture and a title for each state, with anything else inside. In a list it lets
// the list take the same finger, and gives up its tap when the finger has moved too far.
class Button : public Node {
public:
    explicit Button(Size size = {});

    // ---- Look. A state without a picture, title or style uses that of the normal state. ----
    void setPicture(ButtonState, Ref<Texture>);
    void setTitle(std::string);  // in all states
    void setTitle(ButtonState, std::string);
    void setTitleStyle(ButtonState, TextStyle);
    void setTitlePlace(Point fromMiddle);
    void setSpaced(bool on) { m_spaced = on; }  // a title of two characters has a space between them
    Label& title() { return *m_title; }
    void setSink(double units) { m_sink = units; }  // how far the inside goes down while pressed
    // What shrinks while pressed: the button itself unless told otherwise, or nothing.
    void setZoomTarget(Node*);
    void setSize(Size) override;

    // ---- State ----
    ButtonState state() const;
    bool enabled() const { return m_enabled; }
    void setEnabled(bool);
    bool selected() const { return m_selected; }
    void setSelected(bool);

    // ---- Touch ----
    using Handler = std::function<void(Point screen)>;
    using Node::on;
    void on(ButtonEvent, Handler);  // replaces the earlier handler
    void onTap(std::function<void()>);
    void setHold(HoldSpec);
    double heldFor() const;  // seconds since it was pressed; also valid in the release handler
    void setTouchSize(Size size) { m_touchSize = size; }
    void setTapDistance(double squared) { m_tapDistance = squared; }  // 0: as far as the button reaches
    void setSwallows(bool on) { m_swallows = on; }
    void setTouchPriority(int priority) { touch()->priority = priority; }
    void setDear(bool dear) { touch()->setDear(dear); }  // what a tap takes is not spent in haste
    bool reaches(Point screen) const;                    // the touch area, never smaller than a finger

    int soundTag = 0;
    // The hook gets every event of every button before the button's own handler. The game plays the click sound there.
    static void setHook(std::function<void(ButtonEvent, const Button&)>);

protected:
    void animate(double) override;
    void onEvent(NodeEvent) override;
    void drawChildren(DrawList&, const Look&) override;

private:
    class Press;
    struct Face {
        Ref<Texture> picture;
        std::optional<std::string> title;
        std::optional<TextStyle> style;
    };
    Face& face(ButtonState state) { return m_faces[static_cast<std::size_t>(state)]; }
    void refresh();
    void fitTitle();
    void send(ButtonEvent, Point);
    void setInside(bool);
    void hold();
    void endHold();
    void rest();

    std::array<Face, 4> m_faces;
    Ref<Slice> m_picture;
    Ref<Label> m_title;
    Point m_titlePlace;
    Size m_titleBox;
    double m_sink = 0;
    bool m_spaced = false;
    bool m_enabled = true, m_selected = false;

    std::vector<std::pair<ButtonEvent, Handler>> m_handlers;
    Size m_touchSize;
    double m_tapDistance = 0;
    bool m_swallows = true;
    bool m_pressed = false, m_inside = false;
    double m_downAt = 0;

    std::unique_ptr<HoldSpec> m_hold;
    double m_nextHold = 0;
    bool m_holding = false;

    Weak<Node> m_zoomTarget;
    double m_depth = 0;     // 1: pressed down
    bool m_reached = true;  // a short tap is seen going down, too
    Point m_fullScale, m_setScale;
};

}  // namespace kx
