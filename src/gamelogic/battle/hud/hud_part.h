#pragma once
#include "gamecore/combat/stage.h"
#include "platform/node.h"

#include <memory>

namespace kx {

class BattleStage;
class Battle;

// A part of the battle's HUD. It reads the battle every frame and changes its nodes only when a value has changed. It
// passes the player's actions to the battle as inputs.
struct HudPart {
    virtual ~HudPart() = default;
    virtual void refresh(const Battle&) {}  // a new battle begins
    virtual void comeIn() {}                // the HUD appears: at the start and after a talk
    virtual void moment(const Battle&, Moment, const kxHero*) {}
    virtual void update(const Battle&) {}  // each frame
};

// Each part finds its controls in the battle window's layout. The parts that the tutorial uses have their own headers.
std::unique_ptr<HudPart> roundPlate(Node& wnd);  // round, wave, goal and countdown
std::unique_ptr<HudPart> recordBar(Node& wnd);
std::unique_ptr<HudPart> bossHud(Node& wnd);
std::unique_ptr<HudPart> bossBoxes(Node& wnd);
std::unique_ptr<HudPart> focusControl(Node& wnd);
std::unique_ptr<HudPart> lowHealthWarning(Node& wnd);
std::unique_ptr<HudPart> banners(Node& wnd);
std::unique_ptr<HudPart> tapRing(Node& wnd, BattleStage&);
std::unique_ptr<HudPart> energyBalls(BattleStage&);

}  // namespace kx
