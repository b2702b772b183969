#pragma once
#include "gamecore/player/bar.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/panel.h"
#include "platform/ui/button.h"

namespace kx {

// One card of a draw. While it is face down, the colour of its back and glow shows the rarity.
class kxBarItem : public Panel {
public:
    kxBarItem();

    void refresh(const DrawnAward&);        // lays it face down
    void turn(std::function<void()> seen);  // calls `seen` when the face appears
    bool isClosed() const { return m_state == State::Closed; }
    bool isOpen() const { return m_state == State::Open; }

    DrawnAward awardInfo;
    Button& btnTouch = get<Button>("btnTouch");

private:
    enum class State { Closed, Turning, Open } m_state = State::Closed;
    void showFace();

    Node& m_card = get("nodeCard");
    kxUIAnimation& effectFanPai = get<kxUIAnimation>("effectFanPai");
};

}  // namespace kx
